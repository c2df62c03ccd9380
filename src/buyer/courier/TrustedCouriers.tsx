/*
 * Lets a buyer keep a short list of couriers and ask one of them personally before the order goes
 * to others. The list is read for the current order and context generation, and the read, the
 * fallback toggle and the commands all depend on that same state. Asking builds on courierRequest
 * and mayRequest from the payment card, so a personal request is bound like a general one.
 * SearchCard words the state of the search through the same helper.
 */
import { ensure } from '../../base/failure';
import { identity } from '../../base/ids';
import type { TrustedCouriers as Trusted } from '../../runtime/records/delivery';
import { DetailDisclosure } from '../../ui/business/BusinessDetails';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Toggle } from '../../ui/controls/Toggle';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useRead } from '../../ui/page/useRead';
import { executorOfferText } from '../../ui/words/executorOffer';
import type { OrderCardProps } from '../desk';
import { courierRequest, mayRequest } from './PlanCard';

/**
 * Caps adding only: with two relations the add button works, with three it is disabled. Relations
 * beyond the cap would still be listed and could be removed.
 */
const mostTrusted = 3;

/**
 * A state without an entry here, null and undefined included, is worded as 'searching' by the
 * helper below.
 */
const searchTexts = { SEARCHING: 'searching', PERSONAL_WAITING: 'waiting', PERSONAL_WAIT_ENDED: 'ended', UNAVAILABLE: 'unavailable' } as const;

/** What has come of the search for a courier. */
const searchText = (language: string, state: string | null | undefined): string =>
  executorOfferText(language, searchTexts[state as keyof typeof searchTexts] ?? 'searching');

/** The couriers whom a buyer asks before all others. */
export function TrustedCouriers({ desk, at }: OrderCardProps) {
  const { present, command } = desk;
  const { t, language, key } = present;
  const { order } = at;
  const { id: order_id, context_generation, courier_search: search } = order;
  // Keys both the read and the fallback toggle, so a new order revision or context generation
  // gives the two a new key together.
  const scope = identity(key, order_id, order.current_revision, context_generation);
  const read = useRead(scope, present, async api => {
    const answer = await api.trustedCouriers(context_generation, order_id);
    // The answer has to name the context generation it was asked for, because the commands below
    // send that generation with revisions taken from this answer.
    ensure(answer.context_generation === context_generation, 'TOLVAR_RESPONSE_STALE');
    return answer;
  });
  // Starts as false, so a personal request allows no general fallback until the buyer switches it
  // on.
  const [orAnybody, change] = useKeyed(scope, false);
  const say = (text: 'trusted' | 'available' | 'unavailable' | 'fallback' | 'personal' | 'remove' | 'add') => executorOfferText(language, text);
  const { relations, feedback, available } = read.value ?? {};
  // A failed read also blocks the buttons, since their ids and revisions come from it.
  const isStill = desk.disabled || command.outdates(read) || read.failure !== undefined;
  // Unlike the general request button, this doesn't look at a running search, so while one courier
  // is asked personally another can still be chosen.
  const canAsk = mayRequest(at);
  /** Whoever is being asked alone. */
  const asked = search?.state === 'PERSONAL_WAITING' ? relations?.find(({ driver_id }) => driver_id === search.selected_courier_id) : undefined;

  // The expected revision has two sources: removal passes the revision of the relation, while
  // adding passes the one in the feedback, as there is no active relation yet.
  const trust = (courier: string, operation: 'ADD' | 'REMOVE', expected_revision: number) => {
    const reason = operation === 'ADD' ? 'BUYER_VOLUNTARY_QUALIFIED_COURIER_TRUST' : 'BUYER_VOLUNTARY_COURIER_TRUST_REMOVAL';
    return command.run(api => api.trustCourier(courier, { operation, reason, context_generation, expected_revision, order_id }));
  };
  const ask = ({ driver_id }: NonNullable<Trusted['relations']>[number]) => {
    // `reason` has to come after the spread, because it replaces the general reason that
    // courierRequest puts in.
    const body = { ...courierRequest(at), reason: 'BUYER_EXPLICIT_PERSONAL_COURIER_AND_FALLBACK_CONSENT', trusted_driver_id: driver_id, allow_general_fallback: orAnybody };
    return command.run(api => api.generate(order_id, body));
  };
  // The disclosure is keyed without the order revision, unlike the read, so its identity stays the
  // same when the order changes. The courier being asked has no ask button but can still be
  // removed.
  return (
    <DetailDisclosure title={say('trusted')} identity={identity(key, order_id)}>
      <Card>
        {(read.failure !== undefined || available === false) && <Notice text={say('unavailable')} />}
        {Boolean(relations?.length) && <Toggle title={say('fallback')} value={orAnybody} disabled={isStill || !canAsk} onChange={change} />}
        {relations?.map(relation => (
          <Card key={relation.relation_id} userText title={relation.public_name || t('tolvar.courier')}>
            <Notice text={say(relation.can_select ? 'available' : 'unavailable')} />
            {canAsk && relation !== asked && <Button title={say('personal')} disabled={isStill || !relation.can_select} onPress={() => void ask(relation)} />}
            <Button secondary title={say('remove')} disabled={isStill} onPress={() => void trust(relation.driver_id, 'REMOVE', relation.revision)} />
          </Card>
        ))}
        {feedback?.qualified && !feedback.active && (
          <Button
            title={say('add')}
            disabled={isStill || (relations?.length ?? 0) >= mostTrusted}
            onPress={() => void trust(feedback.driver_id, 'ADD', feedback.expected_revision)}
          />
        )}
        {['SEARCHING', 'PERSONAL_WAITING', 'PERSONAL_WAIT_ENDED'].includes(search?.state ?? '') && (
          <Notice text={[searchText(language, search?.state), asked?.public_name].filter(Boolean).join(' · ')} />
        )}
      </Card>
    </DetailDisclosure>
  );
}

/** A courier is being looked for. */
export const SearchCard = ({ desk: { present }, at }: OrderCardProps) => (
  <Card title={present.t('tolvar.requestCourier')}>
    <Notice text={searchText(present.language, at.order.courier_search?.state)} />
  </Card>
);
