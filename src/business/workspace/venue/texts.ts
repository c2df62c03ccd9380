/*
 * Holds the words of the venue page in five languages and turns them into one lookup,
 * venueText(language, key). Each entry is a row of translations in the same order: English,
 * Russian, Tajik, Spanish, Uzbek. The position is what tells the languages apart, so a translation
 * that is left out or swapped would put the later ones under the wrong language. The sections call
 * the lookup while rendering and keep no text of their own.
 */
import { copy } from '../../../base/texts';

/** What the page of a seller's place says, beside the words of the store. */
const texts = {
  myPoint: ['My point', 'Моя точка', 'Нуқтаи ман', 'Mi punto', 'Mening nuqtam'],
  operations: ['Point operations', 'Работа точки', 'Кори нуқта', 'Funcionamiento del punto', 'Nuqta ishi'],
  payment: ['Payment methods', 'Способы оплаты', 'Тарзҳои пардохт', 'Formas de pago', 'To‘lov usullari'],
  paymentHelp: ['Declared point capabilities', 'Что принимают в этой точке', 'Дар ин нуқта чӣ қабул мекунанд', 'Lo que se acepta en este punto', 'Shu nuqtada nima qabul qilinadi'],
  arrangements: ['Operating arrangements', 'Режим работы', 'Тартиби кор', 'Cómo funciona el punto', 'Ish tartibi'],
  arrangementsHelp: ['Hours and collection conditions', 'Часы и условия получения', 'Соатҳо ва шартҳои гирифтан', 'Horarios y condiciones de retiro', 'Ish vaqti va olib ketish shartlari'],
  market: ['Market', 'Рынок', 'Бозор', 'Mercado', 'Bozor'],
  address: ['Address', 'Адрес', 'Суроға', 'Dirección', 'Manzil'],
  noAddress: ['Not specified yet', 'Пока не указан', 'Ҳанӯз нишон дода нашудааст', 'Aún no indicada', 'Hali ko‘rsatilmagan'],
  collection: ['Order collection', 'Получение заказа', 'Гирифтани фармоиш', 'Retiro del pedido', 'Buyurtmani olib ketish'],
  noInstructions: ['Instructions have not been added', 'Указания не добавлены', 'Дастур илова нашудааст', 'No hay instrucciones', 'Ko‘rsatma qo‘shilmagan'],
  hours: ['Operating hours', 'Часы работы', 'Соатҳои корӣ', 'Horario de atención', 'Ish vaqti'],
  hoursMissing: [
    'Operating hours are not specified',
    'Часы работы не указаны',
    'Соатҳои корӣ нишон дода нашудаанд',
    'El horario de atención no está indicado',
    'Ish vaqti ko‘rsatilmagan',
  ],
  noHours: ['Needs clarification', 'Нужно уточнить', 'Бояд аниқ карда шавад', 'Falta confirmarlo', 'Aniqlashtirish kerak'],
  handover: ['Order handover', 'Выдача заказов', 'Супоридани фармоишҳо', 'Entrega de pedidos', 'Buyurtmalarni topshirish'],
  noHandover: ['Time is not specified yet', 'Время пока не указано', 'Вақт ҳанӯз нишон дода нашудааст', 'Aún no hay horario', 'Vaqt hali ko‘rsatilmagan'],
  access_facts: ['How to reach the point', 'Как пройти к точке', 'Чӣ тавр ба нуқта расидан мумкин аст', 'Cómo llegar al punto', 'Nuqtaga qanday boriladi'],
  pickup_instructions: ['How to collect the order', 'Как забрать заказ', 'Фармоишро чӣ тавр гирифтан мумкин аст', 'Cómo retirar el pedido', 'Buyurtma qanday olib ketiladi'],
  reviewed: ['Changes are submitted for review.', 'Изменения отправляются на проверку.', 'Тағйирот ба санҷиш фиристода мешавад.', 'Los cambios se envían a revisión.', 'O‘zgarishlar tekshiruvga yuboriladi.'],
  declare: ['Indicate what is available at the point.', 'Отметьте, как можно заплатить в точке.', 'Нишон диҳед, ки дар нуқта чӣ тавр пардохт кардан мумкин аст.', 'Indica cómo se puede pagar en el punto.', 'Nuqtada qanday to‘lash mumkinligini belgilang.'],
  forReview: ['For review', 'На проверку', 'Барои санҷиш', 'Para revisión', 'Tekshiruvga'],
  onlyConfirmed: [
    'Buyers only see confirmed payment methods.',
    'Покупатели видят только подтверждённые способы оплаты.',
    'Харидорон танҳо тарзҳои пардохти тасдиқшударо мебинанд.',
    'Los compradores solo ven las formas de pago confirmadas.',
    'Xaridorlar faqat tasdiqlangan to‘lov usullarini ko‘radi.',
  ],
  noFacts: [
    'Write what should be corrected.',
    'Напишите, что нужно исправить.',
    'Нависед, ки чиро ислоҳ кардан лозим аст.',
    'Escribe qué hay que corregir.',
    'Nimani tuzatish kerakligini yozing.',
  ],
  noPosition: [
    'Enter both latitude (up to 90) and longitude (up to 180).',
    'Укажите и широту (до 90), и долготу (до 180).',
    'Ҳам арз (то 90) ва ҳам тӯли ҷуғрофиро (то 180) нависед.',
    'Indica la latitud (hasta 90) y la longitud (hasta 180).',
    'Kenglikni ham (90 gacha), uzunlikni ham (180 gacha) kiriting.',
  ],
} as const;
/**
 * The keys come from the table, so a misspelt key in a caller fails to compile, and so does a
 * removed one that is still in use. This also covers the section titles in the page's own table,
 * which is declared `as const` and so keeps its keys as exact names. Two of the keys, noFacts and
 * noPosition, are spelled like the results of proposalOf, and access_facts and pickup_instructions
 * like fields of its input; renaming one side alone would part them.
 */
export type VenueText = keyof typeof texts;

/**
 * Binding the type to VenueText here spares callers from naming it. They pass the language first
 * and the key second, as in venueText(language, 'address').
 */
export const venueText = copy<VenueText>(texts);
