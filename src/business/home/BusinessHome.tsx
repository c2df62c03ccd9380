/*
 * Draws the frame of the home and, inside it, one section at a time. useHome supplies the work,
 * its reads and the state of the frame; the section on view is the one thing kept here. The
 * sections receive `home` to show and `ways` to act: `show` and `choose` stay within the home,
 * while `open` and `openOrder` pass a wish to the caller.
 */
import type { ReactNode } from 'react';
import { identity } from '../../base/ids';
import { isEntering } from '../../runtime/tolvarSession';
import { BusinessNav } from '../../ui/business/BusinessNav';
import { LanguagePicker } from '../../ui/controls/LanguagePicker';
import { Notice } from '../../ui/controls/Notice';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useIsPlain } from '../../ui/look/useLook';
import { BusinessFrame } from '../../ui/page/BusinessFrame';
import type { Wish } from '../../ui/page/place';
import { SyncNotice } from '../../ui/page/SyncNotice';
import { languages, useLanguage } from '../../ui/words/language';
import { SellerOfferInbox } from '../../offers';
import { classicSections } from './classic';
import { isSection, type Section, sections, type Ways } from './sections';
import { homeAccessText } from './texts';
import { canScan } from './tools';
import { useHome } from './useHome';

type Props = {
  onOpen: (wish: Wish) => void;
  /** Stands at the top of the home. */
  startupOffer?: ReactNode;
};

/** Where a person of a business begins: what matters now, and the way to everything else. */
export function BusinessHome({ onOpen, startupOffer }: Props) {
  const { language, setLanguage, t } = useLanguage();
  const home = useHome();
  const { work, current, frame } = home;
  const { territory } = work;
  // Keyed by country and city, since what a section shows belongs to that place; 'home' is where
  // each begins.
  const [section, show] = useKeyed<Section>(identity(territory?.country, territory?.city), 'home');
  // Both tables are indexed by the same section names, so either look can show whatever section is
  // chosen.
  const { title, Content } = (useIsPlain() ? classicSections : sections)[section];

  const ways: Ways = {
    show,
    open: name => onOpen({ name }),
    // A point of null is turned into undefined, so a wish has either a point or none.
    openOrder: ({ id, trading_point_id }) => onOpen({ name: 'orders', portion: id, point: trading_point_id ?? undefined }),
    choose(id) {
      work.choose(id);
      // The other sections still speak of the business just left, so a choice ends at home.
      show('home');
    },
  };
  // The bar is left out among the businesses, where one is still being chosen. It may name more
  // than sections, so isSection checks a name before it is shown. The startup offer waits for the
  // work to be loaded and stands in the home section alone.
  return (
    <BusinessFrame
      {...frame}
      pageKey={section}
      title={title(language, t, current !== undefined)}
      toolbar={<LanguagePicker iconOnly language={language} languages={languages} onChange={setLanguage} />}
      back={section === 'home' ? undefined : () => show('home')}
      summary={section === 'inbox' ? home.place : undefined}
      actionIdentity={identity(work.business, work.point?.id)}
      // It belongs to whoever is at work: opened before that is known, it would close again.
      optionsEnabled={!isEntering(work.session)}
      onRefresh={work.businesses.reload}
      footer={
        section !== 'businesses' && (
          <BusinessNav
            selected={section}
            onSelect={name => isSection(name) && show(name)}
            onRoute={ways.open}
            ordersEnabled={work.can('fulfillment_manage')}
            productsEnabled={work.can('offers_manage')}
            scannerEnabled={canScan(work)}
            toolsEnabled={current !== undefined}
            disabled={frame.busy}
          />
        )
      }
    >
      <SellerOfferInbox work={work} disabled={frame.busy} onChanged={home.reload} />
      <SyncNotice state={work.sync} />
      {home.revoked && <Notice tone="problem" text={homeAccessText(language, 'revoked')} />}
      {section === 'home' && !work.loading && startupOffer}
      <Content home={home} ways={ways} />
    </BusinessFrame>
  );
}
