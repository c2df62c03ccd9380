/*
 * Turns the codes, names and keys of the seller's pages into words. `businessCopy` is the base: it
 * answers with a text or with the key it was given, and most other functions end there.
 * `businessLabel` first passes a value through `businessName`, then looks it up; `stateText` asks
 * the general translations first and falls back to `businessLabel`. Interface keys and service
 * codes share one table, so a key added for a page also changes how `businessLabel` shows a value
 * of the same spelling. The date code relies on this table too: its issue names, such as
 * `timeGap`, are spelled like keys here.
 */
import { isUuid } from '../../base/ids';
import { copy, copyOrKey } from '../../base/texts';
import type { TextKey, Translate } from './language';

/** The text of a key, or the key itself when there is none. */
export const businessCopy = copyOrKey({
  back: ['Back', 'Назад', 'Бозгашт', 'Volver', 'Orqaga'],
  choose: ['Choose', 'Выбрать', 'Интихоб кардан', 'Elegir', 'Tanlash'],
  work: ['Work', 'Работа', 'Кор', 'Trabajo', 'Ish'],
  orders: ['Orders', 'Заказы', 'Фармоишҳо', 'Pedidos', 'Buyurtmalar'],
  tools: ['Tools', 'Учёт', 'Воситаҳо', 'Gestión', 'Vositalar'],
  profile: ['Profile', 'Профиль', 'Профил', 'Perfil', 'Profil'],

  // An offer as buyers see it
  buyerPreview: ['As buyers see it', 'Как видят покупатели', 'Тавре ки харидорон мебинанд', 'Como lo ven los compradores', 'Xaridorga ko‘rinishi'],
  unpublishedChanges: [
    'Unsaved or unpublished changes are not shown here.',
    'Несохранённые и неопубликованные изменения здесь не показаны.',
    'Тағйироти сабтнашуда ё нашрнашуда ин ҷо нишон дода намешавад.',
    'Aquí no se muestran los cambios sin guardar o sin publicar.',
    'Saqlanmagan yoki e’lon qilinmagan o‘zgarishlar bu yerda ko‘rinmaydi.',
  ],
  draftChanges: ['Unpublished changes', 'Неопубликованные изменения', 'Тағйироти нашрнашуда', 'Cambios sin publicar', 'E’lon qilinmagan o‘zgarishlar'],
  privateOnly: ['Only for you', 'Ваша запись', 'Сабти шумо', 'Tu registro', 'Sizning yozuvingiz'],
  privateDraft: ['Draft · only for you', 'Черновик · только для вас', 'Сиёҳнавис · танҳо барои шумо', 'Borrador · solo para ti', 'Qoralama · faqat siz uchun'],
  'preview.deferred': ['Public preview is not loaded yet.', 'Публичная карточка ещё не загружена.', 'Корти оммавии мол ҳоло бор нашудааст.', 'La ficha pública aún no se ha cargado.', 'Xaridor ko‘radigan kartochka hali yuklanmagan.'],
  'preview.loading': ['Loading public card…', 'Загружаем публичную карточку…', 'Корти оммавии мол бор мешавад…', 'Cargando la ficha pública…', 'Xaridor ko‘radigan kartochka yuklanmoqda…'],
  'preview.unpublished': [
    'Not published. Buyers cannot see this draft.',
    'Не опубликовано. Покупатели не видят этот черновик.',
    'Нашр нашудааст. Харидорон ин сиёҳнависро намебинанд.',
    'Sin publicar. Los compradores no ven este borrador.',
    'E’lon qilinmagan. Xaridorlar bu qoralamani ko‘rmaydi.',
  ],
  'preview.stale': ['Public card needs refreshing.', 'Публичную карточку нужно обновить.', 'Корти оммавии молро нав кардан лозим аст.', 'Hay que actualizar la ficha pública.', 'Xaridor ko‘radigan kartochkani yangilash kerak.'],
  'preview.unavailable': [
    'Cannot verify the public card. Your saved work is retained.',
    'Не удалось проверить публичную карточку. Сохранённая работа на месте.',
    'Корти оммавии молро санҷидан муяссар нашуд. Кори сабтшудаи шумо нигоҳ дошта шудааст.',
    'No se pudo verificar la ficha pública. Tu trabajo guardado se conserva.',
    'Xaridor ko‘radigan kartochkani tekshirib bo‘lmadi. Saqlangan ishingiz joyida.',
  ],

  accessChanged: [
    'Access changed. Check your account or select an allowed business.',
    'Доступ изменился. Проверьте аккаунт или выберите доступный вам бизнес.',
    'Дастрасӣ тағйир ёфт. Ҳисоби худро санҷед ё бизнеси иҷозатшударо интихоб кунед.',
    'El acceso cambió. Revisa tu cuenta o elige un negocio al que tengas acceso.',
    'Ruxsat o‘zgardi. Hisobingizni tekshiring yoki ruxsat berilgan biznesni tanlang.',
  ],

  // What became of a request
  prepared: ['Draft saved', 'Черновик сохранён', 'Сиёҳнавис сабт шуд', 'Borrador guardado', 'Qoralama saqlandi'],
  submitted: ['Sent for review', 'Отправлено на проверку', 'Ба санҷиш фиристода шуд', 'Enviado a revisión', 'Tekshiruvga yuborildi'],
  withdrawn: ['Request withdrawn', 'Отозвано', 'Дархост бозпас гирифта шуд', 'Solicitud retirada', 'So‘rov qaytarib olindi'],
  applied: ['Changes applied', 'Изменения применены', 'Тағйирот татбиқ шуд', 'Cambios aplicados', 'O‘zgarishlar qo‘llandi'],

  // Dates
  dateUnknown: ['Date unknown', 'Дата неизвестна', 'Сана номаълум', 'Fecha desconocida', 'Sana noma’lum'],
  timezoneUnknown: [
    'Operating time zone unknown; UTC shown',
    'Часовой пояс места неизвестен; показано время UTC',
    'Минтақаи вақти ҷой номаълум; вақти UTC нишон дода шудааст',
    'Zona horaria del lugar desconocida; se muestra UTC',
    'Joyning vaqt mintaqasi noma’lum; UTC ko‘rsatilgan',
  ],
  dateInput: ['Day.Month.Year', 'День.Месяц.Год', 'Рӯз.Моҳ.Сол', 'Día.Mes.Año', 'Kun.Oy.Yil'],
  timeInput: ['HH:mm', 'Часы:Минуты', 'Соат:Дақиқа', 'Hora:Minutos', 'Soat:Daqiqa'],
  instantInput: [
    'Day.Month.Year HH:mm:ss UTC',
    'День.Месяц.Год Часы:Минуты:Секунды UTC',
    'Рӯз.Моҳ.Сол Соат:Дақиқа:Сония UTC',
    'Día.Mes.Año Hora:Minutos:Segundos UTC',
    'Kun.Oy.Yil Soat:Daqiqa:Soniya UTC',
  ],
  localTime: ['Local time', 'Местное время', 'Вақти маҳаллӣ', 'Hora local', 'Mahalliy vaqt'],
  zoneRequired: [
    'Time zone is unconfirmed. Add UTC or an explicit offset; your input is retained.',
    'Часовой пояс не подтверждён. Добавьте UTC или смещение от UTC; введённое сохранено.',
    'Минтақаи вақт тасдиқ нашудааст. UTC ё фарқ аз UTC-ро илова кунед; навиштаатон нигоҳ дошта шуд.',
    'La zona horaria no está confirmada. Agrega UTC o la diferencia con UTC; lo que escribiste se conserva.',
    'Vaqt mintaqasi tasdiqlanmagan. UTC yoki UTC farqini qo‘shing; yozganingiz saqlanib turadi.',
  ],
  zoneUnknown: [
    'There is no such time zone. Write it like Asia/Dushanbe.',
    'Такого часового пояса нет. Напишите его так: Asia/Dushanbe.',
    'Чунин минтақаи вақт нест. Онро чунин нависед: Asia/Dushanbe.',
    'Esa zona horaria no existe. Escríbela así: Asia/Dushanbe.',
    'Bunday vaqt mintaqasi yo‘q. Uni shunday yozing: Asia/Dushanbe.',
  ],
  dateInvalid: ['Enter a valid date and time.', 'Введите правильные дату и время.', 'Сана ва вақти дурустро нависед.', 'Escribe una fecha y hora válidas.', 'To‘g‘ri sana va vaqtni kiriting.'],
  timeGap: [
    'This local time does not exist because the clocks change. Choose another time.',
    'Такого местного времени нет: в этот момент переводят часы. Выберите другое время.',
    'Ин вақти маҳаллӣ вуҷуд надорад, зеро соатҳо гузаронида мешаванд. Вақти дигарро интихоб кунед.',
    'Esta hora local no existe porque cambia el horario. Elige otra hora.',
    'Bunday mahalliy vaqt yo‘q, chunki soatlar suriladi. Boshqa vaqtni tanlang.',
  ],
  timeFold: [
    'This time occurs twice. Add the intended UTC offset.',
    'Это время наступает дважды. Добавьте нужное смещение от UTC.',
    'Ин вақт ду бор меояд. Фарқи лозимаро аз UTC илова кунед.',
    'Esta hora ocurre dos veces. Agrega la diferencia con UTC que corresponde.',
    'Bu vaqt ikki marta keladi. Kerakli UTC farqini qo‘shing.',
  ],

  record: ['Record', 'Запись', 'Сабт', 'Registro', 'Yozuv'],
  test: ['Test business', 'Тестовый бизнес', 'Бизнеси санҷишӣ', 'Negocio de prueba', 'Sinov biznesi'],

  // Codes of the service
  NOT_REVIEWED: ['Not reviewed yet', 'Ещё не проверено', 'Ҳоло санҷида нашудааст', 'Aún sin revisar', 'Hali tekshirilmagan'],
  UNDER_REVIEW: ['Under review', 'На проверке', 'Дар санҷиш', 'En revisión', 'Tekshiruvda'],
  APPROVED: ['Approved', 'Одобрено', 'Тасдиқ шуд', 'Aprobado', 'Tasdiqlangan'],
  REJECTED: ['Needs correction', 'Нужно исправить', 'Ислоҳ лозим аст', 'Necesita corrección', 'Tuzatish kerak'],
  SIMPLE: ['Simple mode', 'Простой режим', 'Реҷаи оддӣ', 'Modo simple', 'Oddiy rejim'],
  PROFESSIONAL: ['Professional mode', 'Профессиональный режим', 'Реҷаи касбӣ', 'Modo profesional', 'Professional rejim'],
  OWNER: ['Owner', 'Владелец', 'Соҳиб', 'Dueño', 'Egasi'],
  MANAGER: ['Manager', 'Управляющий', 'Мудир', 'Gerente', 'Boshqaruvchi'],
  STAFF: ['Employee', 'Сотрудник', 'Корманд', 'Empleado', 'Xodim'],
  SELLER: ['Seller', 'Продавец', 'Фурӯшанда', 'Vendedor', 'Sotuvchi'],
  CASHIER: ['Cashier', 'Кассир', 'Хазинадор', 'Cajero', 'Kassir'],
  HELPER: ['Assistant', 'Помощник', 'Ёрдамчӣ', 'Ayudante', 'Yordamchi'],
  VIEWER: ['Read only', 'Только просмотр', 'Танҳо хондан', 'Solo lectura', 'Faqat ko‘rish'],
  AVAILABLE: ['Available', 'Доступно', 'Дастрас', 'Disponible', 'Mavjud'],
  UNAVAILABLE: ['Unavailable', 'Недоступно', 'Дастнорас', 'No disponible', 'Mavjud emas'],
  SOLD_OUT: ['Sold out', 'Распродано', 'Тамом шуд', 'Agotado', 'Tugagan'],
  DRAFT: ['Draft', 'Черновик', 'Сиёҳнавис', 'Borrador', 'Qoralama'],
  UNPUBLISHED: ['Unpublished', 'Не опубликовано', 'Нашр нашудааст', 'Sin publicar', 'E’lon qilinmagan'],
  PUBLISHED: ['Published', 'Опубликовано', 'Нашр шуд', 'Publicado', 'E’lon qilingan'],
  PAUSED: ['Paused', 'Приостановлено', 'Боздошта шуд', 'En pausa', 'To‘xtatib turilgan'],
  ARCHIVED: ['Archived', 'В архиве', 'Дар бойгонӣ', 'Archivado', 'Arxivda'],
  ACTIVE: ['Active', 'Активно', 'Фаъол', 'Activo', 'Faol'],
  INVITED: ['Invitation sent', 'Приглашение отправлено', 'Даъват фиристода шуд', 'Invitación enviada', 'Taklifnoma yuborildi'],
  REVOKED: ['Access revoked', 'Доступ отозван', 'Дастрасӣ бекор шуд', 'Acceso revocado', 'Ruxsat bekor qilingan'],
  EXPIRED: ['Expired', 'Срок истёк', 'Муҳлат гузашт', 'Venció', 'Muddati o‘tdi'],
  UNKNOWN: ['Not specified', 'Не указано', 'Нишон дода нашудааст', 'Sin especificar', 'Ko‘rsatilmagan'],
  NONE: ['None', 'Нет', 'Нест', 'Ninguno', 'Yo‘q'],
  USABLE: ['Usable', 'Годно', 'Қобили истифода', 'Utilizable', 'Yaroqli'],
  BLOCKED: ['Blocked', 'Заблокировано', 'Баста шуд', 'Bloqueado', 'Bloklangan'],
  QUARANTINE: ['Quarantine', 'Карантин', 'Карантин', 'Cuarentena', 'Karantin'],
  RETURNS: ['Returns', 'Возвраты', 'Баргардонидашудаҳо', 'Devoluciones', 'Qaytarilganlar'],
  STAGING: ['Ready for collection area', 'Зона готовых заказов', 'Ҷойи моли барои супоридан тайёр', 'Zona de pedidos listos', 'Topshirishga tayyor mahsulotlar joyi'],
  TRANSIT: ['In transfer', 'В пути', 'Дар роҳ', 'En traslado', 'Ko‘chirilmoqda'],
  AMBIENT: ['Ambient', 'Комнатная температура', 'Ҳарорати хона', 'Temperatura ambiente', 'Xona harorati'],
  CHILLED: ['Chilled', 'Охлаждённое', 'Хунук', 'Refrigerado', 'Sovitilgan'],
  FROZEN: ['Frozen', 'Замороженное', 'Яхкардашуда', 'Congelado', 'Muzlatilgan'],
  SKU: ['Product', 'Товар', 'Мол', 'Producto', 'Mahsulot'],
  PACK: ['Pack', 'Упаковка', 'Баста', 'Paquete', 'Qadoq'],
  LOT: ['Lot', 'Партия', 'Партия', 'Lote', 'Partiya'],
  LOCATION: ['Storage address', 'Адрес хранения', 'Суроғаи нигоҳдорӣ', 'Ubicación en el almacén', 'Saqlash manzili'],
  FACILITY: ['Storage facility', 'Склад', 'Анбор', 'Almacén', 'Ombor'],
  kg: ['kg', 'кг', 'кг', 'kg', 'kg'],
  pcs: ['pcs', 'шт.', 'дона', 'pzas.', 'dona'],
  piece: ['pc', 'шт.', 'дона', 'pza.', 'dona'],
  bunch: ['bunch', 'пучок', 'бандча', 'manojo', 'bog‘lam'],
});

/** The words under the tabs, where there is less room. */
const navigation = copy({
  orders: ['Orders', 'Заказы', 'Фармоиш', 'Pedidos', 'Buyurtma'],
});

/**
 * Several reason codes share one outcome: three mean a saved draft, two a submission, two a
 * withdrawal and one an applied change. The right-hand words must be keys of `businessCopy`; a
 * misspelt one would appear on the page as it is, because that function returns keys it doesn't
 * know. A Map finds only what was put in, so a reason such as "constructor" has no outcome.
 */
const outcomes = new Map([
  ['BUSINESS_PROFILE_DRAFT_PREPARATION', 'prepared'],
  ['OWNER_REVIEWED_PROFILE_DRAFT', 'applied'],
  ['OWNER_WITHDREW_PROFILE_DRAFT', 'withdrawn'],
  ['SELLER_MARKET_PLACE_DRAFT', 'prepared'],
  ['OWNER_MARKET_PLACE_SUBMISSION', 'submitted'],
  ['OWNER_MARKET_PLACE_WITHDRAWAL', 'withdrawn'],
  ['OWNER_CURRENT_MARKET_PLACE_PROPOSAL', 'prepared'],
  ['OWNER_MARKET_LOCATION_SUBMISSION', 'submitted'],
]);

/**
 * Anchored at both ends, so only the whole name counts: the fixed words and exactly eight
 * hexadecimal digits, in either case. With "0a1b2c3d" it matches; with "0a1b2c3d4" it doesn't, and
 * the name is shown in full. There is no "g" flag, so `test` keeps no position between calls and
 * this one expression can be shared.
 */
const demoBusiness = /^SYNTHETIC QEL NEW MARKET BUSINESS [0-9a-f]{8}$/i;

/**
 * Relies on `navigation` being made with `copy`, which gives nothing for a key it lacks; a
 * `copyOrKey` table would return the key and the fallback would never run. In Uzbek "orders" gives
 * the short "Buyurtma" instead of "Buyurtmalar", while "tools" has no short form and comes from
 * `businessCopy`. A key in neither table is shown as it is.
 */
export const businessNavLabel = (language: string, key: string): string =>
  navigation(language, key) ?? businessCopy(language, key);

/** A name that a person gave. */
export function businessName(value: unknown, language: string): string {
  // Only null and undefined become empty; 0 becomes "0" and remains visible.
  const name = String(value ?? '');
  // Names aren't looked up in the table, so a business called "ACTIVE" keeps its name in every
  // language. Use this for what people typed and `businessLabel` for what the service sends. An
  // empty name stays empty here, which leaves it to the caller what to show instead.
  return demoBusiness.test(name) ? `${businessCopy(language, 'test')} · DEMO` : name;
}

/** Any value in the words of a business: a code by its text, an identifier as a record. */
export function businessLabel(value: unknown, language: string): string {
  // The demo name is replaced before the lookup. Its result, such as "Test business · DEMO", is no
  // key of the table, so it passes through the last line unchanged.
  const name = businessName(value, language);
  // This has to come before the lookup, which would hand the empty key back and leave a blank on
  // the page.
  if (name === '') return '—';
  // Lower case is used for the identifier check alone, so an identifier in capitals also reads as
  // "Record" and isn't shown to the seller. The lookup keeps the original spelling, since keys
  // differ by case: "SOLD_OUT" has a text, "sold_out" would stand as it is. A code without a text
  // is shown raw, which keeps a new server code visible until it gets one.
  return businessCopy(language, isUuid(name.toLowerCase()) ? 'record' : name);
}

/** The text of a server state; a state without one reads like any other code. */
export function stateText(
  state: string | null | undefined,
  language: string,
  t: Translate,
  of: 'tolvar.state' | 'qel.state' | 'qel.phoneState' = 'tolvar.state',
): string {
  // An empty state counts as missing, like null, and asks for the text of UNKNOWN within the
  // chosen group. For example, "APPROVED" with the default group asks for "tolvar.state.APPROVED".
  const key: TextKey = `${of}.${state || 'UNKNOWN'}`;
  // A translation that equals its key is taken to be missing, so this depends on a `t` that
  // returns the key when it has no text.
  const text = t(key);
  // The fallback gets the bare state, not the key with its prefix: SOLD_OUT becomes "Sold out" in
  // English. It also gets the original state and not the substitute UNKNOWN, so a null state
  // without a translation reads "—" and not "Not specified". `reviewState` puts PENDING_REVIEW in
  // place of an empty state beforehand, so it doesn't end in that dash.
  return text === key ? businessLabel(state, language) : text;
}

/** How far the review of a photo or of a point's contact has come. Of a role it is told with "qel.state" alone. */
export const reviewState = (state: string | null | undefined, language: string, t: Translate): string =>
  stateText(state || 'PENDING_REVIEW', language, t, state === 'APPROVED' ? 'tolvar.state' : 'qel.state');

/** What a request came to, told by its reason code. */
export function businessReason(code: unknown, language: string): string {
  // Null and undefined become empty text, which has no outcome and ends as the dash below.
  const reason = String(code ?? '');
  // The match is exact, with no trimming or change of case, so a code must arrive spelled as in
  // `outcomes`.
  const outcome = outcomes.get(reason);
  // The dash belongs to the second branch only: a known code gives its outcome, an unknown one
  // itself, an empty one "—". For example, OWNER_WITHDREW_PROFILE_DRAFT leads to `withdrawn` and
  // reads "Request withdrawn" in English. An unknown reason isn't passed to `businessLabel`,
  // because a word that is also a state, such as ACTIVE, would then read as that state and not as
  // a reason.
  return outcome ? businessCopy(language, outcome) : reason || '—';
}
