import { wishing } from './baskets/wishes';
import { coming } from './delivery/couriers';
import { arranging, arriving, bringing, climbing, payingCourier, receivingAt } from './delivery/deeds';
import { demoPeople } from './demo';
import { founded } from './market/trading';
import { proposed } from './market/venues';
import { meeting } from './meetings/buyerPickup';
import { pairingOf } from './meetings/pair';
import { collecting } from './handoff/counter';
import { acknowledged, returning } from './handoff/duties';
import { deciding } from './handoff/goods';
import { settling } from './handoff/payments';
import { assisting, selling } from './handoff/selling';
import { collections, payments } from './orders/collection';
import { portions } from './orders/portions';
import { stateOf, workDesk } from './orders/workOffers';
import { doingWithout, weighing } from './refusals';
import { presented } from './person/roles';
import type { Deed } from './router';
import { sending } from './runners/choice';
import { offered, running } from './runners/sourcing';
import { declared } from './setup/contact';
import { handedIn } from './setup/papers';
import { applied } from './setup/partner';
import type { World } from './world';

export type Habit = {
  readonly who: keyof typeof demoPeople;
  /** Seconds from when there is something to do until it is done. */
  readonly after: number;
  /** What there is to do now. */
  deeds(the: World['the']): readonly Deed[];
  /** What is begun is brought to its end at once: to the request that fits here. */
  readonly until?: RegExp;
  /** The requests for which this person has no page: they go on also while they have the app in hand. */
  readonly pageless?: RegExp;
};

const all = /^/;

/** Sellers who don't answer get no further orders. */
const mostUnanswered = 6;

/** What a buyer says about the transfers that are in this state. */
const saying = (action: string, about: string) => (the: World['the']) =>
  the(collections)
    .all()
    .flatMap(collection =>
      payments(collection).attempts.map(({ attempt }) => ({ attempt, assignment: collection.id, generation: collection.generation })),
    )
    .filter(({ attempt }) => attempt.state === about)
    .map(({ attempt, assignment, generation }): Deed => {
      const { attempt_id, revision: expected_revision, data } = attempt;
      const body = { attempt_id, expected_revision, assignment_generation: generation, plan_id: data.plan_id };
      return [`/assignments/${assignment}/participant-payments/${action}`, body];
    });

/**
 * What the other people of the market do by themselves: when this is so, after so long, this person does that, through
 * the same requests and with the same rights as anybody.
 */
export const habits = {
  buyerOrders: {
    who: 'buyer',
    after: 40,
    deeds(the) {
      const unanswered = the(portions).filter(({ status }) => status === 'AGREED_PENDING_FULFILLMENT');
      return unanswered.length < mostUnanswered ? wishing(demoPeople.buyer.id)(the) : [];
    },
    until: /\/confirm$/,
  },
  buyerArranges: { who: 'buyer', after: 10, deeds: arranging(demoPeople.buyer.id), until: /\/courier-offers$/ },
  buyerSendsRunner: { who: 'buyer', after: 5, deeds: sending(demoPeople.buyer.id) },
  /** Before the sellers have answered. */
  courierHurries: { who: 'courier', after: 60, deeds: coming(demoPeople.courier.id, ['AGREED_PENDING_FULFILLMENT']) },
  ownerSells: { who: 'owner', after: 8, deeds: selling(demoPeople.owner.id) },
  sellerSells: { who: 'seller', after: 8, deeds: selling(demoPeople.seller.id) },
  neighbourSells: { who: 'neighbour', after: 8, deeds: selling(demoPeople.neighbour.id) },
  assistantPacks: { who: 'assistant', after: 8, deeds: assisting(demoPeople.assistant.id) },
  courierComes: { who: 'courier', after: 20, deeds: coming(demoPeople.courier.id) },
  runnerComes: { who: 'runner', after: 20, deeds: offered(demoPeople.runner.id) },
  // Each time the next step at the counter: to know the seller, show a code, pay, read the code for the money, take a package.
  courierGoesOn: { who: 'courier', after: 6, deeds: collecting(demoPeople.courier.id) },
  runnerGoesOn: { who: 'runner', after: 6, deeds: the => [...collecting(demoPeople.runner.id)(the), ...running(demoPeople.runner.id)(the)] },
  courierBrings: { who: 'courier', after: 15, deeds: bringing(demoPeople.courier.id), pageless: /(depart-market|received|hand-over)$/ },
  courierArrives: { who: 'courier', after: 120, deeds: arriving(demoPeople.courier.id), pageless: all },
  runnerMeets: { who: 'runner', after: 12, deeds: the => [...meeting(demoPeople.runner)(the), ...pairingOf(demoPeople.runner.id)(the)] },
  courierMeets: { who: 'courier', after: 12, deeds: pairingOf(demoPeople.courier.id) },
  buyerMeets: { who: 'buyer', after: 12, deeds: meeting(demoPeople.buyer) },
  buyerFetches: { who: 'buyer', after: 12, deeds: collecting(demoPeople.buyer.id) },
  courierClimbs: { who: 'courier', after: 10, deeds: climbing(demoPeople.courier.id), pageless: all },
  buyerReceives: { who: 'buyer', after: 15, deeds: receivingAt(demoPeople.buyer.id) },
  courierReturns: { who: 'courier', after: 30, deeds: returning(demoPeople.courier.id) },
  runnerReturns: { who: 'runner', after: 30, deeds: returning(demoPeople.runner.id) },
  buyerDecides: { who: 'buyer', after: 120, deeds: deciding },
  buyerDoesWithout: { who: 'buyer', after: 60, deeds: doingWithout },
  courierWeighs: { who: 'courier', after: 15, deeds: weighing, pageless: all },
  buyerSettles: { who: 'buyer', after: 30, deeds: settling(demoPeople.buyer) },
  courierSettles: { who: 'courier', after: 30, deeds: settling(demoPeople.courier) },
  buyerPays: { who: 'buyer', after: 25, deeds: saying('sent', 'AWAITING_TRANSFER') },
  buyerPaysCourier: { who: 'buyer', after: 20, deeds: payingCourier(demoPeople.buyer.id) },
  buyerComplains: { who: 'buyer', after: 240, deeds: saying('problem', 'PAYER_REPORTED_SENT') },
  packerAccepts: {
    who: 'packer',
    after: 60,
    deeds: the =>
      the(workDesk)
        .to(demoPeople.packer.id)
        .filter(asked => stateOf(asked) === 'OFFERED')
        .map(({ id, generation }) => [`/work-offers/${id}/accept`, { generation }]),
  },
  officeDecides: {
    who: 'office',
    after: 8,
    deeds: the => [...acknowledged(the), ...handedIn(the), ...applied(the), ...declared(the), ...presented(the), ...founded(the), ...proposed(the)],
  },
} satisfies Readonly<Record<string, Habit>>;
