/*
 * Supplies wording that takes the place of the marketplace's for the keys listed here. The rows
 * become a catalogue, which stands ahead of `marketplaceCatalogue` in the exported list; the
 * lookup in language.tsx walks such a list and stops at the first text that isn't empty. So
 * 'tolvar.business.logout' in Spanish reads 'Cerrar sesión' without the second catalogue being
 * asked, while a key that has no row here goes on to it. The list is built once on loading, so a
 * provider given it gets the same array at every render and has no cause to rebuild its lookup.
 */
import { catalogue, type Texts } from '../../base/texts';
import { marketplaceCatalogue } from '../../catalogue';

/**
 * Position alone decides the language: English, Russian, Tajik, Latin American Spanish, Uzbek. Two
 * words swapped within a row still compile and show up in the wrong language. `satisfies` checks
 * each row against `Texts` yet keeps the literal keys; a type annotation in its place would widen
 * them to `string`, and `PlainerKey` would then accept any text. Taking a row out doesn't blank
 * the screen: the lookup goes on to the marketplace catalogue, and shows the key itself if that
 * has no text either.
 */
const rows = {
  'tolvar.store.periodStart': ['Period starts', 'Начало периода', 'Оғози давра', 'Inicio del período', 'Davr boshlanishi'],
  'tolvar.store.periodEnd': ['Period ends', 'Конец периода', 'Анҷоми давра', 'Fin del período', 'Davr tugashi'],
  'tolvar.store.buyerPreview': ['As buyers see it', 'Как видят покупатели', 'Тавре ки харидорон мебинанд', 'Como lo ven los compradores', 'Xaridorga ko‘rinishi'],
  'tolvar.store.ownership': [
    'Manage offers for the selected point.',
    'Управляйте предложениями выбранной точки.',
    'Пешниҳодҳои нуқтаи интихобшударо идора кунед.',
    'Gestiona las publicaciones del punto elegido.',
    'Tanlangan nuqta takliflarini boshqaring.',
  ],
  'tolvar.store.subscriptionRule': [
    'The period price depends on published cards, including paused and sold-out cards.',
    'Цена за период зависит от опубликованных карточек, включая приостановленные и распроданные.',
    'Нархи давра аз кортҳои нашршудаи мол вобаста аст, аз ҷумла аз кортҳои боздошташуда ва тамомшуда.',
    'El precio del período depende de las fichas publicadas, incluidas las que están en pausa y las agotadas.',
    'Davr narxi e’lon qilingan kartochkalarga bog‘liq; to‘xtatib turilgan va tugaganlari ham hisoblanadi.',
  ],
  'tolvar.store.syntheticSubscription': [
    'DEMO subscription. No real payment.',
    'Подписка DEMO. Настоящей оплаты нет.',
    'Обунаи DEMO. Пардохти воқеӣ нест.',
    'Suscripción DEMO. Sin pago real.',
    'DEMO obuna. Haqiqiy to‘lov yo‘q.',
  ],
  'tolvar.store.supplementalHelp': [
    'Illustration only; it does not confirm current stock or freshness.',
    'Только для показа: не подтверждает ни наличие, ни свежесть.',
    'Танҳо барои намоиш: мавҷуд ё тару тоза будани молро тасдиқ намекунад.',
    'Solo ilustrativa: no confirma las existencias ni la frescura.',
    'Faqat ko‘rsatish uchun: mahsulot borligini yoki yangiligini tasdiqlamaydi.',
  ],
  'tolvar.business.exactAuthority': [
    'Available actions depend on your current access.',
    'Доступные действия зависят от ваших текущих прав.',
    'Амалҳои дастрас аз ҳуқуқҳои ҷории шумо вобастаанд.',
    'Las acciones disponibles dependen de tus permisos actuales.',
    'Mavjud amallar joriy huquqlaringizga bog‘liq.',
  ],
  'tolvar.business.subscriptionHelp': [
    'After the grace period, new offers are blocked; accepted work and refunds remain available.',
    'После льготного периода новые предложения блокируются; принятая работа и возвраты остаются доступны.',
    'Пас аз давраи имтиёзнок пешниҳодҳои нав баста мешаванд; кори қабулшуда ва баргардонидани маблағ дастрас мемонанд.',
    'Después del período de gracia se bloquean las ofertas de trabajo nuevas; el trabajo aceptado y los reembolsos siguen disponibles.',
    'Imtiyozli davrdan keyin yangi takliflar bloklanadi; qabul qilingan ish va pul qaytarish ochiq qoladi.',
  ],
  'tolvar.business.logout': ['Sign out', 'Выйти', 'Баромадан', 'Cerrar sesión', 'Chiqish'],
  'tolvar.businessSetup': ['Business and locations', 'Новый бизнес', 'Бизнеси нав', 'Nuevo negocio', 'Yangi biznes'],
  'tolvar.pointReviewBoundary': [
    'Business and location changes need review. Report a missing or incorrect point for review.',
    'Изменения бизнеса и мест проходят проверку. Если точки нет или она указана неверно, сообщите об этом.',
    'Тағйироти бизнес ва ҷойҳо санҷиш мехоҳанд. Агар нуқта набошад ё нодуруст бошад, хабар диҳед.',
    'Los cambios del negocio y de las ubicaciones necesitan revisión. Si falta un punto o está mal, avisa para que se revise.',
    'Biznes va joylardagi o‘zgarishlar tekshiruvdan o‘tadi. Nuqta yo‘q yoki noto‘g‘ri bo‘lsa, xabar bering.',
  ],
  'tolvar.staffScope.help': [
    'Access changes require personal acceptance again. Helpers prepare drafts; the authorized owner reviews and publishes. No employee subscription or payment is created.',
    'После изменения доступа сотрудник должен принять его заново. Помощники готовят черновики, проверяет и публикует их владелец. Подписка и оплата для сотрудника не создаются.',
    'Пас аз тағйири дастрасӣ корманд бояд онро аз нав қабул кунад. Ёрдамчиён сиёҳнавис тайёр мекунанд; соҳиби ваколатдор месанҷад ва нашр мекунад. Обуна ё пардохт барои корманд сохта намешавад.',
    'Los cambios de acceso requieren que la persona los acepte de nuevo. Los ayudantes preparan borradores; el dueño autorizado los revisa y publica. No se crea ninguna suscripción ni pago para el empleado.',
    'Ruxsat o‘zgarsa, xodim uni qaytadan qabul qilishi kerak. Yordamchilar qoralama tayyorlaydi; vakolatli egasi tekshiradi va e’lon qiladi. Xodim uchun obuna yoki to‘lov yaratilmaydi.',
  ],
  'tolvar.unknownResult': [
    'The result is not yet confirmed. Check the previous operation before repeating it.',
    'Результат ещё не подтверждён. Проверьте предыдущую операцию, прежде чем повторять её.',
    'Натиҷа ҳоло тасдиқ нашудааст. Пеш аз такрор амали қаблиро санҷед.',
    'El resultado aún no está confirmado. Revisa la operación anterior antes de repetirla.',
    'Natija hali tasdiqlanmagan. Takrorlashdan oldin avvalgi amalni tekshiring.',
  ],
  'tolvar.blockerReview': [
    'This action is unavailable. Refresh the data and check the requirements.',
    'Это действие недоступно. Обновите данные и проверьте требования.',
    'Ин амал дастнорас аст. Маълумотро нав кунед ва талаботро санҷед.',
    'Esta acción no está disponible. Actualiza los datos y revisa los requisitos.',
    'Bu amalni hozir bajarib bo‘lmaydi. Ma’lumotni yangilang va talablarni tekshiring.',
  ],
  'tolvar.location.timeFormat': ['Times are checked when saved.', 'Время проверяется при сохранении.', 'Вақт ҳангоми сабт санҷида мешавад.', 'Las horas se revisan al guardar.', 'Vaqt saqlash paytida tekshiriladi.'],
  'tolvar.asOf': ['Data as of', 'Данные на', 'Маълумот ба ҳолати', 'Datos al', 'Ma’lumot vaqti'],
  'tolvar.loadMore': ['Load more', 'Загрузить ещё', 'Боз нишон додан', 'Cargar más', 'Yana yuklash'],

  'import.locationRevision': ['Destination confirmation', 'Подтверждение места назначения', 'Тасдиқи ҷойи таъинот', 'Confirmación del destino', 'Joylanadigan joy tasdig‘i'],
  'import.decision.UPDATE': ['Update existing item', 'Обновить существующий товар', 'Нав кардани моли мавҷуда', 'Actualizar el producto existente', 'Mavjud mahsulotni yangilash'],
  'import.column.offer_revision': ['Offer version column', 'Версия предложения', 'Нусхаи пешниҳод', 'Versión de la publicación', 'Taklif versiyasi'],

  'labels.prepare': ['Prepare labels', 'Подготовить этикетки', 'Омода кардани тамғакоғазҳо', 'Preparar etiquetas', 'Yorliqlarni tayyorlash'],
  'labels.reprintSnapshot': ['Reprint saved labels', 'Напечатать сохранённые этикетки снова', 'Чопи дубораи тамғакоғазҳои сабтшуда', 'Reimprimir etiquetas guardadas', 'Saqlangan yorliqlarni qayta chop etish'],
  'labels.cutGuides': ['Cut guides', 'Линии отреза', 'Хатҳои буриш', 'Guías de corte', 'Kesish chiziqlari'],
  'labels.orientation': ['Orientation', 'Ориентация', 'Самти варақ', 'Orientación', 'Varaq yo‘nalishi'],
  'labels.shelfPrice': ['Shelf price', 'Цена на полке', 'Нарх дар раф', 'Precio en el estante', 'Javondagi narx'],
  'labels.noShelfPrice': ['Without a price', 'Без цены', 'Бе нарх', 'Sin precio', 'Narxsiz'],
  'labels.priceChoicesPartial': [
    'Only current permitted offers are shown.',
    'Показаны только текущие разрешённые предложения.',
    'Танҳо пешниҳодҳои ҷории иҷозатшуда нишон дода мешаванд.',
    'Solo se muestran las publicaciones vigentes permitidas.',
    'Faqat ruxsat berilgan joriy takliflar ko‘rsatiladi.',
  ],
  'labels.snapshotWarning': [
    'Review the saved label warnings before use.',
    'Перед использованием проверьте предупреждения к сохранённым этикеткам.',
    'Пеш аз истифода огоҳиҳои тамғакоғазҳои сабтшударо санҷед.',
    'Revisa las advertencias de las etiquetas guardadas antes de usarlas.',
    'Ishlatishdan oldin saqlangan yorliqlardagi ogohlantirishlarni tekshiring.',
  ],
  'labels.deliveryBlocked': [
    'This label file is unavailable. Review the current restrictions.',
    'Этот файл этикеток недоступен. Проверьте текущие ограничения.',
    'Ин файли тамғакоғазҳо дастнорас аст. Маҳдудиятҳои ҷориро санҷед.',
    'Este archivo de etiquetas no está disponible. Revisa las restricciones vigentes.',
    'Bu yorliqlar faylini ochib bo‘lmaydi. Joriy cheklovlarni tekshiring.',
  ],
  'labels.printRecovery': [
    'A previous system print job exists. Check its status before printing again.',
    'Предыдущее задание печати ещё есть в системе. Проверьте его состояние, прежде чем печатать снова.',
    'Дар система вазифаи қаблии чоп ҳаст. Пеш аз чопи дубора ҳолати онро санҷед.',
    'Ya hay un trabajo de impresión anterior en el sistema. Revisa su estado antes de volver a imprimir.',
    'Tizimda oldingi chop etish vazifasi bor. Qayta chop etishdan oldin uning holatini tekshiring.',
  ],
  'labels.forgetSystem': [
    'Remove the local print reference',
    'Удалить запись о печати с устройства',
    'Нест кардани сабти чоп аз дастгоҳ',
    'Quitar del dispositivo el registro de impresión',
    'Chop etish yozuvini qurilmadan o‘chirish',
  ],

  'st.peerBoundary': [
    'You see your records. Other employees’ payments require separate access.',
    'Вы видите свои записи. Для выплат других сотрудников нужен отдельный доступ.',
    'Шумо сабтҳои худро мебинед. Барои пардохтҳои кормандони дигар дастрасии алоҳида лозим аст.',
    'Ves tus registros. Para los pagos de otros empleados se necesita un permiso aparte.',
    'Siz o‘z yozuvlaringizni ko‘rasiz. Boshqa xodimlar to‘lovlari uchun alohida ruxsat kerak.',
  ],
  'mr.exportBoundary': [
    'The export covers this selection. More records may be available on following pages.',
    'Выгрузка содержит эту выборку. На следующих страницах могут быть ещё записи.',
    'Содирот ҳамин интихобро дар бар мегирад. Дар саҳифаҳои оянда шояд боз сабтҳо бошанд.',
    'La exportación incluye esta selección. Puede haber más registros en las páginas siguientes.',
    'Eksport shu tanlovni qamraydi. Keyingi sahifalarda yana yozuvlar bo‘lishi mumkin.',
  ],
  'mg.record': ['Record', 'Запись', 'Сабт', 'Registro', 'Yozuv'],
  'ops.moduleSettings': ['Mode and modules', 'Режим и модули', 'Ҳолат ва модулҳо', 'Modo y módulos', 'Rejim va modullar'],
  'biz.pointNotSelected': ['Not selected', 'Не выбрана', 'Интихоб нашудааст', 'Sin elegir', 'Tanlanmagan'],
  'biz.workspace': ['Workspace', 'Рабочее место', 'Ҷойи кор', 'Espacio de trabajo', 'Ish joyi'],
} satisfies Readonly<Record<string, Texts>>;

/**
 * Follows the rows by itself, and `TextKey` joins it to the marketplace's `Key`, so a new row such
 * as 'labels.cutGuides' can be passed to `t` at once. Renaming or removing a row makes typed calls
 * with the old key fail to compile, unless `Key` has it too. Keys built at run time and cast to
 * `TextKey` get no such check; a wrong one comes back from the lookup as its own text.
 */
export type PlainerKey = keyof typeof rows;

/** Plainer words for a business. Asked first, they stand before what later catalogues say under the same keys. */
export const BUSINESS_UI_TRANSLATIONS = catalogue(rows);

/** What `t` asks behind the sign-in, in this order. */
export const catalogues = [BUSINESS_UI_TRANSLATIONS, marketplaceCatalogue];
