import { copy } from '../../base/texts';

/** What somebody reads who agrees to pay for an order of somebody else. */
export const recipientConsentText = copy({
  title: ['Receipt terms', 'Условия получения', 'Шартҳои гирифтан', 'Condiciones de recepción', 'Qabul qilish shartlari'],
  agreement: ['Recipient agreement', 'Согласие получателя', 'Розигии қабулкунанда', 'Aceptación del destinatario', 'Qabul qiluvchi roziligi'],
  order: ['Selected order', 'Выбранный заказ', 'Фармоиши интихобшуда', 'Pedido elegido', 'Tanlangan buyurtma'],
  maximum: ['Goods maximum', 'Товары, не больше', 'Мол, на зиёда аз', 'Máximo por los productos', 'Mahsulotlar, ko‘pi bilan'],
  services: ['Delivery and services', 'Доставка и услуги', 'Расонидан ва хизматҳо', 'Entrega y servicios', 'Yetkazib berish va xizmatlar'],
  separately: ['Agreed separately', 'Согласуются отдельно', 'Алоҳида мувофиқа мешаванд', 'Se acuerdan aparte', 'Alohida kelishiladi'],
  help: [
    'Consent applies to these terms and the current order.',
    'Согласие действует только для этих условий и этого заказа.',
    'Розигӣ танҳо ба ҳамин шартҳо ва ҳамин фармоиш дахл дорад.',
    'El consentimiento vale para estas condiciones y este pedido.',
    'Rozilik faqat shu shartlar va shu buyurtmaga tegishli.',
  ],
  confirm: ['Confirm terms', 'Подтвердить условия', 'Тасдиқи шартҳо', 'Confirmar las condiciones', 'Shartlarni tasdiqlash'],
  exact: ['Exact terms', 'Подробные условия', 'Шартҳои муфассал', 'Condiciones exactas', 'Aniq shartlar'],
  seeExact: ['See exact terms', 'См. подробные условия', 'Ба шартҳои муфассал нигаред', 'Ver las condiciones exactas', 'Aniq shartlarga qarang'],
});

/** What an order waits for, at its top. */
export const recipientDueText = copy({
  willingness: [
    'Ask the recipient whether they will receive it',
    'Спросите получателя, примет ли он заказ',
    'Аз қабулкунанда пурсед, ки фармоишро мегирад ё не',
    'Pregunta al destinatario si lo recibirá',
    'Qabul qiluvchidan buyurtmani oladimi, deb so‘rang',
  ],
  declined: [
    'The recipient won’t take the order. You can cancel it.',
    'Получатель не примет заказ. Его можно отменить.',
    'Қабулкунанда фармоишро намегирад. Онро бекор кардан мумкин аст.',
    'El destinatario no recibirá el pedido. Puedes cancelarlo.',
    'Qabul qiluvchi buyurtmani olmaydi. Uni bekor qilish mumkin.',
  ],
  payer: [
    'Ask the recipient about the payment',
    'Спросите получателя об оплате',
    'Аз қабулкунанда дар бораи пардохт пурсед',
    'Pregunta al destinatario por el pago',
    'Qabul qiluvchidan to‘lov haqida so‘rang',
  ],
  access: [
    'Decide how the courier gives you the goods',
    'Решите, как курьер передаст товар',
    'Қарор диҳед, ки курйер молро чӣ тавр супорад',
    'Decide cómo te entrega los productos el repartidor',
    'Kuryer mahsulotni qanday topshirishini hal qiling',
  ],
});
