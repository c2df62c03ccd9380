import type { ComponentType } from 'react';
import type { Business, TradingPoint } from '../../runtime/records';
import type { Right } from '../../runtime/rights';
import type { Work } from '../../ui/page/Workplace';
import type { TextKey, Translate } from '../../ui/words/language';
import { businessPageTitle } from '../../ui/words/pageTitle';
import type { TabProps } from '../desk/index';
import { Participations, Partner, PlaceRequests, ProfileDrafts, Runners, Staff } from '../setup';
import { NewBusiness } from './NewBusiness';
import { OrderPage } from './order/OrderPage';
import { Orders } from './Orders';
import { Products, UnplacedProducts } from './Products';
import { Venue } from './venue/Venue';
import { WorkOffers } from './WorkOffers';

/** Who asks, and what they may do. */
type Member = Pick<Work, 'can' | 'may' | 'assisted' | 'context'>;

export type Tab = {
  /** In the plain look a page is called as the way to it is. */
  title(language: string, t: Translate, plain?: TextKey): string;
  /** Where the person works, in the line below; the point in its market, unless it says otherwise. */
  readonly summary?: Summary;
  /** What has to be chosen before it can be opened. */
  readonly at: 'anywhere' | 'business' | 'point';
  /** Who may open it; everybody without one. */
  readonly right?: Right | ((member: Member) => boolean);
  /** Where the way to it stands, and what that is called. */
  readonly way?: readonly [place: 'tools' | 'menu', title: TextKey];
  readonly Content: ComponentType<TabProps>;
};

type Summary = (point?: TradingPoint, business?: Business) => string;

const marketOf: Summary = point => point?.market_name ?? point?.current_location?.market_name ?? '';
const nameOf: Summary = (_point, business) => business?.name ?? '';
const nothing: Summary = () => '';

/** The line under the title of a tab. */
export const summaryOf = ({ summary }: Pick<Tab, 'summary'>, point?: TradingPoint, business?: Business): string =>
  summary ? summary(point, business) : [marketOf(point), point?.label ?? business?.name].filter(Boolean).join(' · ');

const page = (name: string) => (language: string, t: Translate, plain?: TextKey) => (plain ? t(plain) : businessPageTitle(language, name));
const text = (key: TextKey) => (_language: string, t: Translate) => t(key);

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
    title: page('create'),
    summary: nothing,
    at: 'anywhere',
    way: ['tools', 'tolvar.businessSetup'],
    Content: NewBusiness,
  },
  workOffers: {
    title: text('tolvar.business.myBusiness'),
    at: 'anywhere',
    way: ['tools', 'tolvar.work.inbox'],
    Content: WorkOffers,
  },
  staff: {
    title: page('staff'),
    at: 'business',
    right: 'members_manage',
    way: ['tools', 'tolvar.business.staff'],
    Content: Staff,
  },
  marketPlace: {
    title: page('marketPlace'),
    summary: nothing,
    at: 'business',
    right: drafts('PLACE_DRAFT', ({ can }) => can('business_manage')),
    way: ['tools', 'tolvar.place.title'],
    Content: PlaceRequests,
  },
  profileDrafts: {
    title: page('drafts'),
    summary: nameOf,
    at: 'business',
    right: drafts('PROFILE_DRAFT', ({ context }) => context?.membership_role === 'OWNER'),
    way: ['tools', 'tolvar.profile.title'],
    Content: ProfileDrafts,
  },
  unplacedOffers: {
    title: page('unplaced'),
    summary: nameOf,
    at: 'business',
    right: 'offers_manage',
    way: ['tools', 'tolvar.unplaced.title'],
    Content: UnplacedProducts,
  },
  preferredKarvo: {
    title: text('tolvar.business.myBusiness'),
    at: 'point',
    right: 'fulfillment_manage',
    way: ['tools', 'tolvar.business.preferredRunners'],
    Content: Runners,
  },
  marketLocation: {
    title: page('location'),
    at: 'point',
    right: 'business_manage',
    way: ['tools', 'tolvar.location.title'],
    Content: Participations,
  },
  partnerOnboarding: {
    title: page('partner'),
    summary: marketOf,
    at: 'point',
    way: ['tools', 'tolvar.partner.title'],
    Content: Partner,
  },
  seller: { title: text('ops.products'), at: 'business', right: 'offers_manage', way: ['menu', 'tolvar.offers'], Content: Products },
  portions: { title: text('ops.orders'), at: 'business', right: seesOrders, way: ['menu', 'tolvar.incomingOrders'], Content: Orders },
  portion: { title: page('prepare'), at: 'business', right: seesOrders, Content: OrderPage },
  offerForm: { title: page('addProduct'), at: 'point', right: 'offers_manage', way: ['menu', 'tolvar.newOffer'], Content: Products },
  myVenue: { title: text('tolvar.store.myVenue'), at: 'point', way: ['menu', 'tolvar.store.myVenue'], Content: Venue },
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
