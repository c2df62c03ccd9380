/*
 * Joins the reads, drafts and writes of a point's place in one hook. The venue and its payment
 * record are read and checked to belong to the point; then two drafts, one of corrections and one
 * of payment methods, hold what the seller changes. While one draft is edited the other can't be
 * sent, and while a command runs or is pending neither can be changed. A recorded write clears
 * both drafts and marks the page as submitted.
 */
import { ensure } from '../../../base/failure';
import { identity } from '../../../base/ids';
import type { TolvarAPI } from '../../../runtime/api';
import type { TradingPoint } from '../../../runtime/records';
import { useKeyed } from '../../../ui/hooks/useKeyed';
import { useRecorded } from '../../../ui/page/useCommand';
import { useDraft } from '../../../ui/page/useDraft';
import { useRead } from '../../../ui/page/useRead';
import type { Desk } from '../../desk';
import { proposalOf, type Facts, noFacts } from './proposal';

/**
 * These names serve as keys of the record, of the draft and of the body that is sent, and as
 * endings of translation keys.
 */
export const methods = ['cash_at_pickup', 'phone_transfer', 'external_pos'] as const;
type Payment = Readonly<Record<(typeof methods)[number], boolean>>;

async function readVenue(api: TolvarAPI, { id, business_id, market_id }: TradingPoint) {
  const answer = await api.venueWorkspace(business_id, id);
  // An answer for another market or point is refused, so it can't be shown, or corrected, as if it
  // were this one.
  ensure(answer.venue.id === market_id && answer.point.id === id, 'VENUE_WORKSPACE_SCOPE_CHANGED');
  return answer;
}

async function readPayment(api: TolvarAPI, { id, business_id, market_id }: TradingPoint) {
  const answer = await api.venueCapabilities(business_id, id);
  const { current } = answer;
  // Having no declaration yet is fine; one that exists has to match the business, the point and
  // the market.
  const isOfPoint =
    !current || (current.business_id === business_id && current.trading_point_id === id && current.venue_id === market_id);
  ensure(isOfPoint, 'PAYMENT_CAPABILITY_VENUE_SCOPE_MISMATCH');
  return answer;
}

/** What buyers are told of a point's place, and what its seller wants them to be told. */
export function useVenue({ work, command, point }: Desk) {
  const key = identity(work.key, point?.id);
  const mayPay = work.can('payments_manage');
  const venue = useRead(key, work, point && (api => readVenue(api, point)));
  // Without the right to manage payments no reader is passed, so readPayment isn't called.
  const payment = useRead(key, work, mayPay && point && (api => readPayment(api, point)));

  const { current, policy } = payment.value ?? {};
  // Zero stands for no declaration yet, so the first one is sent with expected_revision 0.
  const revision = current?.current_revision ?? 0;
  // A method that is missing from the record counts as not accepted.
  const declared = Object.fromEntries(methods.map(name => [name, current?.data[name] === true])) as Payment;
  const correction = useDraft(work, identity('place', point?.id), noFacts);
  // The revision travels in the draft with the switches, so what is sent names the revision that
  // the choice was based on.
  const declaration = useDraft(work, identity('payment', point?.id), { ...declared, revision });
  const [missing, miss] = useKeyed<'noFacts' | 'noPosition' | undefined>(key, undefined);
  const [submitted, submit] = useKeyed(key, false);

  const closed = command.busy || command.pending;
  const edited = correction.edited || declaration.edited;
  const reset = () => {
    miss(undefined);
    correction.reset();
    declaration.reset();
  };
  const done = () => {
    reset();
    submit(true);
  };
  // Recognises this point's two writes by their paths, so that a recorded command for something
  // else leaves the drafts alone.
  const own = ['venue-corrections', 'payment-capabilities'].map(write => `/businesses/${point?.business_id}/points/${point?.id}/${write}`);
  useRecorded((_answer, { path }) => void (own.includes(path) && done()));
  return {
    key,
    venue,
    payment,
    mayPay,
    facts: correction.values,
    declaration,
    /** What is typed isn't sent yet. */
    edited,
    /** Why nothing was sent. */
    missing,
    submitted: submitted && !edited && !missing,
    // Typing takes back the message about what was missing, since it spoke of the earlier text.
    write(typed: Partial<Facts>) {
      if (closed) return;
      miss(undefined);
      correction.change(typed);
    },
    turn: (typed: Partial<Payment>) => closed || declaration.change(typed),
    discard: closed ? undefined : reset,
    /** One of both at a time: what one sends would change under the other. */
    propose:
      closed || declaration.edited || !venue.value?.can_propose
        ? undefined
        : () => {
            const body = proposalOf(venue.value!, correction.values);
            // A string names what is missing and is shown to the seller; just a finished body
            // reaches the API.
            if (typeof body === 'string') miss(body);
            else void command.run(api => correction.sending(() => api.proposeVenueCorrection(point!.business_id, point!.id, body)), done);
          },
    declare:
      closed || correction.edited || declaration.overtaken || !policy?.data?.enabled
        ? undefined
        : () => {
            // Takes the revision out of the draft under the name the API expects; what remains are
            // the chosen methods.
            const { revision: expected_revision, ...chosen } = declaration.values;
            const body = { expected_revision, reason: 'SELLER_EXPLICIT_PHYSICAL_PAYMENT_CAPABILITY', ...chosen };
            void command.run(
              api => declaration.sending(() => api.declareVenueCapabilities(point!.business_id, point!.id, body)),
              () => {
                done();
                // Comes after `done`, which resets the draft, and gives it the values just sent
                // with the next revision: after sending 4 the draft holds 5, before the record is
                // read again.
                declaration.saved({ ...chosen, revision: expected_revision + 1 });
              },
            );
          },
  };
}

export type AtVenue = ReturnType<typeof useVenue>;
