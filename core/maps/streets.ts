import type { Texts } from '../../src/base/texts';
import type { Spot } from './plane';

type Row = readonly [at: number, kind: string, names: Texts];

const northward: readonly Row[] = [
  [-860, 'minor', ['Mulberry Street', 'Тутовая улица', 'Кӯчаи Тут', 'Calle de las Moreras', 'Tutzor ko‘chasi']],
  [-560, 'minor', ['Potters Street', 'Улица Гончаров', 'Кӯчаи Кулолон', 'Calle de los Alfareros', 'Kulollar ko‘chasi']],
  [-180, 'secondary', ['Garden Street', 'Садовая улица', 'Кӯчаи Боғ', 'Calle del Jardín', 'Bog‘ ko‘chasi']],
  [190, 'minor', ['Apricot Street', 'Абрикосовая улица', 'Кӯчаи Зардолу', 'Calle de los Albaricoques', 'O‘rikzor ko‘chasi']],
  [520, 'primary', ['Caravan Avenue', 'Караванный проспект', 'Хиёбони Корвон', 'Avenida de las Caravanas', 'Karvon shohko‘chasi']],
  [860, 'minor', ['Weavers Street', 'Улица Ткачей', 'Кӯчаи Бофандагон', 'Calle de los Tejedores', 'To‘quvchilar ko‘chasi']],
];
const eastward: readonly Row[] = [
  [-700, 'minor', ['Spring Street', 'Весенняя улица', 'Кӯчаи Баҳор', 'Calle de la Primavera', 'Bahor ko‘chasi']],
  [-420, 'minor', ['Tailors Street', 'Улица Портных', 'Кӯчаи Дӯзандагон', 'Calle de los Sastres', 'Tikuvchilar ko‘chasi']],
  [-120, 'primary', ['Market Street', 'Рыночная улица', 'Кӯчаи Бозор', 'Calle del Mercado', 'Bozor ko‘chasi']],
  [130, 'minor', ['Bakers Street', 'Улица Пекарей', 'Кӯчаи Нонвойҳо', 'Calle de los Panaderos', 'Novvoylar ko‘chasi']],
  [420, 'secondary', ['Star Street', 'Звёздная улица', 'Кӯчаи Ситора', 'Calle de las Estrellas', 'Yulduz ko‘chasi']],
  [700, 'minor', ['Quiet Street', 'Тихая улица', 'Кӯчаи Ором', 'Calle Tranquila', 'Osoyishta ko‘cha']],
];

/** A street runs straight through the town, `reach` metres to both sides of its middle. */
type Street = {
  readonly kind: string;
  readonly names: Texts;
  /** Which of the two numbers of a spot is the same all along it, and what it is. */
  readonly axis: 0 | 1;
  readonly at: number;
  readonly reach: number;
};

const running = (axis: 0 | 1, reach: number, rows: readonly Row[]) =>
  rows.map(([at, kind, names]): Street => ({ kind, names, axis, at, reach }));

export const streets = [...running(0, 860, northward), ...running(1, 1080, eastward)];

const crossing = ({ axis }: Street) => streets.filter(other => other.axis !== axis);

export const awayFrom = ({ axis, at }: Street, spot: Spot): number => Math.abs(spot[axis] - at);

/** A part of a street, from so many metres beyond its middle to so many. */
type Stretch = readonly [street: Street, from: number, to: number];

/** Its ends, and the crossings between them. */
export function spotsOf([street, from, to]: Stretch): readonly Spot[] {
  const between = crossing(street)
    .map(({ at }) => at)
    .filter(at => at > Math.min(from, to) && at < Math.max(from, to));
  const along = [from, ...(from < to ? between : between.toReversed()), to];
  return along.map(metres => (street.axis === 0 ? [street.at, metres] : [metres, street.at]));
}

/** Where somebody who stands here comes onto a street. */
type Stop = { readonly street: Street; readonly along: number; readonly away: number };

export function stopNear(spot: Spot): Stop {
  const stops = streets.map((street): Stop => {
    const [along, reach] = [spot[street.axis === 0 ? 1 : 0], street.reach];
    const nearest = Math.min(reach, Math.max(-reach, along));
    return { street, along: nearest, away: Math.hypot(awayFrom(street, spot), along - nearest) };
  });
  return stops.reduce((best, stop) => (stop.away < best.away ? stop : best));
}

const lengthOf = (stretches: readonly Stretch[]) => stretches.reduce((sum, [, from, to]) => sum + Math.abs(to - from), 0);

/** The shortest way. Every street crosses all that run the other way, so that it turns twice at most. */
export function wayBetween({ street, along }: Stop, to: Stop): readonly Stretch[] {
  if (street === to.street) return [[street, along, to.along]];
  const turning: readonly (readonly Stretch[])[] =
    street.axis === to.street.axis
      ? crossing(street).map(over => [[street, along, over.at], [over, street.at, to.street.at], [to.street, over.at, to.along]])
      : [[[street, along, to.street.at], [to.street, street.at, to.along]]];
  // Of ways that are as long, give or take a metre, it is always the same.
  const way = turning.reduce((best, other) => (lengthOf(other) < lengthOf(best) - 1 ? other : best));
  // And whoever stands at a crossing is on both of its streets.
  const moving = way.filter(stretch => lengthOf([stretch]) > 1);
  return moving.length ? moving : way.slice(0, 1);
}

/** Whoever comes from a street that runs north turns right when both numbers grow, or neither does. */
export const turnsRight = ([street, from, to]: Stretch, [, nextFrom, nextTo]: Stretch): boolean =>
  (to > from === nextTo > nextFrom) === (street.axis === 0);
