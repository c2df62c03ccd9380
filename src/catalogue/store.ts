import type { Texts } from '../base/texts';

/** The seller’s storefront: its subscription, offers, photos, place and ways to pay. */
export const store = {
  // The storefront and its subscription
  'tolvar.store.title': ['My storefront', 'Моя витрина', 'Витринаи ман', 'Mi vitrina', 'Mening vitrinam'],
  'tolvar.store.subscription': ['This point’s subscription', 'Подписка этой точки', 'Обунаи ин нуқта', 'Suscripción de este punto', 'Shu nuqta obunasi'],
  'tolvar.store.cardCount': ['Current published cards', 'Опубликованных карточек', 'Кортҳои нашршудаи мол', 'Fichas publicadas', 'E’lon qilingan kartochkalar'],
  'tolvar.store.period': ['Frozen billing period', 'Зафиксированный расчётный период', 'Давраи ҳисоби собит', 'Período de facturación fijado', 'Belgilangan hisob davri'],
  'tolvar.store.priceFrozen': ['This period’s price', 'Цена за этот период', 'Нархи ин давра', 'Precio de este período', 'Shu davr narxi'],
  'tolvar.store.tier': ['Card-count band', 'Диапазон числа карточек', 'Ҳудуди шумораи кортҳои мол', 'Rango de cantidad de fichas', 'Kartochkalar soni oralig‘i'],
  'tolvar.store.paidThrough': ['Paid through', 'Оплачено до', 'Пардохт шудааст то', 'Pagado hasta', 'To‘langan muddat'],
  'tolvar.store.grace': ['Grace ends', 'Льготный период до', 'Давраи имтиёзнок то', 'Fin del período de gracia', 'Imtiyozli davr tugashi'],
  'tolvar.store.policyRevision': ['Policy version', 'Версия правил', 'Нусхаи қоидаҳо', 'Versión de las reglas', 'Qoidalar versiyasi'],

  // List of offers and their editor
  'tolvar.store.all': ['All listings', 'Все предложения', 'Ҳамаи пешниҳодҳо', 'Todas las publicaciones', 'Barcha takliflar'],
  'tolvar.store.contentHelp': [
    'Save a draft first. Ordinary permitted goods use self-service; current safety and freshness still control publication and orderability.',
    'Сначала сохраните черновик. Обычные разрешённые товары вы публикуете сами; можно ли опубликовать и заказать товар, по-прежнему зависит от безопасности и актуальности данных.',
    'Аввал сиёҳнависро сабт кунед. Молҳои оддии иҷозатшударо худатон нашр мекунед; нашр ва фармоиши мол ҳамоно аз бехатарӣ ва навии маълумот вобаста аст.',
    'Primero guarda un borrador. Los productos comunes permitidos los publicas tú; la seguridad y la vigencia de los datos siguen determinando si se pueden publicar y pedir.',
    'Avval qoralamani saqlang. Ruxsat etilgan oddiy mahsulotlarni o‘zingiz e’lon qilasiz; e’lon qilish va buyurtma berish mumkinligi baribir xavfsizlik va ma’lumot yangiligiga bog‘liq.',
  ],
  'tolvar.store.matchSearch': ['Find a matching ZUNA product', 'Найти товар в ZUNA', 'Ҷустуҷӯи мол дар ZUNA', 'Buscar en ZUNA', 'ZUNAdan topish'],
  'tolvar.store.match': ['Use product', 'Выбрать товар', 'Интихоби мол', 'Usar producto', 'Mahsulotni tanlash'],
  'tolvar.store.noMatch': [
    'No exact match — use an allowed category',
    'Точного совпадения нет — выбрать разрешённую категорию',
    'Мувофиқати дақиқ нест — интихоби категорияи иҷозатшуда',
    'No hay coincidencia exacta: usar una categoría permitida',
    'Aniq moslik yo‘q — ruxsat etilgan toifani tanlash',
  ],
  'tolvar.store.useCategory': ['Use category', 'Выбрать категорию', 'Интихоби категория', 'Usar categoría', 'Toifani tanlash'],
  'tolvar.store.moreCatalog': ['Next catalog page', 'Следующая страница каталога', 'Саҳифаи ояндаи феҳрист', 'Página siguiente del catálogo', 'Katalogning keyingi sahifasi'],
  'tolvar.store.name': ['Listing name', 'Название предложения', 'Номи пешниҳод', 'Nombre de la publicación', 'Taklif nomi'],
  'tolvar.store.description': ['Listing description', 'Описание предложения', 'Тавсифи пешниҳод', 'Descripción de la publicación', 'Taklif tavsifi'],
  'tolvar.store.variant': ['Variant / size / sort', 'Вариант / размер / сорт', 'Вариант / андоза / навъ', 'Variante / tamaño / tipo', 'Variant / o‘lcham / nav'],
  'tolvar.store.pack': ['Pack or quantity description', 'Фасовка или количество', 'Тавсифи баста ё миқдор', 'Presentación o cantidad', 'Qadoq yoki miqdor tavsifi'],
  'tolvar.store.stock': ['Optional stock quantity', 'Остаток, если знаете', 'Бақияи мол (ихтиёрӣ)', 'Existencias (opcional)', 'Qoldiq (ixtiyoriy)'],
  'tolvar.store.backListings': ['Back to my listings', 'К моим предложениям', 'Ба пешниҳодҳои ман', 'Volver a mis publicaciones', 'Takliflarimga qaytish'],
  'tolvar.store.stock.UNKNOWN': ['Stock not specified', 'Остаток не указан', 'Бақия нишон дода нашудааст', 'Existencias sin indicar', 'Qoldiq ko‘rsatilmagan'],
  'tolvar.store.stock.LOW': ['Low stock confidence', 'Точность остатка: низкая', 'Эътимод ба бақия паст', 'Precisión de las existencias: baja', 'Qoldiq aniqligi past'],
  'tolvar.store.stock.MEDIUM': ['Medium stock confidence', 'Точность остатка: средняя', 'Эътимод ба бақия миёна', 'Precisión de las existencias: media', 'Qoldiq aniqligi o‘rtacha'],
  'tolvar.store.stock.HIGH': ['High stock confidence', 'Точность остатка: высокая', 'Эътимод ба бақия баланд', 'Precisión de las existencias: alta', 'Qoldiq aniqligi yuqori'],

  // Daily refresh, photos and whether it can be ordered
  'tolvar.store.today': ['Today’s refresh checklist', 'Что обновить сегодня', 'Рӯйхати навсозии имрӯз', 'Qué actualizar hoy', 'Bugun yangilanadiganlar'],
  'tolvar.store.freshnessHelp': [
    'Photo, price, availability, batch and expiry are independent. Marking available does not renew an old photo. Server decides active today.',
    'Фото, цена, наличие, партия и срок годности обновляются отдельно. Отметка о наличии не обновляет старое фото. Активно ли предложение сегодня, решает сервер.',
    'Акс, нарх, мавҷудият, партия ва муҳлати истифода аз ҳам ҷудоанд. Қайди мавҷудият акси кӯҳнаро нав намекунад. Имрӯз фаъол будани пешниҳодро сервер муайян мекунад.',
    'La foto, el precio, la disponibilidad, el lote y el vencimiento son independientes. Marcar disponible no renueva una foto vieja. El servidor decide si la publicación está activa hoy.',
    'Foto, narx, mavjudlik, partiya va yaroqlilik muddati bir-biriga bog‘liq emas. Mavjud deb belgilash eski fotoni yangilamaydi. Taklif bugun faol yoki faol emasligini server belgilaydi.',
  ],
  'tolvar.store.addSupplemental': ['Add another photo', 'Добавить ещё фото', 'Иловаи акси дигар', 'Agregar otra foto', 'Yana foto qo‘shish'],
  'tolvar.store.additionalPhoto': ['Additional photo', 'Дополнительное фото', 'Акси иловагӣ', 'Foto adicional', 'Qo‘shimcha foto'],
  'tolvar.store.removePhoto': ['Remove photo', 'Удалить фото', 'Нест кардани акси', 'Quitar foto', 'O‘chirish: foto'],
  'tolvar.store.orderable': ['Can be ordered now', 'Сейчас можно заказать', 'Ҳоло фармоиш додан мумкин', 'Se puede pedir ahora', 'Hozir buyurtma berish mumkin'],
  'tolvar.store.notOrderable': [
    'Not currently orderable — check required actions',
    'Сейчас заказать нельзя — проверьте, что нужно сделать',
    'Ҳоло фармоиш додан мумкин нест — амалҳои лозимиро санҷед',
    'No se puede pedir ahora: revisa las acciones necesarias',
    'Hozir buyurtma berib bo‘lmaydi — kerakli amallarni tekshiring',
  ],

  // Moderation and what the seller can do with an offer
  'tolvar.store.moderationHelp': [
    'A restriction or report is reviewed evidence. Correct the listing and request review; it is not an automatic finding of guilt.',
    'Ограничение или жалоба ещё не значат, что вы виноваты: сведения проверяются. Исправьте предложение и запросите проверку.',
    'Маҳдудият ё шикоят маълумотест, ки санҷида мешавад. Пешниҳодро ислоҳ кунед ва санҷиш дархост намоед; ин худ аз худ айбдоркунӣ нест.',
    'Una restricción o un reporte es información revisada. Corrige la publicación y pide una revisión; no significa automáticamente que seas culpable.',
    'Cheklov yoki shikoyat — tekshiriladigan ma’lumot. Taklifni tuzating va tekshiruv so‘rang; bu aybdor deb topildingiz degani emas.',
  ],
  'tolvar.store.action.PUBLISHED': ['Publish / restore', 'Опубликовать / вернуть', 'Нашр / барқарор кардан', 'Publicar / restaurar', 'E’lon qilish / tiklash'],
  'tolvar.store.action.PAUSED': ['Pause listing', 'Приостановить', 'Боздоштани пешниҳод', 'Pausar publicación', 'Taklifni to‘xtatib turish'],
  'tolvar.store.action.ARCHIVED': ['Archive listing', 'В архив', 'Ба бойгонӣ', 'Archivar publicación', 'Taklifni arxivlash'],
  'tolvar.store.action.UNPUBLISHED': ['Keep as draft', 'Вернуть в черновики', 'Ба сиёҳнавис баргардондан', 'Volver a borrador', 'Qoralamaga qaytarish'],
  'tolvar.store.duplicate': ['Duplicate listing', 'Создать копию', 'Нусхабардорӣ', 'Duplicar publicación', 'Taklif nusxasini yaratish'],
  'tolvar.store.resubmit': ['Submit correction for review', 'Отправить исправление на проверку', 'Фиристодани ислоҳ ба санҷиш', 'Enviar corrección a revisión', 'Tuzatishni tekshiruvga yuborish'],
  'tolvar.store.history': ['Listing history', 'История предложения', 'Таърихи пешниҳод', 'Historial de la publicación', 'Taklif tarixi'],

  // The venue and the ways to pay there
  'tolvar.store.myVenue': ['My Venue / branch map', 'Моя точка', 'Нуқтаи ман', 'Mi punto', 'Mening nuqtam'],
  'tolvar.store.viewAsBuyer': ['View as buyer', 'Посмотреть как покупатель', 'Дидан ҳамчун харидор', 'Ver como comprador', 'Xaridor sifatida ko‘rish'],
  'tolvar.store.fulfillmentHours': ['Fulfillment hours', 'Часы подготовки заказов', 'Соатҳои омодасозии фармоиш', 'Horario de preparación de pedidos', 'Buyurtma tayyorlash soatlari'],
  'tolvar.store.access': ['Entrance / access instructions', 'Вход и как пройти', 'Даромадгоҳ ва роҳи расидан', 'Entrada e indicaciones de acceso', 'Kirish joyi va yo‘l ko‘rsatmasi'],
  'tolvar.store.publicPayment': ['Public payment capabilities', 'Способы оплаты для покупателей', 'Тарзҳои пардохт барои харидорон', 'Formas de pago públicas', 'Xaridorlar uchun to‘lov usullari'],
  'tolvar.store.paymentHelp': [
    'These public badges do not reveal recipient details. Venue POS is information only, not ZUNA card processing. Cash pickup does not guarantee cash at delivery.',
    'Эти отметки видят все, но данных получателя в них нет. Терминал в точке указан для сведения: ZUNA не принимает карты. Оплата наличными при получении в точке не означает оплату наличными при доставке.',
    'Ин нишонаҳоро ҳама мебинанд, аммо онҳо маълумоти қабулкунандаи пардохтро ошкор намекунанд. Терминали нуқта танҳо барои маълумот аст: ZUNA кортҳои бонкиро қабул намекунад. Пули нақд дар нуқта маънои пули нақд ҳангоми расониданро надорад.',
    'Estas etiquetas públicas no revelan datos del beneficiario del pago. La terminal del punto es solo informativa: ZUNA no procesa tarjetas. Pagar en efectivo al retirar no garantiza el pago en efectivo en la entrega.',
    'Bu ochiq belgilar pul oluvchi ma’lumotlarini ko‘rsatmaydi. Nuqtadagi terminal faqat ma’lumot uchun: ZUNA karta to‘lovini o‘tkazmaydi. Olib ketishda naqd to‘lov yetkazishda ham naqd to‘lash mumkin degani emas.',
  ],
  'tolvar.store.paymentSetup': ['Declare physical payment capabilities', 'Указать способы оплаты на месте', 'Нишон додани тарзҳои пардохт дар ҷой', 'Indicar formas de pago en el punto', 'Joyidagi to‘lov usullarini ko‘rsatish'],
  'tolvar.store.paymentReview': [
    'Current policy decides which declarations need review. Phone transfer also needs a current authorized recipient. A toggle never proves a bank account.',
    'Какие способы нужно проверять, решают текущие правила. Для перевода по номеру телефона нужен ещё и действующий уполномоченный получатель. Переключатель не доказывает, что банковский счёт есть.',
    'Кадом тарзҳо санҷиш мехоҳанд, қоидаҳои ҷорӣ муайян мекунанд. Барои интиқол бо телефон қабулкунандаи ваколатдори амалкунанда низ лозим аст. Тугма мавҷудияти ҳисоби бонкиро исбот намекунад.',
    'Las reglas vigentes definen qué formas de pago requieren revisión. La transferencia por teléfono también necesita un beneficiario autorizado vigente. Activar una opción no prueba que exista una cuenta bancaria.',
    'Qaysi usullar tekshirilishini amaldagi qoidalar belgilaydi. Telefon orqali o‘tkazma uchun amaldagi vakolatli oluvchi ham kerak. Belgini yoqish bank hisobi borligini isbotlamaydi.',
  ],
  'tolvar.store.capability.cash_at_pickup': ['Cash at physical pickup', 'Наличные при получении в точке', 'Пули нақд ҳангоми гирифтан дар нуқта', 'Pago en efectivo al retirar el pedido', 'Olib ketishda naqd pul'],
  'tolvar.store.capability.phone_transfer': ['Participant phone transfer', 'Перевод участнику по номеру телефона', 'Интиқол ба иштирокчӣ бо телефон', 'Transferencia por teléfono al participante', 'Ishtirokchiga telefon orqali o‘tkazma'],
  'tolvar.store.capability.external_pos': ['External card / POS at Venue', 'Карта / терминал в точке', 'Корт / терминал дар нуқта', 'Tarjeta / terminal en el punto', 'Nuqtada karta / terminal'],
  'tolvar.store.saveCapabilities': ['Save payment declaration', 'Сохранить способы оплаты', 'Сабти тарзҳои пардохт', 'Guardar formas de pago', 'To‘lov usullarini saqlash'],

  // Correcting the public address and pickup details
  'tolvar.store.proposeCorrection': ['Propose location / pickup correction', 'Исправить место или условия получения', 'Ислоҳи ҷой ё тарзи гирифтан', 'Corregir lugar o retiro', 'Joy yoki olib ketish ma’lumotini tuzatish'],
  'tolvar.store.correctionHelp': [
    'A proposal needs governed review and publication. It never moves the verified branch or rewrites existing Orders. Enter only fields you want corrected.',
    'Исправление должны проверить и опубликовать. Оно не переносит проверенный филиал и не меняет уже принятые заказы. Заполните только то, что нужно исправить.',
    'Ислоҳ бояд санҷида ва нашр шавад. Он филиали санҷидашударо намекӯчонад ва фармоишҳои мавҷударо тағйир намедиҳад. Танҳо он чиро пур кунед, ки ислоҳ мехоҳад.',
    'La corrección debe revisarse y publicarse. Nunca mueve la sucursal verificada ni cambia los pedidos existentes. Completa solo los campos que quieras corregir.',
    'Tuzatish tekshirilishi va e’lon qilinishi kerak. U tekshirilgan filialni ko‘chirmaydi va mavjud buyurtmalarni o‘zgartirmaydi. Faqat tuzatmoqchi bo‘lgan maydonlarni to‘ldiring.',
  ],
  'tolvar.store.correction.address': ['Proposed public address', 'Новый адрес для покупателей', 'Суроғаи нави оммавӣ', 'Nueva dirección pública', 'Xaridorlarga ko‘rinadigan yangi manzil'],
  'tolvar.store.correction.latitude': ['Proposed latitude', 'Новая широта', 'Арзи нави ҷуғрофӣ', 'Nueva latitud', 'Yangi kenglik'],
  'tolvar.store.correction.longitude': ['Proposed longitude', 'Новая долгота', 'Тӯли нави ҷуғрофӣ', 'Nueva longitud', 'Yangi uzunlik'],
  'tolvar.store.correction.access_facts': ['Proposed entrance / access', 'Новое описание входа', 'Тавсифи нави даромадгоҳ', 'Nueva entrada o acceso', 'Yangi kirish tavsifi'],
  'tolvar.store.correction.pickup_instructions': ['Proposed pickup instructions', 'Новые указания для получения', 'Дастури нави гирифтан', 'Nuevas instrucciones de retiro', 'Olib ketish bo‘yicha yangi ko‘rsatma'],
  'tolvar.store.submitCorrection': ['Submit proposal', 'Отправить исправление', 'Фиристодани ислоҳ', 'Enviar corrección', 'Tuzatishni yuborish'],
  'tolvar.store.correctionPending': [
    'Saved for review. Current public facts remain unchanged.',
    'Сохранено для проверки. Опубликованные данные пока не изменились.',
    'Барои санҷиш сабт шуд. Маълумоти нашршуда ҳоло бетағйир аст.',
    'Guardado para revisión. Los datos públicos actuales no cambian.',
    'Tekshiruv uchun saqlandi. Joriy ochiq ma’lumotlar o‘zgarmadi.',
  ],
  'tolvar.store.correctionReason': ['Review reason', 'Причина проверки', 'Сабаби санҷиш', 'Motivo de la revisión', 'Tekshiruv sababi'],

  // The photo just taken
  'tolvar.cameraPreview': ['Captured photo preview', 'Снятое фото', 'Акси гирифташуда', 'Vista previa de la foto', 'Olingan foto'],
  'tolvar.cameraPreviewHelp': [
    'Check the current photo before confirming. Retake if needed.',
    'Проверьте фото, прежде чем подтвердить. Если нужно, снимите ещё раз.',
    'Пеш аз тасдиқ аксро санҷед. Агар лозим бошад, аз нав гиред.',
    'Revisa la foto antes de confirmar. Si hace falta, toma otra.',
    'Tasdiqlashdan oldin fotoni tekshiring. Kerak bo‘lsa, qayta oling.',
  ],
  'tolvar.confirmPhoto': ['Confirm this photo', 'Подтвердить фото', 'Тасдиқи акс', 'Confirmar foto', 'Fotoni tasdiqlash'],
  'tolvar.retakePhoto': ['Retake photo', 'Снять ещё раз', 'Аз нав гирифтан', 'Tomar otra foto', 'Qayta olish'],

  // A product’s photo
  'tolvar.photo.placeholder': ['Product photo unavailable', 'Фото товара недоступно', 'Акси мол дастнорас аст', 'Foto del producto no disponible', 'Mahsulot fotosi mavjud emas'],
  'tolvar.photo.failed': [
    'The photo could not be loaded or is no longer current.',
    'Фото не загрузилось или уже неактуально.',
    'Акс бор нашуд ё кӯҳна шудааст.',
    'La foto no se pudo cargar o ya no está vigente.',
    'Foto yuklanmadi yoki eskirgan.',
  ],
  'tolvar.photo.retry': ['Retry photo', 'Загрузить фото снова', 'Аз нав бор кардани акс', 'Reintentar foto', 'Fotoni qayta yuklash'],
  'tolvar.partner.staffFinancing': [
    'The partner arranges and pays its own staff. This does not add a Buyer KARVO fee or ZUNA payroll.',
    'Партнёр сам нанимает сотрудников и платит им. К заказу покупателя это не добавляет плату Tolvar Boy, а ZUNA не платит им зарплату.',
    'Шарик кормандони худро худаш таъмин мекунад ва музд медиҳад. Ин ба харидор ҳаққи хизмати Tolvar Boy ва ба ZUNA музди корро илова намекунад.',
    'El socio organiza y paga a su propio personal. Por eso no se le cobra al comprador una tarifa de Tolvar Boy, y ZUNA no paga esos sueldos.',
    'Hamkor o‘z xodimlarini o‘zi yollaydi va ularga haq to‘laydi. Bu xaridorga Tolvar Boy haqini yoki ZUNA zimmasiga maoshni qo‘shmaydi.',
  ],
} satisfies Record<string, Texts>;
