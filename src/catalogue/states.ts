import type { Texts } from '../base/texts';

/** The text of each server state. */
export const states = {
  // Orders, payment and handoff
  'tolvar.state.AGREED_PENDING_FULFILLMENT': ['Agreed · awaiting Seller', 'Согласовано · ждём продавца', 'Мувофиқа шуд · интизори фурӯшанда', 'Acordado · esperando al vendedor', 'Kelishildi · sotuvchi kutilmoqda'],
  'tolvar.state.GOODS_AGREEMENT_CONFIRMED': [
    'Goods agreed · awaiting preparation',
    'Товары согласованы · ждём подготовки',
    'Молҳо мувофиқа шуданд · интизори омодасозӣ',
    'Productos acordados · esperando la preparación',
    'Mahsulotlar kelishildi · tayyorlash kutilmoqda',
  ],
  'tolvar.state.PREASSIGNMENT_MODE_READY': [
    'Order-level plan ready · no transfer claim',
    'Порядок оплаты заказа готов · о переводе не сообщали',
    'Тартиби пардохти фармоиш тайёр · аз интиқол хабар нест',
    'Plan de pago del pedido listo · sin aviso de transferencia',
    'Buyurtma to‘lov tartibi tayyor · o‘tkazma haqida xabar yo‘q',
  ],
  'tolvar.state.PAYER_REPORTED_SENT': [
    'Payer reported sent · receipt pending',
    'Плательщик сообщил об отправке · получение не подтверждено',
    'Пардохткунанда аз фиристодан хабар дод · интизори қабул',
    'El pagador informó el envío · falta confirmar la recepción',
    'To‘lovchi yuborganini aytdi · qabul kutilmoqda',
  ],
  'tolvar.state.COURIER_CONFIRMED_RECEIVED': ['Courier confirmed actual receipt', 'Курьер подтвердил получение денег', 'Курйер гирифтани пулро тасдиқ кард', 'El repartidor confirmó que recibió el dinero', 'Kuryer pul olganini tasdiqladi'],
  'tolvar.state.SELLER_CONFIRMED_RECEIVED': ['Seller confirmed actual receipt', 'Продавец подтвердил получение денег', 'Фурӯшанда гирифтани пулро тасдиқ кард', 'El vendedor confirmó que recibió el dinero', 'Sotuvchi pul olganini tasdiqladi'],
  'tolvar.state.ACCEPTED': ['Accepted', 'Принято', 'Қабул шуд', 'Aceptado', 'Qabul qilindi'],
  'tolvar.state.REJECTED': ['Rejected', 'Отклонено', 'Рад шуд', 'Rechazado', 'Rad etildi'],
  'tolvar.state.PREPARING': ['Preparing', 'Готовится', 'Омода мешавад', 'En preparación', 'Tayyorlanmoqda'],
  'tolvar.state.READY': ['Ready', 'Готово', 'Тайёр', 'Listo', 'Tayyor'],
  'tolvar.state.CANCELLED': ['Cancelled', 'Отменено', 'Бекор шуд', 'Cancelado', 'Bekor qilindi'],
  'tolvar.state.EXPECTED': ['Awaiting handover', 'Ждём передачи', 'Интизори супориш', 'Esperando la entrega', 'Topshirish kutilmoqda'],
  'tolvar.state.HANDED_OVER': [
    'Seller handed over · Courier acceptance separate',
    'Продавец передал · курьер принимает отдельно',
    'Фурӯшанда супорид · курйер алоҳида қабул мекунад',
    'El vendedor entregó · el repartidor acepta aparte',
    'Sotuvchi topshirdi · kuryer alohida qabul qiladi',
  ],
  'tolvar.state.INSPECTED': ['Inspected', 'Осмотрено', 'Муоина шуд', 'Inspeccionado', 'Ko‘rib chiqildi'],
  'tolvar.state.DEPARTED_MARKET': ['Departed Market', 'Уехал с рынка', 'Аз бозор рафт', 'Salió del mercado', 'Bozordan jo‘nadi'],
  'tolvar.state.EN_ROUTE': ['En route', 'В пути', 'Дар роҳ', 'En camino', 'Yo‘lda'],
  'tolvar.state.HANDOFF_PENDING': ['At destination · handoff pending', 'На месте · ждём передачи', 'Дар ҷойи таъинот · интизори супориш', 'En el destino · entrega pendiente', 'Manzilda · topshirish kutilmoqda'],
  'tolvar.state.DELIVERED': ['Handed to Recipient', 'Передано получателю', 'Ба қабулкунанда супорида шуд', 'Entregado al destinatario', 'Qabul qiluvchiga topshirildi'],
  'tolvar.state.COMPLETED': ['Work closed', 'Работа закрыта', 'Кор пӯшида шуд', 'Trabajo cerrado', 'Ish yopildi'],
  'tolvar.state.STANDARD': ['Standard location proof', 'Обычное подтверждение места', 'Тасдиқи оддии ҷойгиршавӣ', 'Comprobación normal de ubicación', 'Joylashuvning odatiy tasdig‘i'],

  // Runner tasks
  'tolvar.state.CONSOLIDATED_READY': ['Collected and ready', 'Собрано и готово', 'Ҷамъ шуд ва тайёр аст', 'Reunido y listo', 'Yig‘ildi va tayyor'],
  'tolvar.state.HANDED_TO_BUYER': ['Received by Buyer', 'Получено покупателем', 'Харидор гирифт', 'Recibido por el comprador', 'Xaridor oldi'],
  'tolvar.state.HANDED_TO_COURIER': ['Handed to Courier', 'Передано курьеру', 'Ба курйер супорида шуд', 'Entregado al repartidor', 'Kuryerga topshirildi'],
  'tolvar.state.CLOSED': ['Work completed', 'Работа завершена', 'Кор анҷом ёфт', 'Trabajo terminado', 'Ish yakunlandi'],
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
  'tolvar.state.ACTIVE': ['Active', 'Активно', 'Фаъол', 'Activo', 'Faol'],
  'tolvar.state.AVAILABLE': ['Available', 'Доступно', 'Дастрас', 'Disponible', 'Mavjud'],
  'tolvar.state.UNAVAILABLE': ['Unavailable', 'Недоступно', 'Дастнорас', 'No disponible', 'Mavjud emas'],
  'tolvar.state.SOLD_OUT': ['Sold out', 'Распродано', 'Тамом шуд', 'Agotado', 'Tugagan'],
  'tolvar.state.PUBLISHED': ['Published', 'Опубликовано', 'Нашр шуд', 'Publicado', 'E’lon qilingan'],
  'tolvar.state.PAUSED': ['Paused', 'Приостановлено', 'Боздошта шуд', 'En pausa', 'To‘xtatib turilgan'],
  'tolvar.state.UNPUBLISHED': ['Draft', 'Черновик', 'Сиёҳнавис', 'Borrador', 'Qoralama'],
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
