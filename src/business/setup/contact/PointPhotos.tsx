/*
 * Lets a person take photos of a point and pick those to hand in. The form that uses it filters
 * the evidence with photosOf, passes the result in and keeps the choice; only the purpose now
 * being photographed is held here. Pressing a purpose opens the camera, and its photo is uploaded
 * under that purpose through the desk's command. An upload does not choose the photo: that takes
 * its toggle, once the photo appears in the list.
 */
import { identity } from '../../../base/ids';
import { withOrWithout } from '../../../base/withOrWithout';
import type { PhotoPayload } from '../../../runtime/photo';
import type { OnboardingPerson, PersonEvidence } from '../../../runtime/records/person';
import type { PointContactRecord } from '../../../runtime/records/setup';
import { Button } from '../../../ui/controls/Button';
import { Card } from '../../../ui/controls/Card';
import { Notice } from '../../../ui/controls/Notice';
import { Toggle } from '../../../ui/controls/Toggle';
import { Value } from '../../../ui/controls/Value';
import { useKeyed } from '../../../ui/hooks/useKeyed';
import { CameraCapture } from '../../../ui/media/CameraCapture';
import type { TabProps } from '../../desk/index';
import { reviewState } from '../../../ui/words/labels';

const stallPhotos = ['MARKET_STALL', 'MARKET_APPROACH'] as const;
const housePhotos = ['POINT_FACADE', 'POINT_ENTRY', 'POINT_ADDRESS'] as const;
type Purpose = (typeof stallPhotos | typeof housePhotos)[number];
/**
 * Typed as plain strings so that includes accepts whatever purpose a record carries, also one that
 * is not listed here.
 */
const purposes: readonly string[] = [...stallPhotos, ...housePhotos];

/**
 * At 10 chosen photos the toggles of the others lock, while the chosen ones can still be switched
 * off to make room.
 */
const mostPhotos = 10;

/** What somebody answers for: the point as it was read, and who they are. */
export type Subject = { readonly point: string; readonly record: PointContactRecord; readonly person: OnboardingPerson };

/**
 * The physical point goes first where the record names one. Uploading and filtering both use this,
 * so a new photo is found again under the same subject; changing only one of them would hide new
 * photos.
 */
const placeOf = ({ point, record }: Subject): string => record.physical_point_id ?? point;

/** The photos of a point as it is now: what showed it before counts no more. */
export const photosOf = (subject: Subject, business: string): readonly PersonEvidence[] =>
  (subject.record.point_evidence ?? subject.person.evidence ?? []).filter(
    ({ purpose, subject_id, subject_revision, business_id }) =>
      purposes.includes(purpose) &&
      subject_id === placeOf(subject) &&
      subject_revision === subject.record.point_revision &&
      business_id === business,
  );

type Props = TabProps & {
  subject: Subject;
  /** Those that were taken. */
  photos: readonly PersonEvidence[];
  /** It has a plate with its address, which is to be seen too. */
  hasPlate: boolean;
  /** Why they are taken; without that none is. */
  reason: string;
  /** Those that are handed in. */
  chosen: readonly string[];
  /**
   * Receives the whole new list of ids, not just the one that changed.
   */
  onChoose: (ids: readonly string[]) => void;
};

/** Photos of a point, taken now, of which some are handed in. */
export function PointPhotos({ desk, subject, photos, hasPlate, reason, chosen, onChoose }: Props) {
  const { work, command } = desk;
  const { t, language, business } = work;
  const { record, person } = subject;
  // Undefined means that the camera is closed. The key holds worker and point, so a purpose picked
  // for one point is not meant for another.
  const [purpose, photograph] = useKeyed<Purpose | undefined>(identity(work.key, subject.point), undefined);
  const disabled = command.busy || command.pending;
  const isStall = record.market_kind === 'MARKET';
  // A stall needs both of its photos. Elsewhere the address is asked for only if there is a plate
  // to show: without one, facade and entry remain.
  const needed: readonly Purpose[] = isStall ? stallPhotos : housePhotos.filter(name => name !== 'POINT_ADDRESS' || hasPlate);

  // The provenance is taken out because the request calls it by another name. The rest of the
  // photo is spread last, so a field of the same name in it would replace the one set above. The
  // point revision sent is the one photosOf compares with, so the photo counts until the point
  // changes.
  const send = (shown: Purpose, { capture_provenance: provenance, ...photo }: PhotoPayload) =>
    command.run(api =>
      api.uploadPersonEvidence({
        profile_revision: person.profile?.current_revision ?? null,
        purpose: shown,
        subject_id: placeOf(subject),
        subject_revision: record.point_revision,
        business_id: business,
        content_type: 'image/jpeg',
        reason,
        provenance,
        ...photo,
      }),
    );
  return (
    <>
      <Notice text={t(isStall ? 'qel.marketPhotos' : 'qel.fixedPhotos')} />
      {needed.map(name => (
        <Button key={name} secondary title={t(`tolvar.cameraPurpose.${name}`)} disabled={disabled || !person.profile || !reason.trim()} onPress={() => photograph(name)} />
      ))}
      {photos.map(({ id, purpose: name, decision }) => (
        <Card key={id} title={t(`tolvar.cameraPurpose.${name}`)}>
          <Value userText title={t('tolvar.place.currentState')} value={reviewState(decision, language, t)} />
          <Toggle
            title={t('qel.includeEvidence')}
            value={chosen.includes(id)}
            disabled={disabled || (chosen.length >= mostPhotos && !chosen.includes(id))}
            onChange={on => onChoose(withOrWithout(chosen, id, on))}
          />
        </Card>
      ))}
      <CameraCapture
        request={
          purpose && {
            purpose,
            presentation: { layout: 'business', title: t(`tolvar.cameraPurpose.${purpose}`), product: desk.point?.label ?? '', lines: [] },
            // The purpose is bound together with the title, so the photo is sent under the one the
            // person was shown.
            send: photo => send(purpose, photo),
          }
        }
        onClose={() => photograph(undefined)}
      />
    </>
  );
}
