/*
 * Joins the state of the home to the components that draw it, in one table from section name to
 * title and content. Each content takes the same two props: `home` to read from and `ways` to
 * answer a press, where `show` changes the section and `open` leads to a screen. The components
 * keep no state here; they work out from `home` what may be pressed and pass it down. `isSection`
 * tests names against the same table, so the two cannot drift apart.
 */
import type { ComponentType } from 'react';
import { identity } from '../../base/ids';
import type { SellerPortionRow } from '../../runtime/records/portions';
import { BusinessDetails } from '../../ui/business/BusinessDetails';
import { PageTurner } from '../../ui/business/PageTurner';
import { BusinessActionRow } from '../../ui/business/presentation';
import { Button } from '../../ui/controls/Button';
import { BusinessAdvanced, BusinessPrimaryAction } from '../../ui/page/BusinessFrame';
import { type Translate, useLanguage } from '../../ui/words/language';
import { presentationText } from '../../ui/words/presentation';
import { businessRefinementText } from '../../ui/words/refinementText';
import { businessReviewText } from '../../ui/words/reviewText';
import { BusinessChooser } from './BusinessChooser';
import { BusinessCountryPicker } from './BusinessCountryPicker';
import { Inbox } from './Inbox';
import { BusinessSelectedPoint } from './Points';
import { BusinessOwnAccess, Profile } from './Profile';
import { homeAccessText, zunaBusinessHomeText } from './texts';
import { ZunaBusinessHome } from './Today';
import { canScan, isRestricted, toolsOf } from './tools';
import type { Home } from './useHome';

export type Section = 'home' | 'inbox' | 'tools' | 'profile' | 'businesses';

/** Where a press on the home leads. */
export type Ways = {
  /**
   * Takes one of the known section names, whereas `open` takes any string, so the compiler does
   * not catch a misspelt screen.
   */
  show(section: Section): void;
  open(screen: string): void;
  openOrder(order: SellerPortionRow): void;
  choose(business: string): void;
};

export type SectionProps = { home: Home; ways: Ways };

/**
 * Turns the state of the home into the plain flags that `ZunaBusinessHome` expects, so that
 * component needs to know nothing of reads or sessions.
 */
function Today({ home, ways }: SectionProps) {
  const { language } = useLanguage();
  const { work, current, facts, next } = home;
  const { session, placed, businesses, points, loading } = work;
  // The businesses can be entered with a context, after refused rights, or when the list is known
  // to be empty. While the list is unread its length is undefined, not 0, so the way stays shut
  // until the answer is there. The chooser is false during loading, which makes the page show its
  // waiting text. A failure of either the points or the facts raises the one flag, and facts not
  // yet read count as no photo needed.
  return (
    <>
      <BusinessAdvanced active={placed}>
        <BusinessCountryPicker session={session} />
      </BusinessAdvanced>
      <ZunaBusinessHome
        current={current}
        chooser={placed && !loading && <BusinessChooser work={work} onChoose={ways.choose} />}
        mayEnter={current !== undefined || work.rights === 'refused' || businesses.value?.length === 0}
        orders={next}
        loading={loading}
        photoNeeded={facts.value?.photoNeeded === true}
        factsFailed={[points, facts].some(({ failure }) => failure !== undefined)}
        can={work.can}
        open={ways.open}
        openOrder={ways.openOrder}
        show={ways.show}
      />
      <BusinessAdvanced>
        <BusinessActionRow
          icon="user-round"
          title={presentationText(language, 'profile')}
          onPress={() => ways.show('profile')}
        />
      </BusinessAdvanced>
    </>
  );
}

/**
 * `current` is passed again after the spread because the check has narrowed it: `Inbox` gets a
 * context that is surely there.
 */
const Orders = ({ home, ways }: SectionProps) =>
  home.current && (
    <Inbox {...home} member={home.work} current={home.current} onOrder={ways.openOrder} onAll={() => ways.open('orders')} />
  );

/**
 * The button for scanning stands even without a business and is then governed by `canScan` alone.
 * Its intent is derived from the id and version of the business, so that it belongs to the context
 * it was drawn for.
 */
function Tools({ home: { current, work }, ways }: SectionProps) {
  const { language, t } = useLanguage();
  const tools = current ? toolsOf(current) : [];
  return (
    <>
      {tools.map(({ screen, title, detail, icon }) => (
        <BusinessActionRow
          compact
          key={screen}
          icon={icon}
          title={t(title)}
          detail={businessRefinementText(language, detail)}
          onPress={() => ways.open(screen)}
        />
      ))}
      <BusinessPrimaryAction intent={identity(current?.business_id, current?.version)}>
        <Button title={t('ops.scan')} disabled={!canScan(work)} onPress={() => ways.open('scan')} />
      </BusinessPrimaryAction>
    </>
  );
}

function Person({ home: { current, work }, ways }: SectionProps) {
  const { t } = useLanguage();
  const settings = (
    <BusinessActionRow icon="settings" title={t('tolvar.business.settings')} onPress={() => ways.open('settings')} />
  );
  // A restricted person sees their own access in place of the profile. Without a business there is
  // nothing to judge by, so the profile is shown. Settings appear either way.
  return current && isRestricted(current) ? (
    <>
      <BusinessOwnAccess current={current} onWork={() => ways.show('home')} />
      {settings}
    </>
  ) : (
    <>
      {settings}
      <Profile open={ways.open} disabled={!work.session.active} />
    </>
  );
}

function Businesses({ home, ways }: SectionProps) {
  const { language, t } = useLanguage();
  const { work, current, facts } = home;
  const { session, placed, points, point } = work;
  // Made once and put in one of two places: folded away under the details when a business is at
  // hand, or in the open when one has yet to be chosen.
  const chooser = placed && <BusinessChooser work={work} onChoose={ways.choose} />;
  // The point chosen here goes before the one in the context, and null becomes undefined when
  // there is neither. A failed read is reported only while there is no list: if points from an
  // earlier read are still there, they stay in view. The main button waits for `point`, so a point
  // known from the context alone does not enable it.
  return (
    <>
      {current && (
        <BusinessSelectedPoint
          hideContinue
          current={current}
          points={points.value}
          selected={point?.id ?? current.trading_point_id ?? undefined}
          venue={facts.value?.market}
          pendingPlacement={facts.value?.pendingPlacement}
          readFailed={!points.value && points.failure !== undefined}
          onSelectPoint={points.choose}
          onContinue={() => ways.show('home')}
        />
      )}
      <PageTurner page={points} />
      <BusinessCountryPicker session={session} />
      {current ? (
        <BusinessAdvanced>
          <BusinessDetails title={t('biz.chooseBusiness')} summary={current.name} identity={current.business_id}>
            {chooser}
          </BusinessDetails>
        </BusinessAdvanced>
      ) : (
        chooser
      )}
      <BusinessPrimaryAction>
        <Button title={homeAccessText(language, 'workHere')} disabled={!point} onPress={() => ways.show('home')} />
      </BusinessPrimaryAction>
    </>
  );
}

/**
 * Titles are functions because the tables are built at load, while the language and the choice of
 * a business can change later.
 */
type View = {
  /** `chosen` tells whether there is a business at hand. */
  title(language: string, t: Translate, chosen: boolean): string;
  Content: ComponentType<SectionProps>;
};

/**
 * A name added to `Section` will not compile until each table of this type has an entry for it.
 */
export type Sections = Readonly<Record<Section, View>>;

export const sections: Sections = {
  home: { title: language => zunaBusinessHomeText(language, 'today'), Content: Today },
  inbox: { title: language => businessReviewText(language, 'inbox'), Content: Orders },
  tools: { title: language => zunaBusinessHomeText(language, 'tools'), Content: Tools },
  profile: { title: language => zunaBusinessHomeText(language, 'profile'), Content: Person },
  businesses: {
    // With a business at hand the title speaks of selecting within it; otherwise it asks for a
    // business first.
    title: (language, t, chosen) => (chosen ? zunaBusinessHomeText(language, 'select') : t('biz.chooseBusiness')),
    Content: Businesses,
  },
};

/**
 * `hasOwn` looks at the table's own keys, so an inherited name such as 'toString' is refused,
 * which `in` would let through.
 */
export const isSection = (name: string): name is Section => Object.hasOwn(sections, name);
