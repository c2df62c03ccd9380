/*
 * Lists the runners of a market page by page and opens the finds of the one that is chosen. That
 * choice lives in the desk's view and is read through `runnerAt`, so the page around the list and
 * the list itself agree on it without passing it along. In the plain look the finds stand below
 * the list; otherwise they take its place, and the page's back button clears the choice.
 */
import { identity } from '../../base/ids';
import { goesOn, rows } from '../../runtime/answers';
import type { RunnerProfile } from '../../runtime/records/runners';
import { DetailDisclosure } from '../../ui/business/BusinessDetails';
import { PageTurner } from '../../ui/business/PageTurner';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { useIsPlain } from '../../ui/look/useLook';
import { usePages } from '../../ui/page/usePages';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { type BuyerDesk, BuyerPage, type BuyerTabProps, ofMarket, scopeOf } from '../desk';
import { bs, ListState } from '../kit';
import { TrustedRunners } from '../runners';
import { completionText } from '../words';
import { CollectorCard } from './CollectorCard';
import { Finds, runnerAt } from './Finds';
import { collectorText } from './words';

/** The runners of a market, and what each of them has seen there. */
export function KarvoProfileDiscovery({ desk, venue }: { desk: BuyerDesk; venue: string }) {
  const { present, market } = desk;
  const { language, t } = present;
  const [runner, open] = runnerAt(desk, venue);
  // Without a market `venue` is an empty string, which is passed on instead of a loader, so no
  // runners are asked for.
  const pages = usePages(identity(present.key, venue), market, venue && (async (api, page) => {
    const answer = await api.karvoProfiles(venue, page);
    // Profiles of another market are dropped, but whether more pages follow is judged from the
    // whole answer, so a dropped row can't end the list early.
    return { items: rows(answer).filter(profile => profile.venue_id === venue), has_more: goesOn(answer, page.limit) };
  }));
  const profiles = ofMarket(market, pages);
  const { value: found, stale, turning } = profiles;
  // No runner can be opened from a list that is stale or being turned. The page turner below waits
  // only for the turning.
  const disabled = turning || stale;
  // The key gives each runner their own `Finds`, so nothing typed for one is left over for the
  // next. Without a runner this is undefined, which the `??` further down relies on.
  const finds = runner && <Finds key={runner.id} desk={desk} venue={venue} runner={runner} />;
  const trusted = <TrustedRunners present={present} venue={venue} />;
  // A profile that doesn't say whether it is available counts as unavailable.
  const isFree = ({ available }: RunnerProfile) => t(`tolvar.karvo.${available ? 'available' : 'unavailable'}`);
  // Both looks return from here on, so hooks belong above this line, where they run whichever look
  // is drawn. In the plain look the finds show only while the chosen runner is on the page of the
  // list in view: turning to another page hides them, though the choice is kept.
  if (useIsPlain()) {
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
  // Here the finds don't depend on the list, so an opened runner stays in view whatever page was
  // loaded. A runner without a count of completed collections is shown with 0.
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
  // An empty string stands for no market yet, and `KarvoProfileDiscovery` then loads no runners.
  const venue = scope?.venue ?? '';
  const [runner, open] = runnerAt(desk, venue);
  const isPlain = useIsPlain();
  // Calling `open` without a runner clears the choice, so the back button exists only while there
  // is one. The page key changes with the runner and is empty for the list. A missing market or
  // city name is left out of the location along with its dot.
  return (
    <BuyerPage
      desk={desk}
      title={isPlain ? (runner?.public_name ?? undefined) : collectorText(language, runner ? 'detailTitle' : 'title')}
      location={[scope?.venueName, scope?.cityName].filter(Boolean).join(' · ') || undefined}
      back={runner && (() => open())}
      pageKey={runner?.id ?? ''}
    >
      <KarvoProfileDiscovery desk={desk} venue={venue} />
    </BuyerPage>
  );
}
