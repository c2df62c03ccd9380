import { copy, copyOrKey } from '../../base/texts';

/** The words of the labels that name the public places of a market. */
export const publicLocationText = copyOrKey({
  title: ['Market location QR', 'QR-код места на рынке', 'QR-коди ҷой дар бозор', 'QR de un lugar del mercado', 'Bozordagi joyning QR kodi'],
  code: ['Public location code', 'Код места', 'Рамзи ҷой', 'Código del lugar', 'Joy kodi'],
  read: ['Read this market’s location', 'Найти место на этом рынке', 'Ёфтани ҷой дар ин бозор', 'Buscar el lugar en este mercado', 'Shu bozordagi joyni topish'],
  camera: ['Scan a location QR', 'Сканировать QR-код места', 'Скан кардани QR-коди ҷой', 'Escanear el QR de un lugar', 'Joyning QR kodini skanerlash'],
  close: ['Close camera', 'Закрыть камеру', 'Пӯшидани камера', 'Cerrar la cámara', 'Kamerani yopish'],
  permission: ['Allow camera', 'Разрешить камеру', 'Иҷозат додан ба камера', 'Permitir la cámara', 'Kameraga ruxsat berish'],
  denied: [
    'Camera access is unavailable. Type the code instead.',
    'Нет доступа к камере. Введите код вручную.',
    'Ба камера дастрасӣ нест. Рамзро дастӣ ворид кунед.',
    'No hay acceso a la cámara. Escribe el código.',
    'Kameraga ruxsat yo‘q. Kodni qo‘lda kiriting.',
  ],
  guidance: [
    'An orienting label only. It confirms no arrival, membership, payment or handoff.',
    'Этикетка только помогает найти место. Она не подтверждает прибытие, доступ, оплату или передачу.',
    'Тамғакоғаз танҳо барои ёфтани ҷой аст. Он расидан, узвият, пардохт ё супориданро тасдиқ намекунад.',
    'La etiqueta solo sirve para orientarte. No confirma llegadas, accesos, pagos ni entregas.',
    'Yorliq faqat joyni topishga yordam beradi. U yetib kelish, a’zolik, to‘lov yoki topshirishni tasdiqlamaydi.',
  ],
  error: [
    'This location could not be confirmed in the selected market. Read again.',
    'Не удалось подтвердить это место на выбранном рынке. Попробуйте ещё раз.',
    'Ин ҷой дар бозори интихобшуда тасдиқ нашуд. Бори дигар кӯшиш кунед.',
    'No se pudo confirmar este lugar en el mercado elegido. Inténtalo de nuevo.',
    'Bu joyni tanlangan bozorda tasdiqlab bo‘lmadi. Qayta urinib ko‘ring.',
  ],
  asof: ['Directory read at', 'Данные справочника на', 'Маълумоти роҳнамо ба ҳолати', 'Datos del directorio al', 'Ma’lumot olingan vaqt'],
  stale: [
    'Last known location. Read again for current access.',
    'Последние известные данные. Обновите, чтобы узнать, открыт ли проход.',
    'Маълумоти охирин. Барои донистани он ки роҳ кушода аст ё не, аз нав санҷед.',
    'Últimos datos conocidos. Búscalo de nuevo para saber si está abierto.',
    'Oxirgi ma’lum ma’lumot. Hozir ochiqligini bilish uchun qayta tekshiring.',
  ],
  publicLabels: ['Public address labels', 'Этикетки мест на рынке', 'Тамғакоғазҳои ҷойҳои бозор', 'Etiquetas de lugares del mercado', 'Bozordagi joylar yorliqlari'],
  marketLabel: ['Label for this market', 'Этикетка этого рынка', 'Тамғакоғази ин бозор', 'Etiqueta de este mercado', 'Shu bozor yorlig‘i'],
  qrOnly: [
    'Public locations require a QR template. They create no warehouse code or stock movement.',
    'Для мест на рынке нужен шаблон с QR-кодом. Складской код и движение остатков не создаются.',
    'Барои ҷойҳои бозор қолиби дорои QR-код лозим аст. Рамзи анбор ва ҳаракати бақия сохта намешавад.',
    'Los lugares del mercado necesitan una plantilla con QR. No crean códigos de almacén ni movimientos de existencias.',
    'Bozordagi joylar uchun QR kodli andoza kerak. Ombor kodi va qoldiq harakati yaratilmaydi.',
  ],
  selected: ['Selected public locations', 'Выбранные места', 'Ҷойҳои интихобшуда', 'Lugares elegidos', 'Tanlangan joylar'],
  clear: ['Clear public selection', 'Сбросить выбор мест', 'Бекор кардани интихоби ҷойҳо', 'Quitar los lugares elegidos', 'Tanlangan joylarni bekor qilish'],
  closed: ['Access is closed.', 'Проход закрыт.', 'Роҳ баста аст.', 'El acceso está cerrado.', 'Kirish yopiq.'],
  unknown: ['Access is not confirmed.', 'Неизвестно, открыт ли проход.', 'Маълум нест, ки роҳ кушода аст ё не.', 'No se sabe si el acceso está abierto.', 'Kirish ochiqligi tasdiqlanmagan.'],
  open: [
    'Reviewed access is open as of this read.',
    'По проверенным данным проход сейчас открыт.',
    'Аз рӯйи маълумоти санҷидашуда роҳ ҳоло кушода аст.',
    'Según los datos revisados, el acceso está abierto ahora.',
    'Tekshirilgan ma’lumotga ko‘ra, hozir kirish ochiq.',
  ],
});

/** What the same labels say to a buyer. */
export const buyerPlaceText = copy({
  map: ['Landmarks, entrances and passages', 'Ориентиры, входы и проходы', 'Нишонаҳо, даромадгоҳҳо ва гузаргоҳҳо', 'Puntos de referencia, entradas y pasillos', 'Mo‘ljallar, kirish joylari va yo‘laklar'],
  guidance: [
    'This code helps find a market location. Collecting an order requires a separate code.',
    'Этот код помогает найти место на рынке. Чтобы получить заказ, нужен другой код.',
    'Ин рамз барои ёфтани ҷой дар бозор аст. Барои гирифтани фармоиш рамзи дигар лозим аст.',
    'Este código ayuda a encontrar un lugar del mercado. Para retirar un pedido hace falta otro código.',
    'Bu kod bozordagi joyni topishga yordam beradi. Buyurtmani olish uchun boshqa kod kerak.',
  ],
  asof: ['Checked', 'Проверено', 'Санҷида шуд', 'Comprobado', 'Tekshirilgan'],
  read: ['Find location', 'Найти место', 'Ёфтани ҷой', 'Buscar el lugar', 'Joyni topish'],
});
