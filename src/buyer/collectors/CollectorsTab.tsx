import { identity } from '../../base/ids';
import { rows } from '../../runtime/answers';
import type { MarketObservation } from '../../runtime/records/finds';
import type { RunnerProfile } from '../../runtime/records/runners';
import { DetailDisclosure } from '../../ui/business/BusinessDetails';
import { productName } from '../../ui/business/goods';
import { PageTurner } from '../../ui/business/PageTurner';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Field } from '../../ui/controls/Field';
import { Notice } from '../../ui/controls/Notice';
import { Status } from '../../ui/controls/Status';
import { Value } from '../../ui/controls/Value';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useLook } from '../../ui/look/useLook';
import { type PageKept, usePages } from '../../ui/page/usePages';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { businessDate } from '../../ui/words/dates';
import type { TextKey, Translate } from '../../ui/words/language';
import { buyerAmount } from '../../ui/words/money';
import { shoppingUnit } from '../../ui/words/units';
import { type BuyerDesk, BuyerPage, type BuyerTabProps, keptView, ofMarket, scopeOf } from '../desk';
import { ObservedCard, Tile, Tiles } from '../catalogue';
import { bs, ListState, ShoppingSearch } from '../kit';
import { TrustedRunners } from '../runners';
import { completionText } from '../words';
import { CollectorCard, CollectorHead } from './CollectorCard';
import { collectorText } from './words';

/** Whose finds somebody looks through, and how far they have come. */
type Reading = { readonly runner?: RunnerProfile | undefined; readonly query: string; readonly page?: PageKept | undefined };
const first: Reading = { query: '' };
const readingAt = ({ present, view, look }: BuyerDesk, venue: string) => keptView(view, look, identity('runners', present.key, venue), first);

type SeenProps = { find: MarketObservation; language: string; t: Translate; disabled: boolean; onOpen: () => void };

/** Something that a runner saw, in the plain look: also how sure they are of it, and what they say of it. */
const SeenCard = ({ find, language, t, disabled, onOpen }: SeenProps) => {
  const date = (moment: string | null | undefined) => businessDate(moment, language, find.operating_timezone ?? undefined);
  return (
    <Card userText title={productName(find, language, t)}>
      <Value title={t('tolvar.price')} value={`${buyerAmount(find.observed_price, find.currency_code, language)} / ${shoppingUnit(find.unit, language)}`} />
      <Status value={find.freshness} t={t} />
      <Value title={t('tolvar.created')} value={date(find.observed_at)} />
      <Value title={t('tolvar.expires')} value={date(find.expires_at)} />
      <Value title={t('tolvar.karvo.stockConfidence')} value={find.availability_confidence && t(`tolvar.karvo.confidence.${find.availability_confidence}` as TextKey)} />
      {find.recommendations?.map(tag => <Notice key={tag} text={t(`tolvar.karvo.tag.${tag}` as TextKey)} />)}
      <Button title={t('tolvar.details')} disabled={disabled || find.usable_source !== true} onPress={onOpen} />
    </Card>
  );
};

type FindsProps = { desk: BuyerDesk; venue: string; runner: RunnerProfile };

/** What one market runner has seen there, to be ordered like any goods. */
function Finds({ desk, venue, runner }: FindsProps) {
  const { present, market } = desk;
  const { language, t } = present;
  const key = identity(present.key, venue, runner.id);
  const [{ query: sought, page: kept }, keep] = readingAt(desk, venue);
  const pages = usePages(
    key,
    market,
    async (api, { query = '', ...page }) => {
      const { results, next_offset } = await api.karvoObservations(venue, { ...page, observer_id: runner.id, query });
      return { items: results.filter(find => find.venue_id === venue && find.observer_id === runner.id), has_more: next_offset != null };
    },
    { query: sought },
    { kept, keep: page => keep({ page }) },
  );
  const finds = ofMarket(market, pages);
  const [typed, type] = useKeyed(key, sought);
  const search = () => {
    finds.look({ query: typed.trim() });
    keep({ query: typed.trim(), page: undefined });
  };
  const { value: found, stale, turning } = finds;
  const isSettled = !stale && !turning;
  const open = (find: MarketObservation) => {
    desk.look({ selected: { ...find, market_id: venue } });
    desk.show('offer', desk.about);
  };
  if (useLook().name === 'plain') {
    return (
      <Card userText title={runner.public_name ?? ''}>
        <Field title={t('tolvar.search')} value={typed} onChange={type} />
        <Button title={t('tolvar.search')} disabled={turning} onPress={search} />
        <ListState language={language} list={finds} />
        {found?.map(find => (
          <SeenCard key={find.id} find={find} language={language} t={t} disabled={!isSettled} onOpen={() => open(find)} />
        ))}
        <PageTurner page={finds} disabled={!isSettled} />
      </Card>
    );
  }
  return (
    <>
      <CollectorHead person={runner} />
      <ZunaText role="heading" style={bs.heading}>
        {collectorText(language, 'finds')}
      </ZunaText>
      <ShoppingSearch language={language} value={typed} onChange={type} onSearch={search} />
      <ListState language={language} list={finds} />
      <Tiles>
        {found?.map(find => (
          <Tile key={find.id}>
            <ObservedCard
              item={find}
              scope={key}
              enabled={isSettled}
              stale={stale}
              language={language}
              t={t}
              onOpen={() => open(find)}
            />
          </Tile>
        ))}
      </Tiles>
      <PageTurner page={finds} disabled={!isSettled} />
      <ZunaText style={bs.muted}>{t('tolvar.karvo.profileHonesty')}</ZunaText>
    </>
  );
}

/** The runners of a market, and what each of them has seen there. */
export function KarvoProfileDiscovery({ desk, venue }: Omit<FindsProps, 'runner'>) {
  const { present, market } = desk;
  const { language, t } = present;
  const [{ runner }, keep] = readingAt(desk, venue);
  const open = (next: RunnerProfile) => keep({ ...first, runner: next, page: undefined });
  const pages = usePages(identity(present.key, venue), market, venue && (async (api, page) => {
    const answer = await api.karvoProfiles(venue, page);
    return { items: rows(answer).filter(profile => profile.venue_id === venue), has_more: 'has_more' in answer ? answer.has_more : undefined };
  }));
  const profiles = ofMarket(market, pages);
  const { value: found, stale, turning } = profiles;
  const disabled = turning || stale;
  const finds = runner && <Finds key={runner.id} desk={desk} venue={venue} runner={runner} />;
  const trusted = <TrustedRunners present={present} venue={venue} />;
  const isFree = ({ available }: RunnerProfile) => t(`tolvar.karvo.${available ? 'available' : 'unavailable'}`);
  if (useLook().name === 'plain') {
    return (
      <Card title={t('tolvar.karvo.profiles')}>
        {trusted}
        <Notice text={t('tolvar.karvo.profileHonesty')} />
        <ListState language={language} list={profiles} />
        {found?.map(profile => (
          <Card key={profile.id} userText title={profile.public_name ?? ''}>
            <Value title={t('tolvar.karvo.specialization')} value={profile.specialization} />
            <Value title={t('tolvar.karvo.completed')} value={profile.completed_collection_count ?? 0} />
            <Notice text={isFree(profile)} />
            <Button chosen={profile.id === runner?.id} title={t('tolvar.karvo.collection')} disabled={disabled} onPress={() => open(profile)} />
          </Card>
        ))}
        <PageTurner page={profiles} disabled={turning} />
        {found?.some(({ id }) => id === runner?.id) && finds}
      </Card>
    );
  }
  return (
    finds ?? (
      <>
        <ZunaText style={bs.muted}>{collectorText(language, 'intro')}</ZunaText>
        <ListState language={language} list={profiles} />
        {found?.map(profile => (
          <CollectorCard
            key={profile.id}
            person={profile}
            language={language}
            facts={[t('tolvar.karvo.completed'), profile.completed_collection_count ?? 0, isFree(profile)].join(' · ')}
            disabled={disabled}
            onOpen={() => open(profile)}
          />
        ))}
        <PageTurner page={profiles} disabled={turning} />
        <ZunaText style={bs.muted}>{completionText(language, 'collectorHelp')}</ZunaText>
        <DetailDisclosure title={collectorText(language, 'additional')} identity={identity(present.key, venue)} keepMounted={false}>
          {trusted}
        </DetailDisclosure>
      </>
    )
  );
}

/** The page of a market's runners. */
export function CollectorsTab({ desk }: BuyerTabProps) {
  const { language } = desk.present;
  const scope = scopeOf(desk);
  const venue = scope?.venue ?? '';
  const [{ runner }, keep] = readingAt(desk, venue);
  return (
    <BuyerPage
      desk={desk}
      title={desk.host.isPlain ? (runner?.public_name ?? undefined) : collectorText(language, runner ? 'detailTitle' : 'title')}
      location={scope?.venueName}
      back={runner && (() => keep({ ...first, runner: undefined, page: undefined }))}
      pageKey={runner?.id ?? ''}
    >
      <KarvoProfileDiscovery desk={desk} venue={venue} />
    </BuyerPage>
  );
}
