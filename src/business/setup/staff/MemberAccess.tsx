import { businessDateReady } from '../../../base/dates';
import { identity } from '../../../base/ids';
import { as } from '../../../base/schema';
import { confirmAlert } from '../../../platform/alert';
import { deviceTimeZone } from '../../../platform/clock';
import { rows } from '../../../runtime/answers';
import { normalizeProfileReference, profileReferenceActor } from '../../../runtime/grant';
import { Membership } from '../../../runtime/records';
import { BusinessFactRow, BusinessForm } from '../../../ui/business/presentation';
import { Button } from '../../../ui/controls/Button';
import { Field } from '../../../ui/controls/Field';
import { Notice } from '../../../ui/controls/Notice';
import type { Draft } from '../../../ui/page/useDraft';
import { BusinessPrimaryAction } from '../../../ui/page/BusinessFrame';
import { type Desk, TabPage } from '../../desk/index';
import { Discard, Overtaken, Unsaved } from '../../../ui/page/unsaved';
import { useRecorded } from '../../../ui/page/useCommand';
import { usePages } from '../../../ui/page/usePages';
import { businessDate } from '../../../ui/words/dates';
import { stateText } from '../../../ui/words/labels';
import { History } from '../History';
import { setupText } from '../texts';
import { type Filled, filledFor, flawOf, grantOf } from './access';
import { Limits } from './Limits';
import { Rights } from './Rights';

type Props = { desk: Desk; /** Nobody yet, when somebody is invited. */ member: Membership | undefined; draft: Draft<Filled>; close: () => void };

/** What one member may do, and where and when. Nothing of it holds before the member has accepted it. */
export function MemberAccess({ desk, member, draft, close }: Props) {
  const { work, command } = desk;
  const { t, language, business } = work;
  const key = identity(work.key, member?.id);
  const { values, edited, change, reset } = draft;
  const { reference, reason, revision, ...access } = values;
  const history = usePages(key, work, member && (async api => ({ items: rows(await api.memberHistory(business, member.id)), has_more: false })));

  const isOwner = member?.role === 'OWNER';
  const disabled = command.busy || command.pending;
  const user = profileReferenceActor(reference);
  const isReady = reason.trim() && (member || user) && access.permissions.length > 0;
  const flaw = flawOf(access);
  const isTimed = [access.from, access.until].every(instant => (instant ? businessDateReady(instant) : access.mode === 'STAFF'));

  const done = (result: unknown) => {
    reset();
    const saved = member && as(Membership, result);
    if (saved) draft.saved(filledFor(saved));
    close();
  };
  useRecorded(result => {
    const found = as(Membership, result);
    if (found && (member ? found.id === member.id : found.user_id === user)) done(found);
  });
  const save = () =>
    void command.run(async api => {
      const grant = { ...grantOf(access, Boolean(member?.grant_scope)), reason };
      return draft.sending<unknown>(() =>
        member
          ? api.updateMember(business, member.id, { ...grant, expected_revision: revision })
          : api.inviteMember(business, { ...grant, user_id: user }),
      );
    }, done);
  const revoke = () =>
    void command.run(api => draft.sending(() => api.revokeMember(business, member!.id, { reason, expected_revision: revision })), done);
  const askToRevoke = () =>
    confirmAlert(
      t('tolvar.business.revoke'),
      t('tolvar.business.revokeHelp'),
      { cancel: t('tolvar.cancel'), confirm: t('tolvar.confirm') },
      revoke,
    );

  const parts = { access, disabled, change };
  return (
    <TabPage
      desk={desk}
      alone
      reads={[history]}
      back={() => desk.leave(close)}
      title={member ? desk.title : t('tolvar.business.invite')}
    >
      <Unsaved dirty={edited} waiting={command.busy} stuck={command.pending} register={desk.registerLeaveGuard} discard={reset} />
      {member && <BusinessFactRow icon="user-round" title={member.display_name || t('tolvar.business.staff')} detail={member.status === 'INVITED' ? setupText(language, 'invited') : stateText(member.status, language, t)} />}
      {!isOwner && (
        <BusinessForm title={t('tolvar.business.staff')}>
          <Overtaken
            draft={draft}
            disabled={disabled}
            titles={{ permissions: setupText(language, 'moreRights'), from: t('tolvar.location.from'), until: t('tolvar.location.until') }}
            tell={value =>
              Array.isArray(value) ? value.map(right => t(`tolvar.business.permission.${String(right)}`)).join(', ') : businessDate(String(value), language, deviceTimeZone())
            }
          />
          {!member && (
            <>
              <Field
                needed
                title={t('tolvar.business.individualId')}
                value={reference}
                onChange={text => change({ reference: normalizeProfileReference(text) })}
              />
              <Notice text={t('tolvar.business.profileReferenceHelp')} />
            </>
          )}
          <Rights {...parts} />
          <Limits {...parts} desk={desk} />
          {flaw && <Notice tone="problem" text={setupText(language, flaw)} />}
          <Field needed title={t('tolvar.reason')} value={reason} onChange={text => change({ reason: text })} />
          <Notice text={t('tolvar.staffScope.help')} />
          <Discard draft={draft} disabled={disabled} />
          <BusinessPrimaryAction intent={identity(key, values)}>
            <Button
              title={member ? setupText(language, 'saveAccess') : t('tolvar.business.invite')}
              disabled={disabled || !isReady || !isTimed || flaw !== undefined || draft.overtaken}
              onPress={save}
            />
          </BusinessPrimaryAction>
          {member && member.status !== 'REVOKED' && (
            <Button secondary title={t('tolvar.business.revoke')} disabled={disabled || !reason.trim()} onPress={askToRevoke} />
          )}
        </BusinessForm>
      )}
      {member && (
        <History pages={history} say={({ status }) => stateText(status, language, t)} />
      )}
    </TabPage>
  );
}
