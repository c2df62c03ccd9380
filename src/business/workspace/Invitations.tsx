/*
 * Shows the person's open invitations as cards and lets them accept one. The memberships are read
 * for the person and not for the business at hand, and the filter on their status happens while
 * drawing. Accepting runs through the desk's command, which also blocks every card while it is
 * busy or pending. Afterwards the businesses are reloaded, and the desk may enter the one that was
 * joined.
 */
import { identity } from '../../base/ids';
import { deviceTimeZone } from '../../platform/clock';
import { nameIn, rows } from '../../runtime/answers';
import { reason } from '../../runtime/bindings';
import type { Membership } from '../../runtime/records';
import { helperActions } from '../../runtime/rights';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Status } from '../../ui/controls/Status';
import { Value } from '../../ui/controls/Value';
import { useRead } from '../../ui/page/useRead';
import type { Work } from '../../ui/page/Workplace';
import { referenceLabel } from '../../ui/words/reference';
import type { TabProps } from '../desk';

/** The businesses that ask the person to work for them. */
export function Invitations({ desk: { work, command, enter } }: TabProps) {
  const { actor, session } = work;
  // Without an actor in the session the reader is a falsy value and not a function, so there is
  // nothing to call.
  const own = useRead(actor, work.personal, session.actor && (async api => rows(await api.memberships())));
  /** Whoever joins another business goes on in it, unless it is in another city. */
  const accept = ({ id, current_revision, business_id }: Membership) =>
    void command.run(
      async api => {
        // The revision is that of the membership on the card, so the request names the state which
        // the person saw when pressing.
        await api.acceptMembership(id, { reason, expected_revision: current_revision });
        // By now the membership is accepted, so a failed read of the business must not make the
        // command fail. It becomes undefined, just as for the business already at hand, and the
        // person stays where they are.
        return business_id === work.business ? undefined : api.business(business_id).catch(() => undefined);
      },
      joined => {
        // The list is reloaded in either case; entering follows just where a business came back.
        work.businesses.reload();
        if (joined) enter(joined.id);
      },
    );
  // Before the read has a value this yields undefined and nothing is drawn.
  return own.value
    ?.filter(({ status }) => status === 'INVITED')
    .map(member => (
      <Invitation key={member.id} work={work} member={member} disabled={command.busy || command.pending} onAccept={() => accept(member)} />
    ));
}

type Props = { work: Work; member: Membership; disabled: boolean; onAccept: () => void };

/**
 * An absent or empty list of facilities reads as all facilities. Actions appear in the order of
 * helperActions, so one that is missing from that list is not shown.
 */
function Invitation({ work, member, disabled, onAccept }: Props) {
  const { t, language } = work;
  const { status, business_id, business_name, permissions, grant_scope: scope } = member;
  const place = scope?.market_id;
  // The scope holds just the id of the market, so its name takes a read for each card. Until that
  // arrives, the row shows a label made from the id.
  const market = useRead(identity(place), work.personal, place && (api => api.market(place)));
  return (
    <Card title={t('tolvar.membership')}>
      <Status value={status} t={t} />
      <Value userText title={t('tolvar.staffScope.STAFF')} value={business_name ?? referenceLabel(business_id)} />
      <Notice text={t('tolvar.staffScope.help')} />
      {scope && (
        <>
          <Notice text={t(`tolvar.staffScope.${scope.mode}`)} />
          <Value date timeZone={deviceTimeZone()} title={t('tolvar.staffScope.validFrom')} value={scope.valid_from} />
          <Value date timeZone={deviceTimeZone()} title={t('tolvar.staffScope.validUntil')} value={scope.valid_until} />
          {place && <Value userText title={t('tolvar.staffScope.chooseMarket')} value={market.value ? nameIn(market.value, language) : referenceLabel(place)} />}
          <Value
            userText
            title={t('tolvar.staffScope.chooseFacilities')}
            value={scope.facility_ids?.map(referenceLabel).join(' · ') || t('tolvar.staffScope.allFacilities')}
          />
          {helperActions.filter(action => scope.actions.includes(action)).map(action => (
            <Notice key={action} text={t(`tolvar.staffScope.action.${action}`)} />
          ))}
        </>
      )}
      {permissions.map(permission => (
        <Notice key={permission} text={t(`tolvar.business.permission.${permission}`)} />
      ))}
      <Button title={t('tolvar.acceptMembership')} disabled={disabled} onPress={onAccept} />
    </Card>
  );
}
