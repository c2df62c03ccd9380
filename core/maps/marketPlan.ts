/*
 * Describes the demo market as plain data: what stands in it, how one walks between its places,
 * and where the stalls of the demo points are. Spots are metres east and north of the market's
 * middle, and plane turns them into longitude and latitude, so one drawing can be laid around
 * different markets. The steps and the stalls refer to rows of the plan by key. stallOf is the way
 * in for a point, and it has an answer for points that the list doesn't know.
 */
import type { Texts } from '../../src/base/texts';
import { demoPoints } from '../demo';
import { box, type Spot } from './plane';

/** What is in a demo market: its areas, rows, ways in and the small places that people look for. */
export type PlanRow = {
  /**
   * Steps and stalls name a row by this key as a plain string, so a renamed key has to be changed
   * there by hand: the compiler doesn't notice a mismatch. No two rows share one.
   */
  readonly key: string;
  /**
   * Several rows can have the same kind, as the three gates do, so it can't serve to find a single
   * row.
   */
  readonly kind: string;
  /**
   * The order of the languages is fixed: English, Russian, Tajik, Spanish, Uzbek. A text in the
   * wrong place shows up in the wrong language without any error.
   */
  readonly names: Texts;
  /**
   * The key that is present tells which form it is, as there is no separate tag. An area lists
   * each corner once: plane repeats the first one to close the ring.
   */
  readonly shape: { readonly area: readonly Spot[] } | { readonly line: readonly Spot[] } | { readonly point: Spot };
  /** In the words of the people there. */
  readonly direction: Texts;
  /**
   * Left out where the plan says nothing about opening, as for the fountain or the north gate. A
   * missing state is therefore a third case and doesn't mean closed.
   */
  readonly state?: 'OPEN_VERIFIED' | 'CLOSED';
  /**
   * Independent of the state: the bread row is closed and verified, the fountain is verified
   * without a state, and the fruit row is OPEN_VERIFIED without this mark.
   */
  readonly verified?: boolean;
};

/**
 * Shared by many rows, from the hall to the tea house, so a change of wording reaches them all.
 */
const fromGate: Texts = ['From gate 1, straight ahead', 'От ворот 1 прямо', 'Аз дарвозаи 1 рост', 'Desde la puerta 1, todo derecho', '1-darvozadan to‘g‘riga'];
/**
 * For places near the west edge, where gate 2 stands at [-90, 10]. The courier meeting place at
 * [-70, 18] is 20 metres east and 8 north of it.
 */
const atGate2: Texts = ['Beside gate 2', 'Рядом с воротами 2', 'Дар назди дарвозаи 2', 'Junto a la puerta 2', '2-darvoza yonida'];
/**
 * The rows that use it lie at least 30 metres north of the middle, so their second coordinate is
 * 30 or more.
 */
const north: Texts = ['In the north of the market', 'В северной части рынка', 'Дар шимоли бозор', 'En el norte del mercado', 'Bozorning shimolida'];

/**
 * The boundary runs from -90 to 90 eastwards and from -70 to 70 northwards, and the three gates
 * lie exactly on its edges, so they have to move along with it. Parking and the loading bay are
 * outside of it on purpose of their coordinates: one begins at 95 in the east, the other ends at
 * -100 in the west. The main path starts at gate 1, passes the fountain in the middle and ends at
 * the north gate.
 */
export const marketPlan: readonly PlanRow[] = [
  { key: 'boundary', kind: 'MARKET_BOUNDARY', names: ['The whole market', 'Весь рынок', 'Тамоми бозор', 'Todo el mercado', 'Butun bozor'], shape: { area: box(-90, -70, 180, 140) }, direction: fromGate },
  { key: 'hall', kind: 'HALL', names: ['Covered hall', 'Крытый павильон', 'Толори сарпӯшида', 'Pabellón cubierto', 'Yopiq pavilyon'], shape: { area: box(-75, -55, 60, 50) }, direction: fromGate, state: 'OPEN_VERIFIED', verified: true },
  { key: 'greenRow', kind: 'ROW', names: ['Green row', 'Зелёный ряд', 'Қатори сабзӣ', 'Fila de verduras', 'Ko‘kat qatori'], shape: { area: box(-5, -50, 85, 14) }, direction: fromGate, state: 'OPEN_VERIFIED', verified: true },
  { key: 'fruitRow', kind: 'ROW', names: ['Fruit row', 'Фруктовый ряд', 'Қатори мева', 'Fila de frutas', 'Meva qatori'], shape: { area: box(-5, 30, 85, 14) }, direction: north, state: 'OPEN_VERIFIED' },
  { key: 'breadRow', kind: 'ROW', names: ['Bread row', 'Хлебный ряд', 'Қатори нон', 'Fila del pan', 'Non qatori'], shape: { area: box(-75, 30, 60, 14) }, direction: atGate2, state: 'CLOSED', verified: true },
  { key: 'gate1', kind: 'ENTRANCE', names: ['Gate 1', 'Ворота 1', 'Дарвозаи 1', 'Puerta 1', '1-darvoza'], shape: { point: [0, -70] }, direction: ['From Market Street', 'С Рыночной улицы', 'Аз кӯчаи Бозор', 'Desde la calle del Mercado', 'Bozor ko‘chasidan'], state: 'OPEN_VERIFIED', verified: true },
  { key: 'gate2', kind: 'ENTRANCE', names: ['Gate 2', 'Ворота 2', 'Дарвозаи 2', 'Puerta 2', '2-darvoza'], shape: { point: [-90, 10] }, direction: ['From Garden Street', 'С Садовой улицы', 'Аз кӯчаи Боғ', 'Desde la calle del Jardín', 'Bog‘ ko‘chasidan'], state: 'OPEN_VERIFIED', verified: true },
  { key: 'northGate', kind: 'ENTRANCE', names: ['North gate', 'Северные ворота', 'Дарвозаи шимолӣ', 'Puerta norte', 'Shimoliy darvoza'], shape: { point: [35, 70] }, direction: north },
  { key: 'fountain', kind: 'LANDMARK', names: ['Fountain', 'Фонтан', 'Фаввора', 'Fuente', 'Favvora'], shape: { point: [0, 0] }, direction: fromGate, verified: true },
  { key: 'parking', kind: 'PARKING_ZONE', names: ['Parking', 'Парковка', 'Таваққуфгоҳ', 'Estacionamiento', 'Avtoturargoh'], shape: { area: box(95, -60, 45, 60) }, direction: ['East of gate 1', 'К востоку от ворот 1', 'Дар шарқи дарвозаи 1', 'Al este de la puerta 1', '1-darvozadan sharqda'] },
  { key: 'loading', kind: 'LOADING_ZONE', names: ['Loading bay', 'Погрузка', 'Ҷойи боркунӣ', 'Zona de carga', 'Yuk ortish joyi'], shape: { area: box(-135, -5, 35, 30) }, direction: atGate2, state: 'OPEN_VERIFIED', verified: true },
  { key: 'handoff', kind: 'HANDOFF_ZONE', names: ['Courier meeting place', 'Место встречи с курьерами', 'Ҷойи вохӯрӣ бо курйерҳо', 'Punto de encuentro con repartidores', 'Kuryerlar bilan uchrashuv joyi'], shape: { point: [-70, 18] }, direction: atGate2, state: 'OPEN_VERIFIED' },
  { key: 'stairs', kind: 'STAIRS', names: ['Stairs to the second floor', 'Лестница на второй этаж', 'Зинапоя ба ошёнаи дуюм', 'Escaleras al segundo piso', 'Ikkinchi qavatga zinapoya'], shape: { point: [-20, -20] }, direction: fromGate },
  { key: 'toilet', kind: 'TOILET', names: ['Toilets', 'Туалеты', 'Ҳоҷатхона', 'Baños', 'Hojatxona'], shape: { point: [84, 58] }, direction: north, state: 'OPEN_VERIFIED' },
  { key: 'cafe', kind: 'CAFE', names: ['Tea house', 'Чайхана', 'Чойхона', 'Casa de té', 'Choyxona'], shape: { point: [60, 5] }, direction: fromGate, state: 'OPEN_VERIFIED', verified: true },
  { key: 'office', kind: 'ADMINISTRATION', names: ['Market office', 'Администрация рынка', 'Маъмурияти бозор', 'Oficina del mercado', 'Bozor ma’muriyati'], shape: { point: [-50, 58] }, direction: north },
  { key: 'scales', kind: 'SCALES', names: ['Control scales', 'Контрольные весы', 'Тарозуи назоратӣ', 'Balanza de control', 'Nazorat tarozisi'], shape: { point: [22, -8] }, direction: fromGate, verified: true },
  { key: 'carts', kind: 'CART_STATION', names: ['Carts', 'Тележки', 'Аробачаҳо', 'Carritos', 'Aravachalar'], shape: { point: [10, -62] }, direction: ['Right behind gate 1', 'Сразу за воротами 1', 'Фавран пас аз дарвозаи 1', 'Justo detrás de la puerta 1', '1-darvozaning shundoq ortida'], state: 'OPEN_VERIFIED' },
  { key: 'mainPath', kind: 'PATH', names: ['Main path', 'Главный проход', 'Роҳи асосӣ', 'Pasillo principal', 'Asosiy yo‘lak'], shape: { line: [[0, -70], [0, 0], [35, 22], [35, 70]] }, direction: fromGate, state: 'OPEN_VERIFIED' },
];

/** Where people walk in a market, from one place of the plan to another or back, and what they see on the way. */
export type Step = readonly [one: string, other: string, along: Texts, narrow?: true];

/**
 * Each pair is listed once and serves both directions. From gate 2 to the north gate one goes by
 * the fountain and the fruit row. A place without a step here, such as the bread row or the
 * toilets, can't be reached over this list. The last item is true for a narrow way and otherwise
 * absent, as for all but the stairs.
 */
export const marketSteps: readonly Step[] = [
  ['gate1', 'fountain', ['Straight ahead on the main path', 'Прямо по главному проходу', 'Рост бо роҳи асосӣ', 'Todo derecho por el pasillo principal', 'Asosiy yo‘lakdan to‘g‘riga']],
  ['gate1', 'greenRow', ['Past the carts', 'Мимо тележек', 'Аз назди аробачаҳо', 'Pasando los carritos', 'Aravachalar yonidan']],
  ['greenRow', 'fountain', ['Between the herb stalls', 'Между прилавками с зеленью', 'Аз байни растаҳои кабудӣ', 'Entre los puestos de hierbas', 'Ko‘katlar rastalari orasidan']],
  ['fountain', 'hall', ['Through the wide door', 'Через широкую дверь', 'Аз дари васеъ', 'Por la puerta ancha', 'Keng eshikdan']],
  ['gate2', 'fountain', ['Along the wall of the covered hall', 'Вдоль стены крытого павильона', 'Қад-қади девори толори сарпӯшида', 'A lo largo de la pared del pabellón cubierto', 'Yopiq pavilyon devori bo‘ylab']],
  ['fountain', 'cafe', ['Past the scales', 'Мимо контрольных весов', 'Аз назди тарозуи назоратӣ', 'Pasando la balanza de control', 'Nazorat tarozisi yonidan']],
  ['fountain', 'fruitRow', ['On the main path', 'По главному проходу', 'Бо роҳи асосӣ', 'Por el pasillo principal', 'Asosiy yo‘lakdan']],
  ['fruitRow', 'northGate', ['Between the fruit stalls', 'Между прилавками с фруктами', 'Аз байни растаҳои мева', 'Entre los puestos de frutas', 'Meva rastalari orasidan']],
  ['fountain', 'stairs', ['Behind the first stalls', 'За первыми прилавками', 'Паси растаҳои аввал', 'Detrás de los primeros puestos', 'Birinchi rastalar ortida'], true],
];

/**
 * The near place needs a step in marketSteps, or no way leads to the stall; the ones used here all
 * have one. The spot itself may lie apart from it: the bakery at [-80, 22] is 10 metres east and
 * 12 north of gate 2. Points are matched by id, so a different object for the same point finds its
 * stall too.
 */
type Stall = { readonly spot: Spot; /** The place of the plan from which one reaches it. */ readonly near: string };

/** Where the stalls of the demo points stand. */
const stalls: readonly (readonly [point: { readonly id: string }, stall: Stall])[] = [
  [demoPoints.greensFront, { spot: [20, -43], near: 'greenRow' }],
  [demoPoints.greensBack, { spot: [50, 37], near: 'fruitRow' }],
  [demoPoints.bakery, { spot: [-80, 22], near: 'gate2' }],
  [demoPoints.spices, { spot: [-45, -30], near: 'hall' }],
  [demoPoints.tea, { spot: [-30, -15], near: 'hall' }],
];

/** A new point is drawn in the middle of its market. */
export const stallOf = ({ id }: { readonly id: string }): Stall =>
  stalls.find(([point]) => point.id === id)?.[1] ?? { spot: [0, 0], near: 'fountain' };
