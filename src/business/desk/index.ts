import { type ComponentType, createElement, type PropsWithChildren } from 'react';
import type { Business, TradingPoint } from '../../runtime/records';
import type { BusinessFrameProps } from '../../ui/page/BusinessFrame';
import type { Way } from '../../ui/page/CommerceWorkspace';
import type { Reading } from '../../ui/page/Presence';
import type { Command } from '../../ui/page/useCommand';
import type { Work } from '../../ui/page/Workplace';

/** A way to a tab: closed while something is missing for it. */
export type Door = { readonly tab: string; readonly title: string; readonly open: boolean };

/** What every tab of a seller's workspace stands on. */
export type Desk = Pick<Way, 'show' | 'back' | 'leave' | 'registerLeaveGuard'> & {
  readonly work: Work;
  /** One at a time, whatever the tab. */
  readonly command: Command;
  readonly tab: string;
  readonly title: string;
  /** Where that is, in the line under the title. */
  readonly summary: string;
  /** The business at hand, once it is read, and whether it is the person's own. */
  readonly business: Business | undefined;
  readonly isOwner: boolean;
  /** The point at hand. */
  readonly point: TradingPoint | undefined;
  /** The portion of an order that is on view. */
  readonly portion: string | undefined;
  readonly tools: readonly Door[];
  readonly menu: readonly Door[];
  /** Works in another business from now on, at its products or on one of its orders. */
  enter(business: string, portion?: string): void;
  choosePoint(point: TradingPoint): void;
  /** Goes on to the products of what has just come about here: nothing is left behind. */
  follow(made: { readonly business?: string; readonly point?: TradingPoint }): void;
  leaveFor(screen: string): void;
  /** What draws the page of a tab. */
  readonly Page: ComponentType<TabPageProps>;
};

export type TabProps = { desk: Desk };

export type TabPageProps = PropsWithChildren<
  TabProps &
    Pick<BusinessFrameProps, 'title' | 'summary' | 'back' | 'actionIdentity'> & {
      reads?: readonly Reading[];
      /** The tab's own commands in place of the workspace's; null when its parts show theirs themselves. */
      command?: Command | null;
      /** The tab shows a page of its own: nothing of the workspace stands around it. */
      alone?: boolean;
    }
>;

/**
 * The page of a tab, with all that its workspace puts around it. A tab reads like any screen:
 *
 *     export function Staff({ desk }: TabProps) {
 *       const { work, command } = desk;
 *       const staff = usePages(work.key, work, (api, page) => api.businessMembers(work.business, page));
 *       return <TabPage desk={desk} reads={[staff]}>…</TabPage>;
 *     }
 */
export const TabPage = (page: TabPageProps) => createElement(page.desk.Page, page);
