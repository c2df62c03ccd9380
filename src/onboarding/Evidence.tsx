import type { PropsWithChildren } from 'react';
import { Image } from 'react-native';
import { ensure } from '../base/failure';
import { identity } from '../base/ids';
import { fieldsOf } from '../base/json';
import { deviceTimeZone } from '../platform/clock';
import type { PhotoPayload } from '../runtime/photo';
import type { PersonEvidence, RoleApplication } from '../runtime/records/person';
import { Button } from '../ui/controls/Button';
import { Card } from '../ui/controls/Card';
import { Notice } from '../ui/controls/Notice';
import { Value } from '../ui/controls/Value';
import { useForeground } from '../ui/hooks/useForeground';
import { useKeyed } from '../ui/hooks/useKeyed';
import { CameraCapture } from '../ui/media/CameraCapture';
import { ErrorCard } from '../ui/page/ErrorCard';
import { useRead } from '../ui/page/useRead';
import { reviewState } from '../ui/words/labels';
import { useLanguage } from '../ui/words/language';
import { isReady } from './steps';
import type { Person } from './usePerson';
import type { courierEvidence } from './work/vehicle';

type Props = PropsWithChildren<{
  of: Person;
  /** What a new photo is to prove. */
  purpose: 'WORKING_PORTRAIT' | 'PERSON_DOCUMENT' | (typeof courierEvidence)[number];
  /** What its photos are called, also while they are taken, where that isn't the name of the proof. */
  title?: string;
  /** The application for which alone it counts, in the revision that is saved. */
  subject?: Pick<RoleApplication, 'id' | 'current_revision'> | undefined;
  disabled?: boolean;
  /** Those that were handed in. */
  photos: readonly PersonEvidence[];
}>;

const longestPreview = 90_000;
const types = ['image/jpeg', 'image/png', 'image/webp'];

/** A small picture as an image shows it. */
function previewOf(answer: unknown): string {
  const { content_base64, thumbnail_base64, content_type } = fieldsOf(answer);
  const content = content_base64 ?? thumbnail_base64;
  ensure(typeof content === 'string' && content.length <= longestPreview && types.includes(String(content_type)), 'ONBOARDING_THUMBNAIL_INVALID');
  return `data:${String(content_type)};base64,${content}`;
}

/** What photos wait for: somebody who looks at them, but before that what is typed has to be saved. */
export function EvidenceHelp({ of: { standing, role } }: Pick<Props, 'of'>) {
  const { t } = useLanguage();
  const { stored, edited } = standing.profile;
  // Those of a vehicle belong to an application as it is saved.
  const isUnsaved = !stored || edited || (role.edited && role.form.courier);
  return <Notice text={t(isUnsaved ? 'qel.unsaved' : 'qel.pendingReview')} />;
}

/** Photos that prove something about the person: taken now, looked at by somebody, and seen by nobody else. */
export function Evidence({ of, purpose, title, subject, disabled = false, photos, children }: Props) {
  const { t, language } = useLanguage();
  const { key, session, command, profile, standing, reason } = of;
  const isPortrait = purpose === 'WORKING_PORTRAIT';
  const at = identity(key, purpose);
  const [taking, take] = useKeyed(at, false);
  // Nobody sees it who takes up the phone later.
  const [shown, show] = useKeyed<string | undefined>(identity(at, useForeground()), undefined);
  const preview = useRead(identity(at, shown), session, shown && (async api => previewOf(await api.ownEvidenceThumbnail(shown))));

  const send = ({ capture_provenance: provenance, ...photo }: PhotoPayload) =>
    command.run(api =>
      api.uploadPersonEvidence({
        profile_revision: profile?.current_revision ?? null,
        purpose,
        content_type: 'image/jpeg',
        reason,
        provenance,
        ...photo,
        ...(subject && { subject_id: subject.id, subject_revision: subject.current_revision }),
      }),
    );
  const presentation = title ? ({ layout: 'business', title: '', product: title, lines: [] } as const) : undefined;
  return (
    <>
      <Button title={t(isPortrait ? 'qel.capture' : `tolvar.cameraPurpose.${purpose}`)} secondary={!isPortrait} disabled={disabled || !isReady(standing)} onPress={() => take(true)} />
      {children}
      {photos.map(({ id, purpose: proof, decision, reason: why, valid_until }) => (
        <Card key={id} title={title ?? t(`tolvar.cameraPurpose.${proof}`)}>
          {decision ? <Value userText title={t('qel.evidence')} value={reviewState(decision, language, t)} /> : <Notice text={t('qel.pendingReview')} />}
          {why && <Value userText title={t('qel.reviewReason')} value={why} />}
          {valid_until && <Value date timeZone={deviceTimeZone()} title={t('qel.validUntil')} value={valid_until} />}
          {shown !== id && <Button secondary title={t('qel.photoPreview')} onPress={() => show(id)} />}
          {shown === id && preview.loading && <Notice text={t('tolvar.loading')} />}
          {shown === id && preview.value && (
            <Image source={{ uri: preview.value }} accessibilityLabel={t('qel.photoPreview')} resizeMode="contain" style={{ width: '100%', height: 160 }} />
          )}
          {shown === id && preview.failure !== undefined && <ErrorCard error={preview.failure} />}
        </Card>
      ))}
      <CameraCapture request={taking ? { purpose, send, presentation } : undefined} onClose={() => take(false)} />
    </>
  );
}
