/*
 * Holds the display texts of the work profile, history, income and settings pages, and hands them
 * out by language and key. Each entry lists its texts by position: English, Russian, Tajik,
 * Spanish, Uzbek, so swapping two of them shows the wrong language without a type error. A key
 * ending in `Help` carries the explanatory line for the key before that ending, as `goodsHelp`
 * does for `goods`. The tables are separate, and the same key can differ between them: `cash` is
 * "Cash for transfers" in one and "Purchasing cash" in the other. The income texts keep the right
 * to remuneration, money received and purchase reimbursement apart, and a rewording has to
 * preserve that in all five languages.
 */
import { copy, type Texts, textIn } from '../../base/texts';

/** The words of the work app's profile, history and income. */
export const workPresentationText = copy({
  // Pages
  profile: ['Work profile', 'Рабочий профиль', 'Профили корӣ', 'Perfil de trabajo', 'Ish profili'],
  account: ['My work profile', 'Мой рабочий профиль', 'Профили кории ман', 'Mi perfil de trabajo', 'Mening ish profilim'],
  history: ['Work history', 'История работы', 'Таърихи кор', 'Historial de trabajo', 'Ish tarixi'],
  incomePage: ['Work income', 'Доход от работы', 'Даромад аз кор', 'Ingresos del trabajo', 'Ishdan daromad'],
  calculation: ['Task settlement', 'Расчёт за задание', 'Ҳисоббаробаркунии вазифа', 'Liquidación de la tarea', 'Vazifa hisob-kitobi'],
  settings: ['Work settings', 'Настройки работы', 'Танзимоти кор', 'Configuración de trabajo', 'Ish sozlamalari'],
  working: ['Market work', 'Работа на рынке', 'Кор дар бозор', 'Trabajo en el mercado', 'Bozordagi ish'],
  admission: ['Admission and settings of the current role', 'Допуск и настройки текущей роли', 'Иҷозат ва танзимоти нақши ҷорӣ', 'Permiso y configuración del rol actual', 'Joriy rol ruxsati va sozlamalari'],

  // Tasks
  all: ['All', 'Все', 'Ҳама', 'Todas', 'Hammasi'],
  active: ['Active', 'Активные', 'Фаъол', 'Activas', 'Faol'],
  complete: ['Completed', 'Завершённые', 'Анҷомёфта', 'Terminadas', 'Yakunlangan'],
  open: ['Open task', 'Открыть задание', 'Кушодани вазифа', 'Abrir tarea', 'Vazifani ochish'],
  selected: ['Selected task', 'Выбранное задание', 'Вазифаи интихобшуда', 'Tarea elegida', 'Tanlangan vazifa'],
  prior: ['Earlier tasks', 'Прежние задания', 'Вазифаҳои пештара', 'Tareas anteriores', 'Oldingi vazifalar'],
  priorHelp: ['Each task is settled on its own.', 'Каждое задание рассчитывается отдельно.', 'Барои ҳар вазифа ҳисоббаробаркунӣ алоҳида аст.', 'Cada tarea se liquida por separado.', 'Har bir vazifa alohida hisoblanadi.'],
  retained: ['Market and currency are kept', 'Рынок и валюта сохраняются', 'Бозор ва асъор нигоҳ дошта мешаванд', 'Se conservan el mercado y la moneda', 'Bozor va valyuta saqlanadi'],
  retainedHelp: [
    'A task keeps its own market and currency when you choose another country.',
    'Если выбрать другую страну, у задания останутся свои рынок и валюта.',
    'Агар кишвари дигарро интихоб кунед, бозор ва асъори вазифа ҳамон мемонанд.',
    'La tarea conserva su mercado y su moneda aunque elijas otro país.',
    'Boshqa mamlakatni tanlasangiz ham, vazifaning bozori va valyutasi o‘zgarmaydi.',
  ],

  // Income
  income: ['Income and settlements', 'Доход и расчёты', 'Даромад ва ҳисоббаробаркунӣ', 'Ingresos y liquidaciones', 'Daromad va hisob-kitob'],
  moreIncome: ['Income details', 'Подробнее о доходе', 'Тафсилоти даромад', 'Detalles de ingresos', 'Daromad tafsilotlari'],
  openCalculation: ['Open settlement', 'Открыть расчёт', 'Дидани ҳисоббаробаркунӣ', 'Abrir liquidación', 'Hisob-kitobni ochish'],
  earned: ['Remuneration', 'Вознаграждение', 'Музди кор', 'Remuneración', 'Ish haqi'],
  money: ['Money received', 'Полученные деньги', 'Пули гирифташуда', 'Dinero recibido', 'Olingan pul'],
  received: ['Received', 'Получено', 'Гирифта шуд', 'Recibido', 'Olindi'],
  pending: ['Receipt is not confirmed', 'Получение не подтверждено', 'Гирифтан тасдиқ нашудааст', 'Cobro sin confirmar', 'Olingani tasdiqlanmagan'],
  receipt: ['Receipt of money', 'Получение денег', 'Гирифтани пул', 'Recepción del dinero', 'Pul olingani'],
  unknown: ['No data', 'Нет данных', 'Маълумот нест', 'Sin datos', 'Ma’lumot yo‘q'],
  unknownHelp: [
    'No data does not mean zero. Availability and actual financial facts are separate.',
    'Нет данных — не значит ноль. Доступность и финансовые факты — разные вещи.',
    'Набудани маълумот маънои сифрро надорад. Дастрасӣ ва далелҳои молиявӣ чизҳои гуногунанд.',
    '“Sin datos” no significa cero. La disponibilidad y los hechos financieros son cosas distintas.',
    'Ma’lumot yo‘qligi nol degani emas. Ma’lumot bor-yo‘qligi boshqa, haqiqiy hisob-kitob boshqa.',
  ],
  entitlement: ['Right to remuneration', 'Право на вознаграждение', 'Ҳуқуқ ба музди кор', 'Derecho a la remuneración', 'Ish haqi olish huquqi'],
  entitlementHelp: ['It does not prove that money was received.', 'Оно не подтверждает получение денег.', 'Он гирифтани пулро исбот намекунад.', 'No prueba que se haya recibido el dinero.', 'Bu pul olinganini isbotlamaydi.'],
  basis: ['Basis of the settlement', 'Основание расчёта', 'Асоси ҳисоббаробаркунӣ', 'Base de la liquidación', 'Hisob-kitob asosi'],
  basisHelp: ['The terms agreed for this task.', 'Условия, согласованные для этого задания.', 'Шартҳое, ки барои ин вазифа мувофиқа шудаанд.', 'Las condiciones acordadas para esta tarea.', 'Shu vazifa uchun kelishilgan shartlar.'],
  extra: ['Extra work', 'Дополнительная работа', 'Кори иловагӣ', 'Trabajo extra', 'Qo‘shimcha ish'],
  extraUnknown: ['Extra work is not confirmed', 'Дополнительная работа не подтверждена', 'Кори иловагӣ тасдиқ нашудааст', 'Trabajo extra sin confirmar', 'Qo‘shimcha ish tasdiqlanmagan'],
  goods: ['Purchase of goods', 'Покупка товаров', 'Хариди мол', 'Compra de productos', 'Mahsulot xaridi'],
  goodsHelp: ['Reimbursement of purchases is not income.', 'Возмещение за покупки — не доход.', 'Ҷуброни харид даромад нест.', 'El reembolso de las compras no es un ingreso.', 'Xarid qoplamasi daromad emas.'],

  // Standing
  rating: ['Rating', 'Рейтинг', 'Рейтинг', 'Calificación', 'Reyting'],
  reviews: ['Reviews', 'Отзывы', 'Тақризҳо', 'Reseñas', 'Sharhlar'],
  done: ['Completed tasks', 'Завершённых заданий', 'Вазифаҳои анҷомёфта', 'Tareas terminadas', 'Yakunlangan vazifalar'],
  reserve: ['Security reserve', 'Гарантийный резерв', 'Захираи кафолатӣ', 'Reserva de garantía', 'Kafolat zaxirasi'],
  reserveHelp: ['Total, blocked and available', 'Всего, заблокировано и доступно', 'Ҳамагӣ, басташуда ва дастрас', 'Total, bloqueado y disponible', 'Jami, band qilingan va mavjud'],
  cash: ['Cash for transfers', 'Наличные для переводов', 'Пули нақд барои интиқол', 'Efectivo para transferencias', 'O‘tkazmalar uchun naqd pul'],
  cashHelp: ['Separate work settings', 'Отдельные настройки работы', 'Танзимоти алоҳидаи кор', 'Configuración de trabajo aparte', 'Alohida ish sozlamalari'],
  subscription: ['Work subscription', 'Рабочая подписка', 'Обунаи корӣ', 'Suscripción de trabajo', 'Ish obunasi'],
  subscriptionHelp: ['This market’s period and terms', 'Период и условия этого рынка', 'Давра ва шартҳои ин бозор', 'Período y condiciones de este mercado', 'Shu bozor davri va shartlari'],
  security: ['Documents and security', 'Документы и безопасность', 'Ҳуҷҷатҳо ва амният', 'Documentos y seguridad', 'Hujjatlar va xavfsizlik'],
  securityHelp: ['Your own profile information', 'Данные вашего профиля', 'Маълумоти профили шумо', 'Los datos de tu propio perfil', 'O‘z profilingiz ma’lumotlari'],
});

/** The work settings, by their place on the page. */
export const workSettingsText = copy({
  acceptTasks: ['Accept new tasks', 'Принимать новые задания', 'Қабули вазифаҳои нав', 'Aceptar tareas nuevas', 'Yangi vazifalarni qabul qilish'],
  cash: ['Purchasing cash', 'Деньги на закупку', 'Пули харид', 'Efectivo para compras', 'Xarid puli'],
  ownFunds: ['Use my own funds', 'Использовать свои деньги', 'Истифодаи пули худ', 'Usar mis propios fondos', 'O‘z pulimdan foydalanish'],
  security: ['Selected security', 'Выбранный резерв', 'Кафолати интихобшуда', 'Reserva elegida', 'Tanlangan kafolat'],
  receivingDetails: ['Transfer receiving details', 'Реквизиты для переводов', 'Маълумот барои гирифтани интиқол', 'Datos para recibir transferencias', 'O‘tkazma olish ma’lumotlari'],
  deliveries: ['Accept deliveries', 'Принимать доставки', 'Қабули кори расонидан', 'Aceptar entregas', 'Yetkazish ishlarini olish'],
  transfers: ['Receive transfers', 'Получать переводы', 'Гирифтани интиқол', 'Recibir transferencias', 'O‘tkazmalarni olish'],
  save: ['Save details', 'Сохранить данные', 'Сабти маълумот', 'Guardar los datos', 'Ma’lumotni saqlash'],
});

/**
 * A single entry outside the keyed tables, so it has no key to look up and is read by `textIn`
 * directly. Its texts follow the same order as the tables, with Russian second and Uzbek last. The
 * `Texts` annotation checks the list here, where it is written, and not only at the call below.
 */
const transport: Texts = ['Transport and subscription', 'Транспорт и подписка', 'Нақлиёт ва обуна', 'Transporte y suscripción', 'Transport va obuna'];

/**
 * Takes just the language, unlike the tables above, which also need a key. The list itself stays
 * private to the module, so callers depend on this function and the wording can change in one
 * place.
 */
export const workTransportSettingsLabel = (language: string): string => textIn(transport, language);
