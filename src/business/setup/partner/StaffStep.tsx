/*
 * Lets whoever fills in an application choose which members work at this branch and at which
 * duties, and invite somebody new. The choices aren't kept here: a toggle writes an entry through
 * `change`, and they are sent when the step is saved. An invitation is different, as it is a
 * command of its own that runs at once. Both the list of members and the invitation depend on the
 * right `members_manage`.
 */
import { isLooseId } from '../../../base/ids';
import { withOrWithout } from '../../../base/withOrWithout';
import { profileReferenceActor } from '../../../runtime/grant';
import { PageTurner } from '../../../ui/business/PageTurner';
import { BusinessFactRow } from '../../../ui/business/presentation';
import { Button } from '../../../ui/controls/Button';
import { Card } from '../../../ui/controls/Card';
import { Field } from '../../../ui/controls/Field';
import { Notice } from '../../../ui/controls/Notice';
import { Toggle } from '../../../ui/controls/Toggle';
import { setupText } from '../texts';
import { type StepProps, useMembers } from './fields';

/**
 * Each word is stored in the entries and also ends a text key, so a new duty needs its text too.
 */
const duties = ['PICKING', 'PREPARATION', 'HANDOFF'] as const;

/** Who works for the branch, and at what. */
export function StaffStep({ desk, partner }: StepProps) {
  const { work, command, point } = desk;
  const { t, language, business } = work;
  const { entries, change, disabled, mayFill, invitee: typed, typeInvitee: type, inviting } = partner;
  const members = useMembers(desk);
  // A profile reference goes first; otherwise the text counts only if it looks like an id. The
  // check is made in lower case, but the id is sent as typed, without the spaces around it.
  // Anything else gives undefined, which keeps the invite button disabled.
  const invitee = profileReferenceActor(typed) ?? (isLooseId(typed.trim().toLowerCase()) ? typed.trim() : undefined);
  // A member who isn't bound to a point counts for every branch. At point 'p', somebody bound to
  // 'p' or to none stays, and somebody bound to 'q' is left out.
  const ofBranch = members.value?.filter(
    ({ permissions, trading_point_id: bound }) => permissions.includes('fulfillment_manage') && (!bound || bound === point?.id),
  );
  // Stays undefined until the members are there, so the notice that there is no staff waits for a
  // list that is really empty.
  const eligible = ofBranch?.filter(({ status }) => status === 'ACTIVE');
  const invited = ofBranch?.filter(({ status }) => status === 'INVITED');
  // The invitation carries this point and `fulfillment_manage`, the same two things that
  // `ofBranch` filters by.
  const invite = () =>
    void command.run(
      inviting(api =>
        api.inviteMember(business, {
          user_id: invitee ?? null,
          trading_point_id: point?.id ?? null,
          permissions: ['business_view', 'points_view', 'fulfillment_manage'],
          reason: 'PARTNER_INVITE_OWN_VENUE_EMPLOYEE',
        }),
      ),
    );
  return (
    <>
      {mayFill && !work.can('members_manage') && <Notice tone="problem" text={t('tolvar.denied')} />}
      <Notice text={t('tolvar.work.employeeSeparate')} />
      {eligible?.length === 0 && <Notice text={t('tolvar.partner.noStaff')} />}
      {eligible?.map(({ id, display_name }) => {
        // Switching a member off also sets their duties to undefined, which `together` leaves out,
        // so nobody keeps duties at a branch where they aren't chosen.
        const isHere = entries[`membership_ids.${id}`] === true;
        const name = `internal_responsibilities.${id}`;
        // As long as no duties are stored, all three show as held. Turning PICKING off then stores
        // the other two as a list, and from there on that list counts.
        const held = (entries[name] as readonly string[] | undefined) ?? duties;
        return (
          <Card key={id} title={display_name || t('tolvar.partner.employee')}>
            <Toggle
              title={t('tolvar.partner.authorizeHere')}
              value={isHere}
              disabled={disabled}
              onChange={on => change({ [`membership_ids.${id}`]: on, ...(!on && { [name]: undefined }) })}
            />
            {isHere &&
              duties.map(duty => (
                <Toggle
                  key={duty}
                  title={t(`tolvar.partner.role.${duty}`)}
                  value={held.includes(duty)}
                  disabled={disabled}
                  onChange={on => change({ [name]: withOrWithout(held, duty, on) })}
                />
              ))}
          </Card>
        );
      })}
      {invited?.map(({ id, display_name }) => (
        <BusinessFactRow key={id} icon="user-round" title={display_name || t('tolvar.partner.employee')} detail={setupText(language, 'invited')} />
      ))}
      <PageTurner page={members} />
      {mayFill && work.can('members_manage') && (
        <>
          <Field title={t('tolvar.partner.individualAccount')} value={typed} onChange={type} />
          <Button secondary title={t('tolvar.partner.invite')} disabled={disabled || !invitee} onPress={invite} />
          <Notice text={t('tolvar.partner.invitationBoundary')} />
        </>
      )}
    </>
  );
}
