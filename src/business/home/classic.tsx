/*
 * Fills the five sections of the home with plain cards and buttons, under the same names and with
 * the same props as the table in `sections.tsx`. What a section shows comes from `home`, and a
 * press goes out through `ways`, either to another section or to a screen. The code here keeps no
 * state, so a change of business or rights shows at the next drawing. Sections that need a
 * business check for `current` themselves and draw little or nothing without it.
 */
import { PageTurner } from '../../ui/business/PageTurner';
import { BusinessActionRow } from '../../ui/business/presentation';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { VisibleActions } from '../../ui/controls/VisibleActions';
import { businessName } from '../../ui/words/labels';
import { useLanguage } from '../../ui/words/language';
import { presentationText } from '../../ui/words/presentation';
import { BusinessChooser } from './BusinessChooser';
import { BusinessCountryPicker } from './BusinessCountryPicker';
import { InboxOrder } from './Inbox';
import type { Sections, SectionProps } from './sections';
import { canScan, toolsOf } from './tools';
import { Unread } from './Unread';

/** The home in the plain look of the kit: cards and buttons, and nothing about points. */

const Territory = ({ home: { work } }: Pick<SectionProps, 'home'>) =>
  work.territory && (
    <Card>
      <BusinessCountryPicker session={work.session} />
    </Card>
  );

/**
 * `placed` gates all but the country picker. Once it holds, the card is drawn even before a
 * business is chosen, with the chooser above it, and rights decide which buttons react.
 */
function Start({ home, ways }: SectionProps) {
  const { language, t } = useLanguage();
  const { work, current } = home;
  const { placed, business, businesses, can } = work;
  // The context's own name comes first, then that of the list entry with the same id. It stays
  // undefined when neither has one, for example while the list is still being read.
  const name = current?.name ?? businesses.value?.find(({ id }) => id === business)?.name;
  // Each screen keeps its place whatever the rights are; a missing right only disables its button.
  // The way to 'seller' stays open, because a person without a business has to be able to get
  // there.
  const screens = [
    { screen: 'orders', title: t('ops.orders'), enabled: can('fulfillment_manage') },
    { screen: 'scan', title: t('ops.scan'), enabled: canScan(work) },
    { screen: 'products', title: t('ops.products'), enabled: can('offers_manage') },
    { screen: 'seller', title: t('ops.business'), enabled: true },
  ];
  // The button for tools is disabled without a context, while the one for current orders is left
  // out altogether without the right to fulfil.
  return (
    <>
      <Territory home={home} />
      {placed && !business && <BusinessChooser work={work} onChoose={ways.choose} />}
      {placed && (
        <Card>
          {current && <Value userText title={t('biz.myBusiness')} value={businessName(name, language)} />}
          {screens.map(({ screen, title, enabled }) => (
            <Button compact key={screen} title={title} disabled={!enabled} onPress={() => ways.open(screen)} />
          ))}
          <VisibleActions>
            <Button secondary title={t('ops.tools')} disabled={!current} onPress={() => ways.show('tools')} />
            <Button secondary title={presentationText(language, 'profile')} onPress={() => ways.show('profile')} />
            {business !== '' && (
              <Button
                secondary
                title={presentationText(language, 'changeBusiness')}
                onPress={() => ways.show('businesses')}
              />
            )}
            {can('fulfillment_manage') && (
              <Button secondary title={t('ops.currentOrders')} onPress={() => ways.show('inbox')} />
            )}
          </VisibleActions>
        </Card>
      )}
    </>
  );
}

/**
 * Without a business nothing is drawn at all; without the right a refusal stands in place of the
 * list.
 */
function Orders({ home: { current, work, orders }, ways }: SectionProps) {
  const { t } = useLanguage();
  if (!current) return null;
  if (!work.can('fulfillment_manage')) return <Notice tone="problem" text={t('tolvar.denied')} />;
  const { value } = orders;
  // An undefined list is not an empty one: `value?.length === 0` is false until the read has
  // ended, so the text for an empty page cannot flash up beside the loading notice. The page
  // turner stays in all of these cases.
  return (
    <>
      <Unread read={orders} />
      {value?.length === 0 && <Notice text={t('ops.emptyPage')} />}
      {value?.map(order => (
        <InboxOrder key={order.id} order={order} current={current} onPress={() => ways.openOrder(order)} />
      ))}
      <PageTurner page={orders} />
    </>
  );
}

/**
 * Uses the same list as the other look, but shows the titles alone, without details or icons.
 */
function Tools({ home: { current }, ways }: SectionProps) {
  const { t } = useLanguage();
  const tools = current ? toolsOf(current) : [];
  return tools.map(({ screen, title }) => (
    <Button secondary key={screen} title={t(title)} onPress={() => ways.open(screen)} />
  ));
}

/**
 * Titles are keys and not words, because this table is built once at load, before a language is
 * known. `as const` keeps screens and titles as literal types.
 */
const person = [
  { screen: 'personProfile', title: 'qel.profile', secondary: true },
  { screen: 'representativeOnboarding', title: 'qel.BUSINESS_REPRESENTATIVE', secondary: false },
  { screen: 'staffOnboarding', title: 'qel.STAFF_HELPER', secondary: false },
  { screen: 'accountSecurity', title: 'tolvar.business.accountSecurity', secondary: true },
] as const;

/**
 * Looks at neither business nor rights, so these ways are there for a person who has not chosen a
 * business yet.
 */
function Person({ ways }: SectionProps) {
  const { t } = useLanguage();
  return (
    <>
      <BusinessActionRow icon="settings" title={t('tolvar.business.settings')} onPress={() => ways.open('settings')} />
      <Card>
        {person.map(({ screen, title, secondary }) => (
          <Button key={screen} title={t(title)} secondary={secondary} onPress={() => ways.open(screen)} />
        ))}
      </Card>
    </>
  );
}

/**
 * Offers the chooser even when a business is already chosen, so that it can be changed here;
 * `Start` shows it only while there is none.
 */
const Businesses = ({ home, ways }: SectionProps) => (
  <>
    <Territory home={home} />
    {home.work.placed && <BusinessChooser work={home.work} onChoose={ways.choose} />}
  </>
);

/**
 * The `Sections` type demands an entry for every section name. A title may take fewer arguments
 * than the type passes, which is why `chosen` can be ignored here.
 */
export const classicSections: Sections = {
  home: { title: () => 'ZUNA Business', Content: Start },
  inbox: { title: (_language, t) => t('ops.currentOrders'), Content: Orders },
  tools: { title: (_language, t) => t('ops.tools'), Content: Tools },
  profile: { title: language => presentationText(language, 'profile'), Content: Person },
  businesses: { title: (_language, t) => t('biz.chooseBusiness'), Content: Businesses },
};
