import { ensure } from '../../../base/failure';
import { identity } from '../../../base/ids';
import { as } from '../../../base/schema';
import { withOrWithout } from '../../../base/withOrWithout';
import { aboutAsked } from '../../../runtime/asked';
import type { PhotoPayload } from '../../../runtime/photo';
import type { PersonEvidence } from '../../../runtime/records/person';
import { PointContact as Declared, type PointContactRecord } from '../../../runtime/records/setup';
import { subjectPoint } from '../../../runtime/rights';
import { OptionRow, Options } from '../../../ui/business/OptionRow';
import { BusinessForm } from '../../../ui/business/presentation';
import { Blockers } from '../../../ui/controls/Blockers';
import { Button } from '../../../ui/controls/Button';
import { Card } from '../../../ui/controls/Card';
import { Field } from '../../../ui/controls/Field';
import { Notice } from '../../../ui/controls/Notice';
import { Toggle } from '../../../ui/controls/Toggle';
import { Value } from '../../../ui/controls/Value';
import { useDraft } from '../../../ui/hooks/useDraft';
import { useKeyed } from '../../../ui/hooks/useKeyed';
import { CameraCapture } from '../../../ui/media/CameraCapture';
import { BusinessPrimaryAction } from '../../../ui/page/BusinessFrame';
import { TabPage, type TabProps } from '../../../ui/page/desk';
import { Unsaved } from '../../../ui/page/leaveGuard';
import { Discard, isOvertaken, Overtaken } from '../../../ui/page/unsaved';
import { useRead } from '../../../ui/page/useRead';
import { reviewState, stateText } from '../../../ui/words/labels';

const stallPhotos = ['MARKET_STALL', 'MARKET_APPROACH'] as const;
const housePhotos = ['POINT_FACADE', 'POINT_ENTRY', 'POINT_ADDRESS'] as const;
type Purpose = (typeof stallPhotos | typeof housePhotos)[number];
const purposes: readonly string[] = [...stallPhotos, ...housePhotos];

const mostPhotos = 10;

/** The photos of a point as it is now: what showed it before counts no more. */
export const photosOf = (record: PointContactRecord, others: readonly PersonEvidence[], business: string, point: string) =>
  (record.point_evidence ?? others).filter(
    ({ purpose, subject_id, subject_revision, business_id }) =>
      purposes.includes(purpose) &&
      subject_id === (record.physical_point_id ?? point) &&
      subject_revision === record.point_revision &&
      business_id === business,
  );

/** Who answers for a point, and how it looks: declared by the person themselves, and reviewed. */
export function PointContact({ desk, close }: TabProps & { close: () => void }) {
  const { work, command } = desk;
  const { t, language, actor, business } = work;
  const point = desk.point && subjectPoint(desk.point);
  const at = identity(work.key, point);
  const read = useRead(at, work, point && (async api => {
    const [record, person] = await Promise.all([api.pointContact(business, point), api.personOnboarding()]);
    return { record, person: aboutAsked(person, { actor_user_id: actor }) };
  }));
  const { record, person } = read.value ?? {};
  const contact = record?.contact;
  const photos = record && point ? photosOf(record, person?.evidence ?? [], business, point) : [];
  const listed = photos.map(({ id }) => id);

  const isStall = record?.market_kind === 'MARKET';
  const revision = contact?.current_revision ?? 0;
  const draft = useDraft(at, {
    revision,
    usePhone: contact?.data.use_personal_verified_phone === true,
    // A stall has no house number to prove.
    plate: contact?.data.address_plate_state ?? (isStall ? 'NOT_APPLICABLE_MARKET' : ''),
    chosen: contact?.data.evidence_ids ?? [],
    reason: '',
  });
  const { usePhone, plate, reason } = draft.values;
  const chosen = draft.values.chosen.filter(id => listed.includes(id));
  const [purpose, photograph] = useKeyed<Purpose | undefined>(at, undefined);

  const disabled = command.busy || command.pending;
  const plates = isStall ? ['NOT_APPLICABLE_MARKET'] : ['PRESENT', 'ABSENT_REQUIRES_REVIEW'];
  const needed: readonly Purpose[] = isStall ? stallPhotos : housePhotos.filter(name => name !== 'POINT_ADDRESS' || plate === 'PRESENT');
  const { required, state: phoneState, verified } = person?.phone ?? {};
  const isPhoneOpen = required !== false && !verified;

  const send = async ({ capture_provenance: provenance, ...photo }: PhotoPayload) => {
    const isSent = await command.run(api => {
      ensure(record && purpose, 'POINT_CONTACT_CURRENT_SCOPE_REQUIRED');
      return api.uploadPersonEvidence({
        profile_revision: person?.profile?.current_revision ?? null,
        purpose,
        subject_id: record.physical_point_id ?? point ?? null,
        subject_revision: record.point_revision,
        business_id: business,
        content_type: 'image/jpeg',
        reason,
        provenance,
        ...photo,
      });
    });
    ensure(isSent, 'PHOTO_RESULT_RECONCILIATION_REQUIRED');
  };
  const submit = () =>
    void command.run(
      api => {
        ensure(record && point, 'POINT_CONTACT_CURRENT_SCOPE_REQUIRED');
        return api.savePointContact(business, point, {
          expected_revision: draft.values.revision,
          point_revision: record.point_revision,
          use_personal_verified_phone: true,
          address_plate_state: plate,
          evidence_ids: chosen,
          reason,
        });
      },
      draft.reset,
    );
  /** A declaration whose answer was lost has arrived. */
  const settled = (result: unknown) => {
    if (as(Declared, result)) draft.reset();
  };
  const isReady = usePhone && plate && chosen.length > 0 && reason.trim() && !isPhoneOpen;
  return (
    <TabPage
      desk={desk}
      alone
      reads={[read]}
      title={t('tolvar.partner.contactPhone')}
      back={() => desk.leave(close)}
      onReconcile={() => void command.settle(settled)}
      onRetryOriginal={() => void command.retry(settled)}
    >
      <Unsaved dirty={draft.edited} waiting={command.busy} register={desk.registerLeaveGuard} />
      <Notice text={t('qel.pointContactHelp')} />
      <Blockers values={record?.blockers ?? []} t={t} language={language} />
      {record && (
        <BusinessForm title={t('qel.pointContact')}>
          <Overtaken draft={draft} revision={revision} disabled={disabled} />
          <Value title={t('qel.pointContact')} value={contact ? reviewState(contact.state, language, t) : t('qel.notSubmitted')} userText />
          {required !== false && (
            <>
              <Value userText title={t('qel.phone')} value={stateText(phoneState, language, t, 'qel.phoneState')} />
              {person?.real_phone_channel !== 'SMS_PROVIDER' && <Notice text={t('qel.channel')} />}
            </>
          )}
          <Field title={t('qel.reason')} value={reason} placeholder={t('tolvar.partner.required')} onChange={text => draft.change({ reason: text })} />
          <Toggle
            title={t(required === false ? 'qel.usePersonalContact' : 'qel.usePersonalPhone')}
            value={usePhone}
            disabled={disabled || isPhoneOpen}
            onChange={on => draft.change({ usePhone: on })}
          />
          <Card title={t('qel.addressPlate')}>
            <Options title={t('qel.addressPlate')}>
              {plates.map(word => (
                <OptionRow key={word} title={t(`qel.plate.${word}`)} chosen={word === plate} disabled={disabled} onPress={() => draft.change({ plate: word })} />
              ))}
            </Options>
          </Card>
          <Notice text={t(isStall ? 'qel.marketPhotos' : 'qel.fixedPhotos')} />
          {needed.map(name => (
            <Button key={name} secondary title={t(`tolvar.cameraPurpose.${name}`)} disabled={disabled || !person?.profile || !reason.trim()} onPress={() => photograph(name)} />
          ))}
          {photos.map(({ id, purpose: name, decision }) => (
            <Card key={id} title={t(`tolvar.cameraPurpose.${name}`)}>
              <Value userText title={t('tolvar.place.currentState')} value={reviewState(decision, language, t)} />
              <Toggle
                title={t('qel.includeEvidence')}
                value={chosen.includes(id)}
                disabled={disabled || (chosen.length >= mostPhotos && !chosen.includes(id))}
                onChange={on => draft.change({ chosen: withOrWithout(chosen, id, on) })}
              />
            </Card>
          ))}
          <Discard draft={draft} disabled={disabled} />
          <BusinessPrimaryAction intent={identity(at, draft.values)}>
            <Button title={t('qel.submit')} disabled={disabled || !isReady || isOvertaken(draft, revision)} onPress={submit} />
          </BusinessPrimaryAction>
        </BusinessForm>
      )}
      <CameraCapture
        request={purpose && { purpose, presentation: { layout: 'business', title: t(`tolvar.cameraPurpose.${purpose}`), product: desk.point?.label ?? '', lines: [] }, send }}
        onClose={() => photograph(undefined)}
      />
    </TabPage>
  );
}
