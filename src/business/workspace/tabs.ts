import type { ComponentType } from 'react';
import type { Business, TradingPoint } from '../../runtime/records';
import type { Right } from '../../runtime/rights';
import type { Work } from '../../ui/page/Workplace';
import type { TextKey } from '../../ui/words/language';
import type { TabProps } from '../desk';
import { Participations, Partner, PlaceRequests, ProfileDrafts, Runners, Staff } from '../setup';
import { NewBusiness } from './NewBusiness';
import { OrderPage } from './order/OrderPage';
import { Orders } from './Orders';
import { Products, UnplacedProducts } from './Products';
import type { PageTitle } from './titles';
import { Venue } from './venue/Venue';
import { WorkOffers } from './WorkOffers';

/** Who asks, and what they may do. */
type Member = Pick<Work, 'can' | 'may' | 'assisted' | 'context'>;

export type Tab = {
  readonly title: PageTitle;
  /** Where the person works, in the line below; the point in its market, unless it says otherwise. */
  readonly summary?: Summary;
  /** What has to be chosen before it can be opened. */
  readonly at: 'anywhere' | 'business' | 'point';
  /** Who may open it; everybody without one. */
  readonly right?: Right | ((member: Member) => boolean);
  /** Where the way to it stands, and what that is called, if not as the page. */
  readonly way?: readonly [place: 'tools' | 'menu', title?: TextKey];
  readonly Content: ComponentType<TabProps>;
};

type Summary = (point?: TradingPoint, business?: Business) => string;

const marketOf: Summary = point => point?.market_name ?? point?.current_location?.market_name ?? '';
const nameOf: Summary = (_point, business) => business?.name ?? '';
const nothing: Summary = () => '';

/** The line under the title of a tab. */
export const summaryOf = ({ summary }: Pick<Tab, 'summary'>, point?: TradingPoint, business?: Business): string =>
  summary ? summary(point, business) : [marketOf(point), point?.label ?? business?.name].filter(Boolean).join(' · ');

/** Whoever prepares orders sees them, and whoever handles their payments. */
const seesOrders: Tab['right'] = ({ can }) => can('fulfillment_manage') || can('payments_manage');

/** Who may do it, and a helper who prepares such drafts for them. */
const drafts =
  (draft: string, isAllowed: (member: Member) => boolean): Tab['right'] =>
  member =>
    member.assisted ? member.may(draft) && member.can('business_view') : isAllowed(member);

/** Everything that a seller's workspace holds, in the order of its tools. What gates a way gates the tab behind it. */
export const sellerTabs: Readonly<Record<string, Tab>> = {
  businessForm: {
    title: ['tolvar.businessSetup', 'create'],
    summary: nothing,
    at: 'anywhere',
    way: ['tools'],
    Content: NewBusiness,
  },
  workOffers: {
    title: ['tolvar.business.myBusiness'],
    at: 'anywhere',
    way: ['tools', 'tolvar.work.inbox'],
    Content: WorkOffers,
  },
  staff: {
    title: ['tolvar.business.staff', 'staff'],
    at: 'business',
    right: 'members_manage',
    way: ['tools'],
    Content: Staff,
  },
  marketPlace: {
    title: ['tolvar.place.title', 'marketPlace'],
    summary: nothing,
    at: 'business',
    right: drafts('PLACE_DRAFT', ({ can }) => can('business_manage')),
    way: ['tools'],
    Content: PlaceRequests,
  },
  profileDrafts: {
    title: ['tolvar.profile.title', 'drafts'],
    summary: nameOf,
    at: 'business',
    right: drafts('PROFILE_DRAFT', ({ context }) => context?.membership_role === 'OWNER'),
    way: ['tools'],
    Content: ProfileDrafts,
  },
  unplacedOffers: {
    title: ['tolvar.unplaced.title', 'unplaced'],
    summary: nameOf,
    at: 'business',
    right: 'offers_manage',
    way: ['tools'],
    Content: UnplacedProducts,
  },
  preferredKarvo: {
    title: ['tolvar.business.myBusiness'],
    at: 'point',
    right: 'fulfillment_manage',
    way: ['tools', 'tolvar.business.preferredRunners'],
    Content: Runners,
  },
  marketLocation: {
    title: ['tolvar.location.title', 'location'],
    at: 'point',
    right: 'business_manage',
    way: ['tools'],
    Content: Participations,
  },
  partnerOnboarding: {
    title: ['tolvar.partner.title', 'partner'],
    summary: marketOf,
    at: 'point',
    way: ['tools'],
    Content: Partner,
  },
  seller: { title: ['ops.products'], at: 'business', right: 'offers_manage', way: ['menu', 'tolvar.offers'], Content: Products },
  portions: { title: ['ops.orders'], at: 'business', right: seesOrders, way: ['menu', 'tolvar.incomingOrders'], Content: Orders },
  portion: { title: ['tolvar.fulfillment', 'prepare'], at: 'business', right: seesOrders, Content: OrderPage },
  offerForm: { title: ['tolvar.newOffer', 'addProduct'], at: 'point', right: 'offers_manage', way: ['menu'], Content: Products },
  myVenue: { title: ['tolvar.store.myVenue'], at: 'point', way: ['menu'], Content: Venue },
};

export const mayOpen = ({ right }: Pick<Tab, 'right'>, member: Member): boolean =>
  right === undefined || (typeof right === 'function' ? right(member) : member.can(right));

/** What a tab still needs before it can show anything. */
export function missingFor(tab: Tab, work: Work, point: TradingPoint | undefined): 'business' | 'right' | 'point' | undefined {
  if (tab.at === 'anywhere') return undefined;
  if (!work.context) return 'business';
  if (!mayOpen(tab, work)) return 'right';
  return tab.at === 'point' && !point ? 'point' : undefined;
}
