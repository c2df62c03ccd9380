import { Activity, createElement, useState } from 'react';
import { identity } from '../../base/ids';
import { BusinessActionRow } from '../../ui/business/presentation';
import { Notice } from '../../ui/controls/Notice';
import { type Desk, TabPage, type TabProps, type Way } from '../../ui/page/desk';
import { useLeaving } from '../../ui/page/leaveGuard';
import type { ScreenProps } from '../../ui/page/place';
import { useCommand } from '../../ui/page/useCommand';
import { useWorkplace } from '../../ui/page/Workplace';
import { businessName } from '../../ui/words/labels';
import { businessPageTitle } from '../../ui/words/pageTitle';
import { seller } from './seller';
import { BusinessChoice, PointPanel } from './SellerTools';
import { mayOpen, missingFor, summaryOf } from './tabs';

type Stop = { readonly tab: string; readonly portion?: string | undefined };

/** What a person does for a business with its goods and orders: a tab at a time, each with its own page. */
export function CommerceWorkspace({ place, open, back }: ScreenProps) {
  const { tabs, mainTabs, Page, Prompt } = seller;
  const work = useWorkplace({ asks: true });
  const { t, language, points } = work;
  const { business, point } = seller.useFacts(work, place);

  const { entry } = place;
  const [trail, go] = useState<readonly Stop[]>(
    // From one order a seller goes on to the others.
    entry ? [{ tab: 'portions' }, { tab: 'portion', portion: entry.portionId }] : [{ tab: place.tab }],
  );
  const { tab, portion } = trail.at(-1)!;
  const { registerLeaveGuard, leave } = useLeaving();

  const ways = (where: 'tools' | 'menu'): readonly Way[] =>
    Object.entries(tabs).flatMap(([name, { way, at, ...row }]) => {
      if (way?.[0] !== where) return [];
      const isThere = at === 'anywhere' || (business !== undefined && (at === 'business' || point !== undefined));
      return [{ tab: name, title: t(way[1]), open: isThere && mayOpen(row, work) }];
    });
  const desk: Omit<Desk, 'tab' | 'title' | 'summary' | 'portion'> = {
    work,
    command: useCommand(identity(work.key, tab, portion), work, work.refresh),
    business,
    isOwner: business?.owner_user_id === work.actor,
    point,
    tools: ways('tools').filter(way => way.open),
    menu: ways('menu'),
    show: (next, opened) => leave(() => go(mainTabs.includes(next) ? [{ tab: next }] : [...trail, { tab: next, portion: opened }])),
    enter: (id, opened) =>
      leave(() => {
        work.choose(id);
        go(opened ? [...trail, { tab: 'portion', portion: opened }] : [{ tab: 'seller' }]);
      }),
    choosePoint: next => leave(() => points.choose(next)),
    follow(made) {
      if (made.business) work.choose(made.business);
      if (made.point) points.choose(made.point);
      go([{ tab: 'seller' }]);
    },
    back: () => leave(trail.length > 1 ? () => go(trail.slice(0, -1)) : back),
    leave,
    leaveFor: screen => leave(() => (screen === 'home' ? back() : open({ name: screen }))),
    registerLeaveGuard,
    Page,
  };

  const deskAt = ({ tab, portion }: Stop): Desk => {
    const shown = tabs[tab]!;
    return { ...desk, tab, portion, title: shown.title(language, t), summary: businessName(summaryOf(shown, point, business), language) };
  };
  return (
    <>
      <Prompt desk={deskAt(trail.at(-1)!)} />
      {trail.map((stop, step) => (
        // Whoever comes back finds a tab as they left it.
        <Activity key={identity(step, stop.tab)} mode={step === trail.length - 1 ? 'visible' : 'hidden'}>
          <OpenTab desk={deskAt(stop)} />
        </Activity>
      ))}
    </>
  );
}

function OpenTab({ desk }: TabProps) {
  const { work, tab, point, portion } = desk;
  const shown = seller.tabs[tab]!;
  const missing = missingFor(shown, work, point);
  if (missing) return <Missing desk={desk} what={missing} />;
  const scope = { anywhere: work.actor, business: work.key, point: identity(work.key, point?.id) }[shown.at];
  return createElement(shown.Content, { key: identity(scope, portion), desk });
}

/** Says what a tab waits for, and leads there. */
function Missing({ desk, what }: TabProps & { what: 'business' | 'right' | 'point' }) {
  const { t, language, business, rights, points } = desk.work;
  return (
    <TabPage desk={desk} reads={[points]}>
      {what === 'business' && (!business || rights === 'refused') && (
        <>
          <BusinessChoice desk={desk} />
          <BusinessActionRow icon="store" title={businessPageTitle(language, 'create')} onPress={() => desk.show('businessForm')} />
        </>
      )}
      {what === 'right' && (
        <>
          <Notice text={t('tolvar.denied')} />
          {[...desk.menu, ...desk.tools].map(
            way => way.open && <BusinessActionRow compact key={way.tab} icon="store" title={way.title} onPress={() => desk.show(way.tab)} />,
          )}
        </>
      )}
      {what === 'point' && <PointPanel desk={desk} />}
    </TabPage>
  );
}
