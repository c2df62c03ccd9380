/*
 * Keeps the wording of the basket, checkout, orders, expenses and order problems in several
 * tables, each turned into a lookup by `copy`. The largest one, `orderTexts`, feeds two exports:
 * `orderCopy`, which looks texts up by key, and `buyerOrderLocales`, which lays them out as plain
 * lists per language. Those lists follow the order in which the entries are written, so inserting
 * or moving an entry shifts the positions after it. Every entry holds five texts, in English,
 * Russian, Tajik, Spanish and Uzbek, and `satisfies` checks their shape while keeping the exact
 * keys.
 */
import { copy, languages, type Texts, textIn } from '../../base/texts';

/** What the basket, the checkout and the orders say. */
const orderTexts = {
  // pages, and the buckets of the history
  cart: ['Cart', 'Корзина', 'Сабад', 'Canasta', 'Savat'],
  checkout: ['Checkout', 'Оформление', 'Фармоиш додан', 'Finalizar compra', 'Rasmiylashtirish'],
  orders: ['My orders', 'Мои заказы', 'Фармоишҳои ман', 'Mis pedidos', 'Buyurtmalarim'],
  active: ['Active', 'В работе', 'Дар кор', 'En curso', 'Jarayonda'],
  completed: ['Completed', 'Завершено', 'Анҷом ёфт', 'Terminado', 'Yakunlandi'],
  cancelled: ['Cancelled', 'Отменено', 'Бекор шуд', 'Cancelado', 'Bekor qilindi'],
  order: ['Order', 'Заказ', 'Фармоиш', 'Pedido', 'Buyurtma'],
  // how far an order has come
  agreed: ['Agreed', 'Согласовано', 'Мувофиқа шуд', 'Acordado', 'Kelishildi'],
  preparing: ['Preparing', 'Готовится', 'Омода мешавад', 'En preparación', 'Tayyorlanmoqda'],
  handover: ['Handover', 'Передача', 'Супоридан', 'Entrega al repartidor', 'Topshirish'],
  onTheWay: ['On the way', 'В пути', 'Дар роҳ', 'En camino', 'Yo‘lda'],
  received: ['Received', 'Получено', 'Гирифта шуд', 'Recibido', 'Qabul qilindi'],
  // the same in a sentence
  awaitsPreparation: ['Goods agreed · awaiting preparation', 'Товары согласованы · ждут подготовки', 'Молҳо мувофиқа шуданд · омода карданашон мондааст', 'Productos acordados · falta prepararlos', 'Mahsulotlar bo‘yicha kelishildi · tayyorlash kutilmoqda'],
  partlyPrepared: ['Some goods are being prepared. The order has not been handed over.', 'Часть товаров готовится. Заказ ещё не передан.', 'Як қисми молҳо омода мешавад. Фармоиш ҳанӯз супорида нашудааст.', 'Se están preparando algunos productos. El pedido aún no se entregó.', 'Mahsulotlarning bir qismi tayyorlanmoqda. Buyurtma hali topshirilmagan.'],
  handoverUnderWay: ['Goods handover is in progress.', 'Товары передают.', 'Молҳо супорида мешаванд.', 'Se están entregando los productos.', 'Mahsulotlar topshirilmoqda.'],
  deliveryUnderWay: ['Delivery is in progress.', 'Заказ везут.', 'Фармоишро оварда истодаанд.', 'El pedido va en camino.', 'Buyurtma yetkazib berilmoqda.'],
  receiptConfirmed: ['Receipt confirmed.', 'Получение подтверждено.', 'Гирифтани фармоиш тасдиқ шуд.', 'Recepción confirmada.', 'Buyurtma olingani tasdiqlandi.'],
  // what an order holds
  people: ['Order participants', 'Участники заказа', 'Иштирокчиёни фармоиш', 'Personas del pedido', 'Buyurtma ishtirokchilari'],
  unassigned: ['Assignment pending', 'Исполнитель ещё не назначен', 'Иҷрокунанда ҳанӯз таъин нашудааст', 'Aún sin asignar', 'Ijrochi hali tayinlanmagan'],
  items: ['Items', 'Товары', 'Молҳо', 'Productos', 'Mahsulotlar'],
  goodsMaximum: ['Goods maximum', 'Наибольшая стоимость товаров', 'Ҳадди аксари арзиши молҳо', 'Total máximo de productos', 'Mahsulotlarning eng yuqori narxi'],
  deliveryUncertain: ['Delivery cost is being confirmed', 'Стоимость доставки уточняется', 'Нархи расонидан аниқ мешавад', 'El precio de la entrega se está confirmando', 'Yetkazib berish narxi aniqlanmoqda'],
  paymentTerms: ['Payment conditions', 'Условия оплаты', 'Шартҳои пардохт', 'Condiciones de pago', 'To‘lov shartlari'],
  unpaid: ['Payment is not confirmed', 'Оплата не подтверждена', 'Пардохт тасдиқ нашудааст', 'El pago no está confirmado', 'To‘lov tasdiqlanmagan'],
  goodsApart: ['Goods agreement is separate from service and payment.', 'Согласие на товары не касается услуг и оплаты.', 'Розигӣ ба молҳо ба хизматҳо ва пардохт дахл надорад.', 'El acuerdo sobre los productos no incluye los servicios ni el pago.', 'Mahsulotlarga rozilik xizmatlar va to‘lovga taalluqli emas.'],
  details: ['Order details', 'Подробности заказа', 'Тафсилоти фармоиш', 'Detalles del pedido', 'Buyurtma tafsilotlari'],
  hideDetails: ['Hide details', 'Скрыть подробности', 'Пинҳон кардани тафсилот', 'Ocultar detalles', 'Tafsilotlarni yashirish'],
  address: ['Delivery address', 'Адрес доставки', 'Суроғаи расонидан', 'Dirección de entrega', 'Yetkazib berish manzili'],
  recipient: ['Recipient', 'Получатель', 'Қабулкунанда', 'Destinatario', 'Qabul qiluvchi'],
  comment: ['Order comment', 'Комментарий к заказу', 'Шарҳ ба фармоиш', 'Comentario del pedido', 'Buyurtmaga izoh'],
  yourOrder: ['Your order', 'Ваш заказ', 'Фармоиши шумо', 'Tu pedido', 'Buyurtmangiz'],
  // confirming the goods, and what still stands against it
  confirmGoods: ['Confirm goods', 'Подтвердить товары', 'Тасдиқ кардани молҳо', 'Confirmar productos', 'Mahsulotlarni tasdiqlash'],
  chooseAddress: ['Choose a saved delivery address', 'Выберите сохранённый адрес доставки', 'Суроғаи сабтшудаи расониданро интихоб кунед', 'Elige una dirección de entrega guardada', 'Saqlangan yetkazib berish manzilini tanlang'],
  verifyPhone: ['Verify your phone in the Buyer profile', 'Подтвердите телефон в профиле покупателя', 'Телефонро дар профили харидор тасдиқ кунед', 'Verifica tu teléfono en tu perfil de comprador', 'Xaridor profilida telefoningizni tasdiqlang'],
  reviewRecipient: ['Review recipient details', 'Проверьте данные получателя', 'Маълумоти қабулкунандаро санҷед', 'Revisa los datos del destinatario', 'Qabul qiluvchi ma’lumotlarini tekshiring'],
  reviewItems: ['Review item changes', 'Проверьте изменения в товарах', 'Тағйироти молҳоро санҷед', 'Revisa los cambios en los productos', 'Mahsulotlardagi o‘zgarishlarni tekshiring'],
  agreeToGoods: ['Agree to the goods and their maximum cost', 'Согласитесь с товарами и их наибольшей стоимостью', 'Ба молҳо ва ҳадди аксари арзиши онҳо розигӣ диҳед', 'Acepta los productos y su total máximo', 'Mahsulotlar va ularning eng yuqori narxiga rozilik bering'],
  alreadyAgreed: ['Goods are already agreed. A second order will not be created.', 'Товары уже согласованы. Второго заказа не будет.', 'Молҳо аллакай мувофиқа шудаанд. Фармоиши дуюм намешавад.', 'Los productos ya están acordados. No se creará otro pedido.', 'Mahsulotlar bo‘yicha allaqachon kelishilgan. Ikkinchi buyurtma yaratilmaydi.'],
  reviewAgreed: ['Review agreed goods', 'Посмотреть согласованные товары', 'Дидани молҳои мувофиқашуда', 'Ver los productos acordados', 'Kelishilgan mahsulotlarni ko‘rish'],
  itemTerms: ['Item terms', 'Условия по товарам', 'Шартҳои молҳо', 'Condiciones de los productos', 'Mahsulotlar shartlari'],
  // lists
  noneHere: ['No orders in this category on this page', 'На этой странице таких заказов нет', 'Дар ин саҳифа чунин фармоишҳо нестанд', 'No hay pedidos de este tipo en esta página', 'Bu sahifada bunday buyurtmalar yo‘q'],
  previousPage: ['Previous page', 'Предыдущая страница', 'Саҳифаи пешина', 'Página anterior', 'Oldingi sahifa'],
  nextPage: ['Next page', 'Следующая страница', 'Саҳифаи оянда', 'Página siguiente', 'Keyingi sahifa'],
  allGoods: ['All goods', 'Все товары', 'Ҳамаи молҳо', 'Todos los productos', 'Barcha mahsulotlar'],
  emptyCart: ['No goods in your cart', 'В корзине пока ничего нет', 'Дар сабад ҳоло мол нест', 'Tu canasta está vacía', 'Savatingiz hozircha bo‘sh'],
  findProducts: ['Find products', 'Найти товары', 'Ҷустуҷӯи молҳо', 'Buscar productos', 'Mahsulotlarni topish'],
  noDetails: ['Details unavailable · waiting for current data', 'Подробностей пока нет · ждём новые данные', 'Тафсилот ҳоло нест · маълумоти навро интизорем', 'Sin detalles · esperando datos actualizados', 'Tafsilotlar hali yo‘q · yangi ma’lumot kutilmoqda'],
  paymentApart: ['Payment received and delivery are separate facts', 'Оплата и доставка подтверждаются отдельно', 'Пардохт ва расонидан алоҳида тасдиқ мешаванд', 'El pago y la entrega se confirman por separado', 'To‘lov va yetkazib berish alohida tasdiqlanadi'],
  notAllPreparing: ['Preparation is not confirmed for every seller', 'Готовить начали ещё не все продавцы', 'На ҳама фурӯшандагон омода карданро оғоз кардаанд', 'No todos los vendedores confirmaron la preparación', 'Tayyorlashni hali hamma sotuvchi ham tasdiqlamagan'],
  // money
  goods: ['Goods', 'Товары', 'Молҳо', 'Productos', 'Mahsulotlar'],
  services: ['Delivery and services', 'Доставка и услуги', 'Расонидан ва хизматҳо', 'Entrega y servicios', 'Yetkazib berish va xizmatlar'],
  loading: ['Current data is being loaded', 'Загружаются новые данные', 'Маълумоти нав бор мешавад', 'Se están cargando los datos actualizados', 'Yangi ma’lumot yuklanmoqda'],
  costsUnknown: ['Delivery and tax amounts are not yet known', 'Стоимость доставки и налоги пока неизвестны', 'Нархи расонидан ва андозҳо ҳоло маълум нестанд', 'Aún no se conocen el precio de la entrega ni los impuestos', 'Yetkazib berish narxi va soliqlar hozircha noma’lum'],
  stillToPay: ['Goods confirmation does not pay for the order', 'Подтверждение товаров — ещё не оплата заказа', 'Тасдиқи молҳо ҳанӯз пардохти фармоиш нест', 'Confirmar los productos no es pagar el pedido', 'Mahsulotlarni tasdiqlash hali to‘lov emas'],
  prepaid: ['Pre-funding', 'Предоплата', 'Пешпардохт', 'Pago por adelantado', 'Oldindan to‘lov'],
  courierAdvance: ['Courier advance', 'Сначала платит курьер', 'Аввал курйер мепардозад', 'Anticipo del repartidor', 'Kuryer avansi'],
  sellersDirectly: ['Pay sellers directly', 'Оплата продавцам напрямую', 'Пардохт бевосита ба фурӯшандагон', 'Pago directo a los vendedores', 'Sotuvchilarga bevosita to‘lov'],
  stairs: ['Stair service', 'Подъём по лестнице', 'Баровардан бо зинапоя', 'Subida por escaleras', 'Zinapoyadan olib chiqish'],
  maximumWithServices: ['Maximum including agreed services', 'Наибольшая сумма с согласованными услугами', 'Ҳадди аксар бо хизматҳои мувофиқашуда', 'Máximo con los servicios acordados', 'Kelishilgan xizmatlar bilan eng yuqori summa'],
  servicesApart: ['Agreed service costs are separate from payment received.', 'Согласованная стоимость услуг — ещё не полученная оплата.', 'Арзиши мувофиқашудаи хизматҳо ҳанӯз пардохти гирифташуда нест.', 'El precio acordado de los servicios no es un pago recibido.', 'Xizmatlarning kelishilgan narxi hali olingan to‘lov emas.'],
} satisfies Record<string, Texts>;

/** The same as a list for each language. */
export const buyerOrderLocales = Object.fromEntries(languages.map(language => [language, Object.values(orderTexts).map(texts => textIn(texts, language))]));

/**
 * Built from the same object as `buyerOrderLocales`, so a new entry in `orderTexts` reaches both.
 * The tables below are separate and do not appear in those lists.
 */
export const orderCopy = copy(orderTexts);

/**
 * `moreItems` carries the placeholder `{n}`, which stands at a different place in the sentence
 * depending on the language: for 3 it reads "More 3 items" in English, while the Russian text ends
 * with the number. A translation has to keep the placeholder, or the count is lost. `done`, `now`
 * and `next` name the stages of an order as passed, current and coming. `done` shares its English
 * word with `completed` in `orderTexts`, but the other languages use different words, so the two
 * keys are not interchangeable.
 */
export const refineCopy = copy({
  placed: ['Order already placed', 'Заказ уже сделан', 'Фармоиш аллакай дода шудааст', 'El pedido ya está hecho', 'Buyurtma allaqachon berilgan'],
  goToOrder: ['Go to order', 'Перейти к заказу', 'Гузаштан ба фармоиш', 'Ver el pedido', 'Buyurtmaga o‘tish'],
  servicesPending: ['Delivery and services pending', 'Доставка и услуги уточняются', 'Расонидан ва хизматҳо аниқ мешаванд', 'Entrega y servicios por confirmar', 'Yetkazib berish va xizmatlar aniqlanmoqda'],
  noAddress: ['Delivery address not recorded', 'Адрес доставки не указан', 'Суроғаи расонидан нишон дода нашудааст', 'Sin dirección de entrega', 'Yetkazib berish manzili ko‘rsatilmagan'],
  knownGoods: ['Known goods cost', 'Известная стоимость товаров', 'Арзиши маълуми молҳо', 'Total conocido de productos', 'Mahsulotlarning ma’lum narxi'],
  totalPending: ['Final total pending', 'Итог уточняется', 'Маблағи ниҳоӣ аниқ мешавад', 'Total final por confirmar', 'Yakuniy summa aniqlanmoqda'],
  moreItems: ['More {n} items', 'Ещё товаров: {n}', 'Боз {n} мол', 'Y {n} más', 'Yana {n} ta mahsulot'],
  goodsLimit: ['Goods cost limit', 'Лимит стоимости товаров', 'Ҳадди арзиши молҳо', 'Límite del total de productos', 'Mahsulotlar narxi limiti'],
  done: ['Completed', 'Пройдено', 'Гузашт', 'Hecho', 'O‘tildi'],
  now: ['Current stage', 'Сейчас', 'Ҳозир', 'Ahora', 'Hozir'],
  next: ['Upcoming', 'Впереди', 'Дар пеш', 'Después', 'Keyin'],
  testData: ['Test data', 'Тестовые данные', 'Маълумоти санҷишӣ', 'Datos de prueba', 'Sinov ma’lumotlari'],
  summary: ['Order summary', 'Коротко о заказе', 'Мухтасар дар бораи фармоиш', 'Resumen del pedido', 'Buyurtma haqida qisqacha'],
  paymentPending: ['Payment conditions pending', 'Условия оплаты уточняются', 'Шартҳои пардохт аниқ мешаванд', 'Condiciones de pago por confirmar', 'To‘lov shartlari aniqlanmoqda'],
});

/**
 * `agree` contains `{amount}`, which has to be filled in before the text is shown. The Uzbek
 * sentence begins with it, so the amount cannot simply be appended to a fixed phrase. What the
 * buyer agrees to there is an upper limit for goods alone; `termsApart` says that delivery and
 * services are agreed separately, and the two should keep saying so together. `goodsLimit` has the
 * same five texts as in `refineCopy`, so a change of wording belongs in both places.
 */
export const checkoutText = copy({
  delivery: ['Delivery', 'Доставка', 'Расонидан', 'Entrega', 'Yetkazib berish'],
  pickup: ['Pickup', 'Самовывоз', 'Худ гирифтан', 'Retiro', 'Olib ketish'],
  confirming: ['Confirming goods', 'Подтверждение товаров', 'Тасдиқи молҳо', 'Confirmación de productos', 'Mahsulotlarni tasdiqlash'],
  goodsLimit: ['Goods cost limit', 'Лимит стоимости товаров', 'Ҳадди арзиши молҳо', 'Límite del total de productos', 'Mahsulotlar narxi limiti'],
  pending: ['Pending', 'Уточняется', 'Аниқ мешавад', 'Por confirmar', 'Aniqlanmoqda'],
  goodsFirst: ['Goods first', 'Сначала товары', 'Аввал молҳо', 'Primero los productos', 'Avval mahsulotlar'],
  termsApart: ['Delivery and service terms are agreed separately.', 'Условия доставки и услуг согласуются отдельно.', 'Шартҳои расонидан ва хизматҳо алоҳида мувофиқа мешаванд.', 'Las condiciones de entrega y servicios se acuerdan aparte.', 'Yetkazib berish va xizmat shartlari alohida kelishiladi.'],
  agree: ['I agree to goods up to {amount}', 'Согласие на товары до {amount}', 'Ман ба молҳо то {amount} розиям', 'Acepto productos hasta {amount}', '{amount} gacha bo‘lgan mahsulotlarga roziman'],
  created: ['Order created', 'Заказ создан', 'Фармоиш сохта шуд', 'Pedido creado', 'Buyurtma yaratildi'],
  saved: ['Your goods are saved in the order.', 'Ваши товары сохранены в заказе.', 'Молҳои шумо дар фармоиш сабт шудаанд.', 'Tus productos están guardados en el pedido.', 'Mahsulotlaringiz buyurtmada saqlangan.'],
  agreedGoods: ['Agreed goods', 'Согласованные товары', 'Молҳои мувофиқашуда', 'Productos acordados', 'Kelishilgan mahsulotlar'],
  seeTerms: ['See delivery terms in the order.', 'Условия доставки смотрите в заказе.', 'Шартҳои расониданро дар фармоиш бинед.', 'Mira las condiciones de entrega en el pedido.', 'Yetkazib berish shartlarini buyurtmada ko‘ring.'],
  recipientConfirms: ['The recipient confirms willingness to receive the order separately.', 'Получатель отдельно подтвердит, что готов принять заказ.', 'Қабулкунанда омодагии худро ба гирифтани фармоиш алоҳида тасдиқ мекунад.', 'El destinatario confirma por separado que puede recibir el pedido.', 'Qabul qiluvchi buyurtmani olishga tayyorligini alohida tasdiqlaydi.'],
  // the fields of whoever receives it
  enterName: ['Enter a name', 'Введите имя', 'Номро нависед', 'Escribe un nombre', 'Ismni kiriting'],
  enterPhone: ['+ · Number with country code', '+ · Номер с кодом страны', '+ · Рақам бо рамзи кишвар', '+ · Número con código de país', '+ · Davlat kodi bilan raqam'],
  enterTime: ['Enter a convenient time', 'Укажите удобное время', 'Вақти мувофиқро нависед', 'Escribe una hora que convenga', 'Qulay vaqtni yozing'],
  whoPays: ['Who pays?', 'Кто платит?', 'Кӣ пардохт мекунад?', '¿Quién paga?', 'Kim to‘laydi?'],
  fromProfile: ['From your profile', 'Из вашего профиля', 'Аз профили шумо', 'De tu perfil', 'Profilingizdan'],
  addressHere: ['Address for this order', 'Адрес для этого заказа', 'Суроға барои ин фармоиш', 'Dirección para este pedido', 'Shu buyurtma uchun manzil'],
});

/** What the expenses of an order are introduced with. */
export const expensePresentationText = copy({
  expenses: ['Expenses', 'Расходы', 'Хароҷот', 'Gastos', 'Xarajatlar'],
  history: ['History', 'История', 'Таърих', 'Historial', 'Tarix'],
  help: ['Open an order for its expense details and settlement state.', 'Откройте заказ, чтобы увидеть расходы и ход расчётов.', 'Барои дидани хароҷот ва рафти ҳисоббаробаркунӣ фармоишро кушоед.', 'Abre un pedido para ver sus gastos y el estado de los pagos.', 'Xarajatlar va hisob-kitob holatini ko‘rish uchun buyurtmani oching.'],
  goodsAndServices: ['Goods and agreed services', 'Товары и согласованные услуги', 'Молҳо ва хизматҳои мувофиқашуда', 'Productos y servicios acordados', 'Mahsulotlar va kelishilgan xizmatlar'],
  goodsDetails: ['Goods details', 'Подробно о товарах', 'Тафсилоти молҳо', 'Detalle de los productos', 'Mahsulotlar tafsiloti'],
  cost: ['Order cost', 'Стоимость заказа', 'Арзиши фармоиш', 'Total del pedido', 'Buyurtma narxi'],
  settlement: ['Settlement is separate', 'Расчёты идут отдельно', 'Ҳисоббаробаркунӣ алоҳида аст', 'Los pagos van aparte', 'Hisob-kitob alohida'],
  notPaid: ['Receiving goods does not confirm payment.', 'Получение товаров не подтверждает оплату.', 'Гирифтани молҳо пардохтро тасдиқ намекунад.', 'Recibir los productos no confirma el pago.', 'Mahsulotlarni olish to‘lovni tasdiqlamaydi.'],
  openSettlement: ['Open settlement', 'Открыть расчёты', 'Кушодани ҳисоббаробаркунӣ', 'Ver los pagos', 'Hisob-kitobni ochish'],
  details: ['Expense details', 'Подробно о расходах', 'Тафсилоти хароҷот', 'Detalle de los gastos', 'Xarajatlar tafsiloti'],
  orders: ['Orders', 'Заказы', 'Фармоишҳо', 'Pedidos', 'Buyurtmalar'],
  ofOrder: ['Order expenses', 'Расходы по заказу', 'Хароҷоти фармоиш', 'Gastos del pedido', 'Buyurtma xarajatlari'],
});

/** The titles of what goes wrong with an order. */
export const buyerIssueTitle = copy({
  problem: ['Problem with an order', 'Проблема с заказом', 'Мушкилӣ бо фармоиш', 'Problema del pedido', 'Buyurtmadagi muammo'],
  description: ['Describe the problem', 'Опишите проблему', 'Мушкилиро нависед', 'Describe el problema', 'Muammoni yozib bering'],
  replacement: ['Choose a replacement', 'Выберите замену', 'Интихоби моли дигар', 'Elige un reemplazo', 'Boshqasini tanlang'],
  terms: ['Replacement terms', 'Условия замены', 'Шартҳои ивазкунӣ', 'Condiciones del reemplazo', 'Almashtirish shartlari'],
});
