/*
 * Holds the wording about collecting goods, in two tables that `copy` turns into lookups, each
 * called with a language and a row's name, as in `consolidatedText(language, 'manifest')`. A row
 * is a tuple of five texts, written here in the order English, Russian, Tajik, Spanish, Uzbek, and
 * only its place in the tuple tells which language a text is in. The first table also gives its
 * row names as a type and is what the coverage check goes through; the second is built in place
 * and has neither. Both lookups are made once, when the module loads.
 */
import { copy, languages, type Texts, textIn } from '../../base/texts';

/**
 * `satisfies` checks each row against `Texts` but keeps the names of the rows as they are written.
 * With a plain annotation `Record<string, Texts>` the names would widen to any string, and a
 * misspelt one would still compile. The texts have no gaps to fill in, so figures are part of the
 * wording: the three of `trustLimit` and the 10% of `legacyRate` stand in all five languages and
 * have to be changed in each of them together. `minimumFee` and `searchLimit` read on into an
 * amount that the texts themselves don't contain.
 */
const rows = {
  trusted: ['My trusted Tolvar Boy', 'Мои доверенные Tolvar Boy', 'Tolvar Boy-ҳои боваринок', 'Mis Tolvar Boy de confianza', 'Ishonchli Tolvar Boylarim'],
  empty: ['No trusted Tolvar Boy for this market yet', 'На этом рынке у вас пока нет доверенного Tolvar Boy', 'Дар ин бозор шумо ҳоло Tolvar Boy-и боваринок надоред', 'Aún no tienes un Tolvar Boy de confianza en este mercado', 'Bu bozorda hali ishonchli Tolvar Boy yo‘q'],
  free: ['Available', 'Свободен', 'Озод', 'Disponible', 'Bo‘sh'],
  busy: ['Busy', 'Занят', 'Банд', 'Ocupado', 'Band'],
  unavailable: ['Unavailable', 'Сейчас не работает', 'Ҳоло кор намекунад', 'No disponible', 'Hozir ishlamayapti'],
  remove: ['Remove from trusted', 'Убрать из доверенных', 'Хориҷ аз боваринокҳо', 'Quitar de los de confianza', 'Ishonchlilardan olib tashlash'],
  general: ['Find a Tolvar Boy', 'Найти Tolvar Boy', 'Ёфтани Tolvar Boy', 'Buscar un Tolvar Boy', 'Tolvar Boy topish'],
  personal: ['Send personal offer', 'Предложить работу лично', 'Пешниҳоди шахсии кор', 'Enviar oferta personal', 'Shaxsan taklif yuborish'],
  fallback: ['If trusted executors are unavailable, search the general pool', 'Если доверенные не смогут, искать среди всех', 'Агар боваринокҳо натавонанд, аз байни ҳама ҷустан', 'Si los de confianza no pueden, buscar entre todos', 'Ishonchlilar ololmasa, hammaning orasidan qidirish'],
  consent: ['I agree to these service limits', 'Согласие с этими пределами', 'Ман ба ин ҳадҳо розиям', 'Acepto estos límites del servicio', 'Shu xizmat chegaralariga roziman'],
  maximum: ['Maximum service cost', 'Наибольшая плата за услугу', 'Ҳадди аксари ҳаққи хизмат', 'Tarifa máxima del servicio', 'Xizmat haqining yuqori chegarasi'],
  search: ['Search in progress', 'Идёт поиск', 'Ҷустуҷӯ идома дорад', 'Buscando', 'Qidirilmoqda'],
  waiting: ['Choose another trusted Tolvar Boy', 'Выбрать другого доверенного Tolvar Boy', 'Интихоби Tolvar Boy-и бовариноки дигар', 'Elegir otro Tolvar Boy de confianza', 'Boshqa ishonchli Tolvar Boyni tanlash'],
  none: ['No eligible executor now', 'Сейчас некому взять эту работу', 'Ҳоло касе нест, ки ин корро гирад', 'Ahora nadie puede tomar este trabajo', 'Hozir bu ishni oladigan odam yo‘q'],
  review: ['Review this collection', 'Оценить сбор товаров', 'Баҳо додан ба ҷамъоварӣ', 'Calificar la recolección', 'Yig‘ishni baholash'],
  rating: ['Rating', 'Оценка', 'Баҳо', 'Calificación', 'Baho'],
  comment: ['Review (optional)', 'Отзыв (необязательно)', 'Тақриз (ихтиёрӣ)', 'Reseña (opcional)', 'Sharh (ixtiyoriy)'],
  save: ['Save review', 'Сохранить отзыв', 'Сабти тақриз', 'Guardar reseña', 'Sharhni saqlash'],
  add: ['Add to trusted', 'Добавить в доверенные', 'Ба боваринокҳо илова кардан', 'Agregar a los de confianza', 'Ishonchlilarga qo‘shish'],
  replace: ['Replace this trusted Tolvar Boy', 'Заменить этого доверенного Tolvar Boy', 'Иваз кардани ин Tolvar Boy-и боваринок', 'Reemplazar a este Tolvar Boy de confianza', 'Shu ishonchli Tolvar Boyni almashtirish'],
  trustSeparate: ['A review does not add the executor to trusted', 'Отзыв не добавляет Tolvar Boy в доверенные', 'Тақриз Tolvar Boy-ро ба боваринокҳо илова намекунад', 'Una reseña no agrega al Tolvar Boy a los de confianza', 'Sharh Tolvar Boyni ishonchlilarga qo‘shmaydi'],
  required: ['After a completed order you can review the collection and add its Tolvar Boy to trusted', 'После завершённого заказа можно оценить сбор и добавить Tolvar Boy в доверенные', 'Пас аз анҷоми фармоиш ба ҷамъоварӣ баҳо додан ва Tolvar Boy-ро ба боваринокҳо илова кардан мумкин аст', 'Cuando termine el pedido podrás calificar la recolección y agregar a su Tolvar Boy a los de confianza', 'Buyurtma yakunlangach, yig‘ishni baholash va Tolvar Boyni ishonchlilarga qo‘shish mumkin'],
  manifest: ['Items and packages', 'Товары и посылки', 'Молҳо ва бастаҳо', 'Productos y paquetes', 'Mahsulotlar va paketlar'],
  source: ['Prepared quantity', 'Подготовлено', 'Омода шуд', 'Cantidad preparada', 'Tayyorlangan miqdor'],
  unknown: ['Not known yet', 'Пока неизвестно', 'Ҳоло маълум нест', 'Aún no se sabe', 'Hali noma’lum'],
  item: ['Item check', 'Проверка товара', 'Санҷиши мол', 'Revisión del producto', 'Mahsulot tekshiruvi'],
  inspect: ['Personally checked the contents', 'Содержимое проверено лично', 'Ман дарунашро худам санҷидам', 'Revisé el contenido en persona', 'Ichini o‘zim tekshirdim'],
  sealed: ['Intact sealed package, checked against the manifest', 'Посылка цела, пломба и список сверены', 'Баста солим аст, мӯҳр ва рӯйхат санҷида шуд', 'Paquete sellado e intacto, revisado con la lista', 'Paket butun, plomba va ro‘yxat solishtirildi'],
  notWeighed: ['Contents checked, not reweighed', 'Содержимое проверено, заново не взвешено', 'Дарунаш санҷида шуд, аз нав баркашида нашуд', 'Contenido revisado, sin volver a pesar', 'Ichi tekshirildi, qayta tortilmadi'],
  seal: ['The seal is intact', 'Пломба цела', 'Мӯҳр солим аст', 'El sello está intacto', 'Plomba butun'],
  measured: ['Measured quantity (optional)', 'Измеренное количество (необязательно)', 'Миқдори ченшуда (ихтиёрӣ)', 'Cantidad medida (opcional)', 'O‘lchangan miqdor (ixtiyoriy)'],
  accept: ['Confirm this item', 'Подтвердить товар', 'Тасдиқи ин мол', 'Confirmar este producto', 'Shu mahsulotni tasdiqlash'],
  refuse: ['Refused', 'Отказ', 'Рад шуд', 'Rechazado', 'Rad etildi'],
  check: ['Needs checking', 'Нужна проверка', 'Санҷидан лозим аст', 'Hay que revisarlo', 'Tekshirish kerak'],
  difference: ['Discrepancy', 'Расхождение', 'Фарқ', 'Diferencia', 'Farq'],
  checked: ['Item confirmed', 'Товар подтверждён', 'Мол тасдиқ шуд', 'Producto confirmado', 'Mahsulot tasdiqlandi'],
  basis: ['How did you check this item?', 'Как проверен этот товар?', 'Ин молро чӣ тавр санҷидед?', '¿Cómo revisaste este producto?', 'Bu mahsulotni qanday tekshirdingiz?'],
  weight: ['A source quantity is not a Courier measurement', 'Количество от продавца курьер не измерял', 'Миқдори фурӯшандаро курйер чен накардааст', 'La cantidad del vendedor no la midió el repartidor', 'Sotuvchi bergan miqdorni kuryer o‘lchamagan'],
  eta: ['Road travel time to handoff', 'Время в дороге до передачи', 'Вақти роҳ то супоридан', 'Tiempo de viaje hasta la entrega', 'Topshirishgacha yo‘l vaqti'],
  retry: ['Try reading again', 'Загрузить ещё раз', 'Аз нав бор кардан', 'Volver a cargar', 'Qayta yuklash'],
  packages: ['Packages', 'Посылки', 'Бастаҳо', 'Paquetes', 'Paketlar'],
  trustLimit: ['Up to three trusted Tolvar Boy per market', 'Не больше трёх доверенных Tolvar Boy на рынок', 'Дар як бозор то се Tolvar Boy-и боваринок', 'Hasta tres Tolvar Boy de confianza por mercado', 'Har bir bozorda ko‘pi bilan uchta ishonchli Tolvar Boy'],
  all: ['Resolve every item before receiving the order', 'Решите по каждому товару, прежде чем принять заказ', 'Пеш аз гирифтани фармоиш дар бораи ҳар мол қарор диҳед', 'Decide sobre cada producto antes de recibir el pedido', 'Buyurtmani olishdan oldin har bir mahsulot bo‘yicha qaror qiling'],
  feedback: ['Feedback and trust', 'Отзывы и доверие', 'Тақриз ва боварӣ', 'Reseñas y confianza', 'Sharh va ishonch'],
  dispatch: ['Choose an executor', 'Выбрать Tolvar Boy', 'Интихоби Tolvar Boy', 'Elegir un Tolvar Boy', 'Tolvar Boy tanlash'],
  optionalCollection: ['Choose a Tolvar Boy to collect these goods', 'Выберите, кто из Tolvar Boy соберёт эти товары', 'Tolvar Boy-ро интихоб кунед, ки ин молҳоро ҷамъ кунад', 'Elige un Tolvar Boy que reúna estos productos', 'Shu mahsulotlarni yig‘adigan Tolvar Boyni tanlang'],
  minimumFee: ['Collection from', 'За сбор товаров, не меньше', 'Барои ҷамъоварӣ, на камтар аз', 'Recolección desde', 'Yig‘ish, kamida'],
  legacyRate: ['10% of the collected goods value', '10 % стоимости собранных товаров', '10 % арзиши молҳои ҷамъшуда', '10 % del total de los productos reunidos', 'Yig‘ilgan mahsulotlar narxining 10 %'],
  searchLimit: ['Item search up to', 'За поиск товара, не больше', 'Барои ҷустуҷӯи мол, на зиёда аз', 'Búsqueda del producto hasta', 'Mahsulotni qidirish, ko‘pi bilan'],
} satisfies Record<string, Texts>;

/**
 * The union of the row names, from `'trusted'` down to `'searchLimit'`, is taken from the table
 * itself, so there is no second list to keep in step. When a row is renamed, the old name becomes
 * a type error wherever it is still used as a `RunnerWord`. The names of the second table don't
 * belong to it: `'taken'` is no `RunnerWord`, and `'waiting'` is one only because the first table
 * has a row of that name too.
 */
export type RunnerWord = keyof typeof rows;

/** What buyers and market runners read about collecting goods. */
export const consolidatedText = copy(rows);

/**
 * Goes through the languages and, within each, through all rows of the first table, and stops at
 * the first one for which `textIn` gives nothing: a single gap makes the whole answer false,
 * without telling which row or language it was. Only the presence of a text counts. A Spanish and
 * an Uzbek text that have changed places in their tuple still give true, so the order has to be
 * checked by eye. The rows of the second table aren't looked at.
 */
export const consolidatedLocaleCoverage = (): boolean =>
  languages.every(language => Object.values(rows).every(texts => textIn(texts, language)));

/**
 * `waiting` is a row of both tables and means different things: here an offer is out and nobody
 * has taken the job yet, there the buyer is invited to choose another trusted one. Both lookups
 * accept the name, so the compiler won't notice when a caller takes the wrong one. The texts
 * follow the sense, not the words: `first` speaks of the first available worker in English and of
 * offering to everybody at once in Russian and Tajik. `firstHelp` joins the two: all who are
 * eligible and free get the offer, and one of them gets the job.
 */
export const multiKarvoText = copy({
  taken: ['Another worker has already accepted this job', 'Эту работу уже взял другой Tolvar Boy', 'Ин корро аллакай Tolvar Boy-и дигар гирифтааст', 'Otro Tolvar Boy ya tomó este trabajo', 'Bu ishni boshqa Tolvar Boy olib bo‘ldi'],
  first: ['First available worker', 'Предложить всем сразу', 'Ба ҳама пешниҳод кардан', 'El primero disponible', 'Birinchi bo‘sh Tolvar Boy'],
  firstHelp: ['Eligible available Tolvar Boys receive the offer. Only one can take the job.', 'Предложение получат все подходящие свободные Tolvar Boy. Взять работу сможет только один.', 'Пешниҳодро ҳамаи Tolvar Boy-ҳои озоду мувофиқ мегиранд. Корро танҳо як нафар гирифта метавонад.', 'La oferta llega a todos los Tolvar Boy disponibles que cumplen. Solo uno puede tomar el trabajo.', 'Taklif barcha mos bo‘sh Tolvar Boylarga boradi. Ishni faqat bittasi olishi mumkin.'],
  waiting: ['Waiting for a worker', 'Ждём, кто возьмёт работу', 'Интизорем, ки корро кӣ мегирад', 'Esperando respuesta', 'Javob kutilmoqda'],
});
