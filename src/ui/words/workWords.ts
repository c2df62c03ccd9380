/*
 * Supplies the wording that `workLabel.ts` puts in place of raw codes and of heavier catalogue
 * texts. `workCode` and `workReview` are looked up by the code itself, one for single or listed
 * codes, the other for reasons that block work. The `plainer` table is keyed by catalogue keys and
 * serves two routes: by key directly, or by recognising a text the catalogue displays and going
 * back to its key. Its three exports come from that one object, so a new entry reaches both routes
 * at once. Every entry gives its texts in the order English, Russian, Tajik, Spanish, Uzbek.
 */
import { catalogue, copy, type Texts } from '../../base/texts';

/** The codes of work, payment and equipment. */
export const workCode = copy({
  CLOSED: ['Closed', 'Закрыто', 'Баста шуд', 'Cerrado', 'Yopildi'],
  CONSOLIDATED_READY: ['Ready for handoff', 'Готово к передаче', 'Барои супоридан тайёр', 'Listo para entregar', 'Topshirishga tayyor'],
  OVERDUE_RECONCILIATION: ['Overdue · review required', 'Просрочено · нужна проверка', 'Муҳлат гузашт · санҷиш лозим', 'Atrasado · requiere revisión', 'Kechikdi · tekshiruv kerak'],
  RELEASED: ['Released', 'Освобождено', 'Озод шуд', 'Liberado', 'Bo‘shatildi'],
  PHONE_TRANSFER: ['Phone transfer', 'Перевод по номеру телефона', 'Интиқол тавассути телефон', 'Transferencia por teléfono', 'Telefon orqali o‘tkazma'],
  CASH: ['Cash', 'Наличные', 'Пули нақд', 'Efectivo', 'Naqd pul'],
  CARD: ['Card', 'Карта', 'Корти бонкӣ', 'Tarjeta', 'Karta'],
  CLEAN_DRY: ['Clean and dry', 'Чисто и сухо', 'Тоза ва хушк', 'Limpio y seco', 'Toza va quruq'],
  FOOD_SAFE: ['Suitable for food', 'Подходит для продуктов', 'Барои хӯрокворӣ мувофиқ', 'Apto para alimentos', 'Oziq-ovqat uchun yaroqli'],
  THERMAL: ['Thermal protection', 'Термозащита', 'Муҳофизати гармӣ', 'Protección térmica', 'Issiqlik himoyasi'],
  CHILLED: ['Cooling', 'Охлаждение', 'Хунуккунӣ', 'Refrigeración', 'Sovitish'],
  TRUNK: ['Trunk', 'Багажник', 'Бағоҷдон', 'Maletero', 'Yukxona'],
  CABIN: ['Cabin', 'Салон', 'Салон', 'Cabina', 'Salon'],
  HANDOFF_AREA: ['Handoff area', 'Место передачи', 'Ҷойи супоридан', 'Zona de entrega', 'Topshirish joyi'],
});

/** Plainer words for texts of the catalogues. A text is recognised by what its catalogue says. */
const plainer = {
  'tolvar.syntheticReserve': ['Test reserve · no real collateral', 'Тестовый резерв · без реального залога', 'Захираи санҷишӣ · бе гарави воқеӣ', 'Reserva de prueba · sin garantía real', 'Sinov zaxirasi · haqiqiy garovsiz'],
  'tolvar.cashNotReserve': [
    'Declared cash is separate from reserve and bank balance.',
    'Указанные наличные не входят ни в резерв, ни в остаток в банке.',
    'Пули нақди нишондодашуда аз захира ва бақияи бонк ҷудост.',
    'El efectivo declarado es aparte de la reserva y del saldo bancario.',
    'Ko‘rsatilgan naqd pul zaxira va bankdagi puldan alohida.',
  ],
  'tolvar.karvoUI.availabilityHelp': [
    'New tasks require separate acceptance. Advances are optional; declared cash does not verify bank funds.',
    'Каждое новое задание принимается отдельно. Авансы необязательны; указанные наличные не подтверждают деньги в банке.',
    'Ҳар вазифаи нав алоҳида қабул мешавад. Пешпардохт ихтиёрист; пули нақди нишондодашуда пули бонкиро тасдиқ намекунад.',
    'Cada tarea nueva se acepta por separado. Los anticipos son opcionales; el efectivo declarado no verifica fondos en el banco.',
    'Har bir yangi vazifa alohida qabul qilinadi. Avans ixtiyoriy; ko‘rsatilgan naqd pul bankdagi pulni tasdiqlamaydi.',
  ],
  'tolvar.karvoUI.etaHelp': ['The time estimate does not change the deadline.', 'Оценка времени не меняет срок.', 'Вақти тахминӣ муҳлатро тағйир намедиҳад.', 'El tiempo estimado no cambia el plazo.', 'Taxminiy vaqt muddatni o‘zgartirmaydi.'],
  'tolvar.karvoUI.deadlineHelp': [
    'Overdue work needs review. Fines and reserve debits are not automatic.',
    'Просроченную работу нужно проверить. Автоматических штрафов и списаний из резерва нет.',
    'Кори муҳлаташ гузаштаро санҷидан лозим аст. Ҷарима ва гирифтан аз захира худкор нест.',
    'El trabajo atrasado necesita revisión. Las multas y los cargos a la reserva no son automáticos.',
    'Kechikkan ishni tekshirish kerak. Jarima va zaxiradan yechish avtomatik emas.',
  ],
  'tolvar.work.acceptedDuty': [
    'Task accepted. Offer expiry does not cancel the work.',
    'Задание принято. Конец срока предложения не отменяет работу.',
    'Вазифа қабул шуд. Гузаштани муҳлати пешниҳод корро бекор намекунад.',
    'Tarea aceptada. Aunque venza la oferta, el trabajo sigue.',
    'Vazifa qabul qilindi. Taklif muddati o‘tishi ishni bekor qilmaydi.',
  ],
  'tolvar.state.HANDED_TO_COURIER': ['Handed to courier', 'Передано курьеру', 'Ба курйер супорида шуд', 'Entregado al repartidor', 'Kuryerga topshirildi'],
  'qel.asOf': ['Details updated', 'Данные обновлены', 'Маълумот нав шуд', 'Datos actualizados', 'Ma’lumot yangilandi'],
  'qel.photoPreview': ['Private photo preview', 'Посмотреть фото', 'Пешнамоиши махфии акс', 'Vista previa privada de la foto', 'Faqat sizga ko‘rinadigan foto'],
  'qel.pendingReview': [
    'Documents and photos await review. Work access requires approval.',
    'Документы и фото ждут проверки. Чтобы работать, нужно одобрение.',
    'Ҳуҷҷатҳо ва аксҳо интизори санҷишанд. Барои кор тасдиқ лозим аст.',
    'Los documentos y las fotos esperan revisión. Para trabajar se necesita aprobación.',
    'Hujjatlar va fotolar tekshiruvni kutmoqda. Ishlash uchun tasdiq kerak.',
  ],
  'qel.independent': [
    'Each role is approved separately. Saving an application does not authorize work.',
    'Каждая роль одобряется отдельно. Сохранённая заявка не даёт права работать.',
    'Ҳар нақш алоҳида тасдиқ мешавад. Сабти ариза ҳуқуқи кор намедиҳад.',
    'Cada rol se aprueba por separado. Guardar una solicitud no autoriza a trabajar.',
    'Har bir rol alohida tasdiqlanadi. Arizani saqlash ishlash huquqini bermaydi.',
  ],
  'tolvar.business.logout': ['Sign out', 'Выйти', 'Баромадан', 'Cerrar sesión', 'Chiqish'],
  'qel.COURIER': ['Courier profile', 'Профиль курьера', 'Профили курйер', 'Perfil de repartidor', 'Kuryer profili'],
  'qel.KARVO': ['Tolvar Boy profile', 'Профиль Tolvar Boy', 'Профили Tolvar Boy', 'Perfil de Tolvar Boy', 'Tolvar Boy profili'],
  'tolvar.tjsPolicy': ['Work settings for Tajikistan.', 'Настройки работы для Таджикистана.', 'Танзимоти кор барои Тоҷикистон.', 'Configuración de trabajo para Tayikistán.', 'Tojikiston uchun ish sozlamalari.'],
  'tolvar.expires': ['Valid until', 'Действует до', 'Эътибор то', 'Válido hasta', 'Amal qilish muddati'],
  'tolvar.capability': ['Courier work requirements', 'Требования к работе курьера', 'Талабот ба кори курйер', 'Requisitos para el trabajo de repartidor', 'Kuryer ishiga talablar'],
  'tolvar.capabilityReview': ['Confirm your current details in your profile.', 'Подтвердите текущие данные в профиле.', 'Маълумоти ҷориро дар профили худ тасдиқ кунед.', 'Confirma tus datos actuales en tu perfil.', 'Profilingizda joriy ma’lumotlarni tasdiqlang.'],
  'tolvar.business.subscriptionHelp': [
    'A subscription is required for new tasks. Accepted work can still be completed.',
    'Для новых заданий нужна подписка. Принятую работу можно завершить и без неё.',
    'Барои вазифаҳои нав обуна лозим аст. Кори қабулшударо бе он ҳам анҷом додан мумкин аст.',
    'Para tareas nuevas se necesita una suscripción. El trabajo aceptado se puede terminar sin ella.',
    'Yangi vazifalar uchun obuna kerak. Qabul qilingan ishni obunasiz ham tugatish mumkin.',
  ],
  'tolvar.courierUI.subscriptionSeparate': [
    'The subscription applies to new tasks. Accepted obligations remain.',
    'Подписка нужна для новых заданий. Принятые обязательства сохраняются.',
    'Обуна ба вазифаҳои нав дахл дорад. Уҳдадориҳои қабулшуда боқӣ мемонанд.',
    'La suscripción se aplica a las tareas nuevas. Las obligaciones aceptadas se mantienen.',
    'Obuna yangi vazifalarga tegishli. Qabul qilingan majburiyatlar saqlanadi.',
  ],
} satisfies Record<string, Texts>;

/**
 * The list that `plainerFor` walks to find which key a displayed text belongs to, in the order the
 * entries are written. A key must equal the catalogue's key exactly: `satisfies` accepts any
 * string, so a misspelt one compiles but its catalogue text is no longer recognised. Codes can
 * arrive here indirectly. For `HANDED_TO_COURIER`, `catalogueText` fetches the wording under
 * `tolvar.state.HANDED_TO_COURIER`, `workLabel` runs again on that wording, and this list then
 * leads to "Handed to courier".
 */
export const plainerKeys: readonly string[] = Object.keys(plainer);
/**
 * Second half of the route by text: `plainerFor` passes a key it has just found in `plainerKeys`,
 * so the entry exists. In Spanish, a text equal to the catalogue's `tolvar.cashNotReserve` comes
 * out as "El efectivo declarado es aparte de la reserva y del saldo bancario."
 */
export const plainerText = copy(plainer);
/**
 * The route by key, used by `workTranslation` with keys that may not be in the table. It has to
 * give no value for an unlisted key or a language outside the five, because the `??` there moves
 * on to the fallback text only then. So `tolvar.expires` gives "Действует до" in Russian, while
 * German keeps the caller's "Läuft ab". An empty string in the table would count as a value and
 * hide the fallback.
 */
export const plainerCatalogue = catalogue(plainer);

/** What has to be reviewed before someone may work. */
export const workReview = copy({
  APPROVED_WORKING_PORTRAIT_REQUIRED: ['Profile photo needs review', 'Фото профиля нужно проверить', 'Акси профилро санҷидан лозим аст', 'La foto de perfil necesita revisión', 'Profil fotosini tekshirish kerak'],
  CURRENT_PERSON_REVIEW_REQUIRED: ['Personal details need review', 'Личные данные нужно проверить', 'Маълумоти шахсиро санҷидан лозим аст', 'Los datos personales necesitan revisión', 'Shaxsiy ma’lumotlarni tekshirish kerak'],
});
