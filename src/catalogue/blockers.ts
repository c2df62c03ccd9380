import type { Texts } from '../base/texts';

/** The text of each server code that has words of its own. */
export const blockers = {
  // Orders, payment and handoff
  'tolvar.blocker.TOLVAR_PENDING_INTENT_CONTEXT_REQUIRED': [
    'Return to the original work context and reconcile the original operation. Do not repeat payment.',
    'Вернитесь туда, где начали операцию, и проверьте её результат. Не платите повторно.',
    'Ба ҷое баргардед, ки амалро оғоз кардед, ва натиҷаи онро санҷед. Дубора пардохт накунед.',
    'Vuelve al contexto de trabajo original y revisa la operación original. No repitas el pago.',
    'Amal boshlangan joyga qayting va uning natijasini tekshiring. Qayta to‘lamang.',
  ],
  'tolvar.blocker.TOLVAR_PENDING_INTENT_SCOPE_REQUIRED': [
    'An older pending operation needs support review before retry. It has been preserved.',
    'Более раннюю незавершённую операцию должна проверить поддержка, прежде чем её повторять. Операция сохранена.',
    'Амали нотамоми пештараро бояд пеш аз такрор дастгирӣ санҷад. Он нигоҳ дошта шудааст.',
    'Soporte debe revisar una operación pendiente anterior antes de reintentarla. La operación se conservó.',
    'Avvalgi tugallanmagan amalni takrorlashdan oldin yordam xizmati tekshirishi kerak. U saqlab qo‘yilgan.',
  ],

  // Transfers and expenses
  'tolvar.blocker.EXTRA_WORK_EXECUTION_AND_SETTLEMENT_RECEIPT_REQUIRED': [
    'Extra work is included as agreed. Its performance and matching payment must be reconciled before the final total.',
    'Дополнительная работа включена, как согласовано. До окончательного итога нужно сверить её выполнение и оплату.',
    'Кори иловагӣ тибқи мувофиқа дохил шудааст. Пеш аз ҷамъи ниҳоӣ иҷро ва пардохти онро санҷидан лозим аст.',
    'El trabajo extra está incluido según lo acordado. Antes del total final hay que revisar su ejecución y su pago.',
    'Qo‘shimcha ish kelishilganidek kiritilgan. Yakuniy summadan oldin uning bajarilgani va to‘lovi solishtirilishi kerak.',
  ],
  'tolvar.blocker.ORDER_GROUP_EXECUTOR_ALREADY_OFFERED': [
    'This order was already offered to this agent. Choose another agent.',
    'Этому исполнителю заказ уже предлагали. Выберите другого.',
    'Ин фармоиш аллакай ба ҳамин иҷрокунанда пешниҳод шудааст. Дигареро интихоб кунед.',
    'Este pedido ya se ofreció a este agente. Elige otro agente.',
    'Bu buyurtma shu ijrochiga allaqachon taklif qilingan. Boshqasini tanlang.',
  ],
  'tolvar.blocker.CURRENT_DELIVERY_QUOTE_REQUIRED_FOR_COMPLETE_DOOR_TOTAL': [
    'Request a delivery quote to include service through the door.',
    'Запросите расчёт доставки, чтобы учесть услугу до двери.',
    'Барои дохил кардани хизмат то дари хона ҳисоби нархи расониданро дархост кунед.',
    'Solicita una cotización de entrega para incluir el servicio hasta la puerta.',
    'Eshikkacha xizmatni hisobga olish uchun yetkazib berish narxini so‘rang.',
  ],
  'tolvar.blocker.ASSISTED_VENUE_KARVO_WORK_TERMS_REQUIRED': [
    'Choose Tolvar Boy and approve the work terms for this shopping location.',
    'Выберите Tolvar Boy и одобрите условия работы в этом месте покупки.',
    'Tolvar Boy-ро интихоб кунед ва шартҳои корро барои ин ҷойи харид тасдиқ кунед.',
    'Elige un Tolvar Boy y aprueba las condiciones de trabajo para este lugar de compra.',
    'Tolvar Boy tanlang va shu xarid joyi uchun ish shartlarini ma’qullang.',
  ],
  'tolvar.blocker.SEARCH_REWARD_SETTLEMENT_FUNDING_EXECUTION_NOT_CONFIGURED': [
    'The search reward is recorded; its permitted funding and payment execution are not configured.',
    'Вознаграждение за поиск записано; источник денег и выплата ещё не настроены.',
    'Мукофоти ҷустуҷӯ сабт шудааст; манбаи маблағ ва пардохти он танзим нашудааст.',
    'La recompensa por búsqueda está registrada; sus fondos permitidos y su pago no están configurados.',
    'Qidiruv mukofoti qayd etilgan; uning mablag‘ manbai va to‘lovi sozlanmagan.',
  ],
  'tolvar.blocker.EXACT_RECIPIENT_PAYER_ACTION_REQUIRED': [
    'The Recipient is the Payer. Their separate payment action is required.',
    'Платит получатель. Он должен сам подтвердить оплату отдельно.',
    'Қабулкунанда пардохткунанда аст. Ӯ бояд пардохтро худаш алоҳида анҷом диҳад.',
    'El destinatario es el pagador. Debe hacer su propia acción de pago.',
    'Qabul qiluvchi to‘lovchi hisoblanadi. U to‘lov amalini o‘zi alohida bajarishi kerak.',
  ],

  // Maps and markets
  'tolvar.blocker.BUYER_VENUE_LIMIT_EXCEEDED': [
    'The shopping-location limit is reached. Keep this basket and remove a location or create a separate order.',
    'Достигнут предел мест покупки. Корзина сохранится: уберите одно место или создайте отдельный заказ.',
    'Ҳадди ҷойҳои харид пур шуд. Ин сабадро нигоҳ доред ва як ҷойро хориҷ кунед ё фармоиши алоҳида созед.',
    'Se alcanzó el límite de lugares de compra. Conserva esta canasta y quita un lugar o crea otro pedido.',
    'Xarid joylari chegarasiga yetildi. Savatni saqlab, bitta joyni olib tashlang yoki alohida buyurtma yarating.',
  ],
  'tolvar.blocker.TOLVAR_LEGACY_BASKET_PRESERVED': [
    'Your earlier basket is kept. Complete it or explicitly clear it before starting the successor shopping flow.',
    'Ваша прежняя корзина сохранена. Завершите её или очистите, прежде чем начать новую покупку.',
    'Сабади пештараи шумо нигоҳ дошта шудааст. Пеш аз оғози хариди нав онро анҷом диҳед ё тоза кунед.',
    'Tu canasta anterior se conserva. Complétala o vacíala antes de empezar una compra nueva.',
    'Avvalgi savatingiz saqlangan. Yangi xaridni boshlashdan oldin uni yakunlang yoki tozalang.',
  ],
  'tolvar.blocker.TOLVAR_DISCOVERY_CONTEXT_CHANGED': [
    'This selection is stale. Refresh the shopping location before adding it.',
    'Этот выбор устарел. Прежде чем добавить, обновите место покупки.',
    'Ин интихоб кӯҳна шудааст. Пеш аз илова кардан ҷойи харидро нав кунед.',
    'Esta selección está desactualizada. Actualiza el lugar de compra antes de agregarla.',
    'Bu tanlov eskirgan. Qo‘shishdan oldin xarid joyini yangilang.',
  ],
  'tolvar.blocker.TOLVAR_MAP_GENERATION_CHANGED': [
    'Search results changed. Refresh the map and list together.',
    'Результаты поиска изменились. Обновите карту вместе со списком.',
    'Натиҷаҳои ҷустуҷӯ тағйир ёфтанд. Харита ва рӯйхатро якҷоя нав кунед.',
    'Los resultados cambiaron. Actualiza el mapa y la lista a la vez.',
    'Qidiruv natijalari o‘zgardi. Xarita va ro‘yxatni birga yangilang.',
  ],
  'tolvar.blocker.VENUE_CURRENTLY_UNAVAILABLE': ['This shopping location is currently unavailable.', 'Это место покупки сейчас недоступно.', 'Ин ҷойи харид ҳоло дастнорас аст.', 'Este lugar de compra no está disponible ahora.', 'Bu xarid joyi hozir mavjud emas.'],
  'tolvar.blocker.VENUE_CLOSING_BEFORE_SAFE_PICKUP_WINDOW': [
    'The location closes before a safe pickup window. Choose another plan.',
    'Место закроется раньше, чем заказ успеют спокойно забрать. Выберите другой план.',
    'Ин ҷой пеш аз он баста мешавад, ки фармоишро бехавф гирифтан мумкин бошад. Нақшаи дигар интихоб кунед.',
    'El lugar cierra antes de que se pueda retirar con margen. Elige otro plan.',
    'Bu joy buyurtmani bemalol olib ketishga ulgurmasdan yopiladi. Boshqa reja tanlang.',
  ],

  // Partner onboarding and work offers
  'tolvar.blocker.BUSINESS_IDENTITY_COMPLETE': ['Complete the business identity', 'Заполните данные о бизнесе', 'Маълумоти бизнесро пурра кунед', 'Completa la identidad del negocio', 'Biznes ma’lumotlarini to‘ldiring'],
  'tolvar.blocker.BUSINESS_REVIEW_CURRENT': ['Business review is missing or outdated', 'Бизнес не проверен или проверка устарела', 'Санҷиши бизнес нест ё кӯҳна шудааст', 'Falta la revisión del negocio o está desactualizada', 'Biznes tekshiruvi yo‘q yoki eskirgan'],
  'tolvar.blocker.VENUE_COMPLETE': ['Complete this exact branch setup', 'Завершите настройку этого филиала', 'Танзими ҳамин филиалро анҷом диҳед', 'Completa la configuración de esta sucursal', 'Shu filial sozlamasini yakunlang'],
  'tolvar.blocker.VENUE_REVIEW_CURRENT': ['This physical branch needs current review', 'Этот филиал нужно проверить заново', 'Ин филиал санҷиши ҷорӣ мехоҳад', 'Esta sucursal física necesita una revisión vigente', 'Bu filialga joriy tekshiruv kerak'],
  'tolvar.blocker.PICKUP_CONFIGURATION_COMPLETE': ['Pickup configuration needs completion and review', 'Настройку выдачи нужно завершить и проверить', 'Танзими супоришро анҷом додан ва санҷидан лозим аст', 'Falta completar y revisar la configuración de retiro', 'Topshirish sozlamasini yakunlash va tekshirish kerak'],
  'tolvar.blocker.HOURS_CURRENT': ['Current operating / fulfillment hours are missing', 'Не указаны текущие часы работы / подготовки заказов', 'Соатҳои ҷории кор / иҷрои фармоиш нестанд', 'Falta el horario actual de atención / preparación', 'Joriy ish / buyurtma tayyorlash vaqti ko‘rsatilmagan'],
  'tolvar.blocker.STAFF_AUTHORIZATION_COMPLETE': ['Exact staff authorization needs review', 'Нужно проверить права сотрудников', 'Ҳуқуқҳои кормандонро санҷидан лозим аст', 'Hay que revisar los permisos exactos del personal', 'Xodimlar huquqlarini tekshirish kerak'],
  'tolvar.blocker.PAYMENT_RECIPIENT_COMPLETE_WHEN_REQUIRED': ['Required current payment recipient needs review', 'Нужно проверить текущего получателя платежа', 'Қабулкунандаи ҷории пардохтро санҷидан лозим аст', 'Hay que revisar el destinatario del pago actual', 'Joriy to‘lov oluvchini tekshirish kerak'],
  'tolvar.blocker.ACCEPTANCE_CAPABILITY_CURRENT': ['Explicit work acceptance capability is missing', 'Не настроено явное принятие работы', 'Имкони қабули возеҳи кор нест', 'Falta la opción de aceptar trabajo de forma expresa', 'Ishni aniq qabul qilish imkoni yo‘q'],
  'tolvar.blocker.ACCEPTANCE_TTL_POLICY_CURRENT': ['Separate current work-offer deadlines are missing', 'Не заданы отдельные сроки для предложений работы', 'Муҳлатҳои алоҳидаи ҷории пешниҳоди кор нестанд', 'Faltan los plazos vigentes de cada oferta de trabajo', 'Ish takliflarining alohida joriy muddatlari yo‘q'],
  'tolvar.blocker.PREPARATION_SLA_CURRENT': ['Current preparation SLA is missing', 'Не задан текущий срок подготовки', 'Муҳлати ҷории омодасозӣ нест', 'Falta el plazo de preparación vigente', 'Joriy tayyorlash muddati yo‘q'],
  'tolvar.blocker.PACKAGING_HANDOFF_POLICY_CURRENT': ['Packaging / handoff policy needs current review', 'Нужно проверить правила упаковки / передачи', 'Қоидаҳои бастабандӣ / супоришро санҷидан лозим аст', 'Hay que revisar las reglas de empaque / entrega', 'Qadoqlash / topshirish qoidalarini tekshirish kerak'],
  'tolvar.blocker.OPERATIONAL_STATUS_CURRENT': [
    'Current Business / Venue status blocks orders',
    'Текущий статус бизнеса / филиала не позволяет принимать заказы',
    'Ҳолати ҷории бизнес / филиал фармоишро манъ мекунад',
    'El estado actual del negocio / la sucursal bloquea los pedidos',
    'Biznes / filialning joriy holati buyurtmalarni to‘sadi',
  ],
  'tolvar.blocker.ADMIN_APPROVAL_CURRENT': [
    'Exact branch Admin approval is missing or outdated',
    'Филиал не одобрен администратором или одобрение устарело',
    'Тасдиқи маъмур барои ин филиал нест ё кӯҳна шудааст',
    'Falta la aprobación del administrador para esta sucursal o está desactualizada',
    'Shu filial uchun administrator tasdig‘i yo‘q yoki eskirgan',
  ],

  // Store and offers
  'tolvar.blocker.REVIEWED_POINT_REQUIRED_FOR_PUBLICATION': [
    'Select an approved place before publishing. This private draft cannot accept orders.',
    'Перед публикацией выберите одобренное место. Этот закрытый черновик не принимает заказы.',
    'Пеш аз нашр ҷои тасдиқшударо интихоб кунед. Ин сиёҳнависи шахсӣ фармоиш қабул намекунад.',
    'Elige un lugar aprobado antes de publicar. Este borrador privado no puede recibir pedidos.',
    'E’lon qilishdan oldin tasdiqlangan joyni tanlang. Bu shaxsiy qoralama buyurtma qabul qila olmaydi.',
  ],
  'tolvar.blocker.OFFER_INITIAL_PLACE_ALREADY_BOUND': [
    'This offer already has a source place. Use the governed current-location workflow; its source identity cannot be replaced.',
    'У этого предложения уже есть исходное место, и заменить его нельзя. Измените текущее место через запрос на проверку.',
    'Ин пешниҳод аллакай ҷои аслӣ дорад ва онро иваз кардан мумкин нест. Ҷои ҷориро тавассути дархости санҷиш тағйир диҳед.',
    'Esta oferta ya tiene un lugar de origen y no se puede reemplazar. Cambia el lugar actual mediante una solicitud de revisión.',
    'Bu taklifning asl joyi allaqachon bor va uni almashtirib bo‘lmaydi. Hozirgi joyni tekshiruv so‘rovi orqali o‘zgartiring.',
  ],
  'tolvar.blocker.SELLER_UNSAVED_LISTING': [
    'Save or explicitly discard edits before leaving or refreshing. Unknown writes must be reconciled first.',
    'Прежде чем выйти или обновить, сохраните правки или отмените их. Сначала проверьте операции с неизвестным результатом.',
    'Пеш аз баромадан ё навсозӣ таҳрирро сабт ё бекор кунед. Аввал амалҳои натиҷаашон номаълумро санҷед.',
    'Guarda o descarta los cambios antes de salir o actualizar. Primero revisa las operaciones con resultado desconocido.',
    'Chiqish yoki yangilashdan oldin tahrirni saqlang yoki bekor qiling. Avval natijasi noma’lum amallarni tekshiring.',
  ],
  'tolvar.blocker.SELLER_LISTING_FIELDS_REQUIRED': [
    'Enter a name, exact positive price and permitted stock values. Currency comes from current country policy.',
    'Укажите название, точную цену больше нуля и допустимый остаток. Валюту определяют текущие правила страны.',
    'Ном, нархи дақиқи аз сифр зиёд ва бақияи иҷозатшударо нависед. Асъорро қоидаҳои ҷории кишвар муайян мекунанд.',
    'Ingresa un nombre, un precio exacto mayor que cero y existencias permitidas. La moneda la definen las reglas vigentes del país.',
    'Nom, noldan katta aniq narx va ruxsat etilgan qoldiqni kiriting. Valyutani mamlakatning amaldagi qoidalari belgilaydi.',
  ],

  // Runners and couriers
  'tolvar.blocker.KARVO_SUBSCRIPTION_NEW_WORK_BLOCKED': [
    'No current Tolvar Boy subscription allows new work in this scope. Accepted obligations remain.',
    'Нет действующей подписки Tolvar Boy для новой работы здесь. Принятые обязательства сохраняются.',
    'Барои кори нав дар ин ҷо обунаи амалкунандаи Tolvar Boy нест. Уҳдадориҳои қабулшуда боқӣ мемонанд.',
    'Ninguna suscripción vigente de Tolvar Boy permite trabajo nuevo aquí. Las obligaciones aceptadas se mantienen.',
    'Bu yerda yangi ish uchun amaldagi Tolvar Boy obunasi yo‘q. Qabul qilingan majburiyatlar saqlanadi.',
  ],
  'tolvar.blocker.KARVO_SELECTION_PREVIEW_STALE': [
    'Refresh server state. If the result is unknown, check the original operation before trying again.',
    'Обновите данные с сервера. Если результат неизвестен, проверьте исходную операцию, прежде чем повторять.',
    'Маълумотро аз сервер нав кунед. Агар натиҷа номаълум бошад, пеш аз такрор амали аввалро санҷед.',
    'Actualiza los datos del servidor. Si no conoces el resultado, revisa la operación original antes de reintentar.',
    'Ma’lumotni serverdan yangilang. Natija noma’lum bo‘lsa, takrorlashdan oldin dastlabki amalni tekshiring.',
  ],
  'tolvar.blocker.CURRENT_KARVO_WORK_ALREADY_OFFERED_OR_ACCEPTED': ['Tolvar Boy collection progress', 'Ход сбора Tolvar Boy', 'Рафти ҷамъоварии Tolvar Boy', 'Avance de la recolección de Tolvar Boy', 'Tolvar Boy yig‘ishining borishi'],

  // Business, membership and places
  'tolvar.blocker.ZUNA_BUSINESS_APPLICATION_REQUIRED': [
    'Open this workspace in ZUNA Business with your own account.',
    'Откройте этот раздел в ZUNA Business под своим аккаунтом.',
    'Ин бахшро дар ZUNA Business бо ҳисоби худ кушоед.',
    'Abre este espacio de trabajo en ZUNA Business con tu propia cuenta.',
    'Bu bo‘limni ZUNA Business ilovasida o‘z hisobingiz bilan oching.',
  ],
  'tolvar.blocker.ZUNA_CUSTOMER_APPLICATION_REQUIRED': [
    'Open ZUNA with your own account to buy.',
    'Чтобы купить, откройте ZUNA под своим аккаунтом.',
    'Барои харид ZUNA-ро бо ҳисоби худ кушоед.',
    'Para comprar, abre ZUNA con tu propia cuenta.',
    'Xarid qilish uchun ZUNA ilovasini o‘z hisobingiz bilan oching.',
  ],
  'tolvar.blocker.PROFILE_OWNER_REVIEW_REQUIRED': [
    'Check the saved proposal, current Business revision and your accepted permission with the owner. Refresh and reconcile the original request before any retry; no profile was assumed changed.',
    'Проверьте вместе с владельцем сохранённую правку, текущую версию бизнеса и принятые вами права. Прежде чем повторять, обновите данные и проверьте исходный запрос; профиль считается неизменённым.',
    'Таҳрири сабтшуда, нусхаи ҷории бизнес ва ҳуқуқи қабулкардаи худро бо соҳиб санҷед. Пеш аз такрор маълумотро нав кунед ва натиҷаи дархости аввалро санҷед; профил бетағйир ҳисоб мешавад.',
    'Revisa con el dueño la propuesta guardada, la versión actual del negocio y el permiso que aceptaste. Actualiza y revisa la solicitud original antes de reintentar; no se da por cambiado ningún perfil.',
    'Saqlangan tahrirni, biznesning joriy versiyasini va qabul qilgan huquqingizni egasi bilan tekshiring. Takrorlashdan oldin yangilang va dastlabki so‘rov natijasini tekshiring; profil o‘zgarmagan deb hisoblanadi.',
  ],
  'tolvar.blocker.MEMBERSHIP_LOT_SCOPE_DENIED': [
    'This grant does not permit this action now. Check its dates, objects and draft actions with the business owner; changes require your acceptance again.',
    'Ваш доступ сейчас не разрешает это действие. Проверьте с владельцем бизнеса сроки, объекты и разрешённые черновики; изменения нужно будет принять заново.',
    'Дастрасии шумо ҳоло ин амалро иҷозат намедиҳад. Муҳлат, объектҳо ва амалҳои сиёҳнависро бо соҳиби бизнес санҷед; тағйиротро бояд аз нав қабул кунед.',
    'Este acceso no permite esta acción ahora. Revisa con el dueño del negocio sus fechas, objetos y acciones de borrador; tendrás que aceptar de nuevo los cambios.',
    'Ruxsatingiz hozir bu amalga yo‘l qo‘ymaydi. Muddat, obyektlar va qoralama amallarini biznes egasi bilan tekshiring; o‘zgarishlarni qaytadan qabul qilishingiz kerak.',
  ],

  // Replacements and extra work
  'tolvar.blocker.EXTRA_WORK_PAYER_CONSENT_REQUIRED': [
    'The designated Payer must approve this exact extra-work amount before it can start.',
    'Прежде чем начать дополнительную работу, её точную сумму должен одобрить назначенный плательщик.',
    'Пеш аз оғози кори иловагӣ пардохткунандаи таъиншуда бояд маблағи дақиқи онро тасдиқ кунад.',
    'El pagador designado debe aprobar este importe exacto antes de que comience el trabajo extra.',
    'Qo‘shimcha ish boshlanishidan oldin belgilangan to‘lovchi uning aniq summasini ma’qullashi kerak.',
  ],
  'tolvar.blocker.REPLACEMENT_PREPARATION_AUTHORIZATION_REQUIRED': ['Request the exact replacement authorization first', 'Сначала запросите разрешение на эту замену', 'Аввал иҷозати ҳамин ивазкуниро дархост кунед', 'Primero solicita la autorización de este reemplazo', 'Avval aynan shu almashtirishga ruxsat so‘rang'],
  'tolvar.blocker.REPLACEMENT_PREPARATION_AUTHORIZATION_STALE': ['Replacement terms changed; refresh and review', 'Условия замены изменились; обновите и проверьте их', 'Шартҳои ивазкунӣ тағйир ёфтанд; нав кунед ва санҷед', 'Las condiciones del reemplazo cambiaron; actualiza y revisa', 'Almashtirish shartlari o‘zgardi; yangilang va tekshiring'],
  'tolvar.blocker.REPLACEMENT_MATERIAL_SCOPE_REVIEW_REQUIRED': [
    'Changed pickup or handling requires a new feasibility review',
    'Изменилось получение товара или обращение с ним; нужно заново проверить, выполнимо ли это',
    'Тарзи гирифтан ё муомила бо мол тағйир ёфт; имконпазирии онро аз нав санҷидан лозим аст',
    'Cambió el retiro o el manejo; hay que revisar de nuevo si es posible',
    'Olib ketish yoki mahsulot bilan ishlash tartibi o‘zgardi; bajarish mumkinligini qayta tekshirish kerak',
  ],
  'tolvar.blocker.REPLACEMENT_LOAD_REVIEW_REQUIRED': [
    'Increased replacement load needs a current capacity review',
    'Груз при замене увеличился; нужно проверить текущую грузоподъёмность',
    'Бори ивазкунӣ зиёд шуд; иқтидори ҷории боркаширо санҷидан лозим аст',
    'La carga del reemplazo aumentó; hay que revisar la capacidad actual',
    'Almashtirishda yuk ko‘paydi; joriy yuk ko‘tarish imkonini tekshirish kerak',
  ],
  'tolvar.blocker.REPLACEMENT_INCREMENTAL_PAYMENT_CONDITION_REQUIRED': [
    'Agree a supported separate payment condition for the new goods',
    'Согласуйте отдельное доступное условие оплаты новых товаров',
    'Барои моли нав шарти алоҳидаи дастраси пардохтро мувофиқа кунед',
    'Acuerda una condición de pago aparte y admitida para los productos nuevos',
    'Yangi mahsulotlar uchun alohida, qo‘llab-quvvatlanadigan to‘lov shartini kelishing',
  ],
  'tolvar.blocker.REPLACEMENT_CURRENT_CAPACITY_FACTS_REQUIRED': [
    'Current purchasing-money and security facts are required',
    'Нужны текущие данные о деньгах на закупку и обеспечении',
    'Маълумоти ҷорӣ оид ба пули харид ва таъминот лозим аст',
    'Se necesitan los datos actuales del dinero para compras y de la garantía',
    'Xarid puli va ta’minot haqida joriy ma’lumotlar kerak',
  ],
  'tolvar.blocker.REPLACEMENT_INCREMENTAL_SECURITY_BLOCK_REQUIRED': [
    'The current security block does not cover the changed goods exposure',
    'Текущее заблокированное обеспечение не покрывает новую стоимость товаров',
    'Таъминоти ҷории басташуда арзиши нави молро намепӯшонад',
    'La garantía bloqueada actual no cubre el nuevo valor de los productos',
    'Hozir band qilingan ta’minot mahsulotlarning yangi qiymatini qoplamaydi',
  ],
  'tolvar.blocker.REPLACEMENT_CURRENT_BASE_PAYMENT_PLAN_REQUIRED': [
    'Refresh the current assignment payment agreement',
    'Обновите текущее соглашение об оплате задания',
    'Созишномаи ҷории пардохти вазифаро нав кунед',
    'Actualiza el acuerdo de pago de la tarea actual',
    'Joriy vazifaning to‘lov kelishuvini yangilang',
  ],
  'tolvar.blocker.REPLACEMENT_PARTIAL_PACKAGE_ALLOCATION_REQUIRED': [
    'A partial package replacement requires exact goods allocation review',
    'При замене части упаковки нужно проверить точное распределение товаров',
    'Ҳангоми иваз кардани як қисми баста тақсими дақиқи молро санҷидан лозим аст',
    'Para reemplazar parte de un paquete hay que revisar el reparto exacto de los productos',
    'Paketning bir qismini almashtirishda mahsulotlarning aniq taqsimotini tekshirish kerak',
  ],
  'tolvar.blocker.REPLACEMENT_EXACT_ORIGINAL_GOODS_ALLOCATION_REQUIRED': [
    'Review the exact original goods before authorizing replacement',
    'Прежде чем разрешить замену, проверьте точные исходные товары',
    'Пеш аз иҷозати ивазкунӣ моли аслиро дақиқ санҷед',
    'Revisa los productos originales exactos antes de autorizar el reemplazo',
    'Almashtirishga ruxsat berishdan oldin dastlabki mahsulotlarni aniq tekshiring',
  ],
  'tolvar.blocker.REPLACEMENT_EXACT_VENUE_GROUP_REQUIRED': [
    'Replacement must belong to its exact shopping location',
    'Замена должна относиться к тому же месту покупки',
    'Ивазкунӣ бояд ба ҳамон ҷойи харид тааллуқ дошта бошад',
    'El reemplazo debe pertenecer a su mismo lugar de compra',
    'Almashtirish o‘sha xarid joyiga tegishli bo‘lishi kerak',
  ],


} satisfies Record<string, Texts>;
