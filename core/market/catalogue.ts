/*
 * Holds the products and categories that the marketplace knows, and derives from them the rule
 * that an offer must follow. The lists and their lookup tables are built once, when the module
 * loads, and in this order, since later tables read earlier ones. Ids tie them together: they are
 * made from a short text such as `product Potatoes`, and the same text has to be used wherever
 * that product is meant. The two routes at the end search the lists for one city and add the
 * currency of its country.
 */
import { says, spoken } from '../../src/base/spelling';
import type { Texts } from '../../src/base/texts';
import type { CatalogueCategory, CatalogueProduct, OfferPolicy } from '../../src/runtime/records/offers';
import type { Business } from '../../src/runtime/records';
import { page, read } from '../operation';
import { refuse, type Request } from '../router';
import { called, demoId, goods } from './goods';
import { cities } from './places';

/**
 * The currency is left out because it depends on the country that is asked about; `found` adds it.
 */
type Known = Omit<CatalogueProduct, 'currency_code'>;

/**
 * The id is made from the first name, the English one. Whoever changes that name must change it in
 * `sorted` as well, or the product drops out of its category.
 */
const known = (unit: string, names: Texts, attributes: Readonly<Record<string, readonly string[]>> = {}): Known => ({
  id: demoId(`product ${names[0]}`),
  ...called(names),
  unit,
  attributes: Object.fromEntries(Object.entries(attributes).map(([name, values]) => [name, { values }])),
});

/**
 * Here the id comes from the key in `goods`, not from a name, so `sorted` lists these as
 * `tomatoes` or `dill`, in small letters, beside `Potatoes` and `Parsley`.
 */
const traded = Object.entries(goods).map(([key, { name, names, unit }]): Known => ({
  id: demoId(`product ${key}`),
  name,
  names,
  unit,
  attributes: key === 'tomatoes' ? { Variety: { values: ['Pink', 'Red', 'Cherry'] } } : {},
}));

/** Goods that the marketplace knows. */
export const products: readonly Known[] = [
  ...traded,
  known('kg', ['Potatoes', 'Картофель', 'Картошка', 'Papas', 'Kartoshka']),
  known('kg', ['Onions', 'Лук', 'Пиёз', 'Cebollas', 'Piyoz']),
  known('kg', ['Carrots', 'Морковь', 'Сабзӣ', 'Zanahorias', 'Sabzi'], { Colour: ['Yellow', 'Orange'] }),
  known('kg', ['Garlic', 'Чеснок', 'Сир', 'Ajo', 'Sarimsoq']),
  known('kg', ['Eggplants', 'Баклажаны', 'Боимҷон', 'Berenjenas', 'Baqlajon']),
  known('kg', ['Sweet peppers', 'Сладкий перец', 'Қаламфури ширин', 'Pimientos dulces', 'Bulg‘or qalampiri']),
  known('bunch', ['Parsley', 'Петрушка', 'Ҷаъфарӣ', 'Perejil', 'Petrushka']),
  known('bunch', ['Coriander', 'Кинза', 'Гашнич', 'Cilantro', 'Kashnich']),
  known('bunch', ['Spring onions', 'Зелёный лук', 'Пиёзи кабуд', 'Cebollín', 'Ko‘k piyoz']),
  known('kg', ['Apples', 'Яблоки', 'Себ', 'Manzanas', 'Olma'], { Variety: ['Semerenko', 'Golden', 'Red'] }),
  known('kg', ['Grapes', 'Виноград', 'Ангур', 'Uvas', 'Uzum']),
  known('kg', ['Pomegranates', 'Гранаты', 'Анор', 'Granadas', 'Anor']),
  known('piece', ['Watermelon', 'Арбуз', 'Тарбуз', 'Sandía', 'Tarvuz']),
  known('kg', ['Dried apricots', 'Курага', 'Қоқи зардолу', 'Orejones', 'Turshak']),
  known('kg', ['Walnuts', 'Грецкие орехи', 'Чормағз', 'Nueces', 'Yong‘oq']),
  known('kg', ['Beef', 'Говядина', 'Гӯшти гов', 'Carne de res', 'Mol go‘shti']),
  known('kg', ['Lamb', 'Баранина', 'Гӯшти гӯсфанд', 'Carne de cordero', 'Qo‘y go‘shti']),
  known('kg', ['Chicken', 'Курица', 'Гӯшти мурғ', 'Pollo', 'Tovuq go‘shti']),
  known('piece', ['Eggs', 'Яйца', 'Тухм', 'Huevos', 'Tuxum']),
  known('kg', ['Trout', 'Форель', 'Гулмоҳӣ', 'Trucha', 'Gulmohi']),
  known('kg', ['Kaymak', 'Каймак', 'Қаймоқ', 'Nata', 'Qaymoq']),
  known('kg', ['Rice', 'Рис', 'Биринҷ', 'Arroz', 'Guruch']),
  known('kg', ['Chickpeas', 'Нут', 'Нахӯд', 'Garbanzos', 'No‘xat']),
  known('pack', ['Cottonseed oil', 'Хлопковое масло', 'Равғани пахта', 'Aceite de algodón', 'Paxta yog‘i']),
  known('kg', ['Honey', 'Мёд', 'Асал', 'Miel', 'Asal']),
];

/**
 * One entry for each name in each language, under its `spoken` form; `productCalled` has to put
 * its argument into the same form. If two products share a form, the later one in the list is
 * found.
 */
const byName = new Map(products.flatMap(product => Object.values(product.names ?? {}).map(name => [spoken(name), product])));

/** The product that goes by this name in one of the languages. */
export const productCalled = (name: string): Known | undefined => byName.get(spoken(name));

/** The same for all names of one thing. */
export const sameNamed = (name: string): string => productCalled(name)?.id ?? spoken(name);

/** What goods are sorted into, by which units each is sold, and which of the known goods are in it. */
const sorted: readonly (readonly [names: Texts, units: readonly string[], goods: readonly string[]])[] = [
  [
    ['Vegetables', 'Овощи', 'Сабзавот', 'Verduras', 'Sabzavotlar'],
    ['kg', 'piece'],
    ['tomatoes', 'cucumbers', 'Potatoes', 'Onions', 'Carrots', 'Garlic', 'Eggplants', 'Sweet peppers'],
  ],
  [['Herbs', 'Зелень', 'Кабудӣ', 'Hierbas', 'Ko‘katlar'], ['bunch', 'kg'], ['dill', 'Parsley', 'Coriander', 'Spring onions']],
  [['Fruit', 'Фрукты', 'Мева', 'Frutas', 'Mevalar'], ['kg', 'piece'], ['melon', 'Apples', 'Grapes', 'Pomegranates', 'Watermelon']],
  [['Bread and pastry', 'Хлеб и выпечка', 'Нон ва пухтаниҳо', 'Pan y pasteles', 'Non va pishiriqlar'], ['piece'], ['flatbread', 'sambusa']],
  [
    ['Nuts and spices', 'Орехи и специи', 'Чормағз ва ҳанут', 'Nueces y especias', 'Yong‘oq va ziravorlar'],
    ['g', 'kg'],
    ['cumin', 'almonds', 'Dried apricots', 'Walnuts'],
  ],
  [['Tea and coffee', 'Чай и кофе', 'Чой ва қаҳва', 'Té y café', 'Choy va qahva'], ['pack', 'g'], ['tea']],
  [['Meat', 'Мясо', 'Гӯшт', 'Carne', 'Go‘sht'], ['kg'], ['Beef', 'Lamb']],
  [['Poultry and eggs', 'Птица и яйца', 'Мурғ ва тухм', 'Aves y huevos', 'Parranda va tuxum'], ['kg', 'piece'], ['Chicken', 'Eggs']],
  [['Fish', 'Рыба', 'Моҳӣ', 'Pescado', 'Baliq'], ['kg'], ['Trout']],
  [['Dairy', 'Молочное', 'Маҳсулоти ширӣ', 'Lácteos', 'Sut mahsulotlari'], ['kg', 'pack'], ['Kaymak']],
  [['Grains and pulses', 'Крупы и бобовые', 'Ғалла ва лӯбиёӣ', 'Cereales y legumbres', 'Don va dukkaklilar'], ['kg'], ['Rice', 'Chickpeas']],
  [['Oils', 'Масла', 'Равғанҳо', 'Aceites', 'Yog‘lar'], ['pack'], ['Cottonseed oil']],
  [['Honey and sweets', 'Мёд и сладости', 'Асал ва шириниҳо', 'Miel y dulces', 'Asal va shirinliklar'], ['kg', 'pack'], ['Honey']],
];
/**
 * Shared by `categories` and `categoryIds`, so that both arrive at the same id for a category.
 */
const categoryId = ([name]: Texts): string => demoId(`category ${name}`);

/**
 * The units become keys with a prefix: `kg` and `piece` give the templates `by_kg` and `by_piece`.
 * These keys are what `findRule` expects as `template_key`.
 */
export const categories = sorted.map(([names, units]): Omit<CatalogueCategory, 'currency_code'> => ({
  id: categoryId(names),
  ...called(names),
  listing_templates: Object.fromEntries(units.map(unit => [`by_${unit}`, { unit }])),
}));

/**
 * From product to category: the id of `product Potatoes` leads to that of `category Vegetables`. A
 * name that matches no product causes no error here; its entry just stays unused. A product listed
 * in two categories would belong to the later one.
 */
const categoryIds = new Map(sorted.flatMap(([names, _units, goods]) => goods.map(name => [demoId(`product ${name}`), categoryId(names)] as const)));

/** The category of goods that follow a rule of the catalogue: that of their product, or else the rule's own. */
export const categoryOf = (rule: string | undefined): string | undefined => categoryIds.get(rule ?? '') ?? rule;

/**
 * Products and categories share one table, so `wordsFor` needs no hint which of the two an id
 * means. The words `product` and `category` in the text behind the ids keep the two kinds apart.
 */
const namesOf = new Map([...products, ...categories].map(({ id, names }) => [id, Object.values(names ?? {})]));

/** What people call some goods, or a kind of them. */
export const wordsFor = (id = ''): readonly string[] => namesOf.get(id) ?? [];

/**
 * Keyed by country codes in capitals; a code that isn't here, `tj` in small letters included, has
 * no currency and gives undefined.
 */
const currencies: Readonly<Record<string, string>> = { TJ: 'TJS', UZ: 'UZS' };
export const currencyOf = ({ country_code }: Pick<Business, 'country_code'>): string | undefined => currencies[country_code];

/**
 * This object and the next are shared by the rules that `ruled` makes, so a change inside one of
 * them would reach every rule.
 */
const required = { requirement: 'REQUIRED' };
const free = { requirement: 'NOT_REQUIRED' };

/**
 * Photo, price and availability are required whatever the unit; batch and expiry depend on it.
 * Honey and sweets under `by_kg` need neither of these two, while under `by_pack` they need both.
 */
const ruled = (rule: Pick<OfferPolicy, 'id' | 'name' | 'names' | 'unit' | 'attributes'>): OfferPolicy => {
  // What is packed comes in batches, and has a day by which it is to be used.
  const ofPacks = rule.unit === 'pack' ? required : free;
  // The rule is spread first, so what follows would win over fields of the same name.
  return {
    ...rule,
    freshness: { PHOTO: required, PRICE: required, AVAILABILITY: required, BATCH: ofPacks, EXPIRY_SAFETY: ofPacks },
    supplemental_photo_limit: 3,
  };
};

/** The rule that goods follow, from what is said that they are made of, if the catalogue has one. */
export function findRule({ product_id, category_id, template_key }: Request['body']): OfferPolicy | undefined {
  // A known product decides alone, and the category and template sent with it are ignored. An
  // unknown product id isn't refused here; the category gets its turn.
  const product = products.find(({ id }) => id === product_id);
  if (product) return ruled(product);
  const category = categories.find(each => each.id === category_id);
  // The key comes from a request body and may be missing or of another type. As text it then
  // matches no template, since their keys begin with `by_`.
  const template = category?.listing_templates?.[String(template_key)];
  // Without both a category and one of its templates there is no rule, and the result is
  // undefined, which `ruleFor` turns into a refusal. The rule carries the category's id and has no
  // attributes, so `categoryOf` later hands that id back as it is.
  return category && template && ruled({ id: category.id, name: category.name, names: category.names, unit: template.unit });
}

/** The same for an offer, which can't be without one. */
export const ruleFor = (facts: Request['body']): OfferPolicy => findRule(facts) ?? refuse(422, 'offer_product_unknown');

/** Rows of a country's catalogue, as the query looks for them. */
function found<Row extends Known | (typeof categories)[number]>(rows: readonly Row[], query: Request['query']) {
  const { country_code = '', city_id, id, q } = query;
  // The city must be known and lie in the country that is named; a query that lacks either is
  // refused before any row is looked at.
  if (!cities.some(city => city.id === city_id && city.country_code === country_code)) refuse(422, 'catalog_territory_invalid');
  // Without an `id` in the query a row is compared with itself, so this half lets it through. With
  // one, the row must match it and fit `q` as well.
  const fitting = rows.filter(row => (id ?? row.id) === row.id && says(q, Object.values(row.names ?? {})));
  // The currency goes onto a copy of the row, because the lists are shared by the countries.
  // Filtering comes before `page`, so that it is handed just the rows that fit.
  return page(
    fitting.map(row => ({ ...row, currency_code: currencyOf({ country_code }) })),
    query,
  );
}

/**
 * Both routes read the query in the same way, so a new search field in `found` works for products
 * and categories alike.
 */
export const catalogues = [
  read('/catalog/products', ({ query }) => found(products, query)),
  read('/catalog/categories', ({ query }) => found(categories, query)),
];
