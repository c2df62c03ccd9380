/*
 * Turns the codes that hold back a pickup into words that tell people what to do. There are two
 * ways to a `Recovery`: a fixed table from error codes to texts, and a list of outdated facts
 * about the goods, each of which adds a sentence. The facts come from the blockers of an order or
 * from a refused read, and both pass through `pickupFreshnessCodes`, which settles their order and
 * removes repeats. Either way undefined means there is nothing to say, so callers can try the next
 * explanation.
 */
import { isObject } from '../../base/json';
import { copy, type Texts, textIn } from '../../base/texts';
import { refusalFacts, refusalStatus } from '../../runtime/failure';
import type { Blocker } from '../../ui/words/blockers';
import { freshnessText } from '../../ui/words/freshness';

/**
 * Each entry holds the same text in five languages, always in the order English, Russian, Tajik,
 * Spanish, Uzbek. The position is what ties a text to its language, so a new entry has to keep
 * that order.
 */
const texts = copy({
  title: ['Handover is unavailable', 'Передача сейчас невозможна', 'Ҳоло супоридан мумкин нест', 'La entrega no está disponible', 'Hozir topshirib bo‘lmaydi'],
  market: [
    'The executor has no current admission for this market. An authorized administrator must review their exact admission. Checking again only reads the status; it does not grant access.',
    'У исполнителя нет действующего допуска к этому рынку. Допуск должен проверить администратор. Повторная проверка только показывает статус, доступа она не даёт.',
    'Иҷрокунанда ба ин бозор иҷозати амалкунанда надорад. Онро бояд маъмури ваколатдор санҷад. Санҷиши дубора танҳо ҳолатро нишон медиҳад, иҷозат намедиҳад.',
    'Quien hace el trabajo no tiene un permiso vigente para este mercado. Un administrador autorizado debe revisarlo. Volver a consultar solo muestra el estado; no da acceso.',
    'Ijrochining bu bozorga amaldagi ruxsati yo‘q. Uni vakolatli administrator tekshirishi kerak. Qayta tekshirish faqat holatni ko‘rsatadi, ruxsat bermaydi.',
  ],
  application: [
    'The work assignment is not bound to the executor’s current admission. An authorized administrator must review this assignment. Checking again does not change admission.',
    'Это задание не связано с действующим допуском исполнителя. Его должен проверить администратор. Повторная проверка допуск не меняет.',
    'Ин вазифа ба иҷозати амалкунандаи иҷрокунанда вобаста нест. Онро бояд маъмури ваколатдор санҷад. Санҷиши дубора иҷозатро тағйир намедиҳад.',
    'El trabajo asignado no corresponde al permiso vigente de quien lo hace. Un administrador autorizado debe revisarlo. Volver a consultar no cambia el permiso.',
    'Bu topshiriq ijrochining amaldagi ruxsatiga bog‘lanmagan. Uni vakolatli administrator tekshirishi kerak. Qayta tekshirish ruxsatni o‘zgartirmaydi.',
  ],
  manifest: [
    'The saved handover items do not match the current assignment. Return to the order and review its items. Checking again only reads the status.',
    'Список товаров к передаче не совпадает с нынешним заданием. Вернитесь к заказу и проверьте товары. Повторная проверка только показывает статус.',
    'Рӯйхати молҳо барои супоридан ба вазифаи ҷорӣ мувофиқ нест. Ба фармоиш баргардед ва молҳоро санҷед. Санҷиши дубора танҳо ҳолатро нишон медиҳад.',
    'Los productos guardados para la entrega no coinciden con el trabajo actual. Vuelve al pedido y revísalos. Volver a consultar solo muestra el estado.',
    'Topshiriladigan mahsulotlar ro‘yxati joriy topshiriqqa mos emas. Buyurtmaga qaytib, mahsulotlarni tekshiring. Qayta tekshirish faqat holatni ko‘rsatadi.',
  ],
  navigation: [
    'The pickup point is not confirmed for the current route. The courier needs to open the route and check the required stop. Checking again does not confirm arrival.',
    'Точка получения не подтверждена для нынешнего маршрута. Курьеру нужно открыть маршрут и проверить остановку. Повторная проверка не подтверждает прибытие.',
    'Нуқтаи гирифтан барои масири ҷорӣ тасдиқ нашудааст. Курйер бояд масирро кушояд ва истгоҳро санҷад. Санҷиши дубора омаданро тасдиқ намекунад.',
    'El punto de retiro no está confirmado para la ruta actual. El repartidor debe abrir la ruta y revisar la parada. Volver a consultar no confirma la llegada.',
    'Olish nuqtasi joriy yo‘nalish uchun tasdiqlanmagan. Kuryer yo‘nalishni ochib, kerakli bekatni tekshirishi kerak. Qayta tekshirish yetib kelganini tasdiqlamaydi.',
  ],
  view: [
    'Checking access to this order. Return to the order list if the screen does not update.',
    'Проверяем доступ к этому заказу. Если экран не обновится, вернитесь к списку заказов.',
    'Дастрасӣ ба ин фармоиш санҷида мешавад. Агар экран нав нашавад, ба рӯйхати фармоишҳо баргардед.',
    'Estamos revisando el acceso a este pedido. Si la pantalla no se actualiza, vuelve a la lista de pedidos.',
    'Bu buyurtmaga ruxsat tekshirilmoqda. Ekran yangilanmasa, buyurtmalar ro‘yxatiga qayting.',
  ],
  facts: ['Product details need updating', 'Данные товара нужно обновить', 'Маълумоти молро нав кардан лозим аст', 'Hay que actualizar los datos del producto', 'Mahsulot ma’lumotini yangilash kerak'],
  note: ['Checking only reads the current status.', 'Проверка только показывает статус.', 'Санҷиш танҳо ҳолати ҷориро нишон медиҳад.', 'La consulta solo muestra el estado actual.', 'Tekshirish faqat joriy holatni ko‘rsatadi.'],
});

/**
 * Stands apart from the table above but follows the same order of languages, as `textIn` also
 * picks by language.
 */
const action: Texts = ['Check current status', 'Проверить статус', 'Санҷидани ҳолат', 'Consultar el estado', 'Holatni tekshirish'];
export const checkStatus = (language: string): string => textIn(action, language);
export const checkingAccess = (language: string): string => texts(language, 'view');

/**
 * Only the recovery for outdated facts fills in `note`; the texts for unreadable pickups already
 * say within `help` what checking again does.
 */
type Recovery = { readonly title: string; readonly help: string; readonly note?: string };

/** Why a pickup can't be read, by the code that says so. */
const reasons: Readonly<Record<string, 'market' | 'application' | 'manifest' | 'navigation'>> = {
  KARVO_EXACT_VENUE_AUTHORIZATION_REQUIRED: 'market',
  EXACT_PICKUP_WORK_APPLICATION_REQUIRED: 'application',
  PICKUP_MANIFEST_MATERIAL_CHANGED: 'manifest',
  PICKUP_MANIFEST_RECONCILIATION_REQUIRED: 'manifest',
  PICKUP_PACKAGE_BINDING_STALE: 'manifest',
  PAYMENT_CURRENT_PICKUP_STOP_REQUIRED: 'navigation',
  PICKUP_NAVIGATION_GENERATION_STALE: 'navigation',
  PICKUP_MISSION_REQUIRED: 'navigation',
};

export function pickupReadRecovery(language: string, code: string): Recovery | undefined {
  // `code` may be any string, and a plain lookup would also find inherited members such as
  // `constructor`. Asking for an own key keeps those from passing as a reason.
  const reason = Object.hasOwn(reasons, code) ? reasons[code] : undefined;
  // An unknown code returns undefined, which lets the caller fall back with `??`.
  return reason && { title: texts(language, 'title'), help: texts(language, reason) };
}

/**
 * The order here is the order in which facts are told, whatever order the blockers arrive in.
 */
const stale = ['FRESHNESS_PHOTO_STALE', 'FRESHNESS_BATCH_STALE', 'FRESHNESS_EXPIRY_SAFETY_STALE'] as const;
type Freshness = (typeof stale)[number];

/**
 * A blocker is either a bare code or an object that carries one. An object without `code` gives
 * undefined, which matches none of the known facts.
 */
const codeOf = (blocker: unknown): unknown => (isObject(blocker) ? blocker['code'] : blocker);

/** Which facts about goods are out of date, of all that stands in the way. */
export function pickupFreshnessCodes(blockers: unknown): readonly Freshness[] {
  // Anything that is not a list, null and undefined included, counts as no blockers.
  const codes = Array.isArray(blockers) ? blockers.map(codeOf) : [];
  // Filtering the known codes, and not the blockers, removes repeats and unknown codes in one go.
  // Expiry, photo, packaging and photo again come out as photo and expiry.
  return stale.filter(code => codes.includes(code));
}

/** What else stands in the way. */
export const withoutPickupFreshness = (blockers: readonly Blocker[] | null | undefined): readonly Blocker[] =>
  (blockers ?? []).filter(blocker => pickupFreshnessCodes([blocker]).length === 0);

/** The same of a read that was refused for them. */
export function pickupFreshnessReadFailure(failure: unknown): readonly Freshness[] {
  // Only a conflict, status 409, is read as outdated facts; the same code under 422 gives an empty
  // list.
  if (refusalStatus(failure) !== 409) return [];
  const detail = refusalFacts(failure);
  // The detail may be the code itself. It is wrapped in a list so that it passes the same filter,
  // and an unrelated code comes out as an empty list.
  if (!isObject(detail)) return pickupFreshnessCodes([detail]);
  // An object counts only under this one outer code, and then its blockers tell the facts. Under
  // another code they are ignored, even if they name outdated facts.
  return detail['code'] === 'CURRENT_REGISTERED_READY_REQUIRED' ? pickupFreshnessCodes(detail['blockers']) : [];
}

export function pickupFreshnessRecovery(language: string, codes: readonly Freshness[]): Recovery | undefined {
  // Without this an empty list would produce a card with a title and no help.
  // `SellerFreshnessRecovery` draws nothing on undefined, and `Unread` moves on to the error code.
  if (codes.length === 0) return undefined;
  // One sentence for each fact, in the order of `codes`: photo and expiry give "Take a new product
  // photo. Update expiry and safety information."
  const help = codes.map(code => freshnessText(language, code)).join(' ');
  return { title: texts(language, 'facts'), help, note: texts(language, 'note') };
}
