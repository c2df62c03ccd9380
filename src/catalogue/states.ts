import type { Texts } from '../base/texts';

/** The text of each server state. */
export const states = {
  // Orders, payment and handoff

  // Runner tasks
  'tolvar.state.CONSOLIDATED_READY': ['Collected and ready', 'Собрано и готово', 'Ҷамъ шуд ва тайёр аст', 'Reunido y listo', 'Yig‘ildi va tayyor'],
  'tolvar.state.HANDED_TO_BUYER': ['Received by Buyer', 'Получено покупателем', 'Харидор гирифт', 'Recibido por el comprador', 'Xaridor oldi'],
  'tolvar.state.HANDED_TO_COURIER': ['Handed to Courier', 'Передано курьеру', 'Ба курйер супорида шуд', 'Entregado al repartidor', 'Kuryerga topshirildi'],
  'tolvar.state.CLOSED': ['Work completed', 'Работа завершена', 'Кор анҷом ёфт', 'Trabajo terminado', 'Ish tugadi'],
  'tolvar.state.OVERDUE_RECONCILIATION': ['Task overdue — review required', 'Задание просрочено — нужна проверка', 'Муҳлати вазифа гузашт — санҷиш лозим', 'Tarea atrasada: requiere revisión', 'Vazifa kechikdi — tekshiruv kerak'],
  'tolvar.state.AWAITING_BUYER_DECISION': ['Waiting for your purchase decision', 'Ждём вашего решения о покупке', 'Интизори қарори шумо оид ба харид', 'Esperando tu decisión de compra', 'Xarid bo‘yicha qaroringiz kutilmoqda'],
  'tolvar.state.BUYER_DECISION_EXPIRED': ['Decision window ended — purchase blocked', 'Срок решения истёк — покупка заблокирована', 'Муҳлати қарор гузашт — харид баста шуд', 'Venció el plazo para decidir: compra bloqueada', 'Qaror muddati tugadi — xarid bloklandi'],
  'tolvar.state.APPROVED_TO_PURCHASE': ['Exact purchase approved', 'Именно эта покупка одобрена', 'Маҳз ҳамин харид тасдиқ шуд', 'Compra exacta aprobada', 'Aynan shu xarid ma’qullandi'],
  'tolvar.state.BUYER_DECLINED': ['Purchase declined', 'Покупка отклонена', 'Харид рад шуд', 'Compra rechazada', 'Xarid rad etildi'],

  // Transfers and expenses
  'tolvar.state.ELIGIBILITY_ACCOUNTING_ONLY': ['Earnings calculation', 'Расчёт заработка', 'Ҳисоби даромад', 'Cálculo de ganancias', 'Daromad hisobi'],
  'tolvar.state.RECIPIENT_CONFIRMED_RECEIVED': ['Receipt confirmed by participant', 'Получение подтверждено участником', 'Иштирокчӣ гирифтанро тасдиқ кард', 'Recepción confirmada por el participante', 'Ishtirokchi olganini tasdiqladi'],
  'tolvar.state.PARTICIPANT_CONFIRMED_RECEIVED': ['Receipt confirmed by participant', 'Получение подтверждено участником', 'Иштирокчӣ гирифтанро тасдиқ кард', 'Recepción confirmada por el participante', 'Ishtirokchi olganini tasdiqladi'],

  // Partner onboarding and work offers
  'tolvar.state.COMPLETE': ['Complete draft', 'Черновик заполнен', 'Сиёҳнавис пурра аст', 'Borrador completo', 'Qoralama to‘liq'],
  'tolvar.state.MISSING': ['Missing required facts', 'Не хватает обязательных данных', 'Маълумоти ҳатмӣ намерасад', 'Faltan datos obligatorios', 'Majburiy ma’lumot yetishmaydi'],
  'tolvar.state.NEEDS_REVIEW': ['Needs review', 'Нужна проверка', 'Санҷиш лозим аст', 'Necesita revisión', 'Tekshiruv kerak'],
  'tolvar.state.APPROVED': ['Approved', 'Одобрено', 'Тасдиқ шуд', 'Aprobado', 'Tasdiqlangan'],
  'tolvar.state.OFFERED': ['Offered — awaiting your decision', 'Предложено — ждём вашего решения', 'Пешниҳод шуд — интизори қарори шумо', 'Ofrecido — esperando tu decisión', 'Taklif qilindi — qaroringiz kutilmoqda'],
  'tolvar.state.DECLINED': ['Declined', 'Отклонено', 'Рад шуд', 'Rechazado', 'Rad etildi'],
  'tolvar.state.EXPIRED': ['Expired — not accepted', 'Срок истёк — не принято', 'Муҳлат гузашт — қабул нашуд', 'Venció — sin aceptar', 'Muddati o‘tdi — qabul qilinmadi'],
  'tolvar.state.VENUE_NOT_ACTIVE_FOR_ORDERS': ['Venue not active for orders', 'Филиал не принимает заказы', 'Филиал барои фармоиш фаъол нест', 'Sucursal no activa para pedidos', 'Filial buyurtmalar uchun faol emas'],
  'tolvar.state.LIVE_ORDER_ELIGIBLE': ['Venue eligible for live orders', 'Филиал может принимать заказы', 'Филиал метавонад фармоиши воқеӣ гирад', 'Sucursal apta para pedidos reales', 'Filial haqiqiy buyurtma olishi mumkin'],

  // Store and offers
  'tolvar.state.CURRENT': ['Current', 'Актуально', 'Ҷорӣ', 'Vigente', 'Joriy'],
  'tolvar.state.UNKNOWN': ['Current state unknown — refresh', 'Состояние неизвестно — обновите', 'Ҳолати ҷорӣ номаълум — нав кунед', 'Estado actual desconocido: actualiza', 'Joriy holat noma’lum — yangilang'],
  'tolvar.state.ACTIVE_TODAY': ['Active today', 'Сегодня активно', 'Имрӯз фаъол', 'Activo hoy', 'Bugun faol'],
  'tolvar.state.NOT_ORDERABLE': ['Not orderable', 'Заказать нельзя', 'Фармоиш додан мумкин нест', 'No se puede pedir', 'Buyurtma berib bo‘lmaydi'],
  'tolvar.state.NOT_REQUIRED': ['Not required by current policy', 'По текущим правилам не нужно', 'Аз рӯйи қоидаҳои ҷорӣ лозим нест', 'No lo exigen las reglas vigentes', 'Amaldagi qoidalar talab qilmaydi'],
  'tolvar.state.NOT_YET_EFFECTIVE': ['Not effective yet', 'Ещё не действует', 'Ҳоло эътибор надорад', 'Aún no está vigente', 'Hali kuchga kirmagan'],
  'tolvar.state.ARCHIVED': ['Archived', 'В архиве', 'Дар бойгонӣ', 'Archivado', 'Arxivda'],
  'tolvar.state.UNDER_REVIEW': ['Under review', 'На проверке', 'Дар санҷиш', 'En revisión', 'Tekshiruvda'],
  'tolvar.state.BLOCKED_BY_POLICY': ['Blocked by policy', 'Заблокировано правилами', 'Аз рӯйи қоидаҳо баста шуд', 'Bloqueado por las reglas', 'Qoidalar bo‘yicha bloklangan'],
  'tolvar.state.BLOCKED_BY_ADMIN': ['Restricted after review', 'Ограничено после проверки', 'Пас аз санҷиш маҳдуд шуд', 'Restringido tras la revisión', 'Tekshiruvdan keyin cheklangan'],

  // Business, subscription and membership
  'tolvar.state.REVOKED': ['Membership revoked', 'Участие прекращено', 'Узвият қатъ шуд', 'Membresía revocada', 'A’zolik bekor qilindi'],
  'tolvar.state.NOT_CONFIGURED': ['Not configured', 'Не настроено', 'Танзим нашудааст', 'Sin configurar', 'Sozlanmagan'],
  'tolvar.state.SYNTHETIC_TRIAL': ['Synthetic DEV trial', 'Пробный период (тестовый)', 'Давраи озмоишӣ (санҷишӣ)', 'Período gratis (de prueba)', 'Bepul davr (sinov)'],
  'tolvar.state.GRACE': ['Grace period', 'Льготный период', 'Давраи имтиёзнок', 'Período de gracia', 'Imtiyozli davr'],
  'tolvar.state.LAPSED': ['Subscription lapsed', 'Подписка закончилась', 'Муҳлати обуна гузашт', 'La suscripción venció', 'Obuna muddati o‘tdi'],
  'tolvar.state.NOT_PAID': ['Prepayment required', 'Нужна предоплата', 'Пешпардохт лозим аст', 'Se requiere pago anticipado', 'Oldindan to‘lov kerak'],
} satisfies Record<string, Texts>;
