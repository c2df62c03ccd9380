import type { Texts } from '../base/texts';

/** Handing goods to the market runner, replacing refused goods, and paying for extra work. */
export const replacement = {
  // Handoff from the seller to the market runner
  'tolvar.sourceHandoffKarvo': ['Seller → Tolvar Boy handoff', 'Передача: продавец → Tolvar Boy', 'Супоридан: фурӯшанда → Tolvar Boy', 'Entrega: vendedor → Tolvar Boy', 'Topshirish: sotuvchi → Tolvar Boy'],
  'tolvar.sourceAcceptedByKarvo': [
    'Tolvar Boy accepted custody of this package.',
    'Tolvar Boy принял эту посылку и отвечает за неё.',
    'Tolvar Boy масъулияти ин бастаро қабул кард.',
    'Tolvar Boy aceptó la custodia de este paquete.',
    'Tolvar Boy bu paket uchun mas’uliyatni qabul qildi.',
  ],
  'tolvar.sourceHandoffPhoto': [
    'Declare only the exact packages physically handed over. Tolvar Boy records the general photo, inspection and acceptance separately.',
    'Укажите только те посылки, которые действительно переданы. Общее фото, осмотр и приём Tolvar Boy записывает отдельно.',
    'Танҳо бастаҳоеро нишон диҳед, ки дар асл супорида шудаанд. Акси умумӣ, муоина ва қабулро Tolvar Boy алоҳида сабт мекунад.',
    'Indica solo los paquetes que realmente entregaste. Tolvar Boy registra por separado la foto general, la inspección y la aceptación.',
    'Faqat amalda topshirilgan paketlarni ko‘rsating. Umumiy foto, ko‘rik va qabulni Tolvar Boy alohida qayd etadi.',
  ],

  // Extra work and the payer's consent
  'tolvar.extraPayerConsent': ['Agree to pay this extra work', 'Согласиться оплатить эту работу', 'Розӣ шудан ба пардохти ин кор', 'Aceptar pagar este trabajo extra', 'Bu qo‘shimcha ish haqiga rozi bo‘lish'],
  'tolvar.extraPayerInvite': [
    'Ask the designated Payer to approve extra work',
    'Попросить назначенного плательщика одобрить дополнительную работу',
    'Аз пардохткунандаи таъиншуда тасдиқи кори иловагиро хостан',
    'Pedir al pagador designado que apruebe el trabajo extra',
    'Belgilangan to‘lovchidan qo‘shimcha ishni ma’qullashni so‘rash',
  ],
  'tolvar.extraPayerConfirmed': [
    'The designated Payer approved this exact extra-work amount.',
    'Назначенный плательщик одобрил именно эту сумму за дополнительную работу.',
    'Пардохткунандаи таъиншуда маҳз ҳамин маблағи кори иловагиро тасдиқ кард.',
    'El pagador designado aprobó este importe exacto del trabajo extra.',
    'Belgilangan to‘lovchi qo‘shimcha ish uchun aynan shu summani ma’qulladi.',
  ],
  'tolvar.extraReceiptSeparate': [
    'Agreement does not prove performance or payment. Extra work stays separate from goods, delivery and stairs.',
    'Согласие не доказывает ни выполнения, ни оплаты. Дополнительная работа считается отдельно от товаров, доставки и подъёма по лестнице.',
    'Розигӣ на иҷроро исбот мекунад ва на пардохтро. Кори иловагӣ аз мол, расонидан ва зинапоя ҷудо ҳисоб мешавад.',
    'Aceptar no prueba que el trabajo se haya hecho ni que se haya pagado. El trabajo extra se cuenta aparte de los productos, la entrega y las escaleras.',
    'Rozilik ish bajarilganini ham, to‘langanini ham isbotlamaydi. Qo‘shimcha ish mahsulot, yetkazib berish va zinapoyadan alohida hisoblanadi.',
  ],

  // Terms of a replacement
  'tolvar.replacementGoodsMaximum': ['Maximum cost of replacement goods', 'Наибольшая стоимость товаров на замену', 'Ҳадди аксари арзиши моли ивазкунанда', 'Total máximo de los productos de reemplazo', 'O‘rniga olinadigan mahsulotlarning eng yuqori narxi'],
  'tolvar.replacementIncrementalMaximum': ['Maximum new goods + extra work', 'Наибольшая сумма: новые товары + дополнительная работа', 'Ҳадди аксар: моли нав + кори иловагӣ', 'Máximo: productos nuevos + trabajo extra', 'Eng ko‘pi: yangi mahsulotlar + qo‘shimcha ish'],
  'tolvar.replacementPayerConsent': ['Approve replacement goods and extra work', 'Одобрить замену и дополнительную работу', 'Тасдиқи ивазкунӣ ва кори иловагӣ', 'Aprobar el reemplazo y el trabajo extra', 'Almashtirish va qo‘shimcha ishni ma’qullash'],
  'tolvar.replacementPayerConfirmed': [
    'The designated Payer approved the new goods maximum and this extra work.',
    'Назначенный плательщик одобрил предел стоимости новых товаров и эту дополнительную работу.',
    'Пардохткунандаи таъиншуда ҳадди арзиши моли нав ва ин кори иловагиро тасдиқ кард.',
    'El pagador designado aprobó el máximo de los productos nuevos y este trabajo extra.',
    'Belgilangan to‘lovchi yangi mahsulotlarning eng yuqori summasini va bu qo‘shimcha ishni ma’qulladi.',
  ],
  'tolvar.replacementOldPaymentSeparate': [
    'The original purchase remains under separate review. Its payment is not reused; a refund is not confirmed.',
    'Первая покупка проверяется отдельно. Её оплата не переносится, возврат денег не подтверждён.',
    'Хариди аввал алоҳида санҷида мешавад. Пардохти он дубора истифода намешавад; баргардонидани пул тасдиқ нашудааст.',
    'La compra original sigue en revisión aparte. Su pago no se reutiliza; el reembolso no está confirmado.',
    'Dastlabki xarid alohida tekshirilmoqda. Uning to‘lovi qayta ishlatilmaydi; pul qaytarilishi tasdiqlanmagan.',
  ],

  // Preparing a replacement and carrying it out
  'tolvar.replacement.authorizePreparation': ['Request replacement preparation', 'Запросить подготовку замены', 'Дархости омодасозии ивазкунӣ', 'Solicitar la preparación del reemplazo', 'O‘rniga mahsulot tayyorlashni so‘rash'],
  'tolvar.replacement.preparationHelp': [
    'Only the agreed replacement goods may be prepared. Nothing is bought or paid by this request.',
    'Готовить можно только согласованные товары на замену. Этот запрос ничего не покупает и не оплачивает.',
    'Танҳо моли мувофиқашудаи ивазкунандаро омода кардан мумкин аст. Бо ин дархост чизе харида ё пардохта намешавад.',
    'Solo se pueden preparar los productos de reemplazo acordados. Esta solicitud no compra ni paga nada.',
    'Faqat kelishilgan, o‘rniga olinadigan mahsulotlarni tayyorlash mumkin. Bu so‘rov bilan hech narsa sotib olinmaydi va to‘lanmaydi.',
  ],
  'tolvar.replacement.preparationAuthorized': ['Replacement preparation is allowed.', 'Подготовка замены разрешена.', 'Омодасозии ивазкунӣ иҷозат дода шуд.', 'La preparación del reemplazo está autorizada.', 'O‘rniga mahsulot tayyorlashga ruxsat berildi.'],
  'tolvar.replacement.executionPending': ['The replacement has not been carried out yet.', 'Замена ещё не выполнена.', 'Ивазкунӣ ҳоло иҷро нашудааст.', 'El reemplazo aún no se ha realizado.', 'Almashtirish hali bajarilmagan.'],
  'tolvar.replacement.readyRoute': ['The replacement is ready to collect.', 'Замену можно забирать.', 'Моли ивазкунанда барои гирифтан тайёр аст.', 'El reemplazo está listo para recoger.', 'O‘rniga olinadigan mahsulot olib ketishga tayyor.'],
  'tolvar.replacement.workRecorded': ['Replacement work is recorded.', 'Работа по замене записана.', 'Кори ивазкунӣ сабт шуд.', 'El trabajo de reemplazo quedó registrado.', 'Almashtirish ishi qayd etildi.'],
  'tolvar.replacement.workReceiptPending': ['Work completed; payment receipt is still pending.', 'Работа выполнена; получение оплаты ещё не подтверждено.', 'Кор иҷро шуд; гирифтани пардохт ҳоло тасдиқ нашудааст.', 'Trabajo terminado; falta confirmar la recepción del pago.', 'Ish bajarildi; to‘lov olingani hali tasdiqlanmagan.'],
  'tolvar.replacement.workReceiptConfirmed': [
    'The participant confirmed receiving payment for the completed work.',
    'Участник подтвердил, что получил оплату за выполненную работу.',
    'Иштирокчӣ гирифтани пардохтро барои кори иҷрошуда тасдиқ кард.',
    'El participante confirmó que recibió el pago por el trabajo terminado.',
    'Ishtirokchi bajarilgan ish uchun to‘lovni olganini tasdiqladi.',
  ],
  'tolvar.replacement.scopeReview': [
    'The current replacement needs review. Refresh the order and keep the existing obligations.',
    'Текущую замену нужно проверить. Обновите заказ; принятые обязательства остаются в силе.',
    'Ивазкунии ҷорӣ санҷиш мехоҳад. Фармоишро нав кунед; уҳдадориҳои мавҷуда боқӣ мемонанд.',
    'El reemplazo actual necesita revisión. Actualiza el pedido y mantén las obligaciones existentes.',
    'Joriy almashtirishni tekshirish kerak. Buyurtmani yangilang; mavjud majburiyatlar o‘z kuchida qoladi.',
  ],
  'tolvar.replacement.waitReady': [
    'Wait for every required shopping location to be ready.',
    'Дождитесь, когда заказ будет готов во всех нужных местах покупки.',
    'То тайёр шудани ҳамаи ҷойҳои зарурии харид интизор шавед.',
    'Espera a que estén listos todos los lugares de compra necesarios.',
    'Barcha kerakli xarid joylari tayyor bo‘lishini kuting.',
  ],

  // Payment review of a changed purchase
  'tolvar.expense.resolutionTitle': ['Purchase change: payment review', 'Изменение покупки: проверка оплаты', 'Тағйири харид: санҷиши пардохт', 'Cambio de compra: revisión del pago', 'Xarid o‘zgarishi: to‘lov tekshiruvi'],
  'tolvar.expense.originalSourceAmount': ['Original purchase or transfer amount', 'Сумма первой покупки или перевода', 'Маблағи хариди аввал ё интиқол', 'Importe de la compra o transferencia original', 'Dastlabki xarid yoki pul o‘tkazmasi summasi'],
  'tolvar.expense.resolutionAllocationUnknown': [
    'The original receipt may cover several goods or packages. The amount for this refused package is not yet established.',
    'Первый чек мог включать несколько товаров или посылок. Сумма за эту непринятую посылку ещё не установлена.',
    'Чеки аввал метавонад якчанд мол ё бастаро дар бар гирад. Маблағи ин бастаи радшуда ҳоло муайян нашудааст.',
    'El recibo original puede incluir varios productos o paquetes. El importe de este paquete rechazado aún no está definido.',
    'Dastlabki chek bir nechta mahsulot yoki paketni qamrashi mumkin. Bu rad etilgan paketning summasi hali aniqlanmagan.',
  ],
  'tolvar.expense.resolutionNoDoubleCount': [
    'These figures explain the pending review. They are already represented in the goods estimate and are not added again.',
    'Эти суммы поясняют текущую проверку. Они уже учтены в оценке товаров и второй раз не прибавляются.',
    'Ин рақамҳо санҷиши ҷориро шарҳ медиҳанд. Онҳо аллакай дар баҳои мол ба ҳисоб гирифта шудаанд ва дубора илова намешаванд.',
    'Estas cifras explican la revisión pendiente. Ya están incluidas en la estimación de los productos y no se suman otra vez.',
    'Bu raqamlar davom etayotgan tekshiruvni tushuntiradi. Ular mahsulotlar bahosida allaqachon hisobga olingan va qayta qo‘shilmaydi.',
  ],
  'tolvar.expense.resolutionReceipt.PURCHASE_RECORDED_NOT_SELLER_BANK_RECEIPT': [
    'Courier recorded a goods purchase; this is not bank verification.',
    'Курьер записал покупку товаров; это не подтверждение банка.',
    'Курйер хариди молро сабт кард; ин тасдиқи бонк нест.',
    'El repartidor registró la compra de los productos; esto no es una verificación bancaria.',
    'Kuryer mahsulot xaridini qayd etdi; bu bank tasdig‘i emas.',
  ],
  'tolvar.expense.resolutionReceipt.PAYER_REPORTED_SENT': ['Sent claim — awaiting Seller confirmation', 'Сообщено об отправке — ждём подтверждения продавца', 'Аз фиристодан хабар доданд — интизори тасдиқи фурӯшанда', 'Transferencia informada: falta la confirmación del vendedor', 'Yuborilgani aytildi — sotuvchi tasdig‘i kutilmoqda'],
  'tolvar.expense.resolutionReceipt.RECIPIENT_CONFIRMED_RECEIVED': ['Seller confirmed receipt as a participant', 'Продавец как участник подтвердил получение', 'Фурӯшанда ҳамчун иштирокчӣ гирифтанро тасдиқ кард', 'El vendedor confirmó el cobro, como participante', 'Sotuvchi ishtirokchi sifatida pul olganini tasdiqladi'],
  'tolvar.expense.resolutionReceipt.PROBLEM_REPORTED': ['Payment problem requires review', 'Проблему с оплатой нужно проверить', 'Мушкили пардохт санҷиш мехоҳад', 'El problema de pago necesita revisión', 'To‘lov muammosini tekshirish kerak'],
  'tolvar.expense.basis.ACTUAL_PERFORMED_WORK': [
    'Completed work, recorded with the exact purchase and accepted packages.',
    'Выполненная работа, записанная вместе с этой покупкой и принятыми посылками.',
    'Кори иҷрошуда, ки бо хариди дақиқ ва бастаҳои қабулшуда сабт шудааст.',
    'Trabajo terminado, registrado con la compra exacta y los paquetes aceptados.',
    'Aniq xarid va qabul qilingan paketlar bilan qayd etilgan bajarilgan ish.',
  ],
} satisfies Record<string, Texts>;
