/*
 * Joins the seller's tabs to the common workspace. Desks gathers the work, the business and the
 * point once and makes a desk from them for each stop. OpenTab then asks what the stop's tab still
 * lacks, and draws either its content or Missing, which leads to what is needed. Entering a
 * business, choosing a point and going to another screen pass through leave, while follow goes on
 * directly.
 */
import { createElement, type ReactNode } from 'react';
import { identity } from '../../base/ids';
import { isPoint } from '../../runtime/rights';
import { BusinessActionRow } from '../../ui/business/presentation';
import { Notice } from '../../ui/controls/Notice';
import { CommerceWorkspace, type Side, type Stop, type Way } from '../../ui/page/CommerceWorkspace';
import type { ScreenProps } from '../../ui/page/place';
import { useCommand } from '../../ui/page/useCommand';
import { useRead } from '../../ui/page/useRead';
import { useWorkplace, type Work } from '../../ui/page/Workplace';
import { businessPageTitle } from '../../ui/words/pageTitle';
import { SellerOfferInbox } from '../../offers';
import { type Desk, type Door, TabPage, type TabProps } from '../desk';
import { SellerPage } from './SellerPage';
import { BusinessChoice, PointPanel } from './SellerTools';
import { mayOpen, missingFor, sellerTabs, summaryOf } from './tabs';
import { useTitles } from './titles';

/** The chosen business, and in it the chosen point, that of the order which was opened first, or the only one. */
function useFacts(work: Work, entered: string | undefined) {
  const { businesses, points } = work;
  const listed = businesses.value?.find(({ id }) => id === work.business);
  // The business is read by its id when the list at hand does not have it, for example because it
  // stands on another page.
  const read = useRead(work.key, work, !listed && (api => api.business(work.business)));
  // A single row on a later page is not the only point, hence the look at previous.
  const only = points.value?.length === 1 && !points.previous ? points.value[0] : undefined;
  // The entered point is sought just among the points at hand. If it is not there, the search
  // gives undefined and the only point, if there is one, takes its place.
  return { business: listed ?? read.value, point: work.point ?? points.value?.find(each => isPoint(each, entered)) ?? only };
}

type DesksProps = { way: Way; host: ScreenProps; children: (deskAt: (stop: Stop) => Desk) => ReactNode };

function Desks({ way, host, children }: DesksProps) {
  const { here, show, follow, back, leave, registerLeaveGuard } = way;
  const work = useWorkplace({ asks: true });
  const { t, points } = work;
  const { business, point } = useFacts(work, host.place.entry?.pointId);
  const titled = useTitles();

  // Makes doors from the table of tabs for one of the two places. A tab without a way, or with a
  // way in the other place, gives none. A door is open when its surroundings are there and mayOpen
  // agrees.
  const ways = (where: 'tools' | 'menu'): readonly Door[] =>
    Object.entries(sellerTabs).flatMap(([name, { way: door, at, ...row }]) => {
      if (door?.[0] !== where) return [];
      // With a business but no point, a tab at 'business' is there and one at 'point' is not; one
      // at 'anywhere' needs neither.
      const isThere = at === 'anywhere' || (business !== undefined && (at === 'business' || point !== undefined));
      return [{ tab: name, title: t(door[1] ?? row.title[0]), open: isThere && mayOpen(row, work) }];
    });
  // What is the same for all stops. The four fields left out of the type depend on the stop and
  // are added below.
  const desk: Omit<Desk, 'tab' | 'title' | 'summary' | 'portion'> = {
    work,
    command: useCommand(identity(work.key, here.tab, here.about), work, work.refresh),
    business,
    isOwner: business?.owner_user_id === work.actor,
    point,
    tools: ways('tools').filter(({ open }) => open),
    menu: ways('menu'),
    show,
    back,
    leave,
    registerLeaveGuard,
    // The choice happens inside the callback, so the business stays as it is unless leave runs it.
    // With a portion the way goes to that order, without one to the products.
    enter: (id, portion) =>
      leave(() => {
        work.choose(id);
        follow(portion ? 'portion' : 'seller', portion);
      }),
    choosePoint: next => leave(() => points.choose(next)),
    // The follow called inside is the one taken from way, not this method, so it does not call
    // itself. It serves pages that have just made something, such as NewBusiness with its
    // business.
    follow(made) {
      if (made.business) work.choose(made.business);
      if (made.point) points.choose(made.point);
      follow('seller');
    },
    leaveFor: screen => leave(() => (screen === 'home' ? host.back() : host.open({ name: screen }))),
    Page: SellerPage,
  };
  return children(({ tab, about: portion }) => {
    // Each tab named in a stop must be a key of sellerTabs, as the next line reads its title
    // without a check.
    const shown = sellerTabs[tab]!;
    return { ...desk, tab, portion, title: titled(shown.title), summary: summaryOf(shown, point, business) };
  });
}

const SellerPrompt = ({ desk: { work, command } }: TabProps) => (
  <SellerOfferInbox work={work} disabled={command.busy || command.pending} onChanged={work.refresh} />
);

/** From these there is no way back but to the home. */
const mainTabs = ['seller', 'portions'];

const seller: Side<Desk, ScreenProps> = {
  // A main tab replaces the trail: from portions and portion, going to seller leaves just seller.
  // Another tab is added, so portions followed by portion keeps both, and back has somewhere to
  // go.
  onward: (trail, next) => (mainTabs.includes(next.tab) ? [next] : [...trail, next]),
  Desks,
  Tab: OpenTab,
  Prompt: SellerPrompt,
};

/** What a person does for a business with its goods and orders. */
export function SellerWorkspace(host: ScreenProps) {
  const { entry, tab } = host.place;
  // From one order a seller goes on to the others.
  const start = entry ? [{ tab: 'portions' }, { tab: 'portion', about: entry.portionId }] : [{ tab }];
  return <CommerceWorkspace side={seller} host={host} start={start} exit={host.back} />;
}

function OpenTab({ desk }: TabProps) {
  const { work, tab, point, portion } = desk;
  const shown = sellerTabs[tab]!;
  const missing = missingFor(shown, work, point);
  if (missing) return <Missing desk={desk} what={missing} />;
  // React builds the content anew when its key changes. A tab at 'business' thus loses its state
  // with another work key, one at 'point' also with another point, and one at 'anywhere' keeps it
  // as long as the actor is the same. The portion in the key does the same for each order.
  const scope = { anywhere: work.actor, business: work.key, point: identity(work.key, point?.id) }[shown.at];
  return createElement(shown.Content, { key: identity(scope, portion), desk });
}

/** Says what a tab waits for, and leads there. */
function Missing({ desk, what }: TabProps & { what: 'business' | 'right' | 'point' }) {
  const { t, language, business, rights, points } = desk.work;
  // Everybody begins at the products, also who has no business yet, or other work here: they are led to it.
  const isStart = what !== 'point' && desk.tab === 'seller';
  // When the business is what is missing although one is chosen, and its rights are not refused,
  // the page has its title and no choice yet. Refused rights bring the choice back, so that the
  // person can go to another business.
  return (
    <TabPage desk={desk} reads={[points]} title={isStart ? t('tolvar.business.myBusiness') : desk.title}>
      {what === 'business' && (!business || rights === 'refused') && (
        <>
          <BusinessChoice desk={desk} />
          <BusinessActionRow icon="store" title={businessPageTitle(language, 'create')} onPress={() => desk.show('businessForm')} />
        </>
      )}
      {what === 'right' && (
        <>
          {!isStart && <Notice text={t('tolvar.denied')} />}
          {[...desk.menu, ...desk.tools].map(
            way => way.open && <BusinessActionRow compact key={way.tab} icon="store" title={way.title} onPress={() => desk.show(way.tab)} />,
          )}
        </>
      )}
      {what === 'point' && <PointPanel desk={desk} />}
    </TabPage>
  );
}
