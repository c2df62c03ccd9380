/*
 * Holds the wording of the order page in five languages and decides, by the order of one table,
 * which problem a seller reads first. Each key has its five strings in the same sequence, English,
 * Russian, Tajik, Spanish and Uzbek, and a string put at another position would be shown to the
 * wrong readers. The tables go through copy, and the resulting functions are called with a
 * language and a key, as fulfillmentIssue does. The limit of 1,000 characters is only told here in
 * words; nothing in these tables measures a reason.
 */
import { copy } from '../../../base/texts';

/** The form in which a seller turns an order down. */
export const unavailableText = copy({
  title: [
    'Which goods are unavailable?',
    'Каких товаров нет?',
    'Кадом молҳо нестанд?',
    '¿Qué productos no tienes?',
    'Qaysi mahsulotlar yo‘q?',
  ],
  help: [
    'This rejects your whole portion. Selected items and the note are saved as a reason, not a partial acceptance.',
    'Вы отклоните всю свою часть заказа. Отмеченные товары и примечание сохранятся как причина: принять часть товаров так нельзя.',
    'Шумо тамоми қисми худро рад мекунед. Молҳои интихобшуда ва эзоҳ ҳамчун сабаб сабт мешаванд: қабули қисман нест.',
    'Así rechazas toda tu parte del pedido. Los productos marcados y la nota se guardan como motivo; no es una aceptación parcial.',
    'Siz buyurtmaning o‘zingizga tegishli qismini butunlay rad etasiz. Belgilangan mahsulotlar va izoh sabab sifatida saqlanadi, qisman qabul qilindi degani emas.',
  ],
  note: ['Reason / note', 'Причина или примечание', 'Сабаб ё эзоҳ', 'Motivo o nota', 'Sabab yoki izoh'],
  read: ['The buyer reads this', 'Это прочитает покупатель', 'Инро харидор мехонад', 'El comprador leerá esto', 'Buni xaridor o‘qiydi'],
  confirm: ['Reject this portion', 'Отклонить эту часть', 'Рад кардани ин қисм', 'Rechazar esta parte', 'Bu qismni rad etish'],
  cancel: ['Keep the order', 'Оставить заказ', 'Нигоҳ доштани фармоиш', 'Conservar el pedido', 'Buyurtmani qoldirish'],
  alert: [
    'The reason must fit 1,000 characters.',
    'Причина должна уместиться в 1000 символов.',
    'Сабаб бояд аз 1000 аломат зиёд набошад.',
    'El motivo no puede pasar de 1000 caracteres.',
    'Sabab 1000 ta belgidan oshmasligi kerak.',
  ],
});

/** What has to be corrected before an order is ready, by the server's codes. In this order they are told. */
export const offerFacts = {
  BATCH_OFFER_FACT_MISMATCH: [
    'The prepared batch differs from the published offer. Check the batch and save preparation again.',
    'Партия отличается от указанной в предложении. Проверьте партию и сохраните подготовку ещё раз.',
    'Партияи омодашуда аз пешниҳоди нашршуда фарқ мекунад. Партияро санҷед ва омодасозиро аз нав сабт кунед.',
    'El lote preparado no coincide con el de la publicación. Revisa el lote y guarda la preparación otra vez.',
    'Tayyorlangan partiya e’lon qilingan taklifdagidan farq qiladi. Partiyani tekshirib, tayyorlovni qayta saqlang.',
  ],
  EXPIRY_SAFETY_OFFER_FACT_MISMATCH: [
    'The expiry differs from the published offer. Check the date and save preparation again.',
    'Срок годности отличается от указанного в предложении. Проверьте дату и сохраните подготовку ещё раз.',
    'Муҳлати истифода аз пешниҳоди нашршуда фарқ мекунад. Санаро санҷед ва омодасозиро аз нав сабт кунед.',
    'El vencimiento no coincide con el de la publicación. Revisa la fecha y guarda la preparación otra vez.',
    'Yaroqlilik muddati e’lon qilingan taklifdagidan farq qiladi. Sanani tekshirib, tayyorlovni qayta saqlang.',
  ],
  PACKAGING_INCOMPLETE: [
    'Enter the package count and one unique label for each package.',
    'Укажите число посылок и для каждой свою этикетку, без повторов.',
    'Шумораи бастаҳо ва барои ҳар баста тамғакоғази такрорнашавандаро нависед.',
    'Anota la cantidad de paquetes y una etiqueta única para cada paquete.',
    'Paketlar sonini va har bir paket uchun takrorlanmaydigan yorliqni kiriting.',
  ],
} as const;
/**
 * The raw table is exported beside this lookup because fulfillmentIssue walks through its keys:
 * the first one that is among the blockers or equals the failure code wins. With the code
 * PACKAGING_INCOMPLETE and the blocker BATCH_OFFER_FACT_MISMATCH the batch is told, since its key
 * stands first. A key added to the table is thereby told as well, and untold leaves it out.
 */
export const offerFactText = copy(offerFacts);

/**
 * Told where no offer fact applies. outsideAgreement and changed each answer three failure codes,
 * so their words have to fit all three. incomplete is the last resort, for the blocker
 * PREPARATION_MISSING when the code has no text. The tests match the English beginnings of these
 * texts.
 */
export const fulfillmentText = copy({
  outsideAgreement: [
    'Quantity is outside the agreed range. Correct it.',
    'Количество выходит за согласованные пределы. Исправьте его.',
    'Миқдор аз ҳадди мувофиқашуда берун аст. Онро ислоҳ кунед.',
    'La cantidad está fuera de lo acordado. Corrígela.',
    'Miqdor kelishilgan chegaradan tashqarida. Uni to‘g‘rilang.',
  ],
  incomplete: [
    'Prepare every agreed item.',
    'Подготовьте все согласованные товары.',
    'Ҳамаи молҳои мувофиқашударо омода кунед.',
    'Prepara todos los productos acordados.',
    'Kelishilgan barcha mahsulotlarni tayyorlang.',
  ],
  changed: [
    'The order changed. Review the current items.',
    'Заказ изменился. Проверьте, что в нём теперь.',
    'Фармоиш тағйир ёфт. Молҳои ҳозираи онро санҷед.',
    'El pedido cambió. Revisa los productos actuales.',
    'Buyurtma o‘zgardi. Undagi hozirgi mahsulotlarni tekshiring.',
  ],
});

export const orderText = copy({
  ready: ['Order ready', 'Заказ готов', 'Фармоиш омода аст', 'Pedido listo', 'Buyurtma tayyor'],
});
