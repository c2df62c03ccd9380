/*
 * Turns a write, known by the path of its request and perhaps its JSON result, into a short phrase
 * in the reader's language. writeName walks the table from the top and takes the texts of the
 * first pattern that matches, so the order of rows is part of their meaning: narrow patterns stand
 * above the wider ones that would match too. The result only adds an amount: where it holds both
 * an amount and a currency as strings, the name is set into a second template with them, otherwise
 * it is returned alone.
 */
import type { Json } from '../../base/json';
import { type Texts, textIn } from '../../base/texts';
import type { PendingIntent } from '../../runtime/intent';
import { buyerAmount } from './money';

/** What a person did, by the path of its write: the first row that fits. Without one it is an action like any other. */
const names: readonly (readonly [path: RegExp, name: Texts])[] = [
  [/\/sales$/, ['Sale', 'Продажа', 'Фурӯш', 'Venta', 'Savdo']],
  [/\/management\/entries$/, ['Accounting entry', 'Запись в учёте', 'Сабти ҳисобдорӣ', 'Registro contable', 'Buxgalteriya yozuvi']],
  [/\/staff\/accruals\/.*\/payments$/, ['Wage payment', 'Выплата сотруднику', 'Пардохти музди кор', 'Pago al empleado', 'Xodimga to‘lov']],
  [/\/staff\//, ['Entry on shifts and pay', 'Запись о сменах и оплате труда', 'Сабти басту музди кор', 'Registro de turnos y pago', 'Smena va ish haqi yozuvi']],
  [/\/imports$/, ['Price list', 'Прайс-лист', 'Рӯйхати нархҳо', 'Lista de precios', 'Narxlar ro‘yxati']],
  [/\/imports\//, ['Import of products', 'Импорт товаров', 'Импорти молҳо', 'Importación de productos', 'Mahsulotlar importi']],
  [/\/labels\//, ['Labels', 'Этикетки', 'Тамғакоғазҳо', 'Etiquetas', 'Yorliqlar']],
  [/\/codes\b/, ['Code of a product', 'Код товара', 'Рамзи мол', 'Código de un producto', 'Mahsulot kodi']],
  [/\/inventory\/counts\b/, ['Stock count', 'Пересчёт остатков', 'Шумориши бақияи мол', 'Conteo de existencias', 'Qoldiqni sanash']],
  [/\/inventory\/(skus|lots)\b/, ['Stock product', 'Складской товар', 'Моли анбор', 'Producto de almacén', 'Ombor mahsuloti']],
  [/\/inventory\//, ['Movement of goods', 'Движение товара', 'Ҳаракати мол', 'Movimiento de productos', 'Mahsulot harakati']],
  [/\/warehouse\/replenishment/, ['Shelf replenishment', 'Пополнение полок', 'Пур кардани рафҳо', 'Reposición de estantes', 'Tokchalarni to‘ldirish']],
  [/\/storage\//, ['Storage place', 'Место хранения', 'Ҷойи нигоҳдорӣ', 'Lugar de almacenamiento', 'Saqlash joyi']],
  [/\/offers\/.*photo$/, ['Product photo', 'Фото товара', 'Акси мол', 'Foto del producto', 'Mahsulot fotosi']],
  [/^\/businesses\/[^/]*\/offers\b/, ['Product', 'Товар', 'Мол', 'Producto', 'Mahsulot']],
  [/\/fulfillment\/accept$/, ['Accepting the order', 'Принятие заказа', 'Қабули фармоиш', 'Aceptar el pedido', 'Buyurtmani qabul qilish']],
  [/\/fulfillment\/reject$/, ['Declining the order', 'Отклонение заказа', 'Рад кардани фармоиш', 'Rechazar el pedido', 'Buyurtmani rad etish']],
  [/\/fulfillment\//, ['Preparing the order', 'Подготовка заказа', 'Омодасозии фармоиш', 'Preparar el pedido', 'Buyurtmani tayyorlash']],
  [/-offers\/.*\/(accept|decline)$|\/courier\/offers\//, ['Answer to a work offer', 'Ответ на предложение работы', 'Ҷавоб ба пешниҳоди кор', 'Respuesta a una oferta de trabajo', 'Ish taklifiga javob']],
  [/\/payment-capabilities$/, ['Payment methods', 'Способы оплаты', 'Тарзҳои пардохт', 'Formas de pago', 'To‘lov usullari']],
  [/payment/, ['Payment', 'Оплата', 'Пардохт', 'Pago', 'To‘lov']],
  [/pickup|\/protocol\/|\/delivery\//, ['Handover step', 'Шаг передачи', 'Қадами супоридан', 'Paso de la entrega', 'Topshirish qadami']],
  [/\/members?\b|\/memberships\//, ['Access of staff', 'Доступ сотрудника', 'Дастрасии корманд', 'Acceso del personal', 'Xodim ruxsati']],
  [/\/onboarding\/(profile|phone)/, ['Profile', 'Профиль', 'Профил', 'Perfil', 'Profil']],
  [/\/(documents|evidence)$/, ['Photo', 'Фото', 'Акс', 'Foto', 'Foto']],
  [/\/onboarding\/|-drafts\/|-requests\/|-participations\//, ['Application', 'Заявка', 'Дархост', 'Solicitud', 'Ariza']],
  [/^\/baskets\/.*\/confirm$/, ['Your order', 'Ваш заказ', 'Фармоиши шумо', 'Tu pedido', 'Buyurtmangiz']],
  [/^\/baskets?\/|\/draft$/, ['Your basket', 'Ваша корзина', 'Сабади шумо', 'Tu canasta', 'Savatingiz']],
  [/^\/procurement-lists$/, ['Shopping list', 'Список покупок', 'Рӯйхати харид', 'Lista de compras', 'Xarid ro‘yxati']],
  [/^\/businesses$/, ['New business', 'Новый бизнес', 'Бизнеси нав', 'Negocio nuevo', 'Yangi biznes']],
  [/./, ['Your last action', 'Ваше последнее действие', 'Амали охирини шумо', 'Tu última acción', 'Oxirgi amalingiz']],
];

/**
 * The languages stand in the same order as in the rows of names. Both placeholders must occur in
 * each text, as writeName fills them by plain replacement.
 */
const withAmount: Texts = ['{name} of {amount}', '{name} на {amount}', '{name} ба маблағи {amount}', '{name} de {amount}', '{name}, {amount}'];

/** What a write was, with the amount where its result tells one. */
export function writeName({ path }: Pick<PendingIntent, 'path'>, result: Json | undefined, language: string): string {
  // A path like "/businesses/7/staff/accruals/9/payments" fits the rows for wage payments, for
  // /staff/ and for "payment"; the wage row stands first and wins. The last row matches a path of
  // at least one character, and the assertion relies on it, so a path must not be empty. The
  // patterns have no g flag, so test keeps no position between calls.
  const name = textIn(names.find(([pattern]) => pattern.test(path))![1], language);
  // Object turns undefined and null into an empty object, so a write without a result can be taken
  // apart without throwing.
  const { sale, ...entry } = Object(result);
  // A sale, where there is one, is read instead of the top level. The default applies only to a
  // missing amount: a null one stays null and net_amount isn't used. net_amount must be taken out
  // first, since the default reads it.
  const { net_amount, amount = net_amount, currency_code } = sale ?? entry;
  // An amount that came as a number counts as none, and so does one without its currency.
  if (typeof amount !== 'string' || typeof currency_code !== 'string') return name;
  // The name goes in first. No name holds "{amount}", so the second replacement finds the
  // placeholder of the template.
  return textIn(withAmount, language).replace('{name}', name).replace('{amount}', buyerAmount(amount, currency_code, language));
}
