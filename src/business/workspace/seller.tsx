import type { ComponentType } from 'react';
import type { Business, TradingPoint } from '../../runtime/records';
import { isPoint } from '../../runtime/rights';
import type { TabPageProps, TabProps } from '../../ui/page/desk';
import type { Place } from '../../ui/page/place';
import { useRead } from '../../ui/page/useRead';
import type { Work } from '../../ui/page/Workplace';
import { SellerOfferInbox } from '../../offers';
import { SellerPage } from './SellerPage';
import { sellerTabs, type Tab } from './tabs';

/** What a person's part in the marketplace brings into the workspace. */
export type Side = {
  /** Reads what all its tabs need. */
  useFacts(work: Work, place: Place): { readonly business: Business | undefined; readonly point: TradingPoint | undefined };
  readonly tabs: Readonly<Record<string, Tab>>;
  /** From these there is no way back but to the home. */
  readonly mainTabs: readonly string[];
  /** Draws the page of a tab, with header, tools and footer. */
  readonly Page: ComponentType<TabPageProps>;
  /** Comes up over any tab. */
  readonly Prompt: ComponentType<TabProps>;
};

/** The chosen business, and in it the chosen point, that of the order which was opened first, or the only one. */
function useFacts(work: Work, { entry }: Place) {
  const { businesses, points } = work;
  const listed = businesses.value?.find(({ id }) => id === work.business);
  const read = useRead(work.key, work, !listed && (api => api.business(work.business)));
  const only = points.value?.length === 1 && !points.previous ? points.value[0] : undefined;
  return { business: listed ?? read.value, point: work.point ?? points.value?.find(each => isPoint(each, entry?.pointId)) ?? only };
}

const SellerPrompt = ({ desk: { work, command } }: TabProps) => (
  <SellerOfferInbox work={work} disabled={command.busy || command.pending} onChanged={work.refresh} />
);

export const seller: Side = {
  useFacts,
  tabs: sellerTabs,
  mainTabs: ['seller', 'portions'],
  Page: SellerPage,
  Prompt: SellerPrompt,
};
