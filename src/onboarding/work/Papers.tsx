import { Evidence, EvidenceHelp } from '../Evidence';
import { papersOf } from '../RolePanel';
import type { Person } from '../usePerson';
import { courierEvidence } from './vehicle';

/** What proves who somebody is, and that a courier's vehicle is as the saved application says. */
export function Papers({ of }: { of: Person }) {
  const { form, application, edited } = of.role;
  const photosOf = (purpose: string) => papersOf(of).filter(each => each.purpose === purpose);
  return (
    <>
      <EvidenceHelp of={of} />
      <Evidence of={of} purpose="PERSON_DOCUMENT" photos={photosOf('PERSON_DOCUMENT')} />
      {form.courier &&
        courierEvidence.map(purpose => (
          <Evidence key={purpose} of={of} purpose={purpose} subject={application} disabled={!application || edited} photos={photosOf(purpose)} />
        ))}
    </>
  );
}
