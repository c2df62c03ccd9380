/*
 * Supplies the wording for choosing a city, browsing places and reading a catalogue, with each
 * text given in English, Russian, Tajik, Spanish and Uzbek, in that order. Tables built with copy
 * are read by language and then key, while single texts go through textIn, which takes the texts
 * first and the language second. Three functions also put a city name into a sentence, and they
 * share one exception for Moscow in Russian, where the name has to change its ending. Nothing here
 * keeps state, so the same arguments lead to the same choice of text.
 */
import { copy, type Texts, textIn } from '../../base/texts';

/**
 * The key inCity doubles as the heading buyerPlacesHeading falls back on when it has no city, so
 * its wording must make sense without a name. The malls entry is the short form (ТЦ in Russian);
 * mallLabel gives the full one.
 */
export const placeText = copy({
  title: ['Places to shop', 'Где купить', 'Ҷойҳои харид', 'Lugares para comprar', 'Xarid joylari'],
  markets: ['Markets', 'Рынки', 'Бозорҳо', 'Mercados', 'Bozorlar'],
  stores: ['Stores', 'Магазины', 'Мағозаҳо', 'Tiendas', 'Do‘konlar'],
  malls: ['Malls', 'ТЦ', 'Марказҳо', 'Centros comerciales', 'Savdo markazlari'],
  catalogue: ['Catalogue', 'Каталог', 'Феҳрист', 'Catálogo', 'Katalog'],
  search: ['Search places or districts', 'Найти место или район', 'Ҷустуҷӯи ҷой ё ноҳия', 'Buscar lugares o zonas', 'Joy yoki tumanni qidirish'],
  inCity: ['Places in this city', 'Места в этом городе', 'Ҷойҳо дар ин шаҳр', 'Lugares en esta ciudad', 'Shu shahardagi joylar'],
  noHours: ['Hours unavailable', 'Часы работы неизвестны', 'Соатҳои корӣ маълум нестанд', 'Horario no disponible', 'Ish vaqti noma’lum'],
  photoSource: ['Photo source', 'Источник фото', 'Сарчашмаи акс', 'Fuente de la foto', 'Foto manbasi'],
  map: ['Show map', 'Показать карту', 'Нишон додани харита', 'Ver mapa', 'Xaritani ko‘rsatish'],
});

/**
 * mallUnavailable speaks of the city's directory, not of the city itself: it says no shopping
 * centres are listed, not that none exist. Keep that distinction in all five languages when
 * rewording. ordinaryStores reads as the remainder beside supermarkets, hence "Other shops" and
 * not plain "Stores".
 */
export const placeRefineText = copy({
  mallUnavailable: ['Shopping centres are not yet supported in this city directory.', 'Торговых центров в справочнике этого города пока нет.', 'Дар роҳнамои ин шаҳр ҳоло марказҳои савдо нестанд.', 'El directorio de esta ciudad aún no incluye centros comerciales.', 'Bu shahar joylari ro‘yxatida savdo markazlari hali yo‘q.'],
  supermarkets: ['Supermarkets', 'Супермаркеты', 'Супермаркетҳо', 'Supermercados', 'Supermarketlar'],
  details: ['Place details', 'Подробно о месте', 'Тафсилоти ҷой', 'Detalles del lugar', 'Joy haqida batafsil'],
  add: ['Add to basket', 'В корзину', 'Ба сабад', 'Agregar a la canasta', 'Savatga qo‘shish'],
  ordinaryStores: ['Other shops', 'Другие магазины', 'Мағозаҳои дигар', 'Otras tiendas', 'Boshqa do‘konlar'],
});

/**
 * Full wording, kept apart from the malls entry of placeText. The two differ in English, Russian
 * and Tajik but match in Spanish and Uzbek, so a check in one of the last two won't show which of
 * them is on screen.
 */
const malls: Texts = ['Shopping centres', 'Торговые центры', 'Марказҳои савдо', 'Centros comerciales', 'Savdo markazlari'];
export const mallLabel = (language: string): string => textIn(malls, language);

/**
 * The Russian form puts a dot between the word and the name, so the name can stay in its
 * dictionary form: Казань gives "Места · Казань" with no case ending to work out. Each template
 * holds {city} once, which matters because replace with a string pattern changes only the first
 * match.
 */
const placesIn: Texts = ['Places in {city}', 'Места · {city}', 'Ҷойҳо дар {city}', 'Lugares en {city}', 'Joylar: {city}'];
/**
 * The name need not come at the end: Uzbek opens with it, so Toshkent gives "Toshkent
 * mahsulotlari". That is why the whole sentence is a template instead of a prefix joined to the
 * name.
 */
const goodsIn: Texts = ['Products in {city}', 'Товары · {city}', 'Молҳо дар {city}', 'Productos en {city}', '{city} mahsulotlari'];
/**
 * Matches only the exact code 'ru' together with the exact Cyrillic spelling. "Moscow", "москва"
 * or a code such as 'ru-RU' fails the test and takes the general template. The callers hold the
 * inflected forms themselves: "в Москве" in the two headings, "Москву" on the button.
 */
const isMoscow = (language: string, city: string) => language === 'ru' && city === 'Москва';

/**
 * Picks one of three results in order: the general heading without a city, the fixed Russian
 * phrase for Moscow, then the template with the name filled in.
 */
export function buyerPlacesHeading(language: string, city?: string | null): string {
  // An empty string counts as no city, just like null and undefined, so the heading never ends in
  // a bare "Places in". Past this line city is a non-empty string, which isMoscow and the
  // replacement rely on.
  if (!city) return placeText(language, 'inCity');
  // The replacement is a function because replace gives "$" sequences in a plain replacement
  // string a special meaning; a function's result is inserted exactly as it is.
  return isMoscow(language, city) ? 'Места в Москве' : textIn(placesIn, language).replace('{city}', () => city);
}

/**
 * Same choice as buyerPlacesHeading but without a general heading to fall back on, so the caller
 * must already have a city.
 */
export const buyerCatalogueCityTitle = (language: string, city: string): string =>
  isMoscow(language, city) ? 'Товары в Москве' : textIn(goodsIn, language).replace('{city}', () => city);

/**
 * In Uzbek the ending "ni" is attached straight to the placeholder, so Toshkent gives "Toshkentni
 * tanlash"; a space put there would split the word.
 */
const choose: Texts = ['Choose {city}', 'Выбрать {city}', 'Интихоби {city}', 'Elegir {city}', '{city}ni tanlash'];
/**
 * Used when the city is missing or empty. It has no {city}, so the replace in
 * buyerCitySelectionAction finds nothing and leaves it unchanged.
 */
const goOn: Texts = ['Continue', 'Продолжить', 'Идома', 'Continuar', 'Davom etish'];
/** What the button says that ends the choice of a city. */
export const buyerCitySelectionAction = (language: string, city?: string | null): string =>
  city && isMoscow(language, city) ? 'Выбрать Москву' : textIn(city ? choose : goOn, language).replace('{city}', () => city ?? '');

/**
 * The goOn entry here, "Continue shopping", is separate from the constant goOn above, which is
 * plain "Continue" on the city button. Changing one leaves the other as it was.
 */
export const buyerHomeText = copy({
  location: ['Country and city', 'Страна и город', 'Кишвар ва шаҳр', 'País y ciudad', 'Mamlakat va shahar'],
  kept: ['Your cart and orders will remain saved.', 'Корзина и заказы сохранятся.', 'Сабад ва фармоишҳои шумо нигоҳ дошта мешаванд.', 'Tu canasta y tus pedidos quedan guardados.', 'Savat va buyurtmalaringiz saqlanib qoladi.'],
  cartSaved: ['Cart saved', 'Корзина сохранена', 'Сабад сабт шудааст', 'Canasta guardada', 'Savat saqlandi'],
  goOn: ['Continue shopping', 'Продолжить покупки', 'Идомаи харид', 'Seguir comprando', 'Xaridni davom ettirish'],
});

/**
 * These entries only put words to the stages of finding a location: waiting, accepting the result,
 * trying again, typing it in, or checking an address and confirming the map point. Which one fits
 * is up to the caller.
 */
export const buyerLocationText = copy({
  chooseCountry: ['Choose a country', 'Выберите страну', 'Кишварро интихоб кунед', 'Elige un país', 'Mamlakatni tanlang'],
  title: ['Your location', 'Где вы', 'Ҷойи шумо', 'Tu ubicación', 'Joylashuvingiz'],
  locating: ['Finding your location…', 'Определяем, где вы…', 'Ҷойи шуморо муайян мекунем…', 'Buscando tu ubicación…', 'Joylashuvingiz aniqlanmoqda…'],
  use: ['Use these details', 'Использовать эти данные', 'Истифодаи ин маълумот', 'Usar estos datos', 'Shu ma’lumotdan foydalanish'],
  retry: ['Check again', 'Проверить ещё раз', 'Боз санҷидан', 'Comprobar de nuevo', 'Qayta tekshirish'],
  manual: ['You can enter your location manually.', 'Можно указать место вручную.', 'Ҷойро дастӣ навиштан мумкин аст.', 'Puedes escribir tu ubicación.', 'Joyni qo‘lda kiritish mumkin.'],
  partial: ['Check the address and confirm the place on the map.', 'Проверьте адрес и подтвердите место на карте.', 'Суроғаро санҷед ва ҷойро дар харита тасдиқ кунед.', 'Revisa la dirección y confirma el lugar en el mapa.', 'Manzilni tekshiring va joyni xaritada tasdiqlang.'],
});

/**
 * newArrivals and arrivals have identical text in Tajik and Spanish but differ in the other three
 * languages. Tell them apart by key, never by the displayed string, and don't merge them on the
 * strength of one language.
 */
export const cataloguePresentationText = copy({
  market: ['Market products', 'Товары рынка', 'Молҳои бозор', 'Productos del mercado', 'Bozor mahsulotlari'],
  shop: ['Shop products', 'Товары магазина', 'Молҳои мағоза', 'Productos de la tienda', 'Do‘kon mahsulotlari'],
  branch: ['Branch products', 'Товары филиала', 'Молҳои филиал', 'Productos de la sucursal', 'Filial mahsulotlari'],
  chooseShop: ['Choose a shop', 'Выберите магазин', 'Мағозаро интихоб кунед', 'Elige una tienda', 'Do‘konni tanlang'],
  newArrivals: ['New arrivals', 'Новые поступления', 'Молҳои нав', 'Novedades', 'Yangi mahsulotlar'],
  new: ['New', 'Новое', 'Нав', 'Nuevos', 'Yangi'],
  arrivals: ['Arrivals', 'Новинки', 'Молҳои нав', 'Novedades', 'Yangi kelganlar'],
  newInZuna: ['New in ZUNA', 'Новое в ZUNA', 'Нав дар ZUNA', 'Nuevo en ZUNA', 'ZUNAda yangi'],
  arrivedAtPoint: ['Arrived at the point', 'Новое поступление', 'Нав омад', 'Llegó al punto de venta', 'Savdo nuqtasiga keldi'],
  separateSeller: ['Separate seller', 'Отдельный продавец', 'Фурӯшандаи алоҳида', 'Vendedor independiente', 'Alohida sotuvchi'],
});

const preparation: Texts = ['Preparation method is being confirmed.', 'Способ подготовки уточняется.', 'Тарзи омода кардан аниқ мешавад.', 'La forma de preparación se está confirmando.', 'Tayyorlash usuli aniqlanmoqda.'];
const geometry: Texts = ['The shop location is being confirmed.', 'Расположение магазина уточняется.', 'Ҷойи мағоза аниқ мешавад.', 'La ubicación de la tienda se está confirmando.', 'Do‘kon joylashuvi aniqlanmoqda.'];
/**
 * Only the exact key 'preparation' selects the first text. Any other string, including an empty
 * one, gets the shop location text, so a new kind of unknown detail needs its own branch here.
 */
export const catalogueUnknownText = (language: string, key: string): string =>
  textIn(key === 'preparation' ? preparation : geometry, language);

const unavailable: Texts = ['Purchase is currently unavailable', 'Сейчас купить нельзя', 'Ҳоло харидан мумкин нест', 'Ahora no se puede comprar', 'Hozir sotib olib bo‘lmaydi'];
/**
 * Takes no reason and makes no check: the caller decides that buying is unavailable, and the text
 * says only that this is so for now.
 */
export const catalogueAccessText = (language: string): string => textIn(unavailable, language);
