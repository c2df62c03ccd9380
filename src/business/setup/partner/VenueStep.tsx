/*
 * Shows the venue as the market's record has it, and takes a contact phone and photos that prove
 * the location. The place itself can't be edited here: the step only stores which revision of the
 * record it refers to.
 */
import { nameIn } from '../../../runtime/answers';
import { Button } from '../../../ui/controls/Button';
import { Value } from '../../../ui/controls/Value';
import { Documents, type StepProps, Texts } from './fields';
import { placeProof } from './usePartner';

/** Where the branch is. */
export function VenueStep(props: StepProps) {
  const { desk, partner } = props;
  const { t, language } = desk.work;
  const { market, entries, change, disabled } = partner;
  const { latitude, longitude } = market?.venue_facts?.physical_location ?? {};
  // What was saved goes before what a step begins with, so a saved revision 1 stays when the
  // market is at 3. The button then puts 3 in its place.
  const isCurrent = entries['directory_revision'] === market?.revision;
  return (
    <>
      <Value userText title={t('tolvar.map.venue')} value={market && nameIn(market, language)} />
      <Value userText title={t('tolvar.address')} value={market?.address} />
      <Value title={t('tolvar.latitude')} value={latitude} />
      <Value title={t('tolvar.longitude')} value={longitude} />
      {!isCurrent && market && (
        <Button
          secondary
          title={t('tolvar.partner.useCurrentVenue')}
          disabled={disabled}
          onPress={() => change({ directory_revision: market.revision })}
        />
      )}
      <Texts {...props} names={['contact_phone']} />
      <Documents {...props} needed={[{ key: placeProof, label: t('tolvar.partner.locationEvidence') }]} />
    </>
  );
}
