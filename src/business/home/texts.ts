/*
 * Gives the business home page its wording and turns an order's state and creation time into text.
 * Each entry holds one phrase in the same five positions: English, Russian, Tajik, Spanish, Uzbek.
 * The tables pass through the copy helpers, while the state headings stay plain data that is
 * looked up on demand. A caller passes a language together with a key, a state or a timestamp, and
 * nothing is kept between calls.
 */
import { copy, copyOrKey, textIn, type Texts } from '../../base/texts';

/**
 * The key 'work' is also the fallback of homeOrderHeading below, so renaming it changes the
 * heading of orders whose state has no entry of its own.
 */
export const zunaBusinessHomeText = copyOrKey({
  today: ['Today', 'Сегодня', 'Имрӯз', 'Hoy', 'Bugun'],
  point: ['Your point', 'Ваша точка', 'Нуқтаи шумо', 'Tu punto', 'Nuqtangiz'],
  work: ['Orders to prepare', 'Подготовьте заказы', 'Фармоишҳо барои омодасозӣ', 'Pedidos por preparar', 'Tayyorlanadigan buyurtmalar'],
  empty: ['No new orders', 'Новых заказов нет', 'Фармоиши нав нест', 'No hay pedidos nuevos', 'Yangi buyurtma yo‘q'],
  emptyHelp: [
    'Orders for your point will appear here.',
    'Здесь появятся заказы вашей точки.',
    'Фармоишҳои нуқтаи шумо ин ҷо пайдо мешаванд.',
    'Aquí aparecerán los pedidos de tu punto.',
    'Nuqtangiz buyurtmalari shu yerda ko‘rinadi.',
  ],
  open: ['Open orders', 'Открыть заказы', 'Кушодани фармоишҳо', 'Abrir los pedidos', 'Buyurtmalarni ochish'],
  permission: [
    'Access depends on your current business membership.',
    'Доступ зависит от вашей текущей роли в бизнесе.',
    'Дастрасӣ аз узвияти ҷории шумо дар бизнес вобаста аст.',
    'El acceso depende de tu vínculo actual con el negocio.',
    'Ruxsat biznesdagi joriy a’zoligingizga bog‘liq.',
  ],
  select: ['Choose point', 'Выбрать точку', 'Интихоби нуқта', 'Elegir punto', 'Nuqtani tanlash'],
  tools: ['Tools', 'Инструменты', 'Воситаҳо', 'Herramientas', 'Vositalar'],
  profile: ['My profile', 'Мой профиль', 'Профили ман', 'Mi perfil', 'Mening profilim'],
});

export const homeAttentionText = copy({
  noPoints: [
    'You have no available points yet.',
    'У вас пока нет доступных точек.',
    'Шумо ҳоло нуқтаи дастрас надоред.',
    'Aún no tienes puntos de venta disponibles.',
    'Sizda hozircha nuqta yo‘q.',
  ],
  inReview: ['Point under review.', 'Точка на проверке.', 'Нуқта дар санҷиш аст.', 'El punto está en revisión.', 'Nuqta tekshiruvda.'],
  updatePhoto: ['Update the product photo.', 'Обновите фото товара.', 'Акси молро нав кунед.', 'Actualiza la foto del producto.', 'Mahsulot fotosini yangilang.'],
  pointStale: [
    'Point details could not be refreshed.',
    'Не удалось обновить данные точки.',
    'Маълумоти нуқта нав карда нашуд.',
    'No se pudieron actualizar los datos del punto.',
    'Nuqta ma’lumotini yangilab bo‘lmadi.',
  ],
});

export const homeAccessText = copy({
  access: ['My access', 'Мой доступ', 'Дастрасии ман', 'Mi acceso', 'Menga berilgan ruxsat'],
  goToWork: ['Go to work', 'Перейти к работе', 'Ба кор гузаштан', 'Ir al trabajo', 'Ishga o‘tish'],
  revoked: ['Access revoked.', 'Доступ отозван.', 'Дастрасӣ бекор карда шуд.', 'Acceso revocado.', 'Ruxsat bekor qilingan.'],
  workHere: [
    'Work at this point',
    'Работать на этой точке',
    'Дар ин нуқта кор кардан',
    'Trabajar en este punto',
    'Shu nuqtada ishlash',
  ],
});

/**
 * Keyed by order state. The lookup goes through Object.hasOwn, so a state such as 'toString' can't
 * reach an inherited property and falls back like an unknown one. READY gives 'Order prepared' in
 * English; a state not listed here gives 'Orders to prepare'.
 */
const headings: Readonly<Record<string, Texts>> = {
  AGREED_PENDING_FULFILLMENT: ['Order to accept', 'Примите заказ', 'Фармоиш барои қабул', 'Pedido por aceptar', 'Qabul qilinadigan buyurtma'],
  READY: ['Order prepared', 'Передайте заказ', 'Фармоиш барои супоридан', 'Pedido por entregar', 'Topshiriladigan buyurtma'],
};

/** What the first order on the page asks of its seller. */
export const homeOrderHeading = (language: string, state: string): string =>
  Object.hasOwn(headings, state) ? textIn(headings[state]!, language) : zunaBusinessHomeText(language, 'work');

export const homeText = copy({
  update: ['Needs an update', 'Нужно обновить', 'Навсозӣ лозим аст', 'Necesita una actualización', 'Yangilash kerak'],
  personalProfile: ['Personal profile', 'Личный профиль', 'Профили шахсӣ', 'Perfil personal', 'Shaxsiy profil'],
  territory: ['Country and city', 'Страна и город', 'Кишвар ва шаҳр', 'País y ciudad', 'Mamlakat va shahar'],
});

/** The time of day at which an order came in, by the clocks of its market. */
export function orderTime(
  created: string | null | undefined,
  language: string,
  timeZone: string | undefined,
): string | undefined {
  // A missing timestamp becomes an empty string, which parses to NaN just as malformed text does,
  // so both leave by the same check.
  const time = Date.parse(created ?? '');
  // Without a zone the formatter would use the device's own and could show a wrong hour for the
  // market, so no time is given instead. Testing for NaN rather than for a falsy value lets a
  // timestamp of 0 through.
  if (!timeZone || Number.isNaN(time)) return undefined;
  // The formatter throws a RangeError for a zone or language tag it can't accept. With a good one,
  // 09:05 UTC in Asia/Dushanbe, five hours ahead, reads 14:05 in Russian.
  try {
    // A device that doesn't speak the language tells the time as its neighbours do.
    return new Date(time).toLocaleTimeString([language, 'ru'], { timeZone, hour: '2-digit', minute: '2-digit' });
  } catch {
    return undefined;
  }
}
