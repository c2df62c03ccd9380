/*
 * Holds the words of the checkout, of its recipient window and of its recipient form, in five
 * languages. Each entry lists its texts in the same order: English, Russian, Tajik, Spanish,
 * Uzbek. Nothing but the place in the list tells the language, so a new entry needs all five in
 * that order. Callers pass a language and a key, as `pickupHelp` does with `atStalls`.
 */
import { copy } from '../../base/texts';

/**
 * `atStalls` is shown only when the buyer collects at the stalls and each line comes from a
 * registered seller.
 */
export const checkoutCopy = copy({
  point: ['Mark this address on the map', 'Отметьте этот адрес на карте', 'Ин суроғаро дар харита нишон диҳед', 'Marca esta dirección en el mapa', 'Bu manzilni xaritada belgilang'],
  reward: ['Agree to the search reward', 'Согласитесь с вознаграждением за поиск', 'Ба мукофоти ҷустуҷӯ розигӣ диҳед', 'Acepta la recompensa por búsqueda', 'Qidiruv mukofotiga rozilik bering'],
  atStalls: [
    'You take the goods from each seller yourself, and pay there.',
    'Товары вы забираете у каждого продавца сами и платите на месте.',
    'Молро аз ҳар фурӯшанда худатон мегиред ва дар ҳамон ҷо пул медиҳед.',
    'Retiras los productos con cada vendedor y pagas ahí mismo.',
    'Mahsulotni har bir sotuvchidan o‘zingiz olasiz va o‘sha yerda to‘laysiz.',
  ],
  procurement: ['Agree to the purchase preferences', 'Согласитесь с пожеланиями к покупке', 'Ба хоҳишҳо оид ба харид розигӣ диҳед', 'Acepta las preferencias de compra', 'Xarid bo‘yicha istaklarga rozilik bering'],
});

/** The window in which somebody says who receives an order. */
export const recipientWindow = copy({
  title: ['Order recipient', 'Получатель заказа', 'Қабулкунандаи фармоиш', 'Destinatario del pedido', 'Buyurtmani qabul qiluvchi'],
  save: ['Save recipient', 'Сохранить получателя', 'Сабти қабулкунанда', 'Guardar destinatario', 'Qabul qiluvchini saqlash'],
  back: ['Back', 'Назад', 'Бозгашт', 'Volver', 'Orqaga'],
});

/**
 * The labels don't state the limits that `recipientValid` sets for another person: a name up to
 * 100 characters, a time up to 500, and a phone of a plus sign with 8 to 15 digits.
 */
export const recipientForm = copy({
  me: ['Me', 'Я', 'Ман', 'Yo', 'Men'],
  another: ['Another person', 'Другой человек', 'Шахси дигар', 'Otra persona', 'Boshqa odam'],
  recipient: ['Recipient', 'Получатель', 'Қабулкунанда', 'Destinatario', 'Qabul qiluvchi'],
  phone: ['Phone', 'Телефон', 'Телефон', 'Teléfono', 'Telefon'],
  timing: ['When can it be received?', 'Когда удобно принять заказ?', 'Фармоишро кай гирифтан мумкин?', '¿Cuándo se puede recibir?', 'Qachon qabul qilish mumkin?'],
});
