/*
 * Lists the goods that a runner has observed in their markets, with a picture, price and venue for
 * each. One read chains two steps: the onboarding answer tells which markets the person applied
 * for, then each market is asked for that person's observations, and the results are joined into
 * one list.
 */
import { identity } from '../../src/base/ids';
import { productName } from '../../src/ui/business/goods';
import { Notice } from '../../src/ui/controls/Notice';
import { SourceThumbnail } from '../../src/ui/media/SourceThumbnail';
import { useRead } from '../../src/ui/page/useRead';
import { unitPrice } from '../../src/ui/words/money';
import { workText } from '../../src/ui/words/workText';
import { WorkListRow } from '../../src/ui/work/rows';
import { WorkPage } from '../../src/ui/work/WorkPage';
import type { TabProps } from './tab';

/** What a runner has seen in their markets, and buyers can order. */
export function Finds({ present, command, page }: TabProps) {
  const { key, t, language, actor } = present;
  const finds = useRead(identity(key, 'finds'), present, async api => {
    const { applications } = await api.personOnboarding();
    // The set drops repeated markets: applications with [a, b] and [b] lead to two requests, not
    // three. Without a runner application, or without markets in it, there are no requests and the
    // list is empty.
    const venues = new Set(applications?.flatMap(({ role_kind, data }) => (role_kind === 'KARVO' ? (data.market_ids ?? []) : [])));
    // The requests run side by side, but the results keep the order of the markets. If one request
    // fails, the whole read fails. The limit is for each market, so three markets ask for up to 60
    // finds.
    const pages = await Promise.all([...venues].map(venue => api.karvoObservations(venue, { observer_id: actor, limit: 20 })));
    return pages.flatMap(({ results }) => results);
  });
  return (
    <WorkPage {...present.frame(command, finds)} {...page} title={workText(language, 'observations')}>
      {finds.value?.length === 0 && <Notice text={t('tolvar.empty')} />}
      {finds.value?.map(find => (
        <WorkListRow
          key={find.id}
          media={<SourceThumbnail compact thumbnailHeight={64} source={{ ...find, name: productName(find, language, t) }} kind="KARVO_OBSERVED" scopeKey={key} enabled />}
          title={productName(find, language, t)}
          detail={[unitPrice(find.observed_price, find, language), find.venue_name].filter(Boolean).join(' · ')}
        />
      ))}
    </WorkPage>
  );
}
