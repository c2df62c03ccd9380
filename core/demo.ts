import type { Texts } from '../src/base/texts';

/**
 * Who and what the demo market begins with. Whatever the app shows of it is marked as a demo, and the name of the second
 * business is one that the app itself recognises as test data.
 */
export const demoPeople = {
  owner: {
    id: 'd0000000-0000-4000-8000-000000000001',
    full_name: 'Firuza Rahimova · DEMO',
    phone: '+992900000001',
    password: 'demo-market',
    recovery: 'DEMO-MARK-ET22',
  },
  seller: {
    id: 'd0000000-0000-4000-8000-000000000002',
    full_name: 'Daler Nazarov · DEMO',
    phone: '+992900000002',
    password: 'demo-market',
  },
  helper: {
    id: 'd0000000-0000-4000-8000-000000000003',
    full_name: 'Nigora Saidova · DEMO',
    phone: '+992900000003',
    password: 'demo-market',
  },
  /** Signs in through support: the account has no password yet. */
  newcomer: {
    id: 'd0000000-0000-4000-8000-000000000004',
    full_name: 'Rustam Karimov · DEMO',
    phone: '+992900000004',
  },
  /** May only prepare orders. */
  packer: {
    id: 'd0000000-0000-4000-8000-000000000005',
    full_name: 'Farhod Yusupov · DEMO',
    phone: '+992900000005',
    password: 'demo-market',
  },
  /** Keeps a till, and looks after the shifts. */
  cashier: {
    id: 'd0000000-0000-4000-8000-000000000012',
    full_name: 'Sitora Hakimova · DEMO',
    phone: '+992900000012',
    password: 'demo-market',
  },
  /** Has all the shops and stalls beside those of the others. */
  neighbour: { id: 'd0000000-0000-4000-8000-000000000015', full_name: 'Latofat Yuldasheva · DEMO', phone: '+992900000015' },
  /** Prepares what is ordered in those shops. */
  assistant: { id: 'd0000000-0000-4000-8000-000000000017', full_name: 'Komron Alizoda · DEMO', phone: '+992900000017' },
  /** Decides for the market on what businesses hand in. */
  office: { id: 'd0000000-0000-4000-8000-000000000013', full_name: 'Market office · DEMO', phone: '+992900000013' },
  buyer: {
    id: 'd0000000-0000-4000-8000-000000000006',
    full_name: 'Zarina Aminova · DEMO',
    phone: '+992900000006',
    password: 'demo-market',
  },
  /** Buys for the first time: neither the phone is confirmed nor an address known. */
  firstTimer: {
    id: 'd0000000-0000-4000-8000-000000000014',
    full_name: 'Madina Sharipova · DEMO',
    phone: '+992900000014',
    password: 'demo-market',
  },
  courier: {
    id: 'd0000000-0000-4000-8000-000000000007',
    full_name: 'Behruz Safarov · DEMO',
    phone: '+992900000007',
    password: 'demo-market',
    role: 'driver',
  },
  runner: {
    id: 'd0000000-0000-4000-8000-000000000008',
    full_name: 'Jamshed Odinaev · DEMO',
    phone: '+992900000008',
    password: 'demo-market',
    role: 'driver',
  },
  /** Wants to work in the market, and hasn't told anything yet. */
  applicant: {
    id: 'd0000000-0000-4000-8000-000000000016',
    full_name: 'Sherzod Toshev · DEMO',
    phone: '+992900000016',
    password: 'demo-market',
    role: 'driver',
  },
} as const;

export const demoBusinesses = {
  greens: { id: 'b0000000-0000-4000-8000-000000000001', name: 'Bahor Greens · DEMO' },
  bakery: { id: 'b0000000-0000-4000-8000-000000000002', name: 'SYNTHETIC QEL NEW MARKET BUSINESS 7E57DA7A' },
  spices: { id: 'b0000000-0000-4000-8000-000000000003', name: 'Zarnisor Spices · DEMO' },
  tea: { id: 'b0000000-0000-4000-8000-000000000004', name: 'Lola Tea House · DEMO' },
} as const;

/** A stall as people find it: what it is called, and where it stands. */
const point = (number: number, labels: Texts, places: Texts) => ({
  id: `e0000000-0000-4000-8000-00000000000${number}`,
  label: labels[0],
  place: places[0],
  /** The same in every language. */
  said: { labels, places },
});

export const demoPoints = {
  greensFront: point(
    1,
    ['Row 4, stall 12', 'Ряд 4, место 12', 'Қатори 4, ҷойи 12', 'Fila 4, puesto 12', '4-qator, 12-joy'],
    ['Green row, by the fountain', 'Зелёный ряд, у фонтана', 'Қатори сабзӣ, назди фаввора', 'Fila de verduras, junto a la fuente', 'Ko‘kat qatori, favvora yonida'],
  ),
  greensBack: point(
    2,
    ['Row 7, stall 3', 'Ряд 7, место 3', 'Қатори 7, ҷойи 3', 'Fila 7, puesto 3', '7-qator, 3-joy'],
    ['Fruit row, at the north gate', 'Фруктовый ряд, у северных ворот', 'Қатори мева, назди дарвозаи шимолӣ', 'Fila de frutas, en la puerta norte', 'Meva qatori, shimoliy darvoza yonida'],
  ),
  bakery: point(
    3,
    ['Gate 2, kiosk 5', 'Ворота 2, киоск 5', 'Дарвозаи 2, дӯкончаи 5', 'Puerta 2, quiosco 5', '2-darvoza, 5-do‘koncha'],
    ['Left of gate 2', 'Слева от ворот 2', 'Дар тарафи чапи дарвозаи 2', 'A la izquierda de la puerta 2', '2-darvozadan chapda'],
  ),
  spices: point(
    4,
    ['Covered hall, stall 8', 'Крытый павильон, место 8', 'Толори сарпӯшида, ҷойи 8', 'Pabellón cubierto, puesto 8', 'Yopiq pavilyon, 8-joy'],
    ['Spice corner', 'Уголок специй', 'Гӯшаи ҳанут', 'Rincón de las especias', 'Ziravorlar burchagi'],
  ),
  tea: point(
    5,
    ['Second floor, shop 21', 'Второй этаж, магазин 21', 'Ошёнаи дуюм, мағозаи 21', 'Segundo piso, tienda 21', 'Ikkinchi qavat, 21-do‘kon'],
    ['Opposite the stairs', 'Напротив лестницы', 'Рӯ ба рӯйи зинапоя', 'Frente a las escaleras', 'Zina qarshisida'],
  ),
} as const;
