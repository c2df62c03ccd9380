import { copy } from '../../base/texts';

/** The words of scan review, order lists, stock and pickup codes. */
export const businessReviewText = copy({
  // Scans
  catalogueMode: ['Catalogue entry', 'Внесение в каталог', 'Воридкунӣ ба феҳрист', 'Agregar al catálogo', 'Katalogga kiritish'],
  defineProduct: ['Identify the product', 'Определите товар', 'Молро муайян кунед', 'Identifica el producto', 'Mahsulotni aniqlang'],
  unknownProduct: ['Unknown product', 'Неизвестный товар', 'Моли номаълум', 'Producto desconocido', 'Noma’lum mahsulot'],
  unknownCode: ['Code not recognized', 'Код не распознан', 'Рамз шинохта нашуд', 'Código no reconocido', 'Kod tanilmadi'],
  removeToGoOn: [
    'This code can’t be used here. Remove it to go on.',
    'Этот код здесь не подходит. Уберите его, чтобы продолжить.',
    'Ин рамз дар ин ҷо мувофиқ нест. Барои идома онро гиред.',
    'Este código no sirve aquí. Quítalo para continuar.',
    'Bu kod bu yerda yaramaydi. Davom etish uchun uni olib tashlang.',
  ],
  notAdded: ['The product has not been added to the catalogue.', 'Товар не добавлен в каталог.', 'Мол ба феҳрист илова нашудааст.', 'El producto no se agregó al catálogo.', 'Mahsulot katalogga qo‘shilmagan.'],
  scanAgain: ['Scan again', 'Сканировать ещё раз', 'Боз скан кардан', 'Escanear de nuevo', 'Qayta skanerlash'],
  clearScans: ['Clear list', 'Очистить список', 'Тоза кардани рӯйхат', 'Vaciar la lista', 'Ro‘yxatni tozalash'],
  reviewProducts: ['Review products', 'Проверить товары', 'Санҷидани молҳо', 'Revisar productos', 'Mahsulotlarni tekshirish'],
  placement: ['Placement point', 'Где будет продаваться', 'Дар куҷо фурӯхта мешавад', 'Dónde se venderá', 'Qayerda sotiladi'],
  needsReview: ['Needs a review', 'Нужна проверка', 'Санҷиш лозим аст', 'Necesita revisión', 'Tekshiruv kerak'],
  notFound: ['Product not found', 'Товар не найден', 'Мол ёфт нашуд', 'Producto no encontrado', 'Mahsulot topilmadi'],
  checkCode: ['Check the code or search again.', 'Проверьте код или поищите ещё раз.', 'Рамзро санҷед ё боз ҷустуҷӯ кунед.', 'Revisa el código o busca de nuevo.', 'Kodni tekshiring yoki qayta qidiring.'],
  backScanner: ['Back to scanner', 'К сканеру', 'Бозгашт ба сканер', 'Volver al escáner', 'Skanerga qaytish'],
  searchAgain: ['Search again', 'Искать ещё раз', 'Боз ҷустуҷӯ кардан', 'Buscar de nuevo', 'Qayta qidirish'],

  // Orders
  inbox: ['Inbox', 'Входящие', 'Фармоишҳои воридшуда', 'Recibidos', 'Kelgan buyurtmalar'],
  all: ['All', 'Все', 'Ҳама', 'Todos', 'Hammasi'],
  new: ['New', 'Новые', 'Нав', 'Nuevos', 'Yangi'],
  working: ['In progress', 'В работе', 'Дар кор', 'En curso', 'Jarayonda'],
  filteredEmpty: ['No orders in this filter', 'По этому фильтру заказов нет', 'Бо ин филтр фармоиш нест', 'No hay pedidos con este filtro', 'Bu filtrda buyurtma yo‘q'],
  pageFilter: ['Filters apply to the current page.', 'Фильтры действуют на текущую страницу.', 'Филтрҳо ба саҳифаи ҷорӣ дахл доранд.', 'Los filtros se aplican a la página actual.', 'Filtrlar joriy sahifaga qo‘llanadi.'],
  allOrders: ['Open all orders', 'Открыть все заказы', 'Кушодани ҳамаи фармоишҳо', 'Abrir todos los pedidos', 'Barcha buyurtmalarni ochish'],
  ready: ['Order prepared', 'Заказ подготовлен', 'Фармоиш омода шуд', 'Pedido preparado', 'Buyurtma tayyorlandi'],

  // Stock
  warehouse: ['Storage', 'Склад', 'Анбор', 'Almacén', 'Ombor'],
  chooseWarehouse: ['Choose storage', 'Выберите склад', 'Анборро интихоб кунед', 'Elige el almacén', 'Omborni tanlang'],
  chooseStorage: ['Choose a storage place', 'Выберите место хранения', 'Ҷойи нигоҳдориро интихоб кунед', 'Elige un lugar de almacenamiento', 'Saqlash joyini tanlang'],
  afterStorage: [
    'After selection, recorded and available stock will appear.',
    'После выбора появятся учтённые и доступные остатки.',
    'Пас аз интихоб бақияи сабтшуда ва дастраси мол пайдо мешавад.',
    'Al elegirlo verás las existencias registradas y las disponibles.',
    'Tanlaganingizdan keyin hisobdagi va mavjud qoldiq ko‘rinadi.',
  ],
  search: ['Find a product', 'Найти товар', 'Ҷустуҷӯи мол', 'Buscar un producto', 'Mahsulotni topish'],
  product: ['Product', 'Товар', 'Мол', 'Producto', 'Mahsulot'],
  physical: ['Physical', 'На складе', 'Дар анбор', 'Total', 'Omborda'],
  available: ['Available', 'Доступно', 'Дастрас', 'Disponible', 'Mavjud'],

  // Pickup codes
  recipientCode: ['Code from the recipient’s app', 'Код из приложения получателя', 'Рамз аз барномаи қабулкунанда', 'Código de la app del destinatario', 'Qabul qiluvchi ilovasidagi kod'],
  enterCode: ['Enter code', 'Введите код', 'Рамзро нависед', 'Escribe el código', 'Kodni kiriting'],
  verifyPickup: ['Verify receiving code', 'Проверить код получения', 'Санҷидани рамзи гирифтан', 'Verificar el código', 'Kodni tekshirish'],
  afterCode: [
    'After verifying the code, confirm the goods handover.',
    'После проверки кода подтвердите передачу товара.',
    'Пас аз санҷиши рамз супоридани молро тасдиқ кунед.',
    'Después de verificar el código, confirma la entrega de los productos.',
    'Kod tekshirilgach, mahsulot topshirilganini tasdiqlang.',
  ],
  askCode: ['Ask the recipient for their code.', 'Попросите у получателя его код.', 'Аз қабулкунанда рамзашро пурсед.', 'Pide su código al destinatario.', 'Qabul qiluvchidan kodini so‘rang.'],
});
