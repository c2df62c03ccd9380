/*
 * Turns a failed request, or a bare failure code, into a kind of trouble and then into a sentence
 * in the person's language. A failure is first reduced to a code and a status, then run through an
 * ordered list of rules where the first match wins; the kind then picks its sentence from a table.
 * The payment sentences do double duty, because their keys are also the list of codes that count
 * as payment setup trouble. The same classification decides whether a screen must stop showing its
 * data.
 */
import { copy, type Texts, textIn } from '../../base/texts';
import { safeReadFailure } from '../../runtime/failure';

/**
 * Each entry lists English, Russian, Tajik, Spanish and Uzbek in that order. `satisfies` checks
 * every entry against `Texts` yet keeps the exact key names in the type, which an annotation of
 * `Record<string, Texts>` would widen to any string. The keys `failed`, `signIn`, `noAccess`,
 * `changed`, `unmet` and `unconfirmed` are referred to by `messages` below, so renaming one means
 * changing it there too.
 */
export const recoveryCopy = {
  failed: ['Could not update details.', 'Не удалось обновить данные.', 'Маълумот нав карда нашуд.', 'No se pudieron actualizar los datos.', 'Ma’lumotni yangilab bo‘lmadi.'],
  lastKnown: [
    'Showing the last received data. Changes are temporarily unavailable.',
    'Показаны последние полученные данные. Изменения временно недоступны.',
    'Маълумоти охирини гирифташуда нишон дода шудааст. Тағйирот муваққатан дастнорас аст.',
    'Se muestran los últimos datos recibidos. Por ahora no se pueden hacer cambios.',
    'Oxirgi olingan ma’lumot ko‘rsatilgan. Hozircha o‘zgartirib bo‘lmaydi.',
  ],
  lastUpdate: ['Last update', 'Последнее обновление', 'Навсозии охирин', 'Última actualización', 'Oxirgi yangilanish'],
  retry: ['Retry', 'Повторить', 'Такрор', 'Reintentar', 'Qayta urinish'],
  signIn: ['Sign in again to see your data.', 'Войдите снова, чтобы увидеть свои данные.', 'Барои дидани маълумоти худ аз нав ворид шавед.', 'Vuelve a entrar para ver tus datos.', 'Ma’lumotlaringizni ko‘rish uchun qayta kiring.'],
  noAccess: ['These details are not accessible.', 'Эти данные вам недоступны.', 'Ин маълумот барои шумо дастнорас аст.', 'No tienes acceso a estos datos.', 'Bu ma’lumotlarni ko‘rishga ruxsatingiz yo‘q.'],
  changed: ['Details changed. Get current data before acting.', 'Данные изменились. Посмотрите новые, прежде чем действовать.', 'Маълумот тағйир ёфт. Пеш аз амал маълумоти навро бинед.', 'Los datos cambiaron. Mira los nuevos antes de continuar.', 'Ma’lumot o‘zgardi. Davom etishdan oldin yangisini ko‘ring.'],
  unmet: ['The conditions for this action are not met.', 'Условия для этого действия не выполнены.', 'Шартҳои ин амал иҷро нашудаанд.', 'No se cumplen las condiciones para esta acción.', 'Bu amal shartlari bajarilmagan.'],
  unconfirmed: [
    'The action result is not confirmed yet. Check it before retrying.',
    'Результат действия ещё не подтверждён. Проверьте его, прежде чем повторять.',
    'Натиҷаи амал ҳоло тасдиқ нашудааст. Пеш аз такрор онро санҷед.',
    'El resultado de la acción aún no está confirmado. Revísalo antes de reintentar.',
    'Amal natijasi hali tasdiqlanmagan. Takrorlashdan oldin uni tekshiring.',
  ],
  noneHere: ['No orders of this type on this page. Check other pages.', 'На этой странице таких заказов нет. Посмотрите другие страницы.', 'Дар ин саҳифа чунин фармоиш нест. Саҳифаҳои дигарро бинед.', 'No hay pedidos de este tipo en esta página. Revisa las demás.', 'Bu sahifada bunday buyurtma yo‘q. Boshqa sahifalarni ko‘ring.'],
  availability: ['Availability for new purchases', 'Доступность для новых покупок', 'Дастрасӣ барои хариди нав', 'Disponibilidad para compras nuevas', 'Yangi xarid qilish mumkinligi'],
  agreedRemain: ['Agreed items remain in the order.', 'Согласованные товары остаются в заказе.', 'Молҳои мувофиқашуда дар фармоиш мемонанд.', 'Los productos acordados siguen en el pedido.', 'Kelishilgan mahsulotlar buyurtmada qoladi.'],
  verifyPhone: ['Verify the working phone in your profile.', 'Подтвердите рабочий телефон в профиле.', 'Телефони кориро дар профил тасдиқ кунед.', 'Verifica el teléfono de trabajo en tu perfil.', 'Profilingizda ish telefonini tasdiqlang.'],
  sellerClosed: ['The seller cannot accept new purchases yet.', 'Продавец пока не может принимать новые покупки.', 'Фурӯшанда ҳоло хариди навро қабул карда наметавонад.', 'El vendedor aún no puede aceptar compras nuevas.', 'Sotuvchi hozircha yangi xaridlarni qabul qila olmaydi.'],
  expired: ['The offer has expired.', 'Срок предложения истёк.', 'Муҳлати пешниҳод гузашт.', 'La publicación venció.', 'Taklif muddati o‘tdi.'],
  soldOut: ['The item is sold out.', 'Товар распродан.', 'Мол тамом шуд.', 'El producto está agotado.', 'Mahsulot tugagan.'],
  noDetails: ['Order details are not available yet.', 'Данные заказа пока недоступны.', 'Маълумоти фармоиш ҳоло дастнорас аст.', 'Los datos del pedido aún no están disponibles.', 'Buyurtma ma’lumotlari hali mavjud emas.'],
  someUnavailable: ['Some offers are currently unavailable for new purchases.', 'Некоторые предложения сейчас недоступны для новых покупок.', 'Баъзе пешниҳодҳо ҳоло барои хариди нав дастнорасанд.', 'Algunas publicaciones no están disponibles ahora para compras nuevas.', 'Ba’zi takliflarni hozir xarid qilib bo‘lmaydi.'],
} satisfies Record<string, Texts>;

/**
 * Called with the language first and the key second, as in `recoveryText('ru', 'retry')`, which
 * gives 'Повторить'.
 */
export const recoveryText = copy(recoveryCopy);

/**
 * Held once because two different codes in `paymentText` lead to the same advice; an edit here
 * changes the sentence for both.
 */
const cashThroughCourier: Texts = [
  'Cash payment through the courier is not confirmed for this location. Check the payment arrangements.',
  'Оплата наличными через курьера для этого места не подтверждена. Проверьте условия оплаты.',
  'Пардохти нақд тавассути курйер барои ин ҷой тасдиқ нашудааст. Шартҳои пардохтро санҷед.',
  'El pago en efectivo por medio del repartidor no está confirmado para este lugar. Revisa las condiciones de pago.',
  'Bu joy uchun kuryer orqali naqd to‘lov tasdiqlanmagan. To‘lov shartlarini tekshiring.',
];

/** What to do where a way to pay isn't set up. */
export const paymentText = copy({
  DIRECT_TRANSFER_POLICY_NOT_CONFIGURED: [
    'Direct payment to this seller is not configured here. Check which payment method is available.',
    'Прямая оплата этому продавцу здесь не настроена. Проверьте, какой способ оплаты доступен.',
    'Пардохти мустақим ба ин фурӯшанда ин ҷо танзим нашудааст. Санҷед, ки кадом тарзи пардохт дастрас аст.',
    'El pago directo a este vendedor no está configurado aquí. Revisa qué forma de pago está disponible.',
    'Bu yerda ushbu sotuvchiga to‘g‘ridan-to‘g‘ri to‘lov sozlanmagan. Qaysi to‘lov usuli borligini tekshiring.',
  ],
  CURRENT_SELLER_PAYMENT_RECIPIENT_REQUIRED: [
    'The seller has no confirmed receiving details for this payment method. Check the payment arrangements.',
    'У продавца нет подтверждённых реквизитов для этого способа оплаты. Проверьте условия оплаты.',
    'Фурӯшанда барои ин тарзи пардохт маълумоти тасдиқшудаи пардохт надорад. Шартҳои пардохтро санҷед.',
    'El vendedor no tiene datos de cobro confirmados para esta forma de pago. Revisa las condiciones de pago.',
    'Sotuvchining bu to‘lov usuli uchun tasdiqlangan to‘lov ma’lumotlari yo‘q. To‘lov shartlarini tekshiring.',
  ],
  MODE_B_EXACT_SELLER_CASH_CAPABILITY_REQUIRED: cashThroughCourier,
  MODE_B_VENUE_PAYMENT_POLICY_REQUIRED: cashThroughCourier,
});

/**
 * Membership is tested by looking the code up in `paymentText`, so adding a sentence there also
 * makes its code a business failure in `rules`. English is arbitrary here, as only the presence of
 * an entry matters. The check relies on the lookup giving undefined for a key it does not have. A
 * value that is not a string is refused before the lookup.
 */
export const isPaymentConfigurationCode = (value: unknown): boolean =>
  typeof value === 'string' && paymentText('en', value) !== undefined;

/**
 * 'connection' means no rule fitted and there was no status, while 'read' means no rule fitted
 * although a status came back. The other five are named by a rule.
 */
export type RecoveryKind = 'connection' | 'read' | 'auth' | 'privacy' | 'revision' | 'business' | 'unknown';

/**
 * Has a rule of its own at the head of `rules`, since this code can come with a 403 that would
 * otherwise read as lost access.
 */
export const usedPhotoCode = 'CURRENT_CAMERA_PHOTO_ALREADY_USED_TAKE_NEW_PHOTO';

/**
 * `status` and `applies` are alternatives, so either one is enough for a match. A rule with no
 * `status` can match by its code only.
 */
type Rule = { kind: RecoveryKind; status?: number; applies: (code: string) => boolean };

/**
 * The patterns carry no g flag, and must not get one: `test` would then remember its position
 * between calls and a shared pattern could miss a code it matched before. Matching is
 * case-sensitive and finds a fragment anywhere in the code unless the pattern is anchored.
 */
const has = (pattern: RegExp) => (code: string) => pattern.test(code);

/** The first rule whose status or code fits names the kind. */
const rules: readonly Rule[] = [
  { kind: 'business', applies: code => code === usedPhotoCode },
  { kind: 'auth', status: 401, applies: has(/AUTH_CHANGED|SESSION_INACTIVE|TOKEN_EXPIRED|token_expired|mobile_session_inactive/) },
  { kind: 'privacy', status: 403, applies: has(/PERMISSION_DENIED|privacy_denied|CONTEXT_INACTIVE/) },
  { kind: 'business', applies: isPaymentConfigurationCode },
  { kind: 'revision', status: 409, applies: has(/REVISION|SCOPE|CONTEXT|STALE|BINDING/) },
  { kind: 'unknown', applies: has(/UNKNOWN_RESULT|ORIGINAL_INTENT|RECONCILIATION_REQUIRED/) },
  { kind: 'business', applies: has(/^(?!TOLVAR_CONNECTION).*(ELIGIBLE|REQUIRED|EXPIRED|SOLD_OUT|orderable)/) },
];

/**
 * A bare code has no response behind it, so its status is null and only the `applies` side of a
 * rule can match it. Everything else is left to `safeReadFailure` to take apart.
 */
const factsOf = (failure: unknown) =>
  typeof failure === 'string' ? { code: failure, status: null } : safeReadFailure(failure);

/** What kind of trouble a failure, or a bare code, is for the person. */
export function recoveryKind(failure: unknown): RecoveryKind {
  // For the string 'OFFER_NOT_ELIGIBLE' this gives that code and a null status, and the last rule
  // then makes it 'business'.
  const { code, status } = factsOf(failure);
  // Order matters because codes overlap. 'TOLVAR_CONTEXT_INACTIVE' fits the privacy rule and also
  // the CONTEXT of the revision rule, and privacy stands first. A 409 with
  // 'DIRECT_TRANSFER_POLICY_NOT_CONFIGURED' must meet the payment rule before the revision rule
  // claims it by status. 'TOLVAR_UNKNOWN_RESULT_RECONCILE_REQUIRED' must be caught as unknown
  // before the last rule sees REQUIRED.
  const rule = rules.find(each => (status !== null && status === each.status) || each.applies(code));
  // A 500 with 'INTERNAL' fits no rule and becomes 'read'. 'TOLVAR_CONNECTION_RECONCILE_REQUIRED'
  // also ends here, because the last rule's lookahead shuts it out, and with no status it becomes
  // 'connection'.
  return rule?.kind ?? (status === null ? 'connection' : 'read');
}

/** Whether a screen has to drop what it shows. A runtime that is only paused takes no right away. */
export const accessLost = (failure: unknown): boolean =>
  ['auth', 'privacy'].includes(recoveryKind(failure)) && factsOf(failure).code !== 'TOLVAR_CONTEXT_INACTIVE';

/**
 * Maps every kind to a key of `recoveryCopy`; a new kind needs an entry here. 'connection' and
 * 'read' share one sentence, so the person sees no difference between them. `as const` keeps the
 * values as exact keys instead of plain strings.
 */
const messages = {
  connection: 'failed',
  read: 'failed',
  auth: 'signIn',
  privacy: 'noAccess',
  revision: 'changed',
  business: 'unmet',
  unknown: 'unconfirmed',
} as const;

/**
 * Takes a kind, not a failure, so callers run `recoveryKind` first. A language outside the five
 * gets the English sentence: 'auth' with 'de' reads 'Sign in again to see your data.'
 */
export const recoveryMessage = (kind: RecoveryKind, language: string): string => recoveryText(language, messages[kind]);

/**
 * A single phrase with no key, so it is read through `textIn` rather than a table made by `copy`.
 * The language order is the same as in the tables above.
 */
const absentOriginal: Texts = [
  'Close a command wait proved absent',
  'Закрыть ожидание команды, отсутствие которой доказано',
  'Бастани интизории фармони исботшудаи мавҷуднабуда',
  'Cerrar la espera de un comando con ausencia comprobada',
  'Yo‘qligi isbotlangan buyruqni kutishni yopish',
];

/** The name of the action that stops waiting for a write which the server never got. */
export const absentOriginalText = (language: string): string => textIn(absentOriginal, language);
