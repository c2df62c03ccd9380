import { copy } from '../../base/texts';

/** The words of the home's tools and profile, the product list, and the seller's choice of a point and handover. */
export const businessRefinementText = copy({
  // What each tool is for
  sale: ['Record a sale at this point', 'Записать продажу на этой точке', 'Сабти фурӯш дар ин нуқта', 'Registrar una venta en este punto', 'Shu nuqtadagi savdoni qayd etish'],
  import: ['Upload a product spreadsheet', 'Загрузить таблицу товаров', 'Фиристодани ҷадвали молҳо', 'Subir una tabla de productos', 'Mahsulotlar jadvalini yuklash'],
  labels: ['Layouts and print jobs', 'Шаблоны и задания печати', 'Қолибҳо ва вазифаҳои чоп', 'Plantillas y trabajos de impresión', 'Andozalar va chop etish vazifalari'],
  inventory: ['Stock and movements', 'Остатки и движение', 'Бақия ва ҳаракати мол', 'Existencias y movimientos', 'Qoldiq va harakatlar'],
  storage: ['Storage locations', 'Места хранения', 'Ҷойҳои нигоҳдорӣ', 'Lugares de almacenamiento', 'Saqlash joylari'],
  management: ['Operations and reports', 'Операции и отчёты', 'Амалиёт ва ҳисоботҳо', 'Operaciones e informes', 'Operatsiyalar va hisobotlar'],
  modules: ['Current business settings', 'Текущие настройки бизнеса', 'Танзимоти ҷории бизнес', 'Configuración actual del negocio', 'Biznesning joriy sozlamalari'],
  staff: ['Work and calculations', 'Работа и расчёты', 'Кор ва ҳисоббаробаркунӣ', 'Trabajo y cálculo de pagos', 'Ish va hisob-kitob'],
  map: ['Open your point', 'Открыть вашу точку', 'Кушодани нуқтаи шумо', 'Ver tu punto de venta', 'Nuqtangizni ochish'],

  // Your profile
  yourProfile: ['Your profile', 'Ваш профиль', 'Профили шумо', 'Tu perfil', 'Profilingiz'],
  profileHelp: ['Personal details and work roles', 'Личные данные и рабочие роли', 'Маълумоти шахсӣ ва нақшҳои корӣ', 'Datos personales y roles de trabajo', 'Shaxsiy ma’lumot va ish rollari'],
  representative: ['Business representative', 'Представитель бизнеса', 'Намояндаи бизнес', 'Representante del negocio', 'Biznes vakili'],
  representativeHelp: ['Application and its status', 'Заявка и её статус', 'Ариза ва ҳолати он', 'La solicitud y su estado', 'Ariza va uning holati'],
  helper: ['Assistant', 'Помощник', 'Ёрдамчӣ', 'Ayudante', 'Yordamchi'],
  helperHelp: ['Territory and types of work', 'Территория и виды работы', 'Ҳудуд ва навъҳои кор', 'Territorio y tipos de trabajo', 'Hudud va ish turlari'],
  security: ['Security', 'Безопасность', 'Амният', 'Seguridad', 'Xavfsizlik'],
  securityHelp: ['Account access', 'Доступ к аккаунту', 'Дастрасӣ ба ҳисоб', 'Acceso a la cuenta', 'Hisobga kirish'],

  // Products
  all: ['All', 'Все', 'Ҳама', 'Todos', 'Hammasi'],
  published: ['Published', 'Опубликованные', 'Нашршуда', 'Publicados', 'E’lon qilingan'],
  drafts: ['Drafts', 'Черновики', 'Сиёҳнависҳо', 'Borradores', 'Qoralamalar'],
  search: ['Find a product', 'Найти товар', 'Ҷустуҷӯи мол', 'Buscar un producto', 'Mahsulotni topish'],
  clearSearch: ['Clear search', 'Очистить поиск', 'Тоза кардани ҷустуҷӯ', 'Borrar la búsqueda', 'Qidiruvni tozalash'],

  // Points
  choosePoint: ['Choose a point to view products', 'Выберите точку, чтобы увидеть товары', 'Барои дидани молҳо нуқтаро интихоб кунед', 'Elige un punto de venta para ver los productos', 'Mahsulotlarni ko‘rish uchun nuqtani tanlang'],
  choosePointHelp: [
    'Select one of your available points. Its current products will appear here.',
    'Выберите одну из доступных вам точек. Здесь появятся её текущие товары.',
    'Яке аз нуқтаҳои дастрасатонро интихоб кунед. Молҳои ҷории он ин ҷо пайдо мешаванд.',
    'Elige uno de tus puntos de venta disponibles. Aquí aparecerán sus productos actuales.',
    'Mavjud nuqtalaringizdan birini tanlang. Uning joriy mahsulotlari shu yerda ko‘rinadi.',
  ],
  noPoint: ['You have no point at a market yet', 'У вас пока нет точки на рынке', 'Шумо ҳоло дар бозор нуқта надоред', 'Aún no tienes un punto en un mercado', 'Bozorda hali nuqtangiz yo‘q'],
  noPointHelp: [
    'Tell us where you sell. You can prepare your products meanwhile.',
    'Укажите, где вы торгуете. Товары можно готовить уже сейчас.',
    'Нишон диҳед, ки дар куҷо мефурӯшед. Молҳоро ҳозир ҳам тайёр кардан мумкин аст.',
    'Indica dónde vendes. Mientras tanto puedes preparar tus productos.',
    'Qayerda savdo qilishingizni ko‘rsating. Mahsulotlarni hozirdanoq tayyorlash mumkin.',
  ],
  choosePointAction: ['Choose point', 'Выбрать точку', 'Интихоби нуқта', 'Elegir punto', 'Nuqtani tanlash'],

  // Handover
  receiverPending: ['Recipient details are not available yet', 'Данных о получателе пока нет', 'Маълумот дар бораи қабулкунанда ҳоло нест', 'Aún no hay datos del destinatario', 'Qabul qiluvchi haqida hali ma’lumot yo‘q'],
  receiverPendingHelp: [
    'Refresh the order to check who will collect it. Handover remains unavailable until the current recipient and authorization are confirmed.',
    'Здесь вы увидите, кто заберёт заказ. Передача недоступна, пока не подтверждено, кто получатель и может ли он забрать заказ.',
    'Дар ин ҷо мебинед, ки фармоишро кӣ мегирад. То тасдиқи қабулкунанда ва ҳуқуқи ӯ супоридан дастнорас аст.',
    'Aquí verás quién recogerá el pedido. No podrás entregarlo hasta que se confirmen el destinatario y su autorización.',
    'Buyurtmani kim olib ketishini shu yerda ko‘rasiz. Qabul qiluvchi va uning huquqi tasdiqlanmaguncha topshirib bo‘lmaydi.',
  ],
  recoveryTitle: ['Order needs an update', 'Нужны новые данные заказа', 'Маълумоти нави фармоиш лозим аст', 'Se necesitan datos nuevos del pedido', 'Buyurtmaning yangi ma’lumoti kerak'],
  recoveryHelp: [
    'Refresh the order to check which actions are currently available. Transfer is currently unavailable.',
    'Здесь вы увидите, какие действия доступны. Передача сейчас недоступна.',
    'Дар ин ҷо мебинед, ки кадом амалҳо дастрасанд. Супоридан ҳоло дастнорас аст.',
    'Aquí verás qué acciones están disponibles. Por ahora no se puede entregar.',
    'Qaysi amallarni bajarish mumkinligini shu yerda ko‘rasiz. Topshirish hozircha mumkin emas.',
  ],
  resultTitle: ['Checking the last action', 'Проверяем последнее действие', 'Амали охирин санҷида мешавад', 'Revisando la última acción', 'Oxirgi amal tekshirilmoqda'],
  resultHelp: [
    'Read the saved result before doing anything again.',
    'Посмотрите сохранённый результат, прежде чем что-то повторять.',
    'Пеш аз такрори ягон амал натиҷаи сабтшударо бинед.',
    'Mira el resultado guardado antes de repetir cualquier acción.',
    'Biror amalni takrorlashdan oldin saqlangan natijani ko‘ring.',
  ],
  readResult: ['Check result', 'Проверить результат', 'Санҷидани натиҷа', 'Revisar resultado', 'Natijani tekshirish'],
});
