import { type ReactNode, useState } from 'react';
import { identity } from '../../base/ids';
import { BusinessNav } from '../../ui/business/BusinessNav';
import { LanguagePicker } from '../../ui/controls/LanguagePicker';
import { Notice } from '../../ui/controls/Notice';
import { useForeground } from '../../ui/hooks/useForeground';
import { useBusinessVisual } from '../../ui/look/visual';
import { BusinessFrame } from '../../ui/page/BusinessFrame';
import { SyncNotice } from '../../ui/page/SyncNotice';
import { languages, useLanguage } from '../../ui/words/language';
import { WorkOfferInbox } from '../offers';
import { classicSections } from './classic';
import { isSection, type Section, sections, type Ways } from './sections';
import { homeAccessText } from './texts';
import { canScan } from './tools';
import { useHome } from './useHome';

/** Another screen of the app, and what it is to show first. */
export type Wish = { name: string; business?: string; point?: string; portion?: string; actor?: string };

type Props = {
  initialBusiness?: string;
  onSelect: (business: string) => void;
  onOpen: (wish: Wish) => void;
  /** Stands at the top of the home. */
  startupOffer?: ReactNode;
};

/** Where a person of a business begins: what matters now, and the way to everything else. */
export function BusinessHome({ initialBusiness, onSelect, onOpen, startupOffer }: Props) {
  const { language, setLanguage, t } = useLanguage();
  const home = useHome(initialBusiness);
  const { owner, session, territory, business, current, member, loading, error } = home;
  const [section, show] = useState<Section>('home');
  const inFront = useForeground();
  const { title, Content } = (useBusinessVisual() ? sections : classicSections)[section];

  const ways: Ways = {
    show,
    open(name) {
      const point = name === 'addProduct' ? current?.trading_point_id : undefined;
      onOpen({ name, business, point: point ?? undefined });
    },
    openOrder({ id, trading_point_id }) {
      onOpen({ name: 'orders', business, point: trading_point_id ?? undefined, portion: id, actor: session.actor ?? undefined });
    },
    choose(id) {
      home.choose(id);
      onSelect(id);
      show('home');
    },
  };
  return (
    <BusinessFrame
      t={t}
      pageKey={section}
      title={title(language, t, current !== undefined)}
      toolbar={<LanguagePicker iconOnly language={language} languages={languages} onChange={setLanguage} />}
      back={section === 'home' ? undefined : () => show('home')}
      summary={section === 'inbox' ? home.place : undefined}
      actionIdentity={identity(business, home.point?.id)}
      readIdentity={identity(session.actor, session.generation)}
      watchProtocol={session.actor ? owner.watchProtocol : undefined}
      busy={loading}
      error={error}
      inactive={!inFront}
      onRefresh={section === 'profile' ? undefined : home.reload}
      footer={
        section !== 'businesses' && (
          <BusinessNav
            selected={section}
            onSelect={name => isSection(name) && show(name)}
            onRoute={ways.open}
            ordersEnabled={member.can('fulfillment_manage')}
            productsEnabled={member.can('offers_manage')}
            scannerEnabled={canScan(member)}
            toolsEnabled={current !== undefined}
            disabled={loading}
          />
        )
      }
    >
      <WorkOfferInbox
        owner={owner}
        session={session}
        role="SELLER"
        scope={identity(territory?.country, territory?.city)}
        enabled={session.active && home.placed}
        disabled={loading}
        language={language}
        t={t}
        onChanged={home.reload}
      />
      {/* Changes come all day: while one is taken in, nothing may move under the person's finger. */}
      {member.can('inventory_view') && home.sync?.state !== 'UPDATING' && <SyncNotice state={home.sync} />}
      {home.revoked && <Notice text={homeAccessText(language, 2)} />}
      {section === 'home' && !loading && startupOffer}
      <Content home={home} ways={ways} />
    </BusinessFrame>
  );
}
