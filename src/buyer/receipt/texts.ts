/*
 * Holds the words of the buyer's receipt card, one row for each message, and turns them into a
 * lookup by language and key. A translation is found by its place in the row, so each row must
 * keep the same order: English, Russian, Tajik, Spanish, Uzbek. Swapping two entries would still
 * compile and show the wrong language.
 */
import { copy, type Texts } from '../../base/texts';

/** What a buyer reads who receives a delivery. */
const rows = {
  check: ['Check the goods', 'Проверьте товары', 'Молҳоро санҷед', 'Revisa los productos', 'Mahsulotlarni tekshiring'],
  before: [
    'Check the contents before sharing the receipt code.',
    'Проверьте всё, прежде чем назвать код получения.',
    'Пеш аз гуфтани рамзи гирифтан ҳамаашро санҷед.',
    'Revisa el contenido antes de dar el código de recepción.',
    'Qabul kodini aytishdan oldin hammasini tekshiring.',
  ],
  completed: ['Purchase completed', 'Покупка завершена', 'Харид анҷом ёфт', 'Compra terminada', 'Xarid yakunlandi'],
  thanks: ['Thank you for your order', 'Спасибо за заказ', 'Ташаккур барои фармоиш', 'Gracias por tu pedido', 'Buyurtmangiz uchun rahmat'],
  cost: ['Order cost', 'Стоимость заказа', 'Арзиши фармоиш', 'Total del pedido', 'Buyurtma narxi'],
  payments: ['Order payments', 'Оплата заказа', 'Пардохтҳои фармоиш', 'Pagos del pedido', 'Buyurtma to‘lovlari'],
  apart: ['Separate from receiving the goods', 'Не зависит от получения товаров', 'Аз гирифтани мол алоҳида аст', 'Aparte de la recepción de los productos', 'Mahsulotni olishdan alohida'],
  orders: ['My orders', 'Мои заказы', 'Фармоишҳои ман', 'Mis pedidos', 'Buyurtmalarim'],
  problem: ['Report a problem', 'Сообщить о проблеме', 'Хабар додан дар бораи мушкилӣ', 'Avisar de un problema', 'Muammo haqida xabar berish'],
  issue: ['Get receipt code', 'Получить код', 'Дархости рамзи гирифтан', 'Obtener el código de recepción', 'Qabul kodini olish'],
  details: ['Receipt details', 'Подробности получения', 'Тафсилоти қабул', 'Detalles de la recepción', 'Qabul tafsilotlari'],
  partial: ['Not all packages have been received.', 'Получены не все посылки.', 'На ҳамаи бастаҳо гирифта шудаанд.', 'No se recibieron todos los paquetes.', 'Paketlarning hammasi olinmagan.'],
} satisfies Record<string, Texts>;

/**
 * Derived from the rows, which `satisfies` checks without widening their keys. A new row can be
 * used at once, and a misspelled or removed key fails to compile wherever it is asked for.
 */
export type ReceiptWords = keyof typeof rows;
/**
 * Takes the language first and then the key, as in receiptText(language, 'partial').
 */
export const receiptText = copy(rows);
