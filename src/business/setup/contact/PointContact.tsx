/*
 * Draws the form on which a person declares how a point is reached and what it looks like, and
 * hands it in for review. One read fetches the point's contact record and the person's own
 * onboarding; the draft starts from that record, and the photos that still fit the point limit
 * what can be handed in. Submitting sends the draft with the revisions of both the contact and the
 * point. PointPhotos works with the same command and hands its choice back into this draft, so an
 * upload in progress also locks the submission.
 */
import { ensure } from '../../../base/failure';
import { identity } from '../../../base/ids';
import { aboutAsked } from '../../../runtime/asked';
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
import { useDraft } from '../../../ui/page/useDraft';
import { BusinessPrimaryAction } from '../../../ui/page/BusinessFrame';
import { TabPage, type TabProps } from '../../desk/index';
import { Discard, Overtaken, Unsaved } from '../../../ui/page/unsaved';
import { useRead } from '../../../ui/page/useRead';
import { reviewState, stateText } from '../../../ui/words/labels';
import { photosOf, PointPhotos, type Subject } from './PointPhotos';

/** Who answers for a point, and how it looks: declared by the person themselves, and reviewed. */
export function PointContact({ desk, close }: TabProps & { close: () => void }) {
  const { work, command } = desk;
  const { t, language, actor, business } = work;
  const point = desk.point && subjectPoint(desk.point);
  const at = identity(work.key, point);
  // Both requests run side by side and the read succeeds only if both do. The point is kept in the
  // result, so that submitting names the point that was read together with its record.
  const read = useRead(at, work, point && (async (api): Promise<Subject> => {
    const [record, person] = await Promise.all([api.pointContact(business, point), api.personOnboarding()]);
    return { point, record, person: aboutAsked(person, { actor_user_id: actor }) };
  }));
  const subject = read.value;
  const { record, person } = subject ?? {};
  const contact = record?.contact;
  const photos = subject ? photosOf(subject, business) : [];

  const isStall = record?.market_kind === 'MARKET';
  // A stall has a single answer, which its draft already holds. Elsewhere the person has to pick
  // one of two, because the draft starts with an empty plate and that keeps the form from being
  // ready.
  const plates = isStall ? ['NOT_APPLICABLE_MARKET'] : ['PRESENT', 'ABSENT_REQUIRES_REVIEW'];
  const revision = contact?.current_revision ?? 0;
  // What was declared before fills the form, except for the reason: it starts empty, so each
  // submission needs a new one. Revision 0 stands for a contact that was never submitted.
  const draft = useDraft(work, identity('contact', point), {
    revision,
    usePhone: contact?.data.use_personal_verified_phone === true,
    // A stall has no house number to prove.
    plate: contact?.data.address_plate_state ?? (isStall ? 'NOT_APPLICABLE_MARKET' : ''),
    chosen: contact?.data.evidence_ids ?? [],
    reason: '',
  });
  const { usePhone, plate, reason } = draft.values;
  // Ids from the draft count only while their photo is still among those of the point. If the
  // draft holds a and b, and only b belongs to the present point revision, then b alone is shown
  // as chosen and sent.
  const chosen = draft.values.chosen.filter(each => photos.some(({ id }) => id === each));

  const disabled = command.busy || command.pending;
  const { required, state: phoneState, verified } = person?.phone ?? {};
  // Only an explicit false frees the person from verifying a phone. While the person is not read
  // yet, or the answer says nothing about it, the phone counts as open and blocks both the toggle
  // and the submission.
  const isPhoneOpen = required !== false && !verified;
  // This is used for its truth only and mixes strings with booleans. A reason of nothing but
  // spaces does not count.
  const isReady = usePhone && plate && chosen.length > 0 && reason.trim() && !isPhoneOpen;
  // After a success the draft keeps its values, but the reason is emptied and the revision moves
  // on by one. A draft at revision 3 thus goes on from 4, the revision that the next submission
  // will expect.
  const submit = () =>
    void command.run(
      api => {
        ensure(subject, 'POINT_CONTACT_CURRENT_SCOPE_REQUIRED');
        const { point: id, record: seen } = subject;
        // The phone can be a fixed true here because the button stays disabled until the toggle is
        // on.
        const declared = { use_personal_verified_phone: true, address_plate_state: plate, evidence_ids: chosen, reason };
        // The first revision is the contact's as the draft knows it, not as last read; the second
        // is the point's, which also decides which photos count.
        const revisions = { expected_revision: draft.values.revision, point_revision: seen.point_revision };
        return draft.sending(() => api.savePointContact(business, id, { ...revisions, ...declared }));
      },
      () => draft.saved({ ...draft.values, reason: '', revision: draft.values.revision + 1 }),
    );
  return (
    <TabPage
      desk={desk}
      alone
      reads={[read]}
      title={t('tolvar.partner.contactPhone')}
      back={() => desk.leave(close)}
    >
      <Unsaved dirty={draft.edited} waiting={command.busy} stuck={command.pending} register={desk.registerLeaveGuard} discard={draft.reset} />
      <Notice text={t('qel.pointContactHelp')} />
      <Blockers values={record?.blockers ?? []} t={t} language={language} />
      {subject && (
        <BusinessForm title={t('qel.pointContact')}>
          <Overtaken
            draft={draft}
            disabled={disabled}
            titles={{ plate: t('qel.addressPlate') }}
            tell={word => t(`qel.plate.${String(word)}`)}
          />
          <Value title={t('qel.pointContact')} value={contact ? reviewState(contact.state, language, t) : t('qel.notSubmitted')} userText />
          {required !== false && (
            <>
              <Value userText title={t('qel.phone')} value={stateText(phoneState, language, t, 'qel.phoneState')} />
              {person?.real_phone_channel !== 'SMS_PROVIDER' && <Notice text={t('qel.channel')} />}
            </>
          )}
          <Field needed title={t('qel.reason')} value={reason} onChange={text => draft.change({ reason: text })} />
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
          <PointPhotos
            desk={desk}
            subject={subject}
            photos={photos}
            hasPlate={plate === 'PRESENT'}
            reason={reason}
            chosen={chosen}
            onChoose={ids => draft.change({ chosen: ids })}
          />
          <Discard draft={draft} disabled={disabled} />
          <BusinessPrimaryAction intent={identity(at, draft.values)}>
            <Button title={t('qel.submit')} disabled={disabled || !isReady || draft.overtaken} onPress={submit} />
          </BusinessPrimaryAction>
        </BusinessForm>
      )}
    </TabPage>
  );
}
