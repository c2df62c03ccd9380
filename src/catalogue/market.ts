import type { Texts } from '../base/texts';

/** Searching a market's catalogue, comparing prices, and sources other than registered sellers. */
export const market = {
  // Where the search looks
  'tolvar.scope.inCity': ['In all points of this city', 'Во всех точках этого города', 'Дар ҳамаи нуқтаҳои ин шаҳр', 'En toda la ciudad', 'Butun shahar bo‘ylab'],
  'tolvar.scope.inVenue': ['In this market or store', 'В этом месте', 'Дар ин бозор ё мағоза', 'En este mercado o tienda', 'Shu bozor yoki do‘konda'],
  'tolvar.scope.inPoint': ['In this Seller point', 'В этой точке продавца', 'Дар ин нуқтаи фурӯшанда', 'En este punto del vendedor', 'Sotuvchining shu nuqtasida'],
  'tolvar.scope.otherPoints': ['Search in other points', 'Искать в других точках', 'Ҷустуҷӯ дар нуқтаҳои дигар', 'Buscar en otros puntos de venta', 'Boshqa nuqtalardan qidirish'],
  'tolvar.scope.openStorefront': ['Open Seller assortment', 'Открыть ассортимент продавца', 'Кушодани ассортименти фурӯшанда', 'Abrir el surtido del vendedor', 'Sotuvchi assortimentini ochish'],
  'tolvar.scope.partial': ['This is one page. More results may follow.', 'Это одна страница. Дальше могут быть ещё результаты.', 'Ин як саҳифа аст. Шояд натиҷаҳои дигар ҳам бошанд.', 'Esta es una página. Puede haber más resultados.', 'Bu bitta sahifa. Yana natijalar bo‘lishi mumkin.'],

  // The seller's own points on the map
  'tolvar.scope.parentAnchor': [
    'Map anchor is the parent Venue; the exact Point location is not confirmed.',
    'На карте показан рынок или магазин; точное место точки не подтверждено.',
    'Дар харита бозор ё мағоза нишон дода шудааст; ҷойи дақиқи нуқта тасдиқ нашудааст.',
    'El mapa marca el mercado o la tienda; la ubicación exacta del punto no está confirmada.',
    'Xaritada bozor yoki do‘kon ko‘rsatilgan; nuqtaning aniq joyi tasdiqlanmagan.',
  ],
  'tolvar.scope.ownPrivate': ['Own private point; not a public publication', 'Ваша точка; другие её не видят', 'Нуқтаи шахсии шумо; барои дигарон нашр нашудааст', 'Punto privado tuyo; no está publicado', 'Shaxsiy nuqtangiz; ommaga e’lon qilinmagan'],
  'tolvar.scope.cached': [
    'Last known view; current price, stock and opening hours are unverified.',
    'Последние известные данные; текущие цены, остатки и часы работы не проверены.',
    'Маълумоти охирини маълум; нарх, бақия ва соатҳои кории ҷорӣ санҷида нашудаанд.',
    'Últimos datos conocidos; el precio, las existencias y el horario actuales no están verificados.',
    'So‘nggi olingan ma’lumot; joriy narx, qoldiq va ish vaqti tekshirilmagan.',
  ],

  // Results and their groups
  'tolvar.market.city': ['City', 'Город', 'Шаҳр', 'Ciudad', 'Shahar'],
  'tolvar.market.products': ['Products', 'Товары', 'Молҳо', 'Productos', 'Mahsulotlar'],
  'tolvar.market.sellers': ['Sellers', 'Продавцы', 'Фурӯшандагон', 'Vendedores', 'Sotuvchilar'],
  'tolvar.market.matchingOffers': ['Matching offers', 'Подходящие предложения', 'Пешниҳодҳои мувофиқ', 'Publicaciones que coinciden', 'Mos takliflar'],
  'tolvar.market.facetsMore': ['More matching categories', 'Ещё подходящие категории', 'Боз категорияҳои мувофиқ', 'Más categorías que coinciden', 'Yana mos toifalar'],
  'tolvar.market.clearSearch': ['Clear search and filters', 'Сбросить поиск и фильтры', 'Тоза кардани ҷустуҷӯ ва филтрҳо', 'Borrar búsqueda y filtros', 'Qidiruv va filtrlarni tozalash'],
  'tolvar.market.expandMarket': ['Show the whole market', 'Показать весь рынок', 'Намоиши тамоми бозор', 'Mostrar todo el mercado', 'Butun bozorni ko‘rsatish'],
  'tolvar.market.lastKnown': [
    'Last known, as-of view. Current prices and availability need refresh; a price summary is not current.',
    'Последние известные данные. Цены и наличие нужно обновить; сводка цен неактуальна.',
    'Маълумоти охирини маълум. Нархҳо ва мавҷудиятро нав кардан лозим аст; хулосаи нархҳо кӯҳна шудааст.',
    'Últimos datos conocidos. Hay que actualizar los precios y la disponibilidad; el resumen de precios no está al día.',
    'So‘nggi olingan ma’lumot. Narx va mahsulot borligini yangilash kerak; narxlar xulosasi eskirgan.',
  ],

  // Price comparison
  'tolvar.market.comparisonHelp': [
    'Choose a product group with matching variants and known units to compare prices. Other products remain available without a price summary.',
    'Чтобы сравнить цены, выберите группу товаров с одинаковыми вариантами и известными единицами. Остальные товары доступны без сводки цен.',
    'Барои муқоисаи нархҳо гурӯҳи молро бо навъҳои якхела ва воҳидҳои маълум интихоб кунед. Молҳои дигар бе хулосаи нархҳо дастрасанд.',
    'Para comparar precios, elige un grupo de productos con variantes iguales y unidades conocidas. Los demás productos siguen disponibles sin resumen de precios.',
    'Narxlarni solishtirish uchun turlari bir xil va birligi ma’lum mahsulotlar guruhini tanlang. Boshqa mahsulotlar narxlar xulosasisiz ko‘rsatiladi.',
  ],
  'tolvar.market.groupsMore': ['More comparable groups', 'Ещё группы для сравнения', 'Боз гурӯҳҳо барои муқоиса', 'Más grupos comparables', 'Solishtirish uchun yana guruhlar'],
  'tolvar.market.resetComparison': ['All matching products', 'Все подходящие товары', 'Ҳамаи молҳои мувофиқ', 'Todos los productos que coinciden', 'Barcha mos mahsulotlar'],
  'tolvar.market.sort.ID': ['Catalogue order', 'Как в каталоге', 'Тартиби феҳрист', 'Orden del catálogo', 'Katalog tartibi'],
  'tolvar.market.sort.PRICE_ASC': ['Lowest price first', 'Сначала дешёвые', 'Аввал арзонтар', 'Primero el precio más bajo', 'Avval arzonlari'],
  'tolvar.market.sort.PRICE_DESC': ['Highest price first', 'Сначала дорогие', 'Аввал қиматтар', 'Primero el precio más alto', 'Avval qimmatlari'],
  'tolvar.market.priceBasis': [
    'Current comparable ZUNA offers in this market',
    'Текущие сопоставимые предложения ZUNA на этом рынке',
    'Пешниҳодҳои ҷории муқоисашавандаи ZUNA дар ин бозор',
    'Publicaciones actuales y comparables de ZUNA en este mercado',
    'Shu bozordagi joriy, solishtirsa bo‘ladigan ZUNA takliflari',
  ],
  'tolvar.market.minimum': ['Minimum', 'Минимум', 'Камтарин', 'Mínimo', 'Eng kami'],
  'tolvar.market.mean': ['Arithmetic mean', 'Средняя цена', 'Нархи миёна', 'Promedio', 'O‘rtacha arifmetik'],
  'tolvar.market.maximum': ['Maximum', 'Максимум', 'Зиёдтарин', 'Máximo', 'Eng ko‘pi'],
  'tolvar.market.unit': ['Comparison unit', 'Единица сравнения', 'Воҳиди муқоиса', 'Unidad de comparación', 'Solishtirish birligi'],
  'tolvar.market.unit.KG': ['kg', 'кг', 'кг', 'kg', 'kg'],
  'tolvar.market.unit.PIECE': ['piece', 'шт.', 'дона', 'pieza', 'dona'],
  'tolvar.market.normalized': ['Price per comparison unit', 'Цена за единицу сравнения', 'Нарх барои воҳиди муқоиса', 'Precio por unidad de comparación', 'Solishtirish birligi narxi'],
  'tolvar.market.offerCount': ['Distinct ZUNA offers', 'Разных предложений ZUNA', 'Пешниҳодҳои гуногуни ZUNA', 'Publicaciones en ZUNA', 'Turli ZUNA takliflari'],
  'tolvar.market.sellerCount': ['Seller businesses', 'Продавцов', 'Фурӯшандагон', 'Negocios vendedores', 'Sotuvchi bizneslar'],
  'tolvar.market.pointCount': ['Trading points', 'Торговых точек', 'Нуқтаҳои савдо', 'Puntos de venta', 'Savdo nuqtalari'],
  'tolvar.market.oneOffer': ['Only one comparable offer', 'Только одно предложение для сравнения', 'Танҳо як пешниҳод барои муқоиса', 'Solo hay una publicación comparable', 'Solishtirish uchun faqat bitta taklif'],
  'tolvar.market.priceExclusions': [
    'An unweighted mean of eligible registered offers. Observations, unavailable goods and unclear matches are excluded. Delivery, Tolvar Boy and stair services are separate.',
    'Простое среднее по подходящим зарегистрированным предложениям. Наблюдения, недоступные товары и неясные совпадения не учтены. Доставка, услуги Tolvar Boy и подъём по лестнице считаются отдельно.',
    'Миёнаи оддии пешниҳодҳои мувофиқи бақайдгирифташуда. Мушоҳидаҳо, молҳои дастнорас ва мувофиқатҳои норавшан ҳисоб нашудаанд. Расонидан, хизмати Tolvar Boy ва зинапоя алоҳидаанд.',
    'Promedio simple de las publicaciones registradas válidas. No incluye observaciones, productos no disponibles ni coincidencias dudosas. La entrega, Tolvar Boy y las escaleras van aparte.',
    'Mos keladigan ro‘yxatdagi takliflarning oddiy o‘rtachasi. Kuzatuvlar, mavjud bo‘lmagan mahsulotlar va noaniq mosliklar hisobga olinmagan. Yetkazib berish, Tolvar Boy va zinapoya xizmati alohida.',
  ],
  'tolvar.market.noComparisonData': ['No current comparable price data', 'Нет текущих цен для сравнения', 'Нархҳои ҷорӣ барои муқоиса нестанд', 'No hay precios actuales para comparar', 'Solishtirish uchun joriy narxlar yo‘q'],
  'tolvar.market.refreshRequired': [
    'The offer set changed or expired. Refresh while keeping this market and your filters.',
    'Набор предложений изменился или устарел. Обновите его; рынок и фильтры сохранятся.',
    'Маҷмӯи пешниҳодҳо тағйир ёфт ё кӯҳна шуд. Онро нав кунед; бозор ва филтрҳо боқӣ мемонанд.',
    'Las publicaciones cambiaron o vencieron. Actualiza; se conservan este mercado y tus filtros.',
    'Takliflar to‘plami o‘zgardi yoki eskirdi. Yangilang; bozor va filtrlaringiz saqlanadi.',
  ],
  'tolvar.market.refineRequired': [
    'The complete comparison is unavailable. Refine the product group or refresh; unknown totals are not zero.',
    'Полное сравнение недоступно. Уточните группу товаров или обновите данные; неизвестный итог не равен нулю.',
    'Муқоисаи пурра дастнорас аст. Гурӯҳи молро аниқ кунед ё маълумотро нав кунед; ҷамъи номаълум сифр нест.',
    'La comparación completa no está disponible. Precisa el grupo de productos o actualiza; un total desconocido no es cero.',
    'To‘liq solishtirib bo‘lmadi. Mahsulot guruhini aniqlashtiring yoki yangilang; noma’lum jami nol degani emas.',
  ],

  // Sources other than registered sellers
  'tolvar.market.separateSources': [
    'These sources have separate actions and never enter registered Seller price statistics. Observation counts do not identify independent sellers.',
    'У этих источников свои действия, и в статистику цен зарегистрированных продавцов они не входят. Число наблюдений не говорит о числе независимых продавцов.',
    'Ин сарчашмаҳо амалҳои алоҳида доранд ва ба омори нархи фурӯшандагони бақайдгирифташуда дохил намешаванд. Шумораи мушоҳидаҳо шумораи фурӯшандагони мустақилро нишон намедиҳад.',
    'Estas fuentes tienen acciones aparte y nunca entran en las estadísticas de precios de los vendedores registrados. El número de observaciones no indica cuántos vendedores independientes hay.',
    'Bu manbalarning amallari alohida va ular ro‘yxatdagi sotuvchilarning narx statistikasiga kirmaydi. Kuzatuvlar soni mustaqil sotuvchilar sonini bildirmaydi.',
  ],
  'tolvar.market.observationCount': ['Observation records in this scope', 'Наблюдений в этой области поиска', 'Мушоҳидаҳо дар ин доира', 'Observaciones en esta selección', 'Shu doiradagi kuzatuvlar'],
  'tolvar.market.currentObservationCount': ['Current observations', 'Актуальных наблюдений', 'Мушоҳидаҳои ҷорӣ', 'Observaciones actuales', 'Joriy kuzatuvlar'],
  'tolvar.market.requestableCount': ['Products you can request', 'Товаров можно запросить', 'Молҳое, ки дархост кардан мумкин аст', 'Productos que puedes solicitar', 'So‘rash mumkin bo‘lgan mahsulotlar'],
  'tolvar.market.sourcingProductCount': ['Products to find on request', 'Товаров ищут по запросу', 'Молҳое, ки бо дархост меёбанд', 'Productos que se buscan por encargo', 'So‘rov bo‘yicha topiladigan mahsulotlar'],
  'tolvar.market.observedPrice': ['Observed indicative price', 'Ориентировочная цена по наблюдению', 'Нархи тахминии мушоҳидашуда', 'Precio indicativo observado', 'Kuzatilgan taxminiy narx'],
  'tolvar.market.sourceNotConfigured': [
    'This source is unavailable until its market policy and required data are confirmed.',
    'Этот источник недоступен, пока не подтверждены правила рынка и нужные данные.',
    'Ин сарчашма то тасдиқи қоидаҳои бозор ва маълумоти зарурӣ дастнорас аст.',
    'Esta fuente no está disponible hasta que se confirmen las reglas del mercado y los datos necesarios.',
    'Bozor qoidalari va kerakli ma’lumotlar tasdiqlanmaguncha bu manbadan foydalanib bo‘lmaydi.',
  ],
} satisfies Record<string, Texts>;
