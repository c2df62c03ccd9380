import type { Market, TradingPoint } from '../../src/runtime/records';
import { points } from '../market/businesses';
import { demoId } from '../market/goods';
import { markets } from '../market/places';
import { refuse } from '../router';
import type { World } from '../world';

/** A place in a market where somebody can trade. */
export type Stall = { readonly id: string; readonly label: string; readonly location_description: string };

const landmarks = ['By the south gate', 'Opposite the well', 'Beside the scales'];

export const marketOf = (id: unknown): Market => markets.find(market => market.id === id) ?? refuse(422, 'market_unknown');

/** The stalls of a market that nobody has. */
export function freeStalls(the: World['the'], { id }: Market): readonly Stall[] {
  const stalls = landmarks.flatMap((location_description, row) =>
    Array.from({ length: 15 }, (_, stall) => {
      const label = `Row ${row + 21}, stall ${stall + 1}`;
      return { id: demoId(`${id} ${label}`), label, location_description };
    }),
  );
  return stalls.filter(stall => !the(points).some(point => point.id === stall.id));
}

export const asStall = ({ id, label, current_location }: TradingPoint): Stall => ({
  id,
  label,
  location_description: current_location?.location_description ?? '',
});
