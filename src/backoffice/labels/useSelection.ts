import { identity } from '../../base/ids';
import type { JsonObject } from '../../base/json';
import type { LabelCode, LabelTemplate } from '../../runtime/records/labels';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useCursorPages } from '../../ui/page/usePages';
import { useRepeated, useUnfinished } from '../../ui/page/useUnfinished';
import type { Work } from '../../ui/page/Workplace';
import { usePublicPlaces } from './usePublicPlaces';

export const mostTargets = 100;
export const mostPlaces = 30;

const none: readonly LabelCode[] = [];
const noPrices = {};
const first = { copies: '1', start: '0' };

/** What is to be printed: codes, perhaps with a price, and public places. It belongs to a point, or to the whole business. */
export function useSelection(key: string, work: Work, template: LabelTemplate | undefined) {
  const { business, language, point, can } = work;
  const listed = useCursorPages(
    key,
    work,
    can('labels_print') && ((api, page) => api.labelCodes(business, { ...page, trading_point_id: point?.id })),
    { limit: 30 },
  );
  const [taken, take, endTaken] = useRepeated(work, key, identity('labels', point?.id), none);
  const codes = {
    ...listed,
    chosen: taken.map(code => listed.value?.find(({ id }) => id === code.id) ?? code),
    toggle(code: LabelCode) {
      const others = taken.filter(({ id }) => id !== code.id);
      take(others.length < taken.length ? others : [...taken, code]);
    },
  };
  const [looksAtPlaces, lookAtPlaces] = useKeyed(key, false);
  const places = usePublicPlaces(key, work, looksAtPlaces && can('labels_print') ? point?.market_id : undefined);
  const [prices, setPrices] = useUnfinished<Readonly<Record<string, string>>>(work, 'label prices', noPrices);
  const [{ copies, start }, setCounts, endCounts] = useRepeated(work, work.actor, 'label counts', first);

  const count = codes.chosen.length + places.chosen.length;
  /** Which offer's price stands beside a code, as long as that offer is there. */
  const priceOf = ({ id, price_choices }: LabelCode) => price_choices?.find(offer => offer.id === prices[id])?.id;
  const body: JsonObject | undefined =
    template && count > 0
      ? {
          template_id: template.id,
          template_revision: template.current_revision,
          trading_point_id: point?.id ?? null,
          code_ids: codes.chosen.map(({ id }) => id),
          public_locations: places.chosen.map(({ target }) => ({ ...target, locale: language })),
          price_offers: Object.fromEntries(codes.chosen.map(code => [code.id, priceOf(code)])),
          copies: Number(copies),
          start_slot: Number(start),
          reason: 'EXPLICIT_BUSINESS_LABEL_SELECTION',
        }
      : undefined;
  return {
    codes,
    places,
    /** They are read once somebody wants to see them. */
    lookAtPlaces: () => lookAtPlaces(true),
    count,
    isFull: count >= mostTargets,
    priceOf,
    /** None takes the price away. */
    setPrice: (code: string, offer?: string) =>
      setPrices(({ [code]: _before, ...others }) => (offer ? { ...others, [code]: offer } : others)),
    copies,
    start,
    setCopies: (text: string) => setCounts({ copies: text, start }),
    setStart: (text: string) => setCounts({ copies, start: text }),
    /** Once they are printed, they stay chosen as long as the page is there. */
    ends: [endTaken, endCounts],
    /** What would be sent, once there is something to print. */
    body,
    /** Only squares can name a public place: this template prints others. */
    needsQR: body !== undefined && places.chosen.length > 0 && template?.data['mode'] !== 'QR',
  };
}

export type Selection = ReturnType<typeof useSelection>;
