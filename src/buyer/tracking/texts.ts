import { copyOrKey } from '../../base/texts';

/** What buyers read while their order is on its way. */
export const trackingText = copyOrKey({
  title: ['Delivery', 'Доставка', 'Расонидан', 'Entrega', 'Yetkazib berish'],
  loading: ['Loading courier location…', 'Узнаём, где курьер…', 'Ҷойи курйерро муайян мекунем…', 'Buscando la ubicación del repartidor…', 'Kuryer qayerdaligi aniqlanmoqda…'],
  unavailable: [
    'Delivery could not be refreshed. We will retry automatically.',
    'Не удалось обновить данные о доставке. Скоро попробуем ещё раз.',
    'Маълумоти расонидан нав нашуд. Худкор бори дигар кӯшиш мекунем.',
    'No se pudo actualizar la entrega. Lo intentaremos de nuevo automáticamente.',
    'Yetkazish ma’lumoti yangilanmadi. O‘zimiz yana urinib ko‘ramiz.',
  ],
  stale: [
    'Connection lost. Location and travel time are not currently confirmed.',
    'Нет связи. Где курьер и сколько ему ехать, сейчас неизвестно.',
    'Алоқа нест. Ҷойи курйер ва вақти роҳ ҳоло маълум нест.',
    'Sin conexión. Por ahora no se confirman la ubicación ni el tiempo de viaje.',
    'Aloqa yo‘q. Kuryer joyi va yo‘l vaqti hozir noma’lum.',
  ],
  before: [
    'The courier has not departed for the recipient yet.',
    'Курьер ещё не выехал к получателю.',
    'Курйер ҳанӯз ба назди қабулкунанда нарафтааст.',
    'El repartidor aún no salió hacia el destinatario.',
    'Kuryer qabul qiluvchi tomon hali yo‘lga chiqmagan.',
  ],
  position: [
    'Courier location is temporarily unavailable.',
    'Где курьер, сейчас не видно.',
    'Ҷойи курйер муваққатан дастнорас аст.',
    'La ubicación del repartidor no está disponible por ahora.',
    'Kuryer joyi vaqtincha ko‘rinmayapti.',
  ],
  eta: ['About {n} min to the address', 'До адреса примерно {n} мин', 'То суроға тақрибан {n} дақ', 'Unos {n} min hasta la dirección', 'Manzilgacha taxminan {n} daq'],
  estimate: [
    'Road estimate updates automatically. Handover time may differ.',
    'Время в пути обновляется само. Передать заказ могут чуть раньше или позже.',
    'Вақти роҳ худкор нав мешавад. Вақти супоридан метавонад фарқ кунад.',
    'El tiempo de viaje se actualiza solo. La hora de entrega puede variar.',
    'Yo‘l vaqti o‘zi yangilanadi. Topshirish vaqti farq qilishi mumkin.',
  ],
  arrived: ['Courier has arrived', 'Курьер на месте', 'Курйер расид', 'El repartidor llegó', 'Kuryer yetib keldi'],
  wait: ['Free acceptance wait: {time}', 'Бесплатное ожидание: {time}', 'Интизории ройгон: {time}', 'Espera gratis: {time}', 'Bepul kutish: {time}'],
  expired: [
    'Free waiting has ended. Contact the courier to arrange handover.',
    'Бесплатное ожидание закончилось. Договоритесь с курьером о передаче.',
    'Интизории ройгон ба охир расид. Бо курйер дар бораи супоридан гап занед.',
    'Terminó la espera gratis. Contacta al repartidor para acordar la entrega.',
    'Bepul kutish tugadi. Topshirish haqida kuryer bilan kelishing.',
  ],
  unknown: [
    'Waiting time is not confirmed yet.',
    'Время ожидания пока не подтверждено.',
    'Вақти интизорӣ ҳанӯз тасдиқ нашудааст.',
    'El tiempo de espera aún no está confirmado.',
    'Kutish vaqti hali tasdiqlanmagan.',
  ],
  complete: ['Goods handed over', 'Товары переданы', 'Молҳо супорида шуданд', 'Productos entregados', 'Mahsulotlar topshirildi'],
  noFee: [
    'Timer expiry alone does not create a charge or confirm receipt.',
    'Если время вышло, это ещё не значит, что нужно доплатить или что заказ получен.',
    'Танҳо гузаштани вақт пардохти иловагӣ ё гирифтани фармоишро тасдиқ намекунад.',
    'Que se acabe el tiempo no genera un cobro ni confirma la recepción.',
    'Vaqt tugashining o‘zi qo‘shimcha to‘lov yoki buyurtma olinganini bildirmaydi.',
  ],
});
