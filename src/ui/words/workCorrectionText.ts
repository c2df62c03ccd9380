import { copy } from '../../base/texts';

/** What the work app's pages say about tasks, rewards, reserve and profile. */
export const workCorrectionText = copy({
  // Tasks
  task: ['Task', 'Задание', 'Вазифа', 'Tarea', 'Vazifa'],
  reference: ['Task details', 'Данные задания', 'Маълумоти вазифа', 'Datos de la tarea', 'Vazifa ma’lumotlari'],
  more: ['Details', 'Подробнее', 'Тафсилот', 'Detalles', 'Batafsil'],
  where: ['Where', 'Где', 'Дар куҷо', 'Dónde', 'Qayerda'],
  what: ['Products', 'Товары', 'Молҳо', 'Productos', 'Mahsulotlar'],
  when: ['Due', 'Срок', 'Муҳлат', 'Plazo', 'Muddat'],
  next: ['Next step', 'Следующий шаг', 'Қадами навбатӣ', 'Siguiente paso', 'Keyingi qadam'],
  offerTerms: ['Work terms', 'Условия работы', 'Шартҳои кор', 'Condiciones del trabajo', 'Ish shartlari'],
  expiredOffer: ['Offer expired', 'Срок предложения истёк', 'Муҳлати пешниҳод гузашт', 'La oferta venció', 'Taklif muddati o‘tdi'],
  completedWork: ['Completed work', 'Завершённая работа', 'Кори анҷомёфта', 'Trabajo terminado', 'Yakunlangan ish'],
  unitUnknown: ['Unit not confirmed', 'Единица не подтверждена', 'Воҳид тасдиқ нашудааст', 'Unidad sin confirmar', 'Birlik tasdiqlanmagan'],
  collectionRecorded: ['Product collection recorded', 'Сбор товаров записан', 'Ҷамъоварии мол сабт шуд', 'Recolección registrada', 'Mahsulot yig‘ilgani qayd etildi'],
  receiving: ['Order receipt', 'Получение заказа', 'Қабули фармоиш', 'Recepción del pedido', 'Buyurtmani olish'],
  awaitingHandoff: ['Awaiting order handoff', 'Ждём передачи заказа', 'Интизори супоридани фармоиш', 'Esperando la entrega del pedido', 'Buyurtma topshirilishi kutilmoqda'],
  physicalClosed: [
    'Physical obligations are closed. Settlement is checked separately.',
    'Обязательства по товару закрыты. Расчёты проверяются отдельно.',
    'Уҳдадориҳо оид ба мол баста шуданд. Ҳисоббаробаркунӣ алоҳида санҷида мешавад.',
    'Las obligaciones con los productos están cerradas. La liquidación se revisa aparte.',
    'Mahsulot bo‘yicha majburiyatlar yopildi. Hisob-kitob alohida tekshiriladi.',
  ],
  historyRestricted: [
    'Details are unavailable in the current work context',
    'Подробности недоступны в текущей рабочей роли',
    'Тафсилот дар нақши кории ҷорӣ дастнорас аст',
    'Los detalles no están disponibles en el rol de trabajo actual',
    'Joriy ish rolida tafsilotlar ko‘rinmaydi',
  ],

  // Markets and roles
  roleAdmission: ['Apply for this role', 'Подать заявку на эту роль', 'Ариза додан барои ин нақш', 'Solicitar este rol', 'Bu rolga ariza berish'],
  changeMarket: ['Choose market', 'Выбрать рынок', 'Интихоби бозор', 'Elegir mercado', 'Bozorni tanlash'],
  infrastructure: ['Market map and QR', 'Карта рынка и QR', 'Харитаи бозор ва QR', 'Mapa del mercado y QR', 'Bozor xaritasi va QR'],
  noCurrentMarkets: [
    'No markets are available in the current country and city',
    'В текущей стране и городе нет доступных рынков',
    'Дар кишвар ва шаҳри ҷорӣ бозори дастрас нест',
    'No hay mercados disponibles en el país y la ciudad actuales',
    'Tanlangan mamlakat va shaharda hozircha bozor yo‘q',
  ],
  navSearch: ['Search', 'Поиск', 'Ҷустуҷӯ', 'Buscar', 'Qidiruv'],
  navIncome: ['Income', 'Доход', 'Даромад', 'Ingresos', 'Daromad'],
  navMore: ['More', 'Ещё', 'Дигар', 'Más', 'Yana'],

  // Rewards and reserve
  rewards: ['Task rewards', 'Вознаграждения за задания', 'Мукофот барои вазифаҳо', 'Recompensas por tareas', 'Vazifalar uchun mukofot'],
  service: ['Tolvar Boy service', 'Услуга Tolvar Boy', 'Хизмати Tolvar Boy', 'Servicio de Tolvar Boy', 'Tolvar Boy xizmati'],
  entitlement: ['Reward eligibility', 'Право на вознаграждение', 'Ҳуқуқ ба мукофот', 'Derecho a la recompensa', 'Mukofot olish huquqi'],
  received: ['Receipt confirmed by participant', 'Получение подтверждено участником', 'Иштирокчӣ гирифтанро тасдиқ кард', 'Cobro confirmado por el participante', 'Ishtirokchi pul olganini tasdiqladi'],
  pendingReceipt: ['Receipt is not confirmed yet', 'Получение ещё не подтверждено', 'Гирифтан ҳоло тасдиқ нашудааст', 'El cobro aún no está confirmado', 'Olingani hali tasdiqlanmagan'],
  receiptBoundary: [
    'Agreed amounts do not prove money received. Purchase reimbursement is separate.',
    'Согласованные суммы не подтверждают получение денег. Возмещение за покупки считается отдельно.',
    'Маблағҳои мувофиқашуда гирифтани пулро исбот намекунанд. Ҷуброни харид алоҳида аст.',
    'Los importes acordados no prueban que se haya recibido el dinero. El reembolso de las compras es aparte.',
    'Kelishilgan summalar pul olinganini isbotlamaydi. Xarid qoplamasi alohida.',
  ],
  earningsUnknown: ['Confirmed amounts are not available yet', 'Подтверждённых сумм пока нет', 'Ҳоло маблағи тасдиқшуда нест', 'Aún no hay importes confirmados', 'Tasdiqlangan summalar hali yo‘q'],
  settlement: ['Settlements', 'Расчёты', 'Ҳисоббаробаркунӣ', 'Liquidaciones', 'Hisob-kitoblar'],
  total: ['Total', 'Всего', 'Ҳамагӣ', 'Total', 'Jami'],
  blocked: ['Blocked', 'Заблокировано', 'Басташуда', 'Bloqueado', 'Band qilingan'],
  free: ['Free', 'Свободно', 'Озод', 'Libre', 'Bo‘sh'],
  testReserve: ['Test reserve · no real funds', 'Тестовый резерв · без реальных денег', 'Захираи санҷишӣ · бе пули воқеӣ', 'Reserva de prueba · sin fondos reales', 'Sinov zaxirasi · haqiqiy pulsiz'],

  // Profile
  account: ['ZUNA account', 'Аккаунт ZUNA', 'Ҳисоби ZUNA', 'Cuenta ZUNA', 'ZUNA hisobi'],
  personal: ['Personal details', 'Личные данные', 'Маълумоти шахсӣ', 'Datos personales', 'Shaxsiy ma’lumotlar'],
  photo: ['Profile photo', 'Фото профиля', 'Акси профил', 'Foto de perfil', 'Profil fotosi'],
  rating: ['Rating', 'Рейтинг', 'Рейтинг', 'Calificación', 'Reyting'],
  reviews: ['Reviews', 'Отзывы', 'Тақризҳо', 'Reseñas', 'Sharhlar'],
  phoneReady: ['Phone verified', 'Телефон подтверждён', 'Телефон тасдиқ шуд', 'Teléfono verificado', 'Telefon tasdiqlandi'],
  phoneBlocked: ['Phone verification is required for new work', 'Для новой работы нужно подтвердить телефон', 'Барои кори нав телефонро тасдиқ кардан лозим аст', 'Para trabajo nuevo hay que verificar el teléfono', 'Yangi ish uchun telefonni tasdiqlash kerak'],
  phoneUnavailable: [
    'Renewal is currently unavailable. Check accepted work in its section.',
    'Продление сейчас недоступно. Принятую работу смотрите в её разделе.',
    'Тамдид ҳоло дастнорас аст. Кори қабулшударо дар бахши он бинед.',
    'La renovación no está disponible ahora. Revisa el trabajo aceptado en su sección.',
    'Hozir uzaytirib bo‘lmaydi. Qabul qilingan ishni o‘z bo‘limida ko‘ring.',
  ],
  profileUnknown: ['Profile details are not available yet', 'Данных профиля пока нет', 'Маълумоти профил ҳоло дастнорас аст', 'Los datos del perfil aún no están disponibles', 'Profil ma’lumotlari hali mavjud emas'],
});
