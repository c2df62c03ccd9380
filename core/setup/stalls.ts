import { textIn, type Texts } from '../../src/base/texts';
import type { Market, TradingPoint } from '../../src/runtime/records';
import { points, type Said } from '../market/businesses';
import { demoId } from '../market/goods';
import { stall } from '../market/neighbours';
import { marketAt } from '../market/places';
import { languageOf } from '../language';
import { refuse, type Request } from '../router';
import type { World } from '../world';

/** A place in a market where somebody can trade. */
type Stall = { readonly id: string; readonly said: Said };

const landmarks: readonly Texts[] = [
  ['By the south gate', 'У южных ворот', 'Назди дарвозаи ҷанубӣ', 'Junto a la puerta sur', 'Janubiy darvoza yonida'],
  ['Opposite the well', 'Напротив колодца', 'Рӯ ба рӯйи чоҳ', 'Frente al pozo', 'Quduq qarshisida'],
  ['Beside the scales', 'Рядом с весами', 'Паҳлуи тарозу', 'Al lado de la balanza', 'Tarozi yonida'],
];

export const marketOf = (id: unknown): Market => marketAt(id) ?? refuse(422, 'market_unknown');

/** The stalls of a market that nobody has. */
export function freeStalls(the: World['the'], { id }: Market): readonly Stall[] {
  const stalls = landmarks.flatMap((places, row) =>
    Array.from({ length: 15 }, (_, place) => {
      const labels = stall(row + 21, place + 1);
      return { id: demoId(`${id} ${labels[0]}`), said: { labels, places } };
    }),
  );
  return stalls.filter(each => !the(points).some(point => point.id === each.id));
}

/** A stall as whoever asks reads it. */
export function stallFor(request: Pick<Request, 'headers'>, { id, said: { labels, places } }: Stall) {
  const language = languageOf(request);
  return { id, label: textIn(labels, language), location_description: textIn(places, language) };
}

export const asStall = ({ id, label, current_location }: TradingPoint) => ({
  id,
  label,
  location_description: current_location?.location_description ?? '',
});
