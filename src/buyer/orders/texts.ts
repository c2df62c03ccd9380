/*
 * Holds the wording of the order pages as tables with one row per phrase, and hands each table to
 * copy, which gives a function called with a language and a key. Each row has five texts in the
 * same order: English, Russian, Tajik, Spanish, Uzbek. A new phrase needs all five in that order,
 * or a reader gets a foreign language. The tables are separate on purpose of their keys:
 * 'collected' is the short 'Goods collected' in one and a full sentence about waiting for handover
 * in another. That English sentence is also compared word for word in stage.test.ts.
 */
import { copy } from '../../base/texts';

/** What the page of an order, its history and its receipt say. */
export const orderSurfaceText = copy({
  title: ['Your order', 'Ваш заказ', 'Фармоиши шумо', 'Tu pedido', 'Buyurtmangiz'],
  delivery: ['Delivery', 'Доставка', 'Расонидан', 'Entrega', 'Yetkazib berish'],
  pickup: ['Personal pickup', 'Самовывоз', 'Худ гирифтан', 'Retiro en persona', 'Olib ketish'],
  receiving: ['Receiving the order', 'Получение заказа', 'Гирифтани фармоиш', 'Recibir el pedido', 'Buyurtmani olish'],
  received: ['Order received', 'Заказ получен', 'Фармоиш гирифта шуд', 'Pedido recibido', 'Buyurtma olindi'],
  preparing: ['Goods are being prepared', 'Товары готовят', 'Молҳо омода мешаванд', 'Se están preparando los productos', 'Mahsulotlar tayyorlanmoqda'],
  sellersCollect: ['Sellers are collecting your goods.', 'Продавцы собирают ваши товары.', 'Фурӯшандагон молҳои шуморо ҷамъ мекунанд.', 'Los vendedores están reuniendo tus productos.', 'Sotuvchilar mahsulotlaringizni yig‘moqda.'],
  withCourier: ['The courier has your order', 'Ваш заказ у курьера', 'Фармоиши шумо дар дасти курйер аст', 'El repartidor tiene tu pedido', 'Buyurtmangiz kuryerda'],
  toYourPlace: ['To the receiving place', 'К месту получения', 'Ба ҷойи гирифтан', 'Hacia el lugar de entrega', 'Qabul qilish joyiga'],
  courier: ['Courier', 'Курьер', 'Курйер', 'Repartidor', 'Kuryer'],
  assigned: ['Assigned participant', 'Назначен', 'Таъин шудааст', 'Persona asignada', 'Tayinlangan'],
  place: ['Receiving place', 'Место получения', 'Ҷойи гирифтан', 'Lugar de entrega', 'Qabul qilish joyi'],
  arrival: ['Arrival time', 'Время прибытия', 'Вақти расидан', 'Hora de llegada', 'Yetib kelish vaqti'],
  arrivalUnknown: ['Not yet determined', 'Пока неизвестно', 'Ҳоло маълум нест', 'Aún no se sabe', 'Hali noma’lum'],
  howToReceive: ['How to receive your order', 'Как получить заказ', 'Тарзи гирифтани фармоиш', 'Cómo recibir tu pedido', 'Buyurtmani qanday olish kerak'],
  details: ['Order details', 'Подробности заказа', 'Тафсилоти фармоиш', 'Detalles del pedido', 'Buyurtma tafsilotlari'],
  collected: ['Goods collected', 'Товары собраны', 'Молҳо ҷамъ шуданд', 'Productos reunidos', 'Mahsulotlar yig‘ildi'],
  recipient: ['Recipient', 'Получатель', 'Қабулкунанда', 'Destinatario', 'Qabul qiluvchi'],
  codeNeeded: ['You · Receipt code required', 'Вы · нужен код получения', 'Шумо · рамзи гирифтан лозим аст', 'Tú · hace falta el código de recepción', 'Siz · qabul kodi kerak'],
  codeHelp: ['Show the code only when receiving your order.', 'Показывайте код, только когда получаете заказ.', 'Рамзро танҳо ҳангоми гирифтани фармоиш нишон диҳед.', 'Muestra el código solo al recibir tu pedido.', 'Kodni faqat buyurtmani olayotganda ko‘rsating.'],
  total: ['Total', 'Итого', 'Ҳамагӣ', 'Total', 'Jami'],
  goodsAndHistory: ['Goods and history', 'Товары и история', 'Молҳо ва таърих', 'Productos e historial', 'Mahsulotlar va tarix'],
});

/** Where an order is at this moment. */
export const momentText = copy({
  collected: ['Goods are collected. Waiting for handover.', 'Товары собраны. Ждут передачи.', 'Молҳо ҷамъ шуданд. Супориданро интизоранд.', 'Los productos están reunidos. Falta entregarlos.', 'Mahsulotlar yig‘ildi. Topshirish kutilmoqda.'],
  searching: ['Searching for a courier.', 'Ищем курьера.', 'Курйерро меҷӯем.', 'Buscando repartidor.', 'Kuryer qidirilmoqda.'],
  assigned: ['Courier assigned.', 'Курьер назначен.', 'Курйер таъин шуд.', 'Repartidor asignado.', 'Kuryer tayinlandi.'],
  arrived: ['The courier has arrived.', 'Курьер на месте.', 'Курйер расид.', 'El repartidor llegó.', 'Kuryer yetib keldi.'],
});

/**
 * These words are for an order that can still be read while its delivery cannot go on, so every
 * language has to keep both halves: goods and order are saved, and continuing is unavailable now.
 * The key 'delivery' means delivery under the previous conditions here, whereas in
 * orderSurfaceText it is the plain word, so the two functions cannot be swapped. The Uzbek texts
 * use the curly marks ‘ and ’ inside words; a straight apostrophe would end the single-quoted
 * string early.
 */
export const savedOrderText = copy({
  paused: ['Delivery is paused', 'Доставка приостановлена', 'Расонидан таваққуф шуд', 'La entrega está en pausa', 'Yetkazib berish vaqtincha to‘xtatildi'],
  termsChanged: ['Payment conditions have changed.', 'Условия оплаты изменились.', 'Шартҳои пардохт тағйир ёфтанд.', 'Cambiaron las condiciones de pago.', 'To‘lov shartlari o‘zgardi.'],
  saved: ['Your goods and order are saved.', 'Ваши товары и заказ сохранены.', 'Молҳо ва фармоиши шумо нигоҳ дошта шудаанд.', 'Tus productos y tu pedido están guardados.', 'Mahsulotlaringiz va buyurtmangiz saqlangan.'],
  goods: ['Goods', 'Товары', 'Молҳо', 'Productos', 'Mahsulotlar'],
  delivery: ['Delivery under previous conditions', 'Доставка на прежних условиях', 'Расонидан бо шартҳои пештара', 'Entrega con las condiciones anteriores', 'Avvalgi shartlar bilan yetkazib berish'],
  help: ['You can view the saved order details. Continuing delivery is currently unavailable.', 'Подробности сохранённого заказа можно посмотреть. Продолжить доставку сейчас нельзя.', 'Тафсилоти фармоиши сабтшударо дидан мумкин аст. Идомаи расонидан ҳоло имконнопазир аст.', 'Puedes ver los detalles del pedido guardado. Ahora no se puede continuar la entrega.', 'Saqlangan buyurtma tafsilotlarini ko‘rish mumkin. Yetkazib berishni hozir davom ettirib bo‘lmaydi.'],
  open: ['Open order', 'Открыть заказ', 'Кушодани фармоиш', 'Abrir el pedido', 'Buyurtmani ochish'],
  agreed: ['Previously agreed', 'Согласовано раньше', 'Пештар мувофиқа шуда буд', 'Acordado antes', 'Avval kelishilgan'],
});
