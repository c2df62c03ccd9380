import { copy } from '../../base/texts';

/** What a buyer agrees to besides the goods, where they buy what is on a list. */
export const procurementCopy = copy({
  title: ['Purchase preferences', 'Пожелания к покупке', 'Хоҳишҳо оид ба харид', 'Preferencias de compra', 'Xarid bo‘yicha istaklar'],
  budget: ['Goods budget', 'Бюджет на товары', 'Буҷети молҳо', 'Presupuesto para productos', 'Mahsulotlar byudjeti'],
  quality: ['Quality requirements', 'Требования к качеству', 'Талабот ба сифат', 'Requisitos de calidad', 'Sifat talablari'],
  packaging: ['Packaging', 'Упаковка', 'Бастабандӣ', 'Empaque', 'Qadoqlash'],
  window: ['Preferred delivery window', 'Удобное время доставки', 'Вақти мувофиқи расонидан', 'Horario de entrega preferido', 'Yetkazib berish uchun qulay vaqt'],
  windowHelp: ['This window is a preference, not a guaranteed slot.', 'Это пожелание, а не гарантированное время.', 'Ин хоҳиш аст, на вақти кафолатнок.', 'Es una preferencia, no un horario garantizado.', 'Bu istak, kafolatlangan vaqt emas.'],
  servicesApart: [
    'Assembly, delivery and other services need separate pricing and payer consent. The goods budget is not the total order price.',
    'Сбор товаров, доставка и другие услуги оцениваются отдельно, и плательщик соглашается на них отдельно. Бюджет на товары — не вся стоимость заказа.',
    'Нархи ҷамъоварӣ, расонидан ва хизматҳои дигар алоҳида муайян мешавад ва розигии пардохткунанда лозим аст. Буҷети молҳо арзиши пурраи фармоиш нест.',
    'La recolección, la entrega y otros servicios tienen su propio precio y quien paga los acepta aparte. El presupuesto para productos no es el total del pedido.',
    'Yig‘ish, yetkazib berish va boshqa xizmatlar alohida narxlanadi, to‘lovchi ularga alohida rozi bo‘ladi. Mahsulotlar byudjeti buyurtmaning to‘liq narxi emas.',
  ],
  ownName: [
    'Purchase in your own name. Organization authority and tax documents are unavailable.',
    'Вы покупаете от своего имени. Покупка от организации и налоговые документы недоступны.',
    'Шумо аз номи худ мехаред. Харид аз номи ташкилот ва ҳуҷҷатҳои андоз дастнорасанд.',
    'Compras a tu nombre. No se puede comprar en nombre de una empresa ni obtener documentos fiscales.',
    'O‘z nomingizdan xarid qilasiz. Tashkilot nomidan xarid va soliq hujjatlari hozircha yo‘q.',
  ],
  substitutions: ['Substitutions require your separate approval.', 'На каждую замену нужно ваше отдельное согласие.', 'Барои ҳар ивазкунӣ розигии алоҳидаи шумо лозим аст.', 'Cada reemplazo requiere tu aprobación.', 'Har bir almashtirish uchun alohida roziligingiz kerak.'],
  accept: ['I accept these current goods requirements and budget.', 'Согласие с этими требованиями к товарам и бюджетом', 'Ман ба ин талабот ва буҷети молҳо розиям.', 'Acepto estos requisitos y este presupuesto.', 'Shu talablar va byudjetga roziman.'],
  refresh: [
    'Refresh the basket and check the budget, address and delivery preference before confirming.',
    'Обновите корзину и проверьте бюджет, адрес и время доставки, прежде чем подтверждать.',
    'Пеш аз тасдиқ сабадро нав кунед ва буҷет, суроға ва вақти расониданро санҷед.',
    'Antes de confirmar, actualiza la canasta y revisa el presupuesto, la dirección y el horario de entrega.',
    'Tasdiqlashdan oldin savatni yangilang hamda byudjet, manzil va yetkazib berish vaqtini tekshiring.',
  ],
  payer: [
    'Payer approval follows the existing order process; payment is not confirmed here.',
    'Плательщик соглашается позже, в заказе. Здесь оплата не подтверждается.',
    'Пардохткунанда баъдтар, дар фармоиш розигӣ медиҳад. Ин ҷо пардохт тасдиқ намешавад.',
    'Quien paga da su aprobación después, en el pedido. Aquí no se confirma ningún pago.',
    'To‘lovchi keyinroq, buyurtmada rozilik beradi. Bu yerda to‘lov tasdiqlanmaydi.',
  ],
});
