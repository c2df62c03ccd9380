import { copy } from '../../base/texts';

/** What the page of an order, its history and its receipt say. */
export const orderSurfaceText = copy<number>({
  0: ['Your order', 'Ваш заказ', 'Фармоиши шумо', 'Tu pedido', 'Buyurtmangiz'],
  1: ['Delivery', 'Доставка', 'Расонидан', 'Entrega', 'Yetkazib berish'],
  2: ['Personal pickup', 'Самовывоз', 'Худам мегирам', 'Retiro en persona', 'O‘zim olib ketaman'],
  3: ['Receiving the order', 'Получение заказа', 'Гирифтани фармоиш', 'Recibir el pedido', 'Buyurtmani olish'],
  4: ['Order received', 'Заказ получен', 'Фармоиш гирифта шуд', 'Pedido recibido', 'Buyurtma olindi'],
  5: ['Goods are being prepared', 'Товары готовят', 'Молҳо омода мешаванд', 'Se están preparando los productos', 'Mahsulotlar tayyorlanmoqda'],
  6: ['Sellers are collecting your goods.', 'Продавцы собирают ваши товары.', 'Фурӯшандагон молҳои шуморо ҷамъ мекунанд.', 'Los vendedores están reuniendo tus productos.', 'Sotuvchilar mahsulotlaringizni yig‘moqda.'],
  7: ['The courier has your order', 'Ваш заказ у курьера', 'Фармоиши шумо дар дасти курйер аст', 'El repartidor tiene tu pedido', 'Buyurtmangiz kuryerda'],
  8: ['To the receiving place', 'К месту получения', 'Ба ҷойи гирифтан', 'Hacia el lugar de entrega', 'Qabul qilish joyiga'],
  9: ['Courier', 'Курьер', 'Курйер', 'Repartidor', 'Kuryer'],
  10: ['Assigned participant', 'Назначен', 'Таъин шудааст', 'Persona asignada', 'Tayinlangan'],
  11: ['Receiving place', 'Место получения', 'Ҷойи гирифтан', 'Lugar de entrega', 'Qabul qilish joyi'],
  12: ['Arrival time', 'Время прибытия', 'Вақти расидан', 'Hora de llegada', 'Yetib kelish vaqti'],
  13: ['Not yet determined', 'Пока неизвестно', 'Ҳоло маълум нест', 'Aún no se sabe', 'Hali noma’lum'],
  14: ['How to receive your order', 'Как получить заказ', 'Тарзи гирифтани фармоиш', 'Cómo recibir tu pedido', 'Buyurtmani qanday olish kerak'],
  15: ['Order details', 'Подробности заказа', 'Тафсилоти фармоиш', 'Detalles del pedido', 'Buyurtma tafsilotlari'],
  16: ['Goods collected', 'Товары собраны', 'Молҳо ҷамъ шуданд', 'Productos reunidos', 'Mahsulotlar yig‘ildi'],
  17: ['Recipient', 'Получатель', 'Қабулкунанда', 'Destinatario', 'Qabul qiluvchi'],
  18: ['You · Receipt code required', 'Вы · нужен код получения', 'Шумо · рамзи гирифтан лозим аст', 'Tú · hace falta el código de recepción', 'Siz · qabul kodi kerak'],
  19: ['Show the code only when receiving your order.', 'Показывайте код, только когда получаете заказ.', 'Рамзро танҳо ҳангоми гирифтани фармоиш нишон диҳед.', 'Muestra el código solo al recibir tu pedido.', 'Kodni faqat buyurtmani olayotganda ko‘rsating.'],
  20: ['Total', 'Итого', 'Ҳамагӣ', 'Total', 'Jami'],
  21: ['Goods and history', 'Товары и история', 'Молҳо ва таърих', 'Productos e historial', 'Mahsulotlar va tarix'],
});

/** Where an order is at this moment. */
export const momentText = copy<number>({
  0: ['Goods are collected. Waiting for handover.', 'Товары собраны. Ждут передачи.', 'Молҳо ҷамъ шуданд. Супориданро интизоранд.', 'Los productos están reunidos. Falta entregarlos.', 'Mahsulotlar yig‘ildi. Topshirish kutilmoqda.'],
  1: ['Searching for a courier.', 'Ищем курьера.', 'Курйерро меҷӯем.', 'Buscando repartidor.', 'Kuryer qidirilmoqda.'],
  2: ['Courier assigned.', 'Курьер назначен.', 'Курйер таъин шуд.', 'Repartidor asignado.', 'Kuryer tayinlandi.'],
  3: ['The courier has arrived.', 'Курьер на месте.', 'Курйер расид.', 'El repartidor llegó.', 'Kuryer yetib keldi.'],
});

export const savedOrderText = copy<number>({
  0: ['Delivery is paused', 'Доставка приостановлена', 'Расонидан таваққуф шуд', 'La entrega está en pausa', 'Yetkazib berish vaqtincha to‘xtatildi'],
  1: ['Payment conditions have changed.', 'Условия оплаты изменились.', 'Шартҳои пардохт тағйир ёфтанд.', 'Cambiaron las condiciones de pago.', 'To‘lov shartlari o‘zgardi.'],
  2: ['Your goods and order are saved.', 'Ваши товары и заказ сохранены.', 'Молҳо ва фармоиши шумо нигоҳ дошта шудаанд.', 'Tus productos y tu pedido están guardados.', 'Mahsulotlaringiz va buyurtmangiz saqlangan.'],
  3: ['Goods', 'Товары', 'Молҳо', 'Productos', 'Mahsulotlar'],
  4: ['Delivery under previous conditions', 'Доставка на прежних условиях', 'Расонидан бо шартҳои пештара', 'Entrega con las condiciones anteriores', 'Avvalgi shartlar bilan yetkazib berish'],
  5: ['You can view the saved order details. Continuing delivery is currently unavailable.', 'Подробности сохранённого заказа можно посмотреть. Продолжить доставку сейчас нельзя.', 'Тафсилоти фармоиши сабтшударо дидан мумкин аст. Идомаи расонидан ҳоло имконнопазир аст.', 'Puedes ver los detalles del pedido guardado. Ahora no se puede continuar la entrega.', 'Saqlangan buyurtma tafsilotlarini ko‘rish mumkin. Yetkazib berishni hozir davom ettirib bo‘lmaydi.'],
  6: ['Open order', 'Открыть заказ', 'Кушодани фармоиш', 'Abrir el pedido', 'Buyurtmani ochish'],
  7: ['Previously agreed', 'Согласовано раньше', 'Пештар мувофиқа шуда буд', 'Acordado antes', 'Avval kelishilgan'],
});
