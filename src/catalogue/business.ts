import type { Texts } from '../base/texts';

/** Business settings, staff and their rights, and proposals that the owner reviews. */
export const business = {
  // Work sections of the account
  'tolvar.business.work': ['Work', 'Работа', 'Кор', 'Trabajo', 'Ish'],
  'tolvar.business.myBusiness': ['My business', 'Мой бизнес', 'Бизнеси ман', 'Mi negocio', 'Mening biznesim'],
  'tolvar.business.openBusiness': ['Open business', 'Открыть бизнес', 'Кушодани бизнес', 'Ir al negocio', 'Biznesga o‘tish'],
  'tolvar.business.context.TAXI': ['Taxi Driver', 'Водитель Taxi', 'Ронандаи Taxi', 'Conductor de Taxi', 'Taxi haydovchisi'],
  'tolvar.business.context.COURIER': ['Courier', 'Курьер', 'Курйер', 'Repartidor', 'Kuryer'],
  'tolvar.business.context.KARVO': ['Tolvar Boy', 'Tolvar Boy', 'Tolvar Boy', 'Tolvar Boy', 'Tolvar Boy'],
  'tolvar.business.workUnavailable': [
    'This work section is unavailable for your account.',
    'Этот рабочий раздел недоступен для вашего аккаунта.',
    'Ин бахши корӣ барои ҳисоби шумо дастнорас аст.',
    'Esta sección de trabajo no está disponible para tu cuenta.',
    'Bu ish bo‘limi hisobingiz uchun mavjud emas.',
  ],
  'tolvar.business.customerBoundary': [
    'Manage your business and staff in ZUNA Business. ZUNA remains available for buying and Taxi orders with your own identity.',
    'Бизнесом и сотрудниками управляйте в ZUNA Business. Покупки и заказы Taxi остаются в ZUNA под вашим личным аккаунтом.',
    'Бизнес ва кормандонро дар ZUNA Business идора кунед. Харид ва фармоиши Taxi бо ҳисоби шахсии шумо дар ZUNA мемонад.',
    'Gestiona tu negocio y tu personal en ZUNA Business. ZUNA sigue disponible para comprar y pedir Taxi con tu propia cuenta.',
    'Biznes va xodimlarni ZUNA Business ilovasida boshqaring. Xarid va Taxi buyurtmalari shaxsiy hisobingiz bilan ZUNA ilovasida qoladi.',
  ],
  'tolvar.business.identityHelp': [
    'Choose which of your identities to use here.',
    'Выберите, в какой роли вы здесь работаете.',
    'Интихоб кунед, ки дар ин ҷо бо кадом нақш кор мекунед.',
    'Elige con qué rol trabajas aquí.',
    'Bu yerda qaysi rolda ishlashingizni tanlang.',
  ],
  'tolvar.business.identity.passenger': ['Buyer / Passenger identity', 'Покупатель / пассажир', 'Харидор / мусофир', 'Comprador / pasajero', 'Xaridor / yo‘lovchi'],
  'tolvar.business.identity.driver': ['Existing worker identity', 'Действующий работник', 'Корманди амалкунанда', 'Trabajador ya registrado', 'Amaldagi ishchi'],
  'tolvar.business.logoutFailed': [
    'Could not sign out. Check the connection and try again.',
    'Не удалось выйти. Проверьте подключение и попробуйте ещё раз.',
    'Баромадан муяссар нашуд. Пайвастшавиро санҷед ва бори дигар кӯшиш кунед.',
    'No se pudo cerrar la sesión. Revisa la conexión e inténtalo de nuevo.',
    'Chiqib bo‘lmadi. Ulanishni tekshirib, qayta urinib ko‘ring.',
  ],

  // Saving
  'tolvar.pendingIntent': [
    'Result needs reconciliation. Refresh before another action.',
    'Результат нужно проверить. Обновите данные, прежде чем продолжить.',
    'Натиҷаро санҷидан лозим аст. Пеш аз амали дигар маълумотро нав кунед.',
    'Hay que revisar el resultado. Actualiza antes de otra acción.',
    'Natijani tekshirish kerak. Boshqa amaldan oldin ma’lumotni yangilang.',
  ],

  // Subscription of the market runner
  'tolvar.business.subscription': ['Tolvar Boy monthly subscription', 'Месячная подписка Tolvar Boy', 'Обунаи моҳонаи Tolvar Boy', 'Suscripción mensual de Tolvar Boy', 'Tolvar Boy oylik obunasi'],
  'tolvar.business.subscriptionEnd': ['Subscription ends', 'Подписка действует до', 'Анҷоми обуна', 'La suscripción vence', 'Obuna tugaydi'],

  // Staff
  'tolvar.business.staff': ['Staff and permissions', 'Сотрудники и права', 'Кормандон ва ҳуқуқҳо', 'Personal y permisos', 'Xodimlar va huquqlar'],
  'tolvar.business.staffBoundary': [
    'Staff uses an individual account and exact employer permissions. Membership does not accept a work offer. No staff subscription or ZUNA salary is created.',
    'Сотрудник работает со своим аккаунтом и только с теми правами, которые дал работодатель. Доступ к бизнесу не означает, что предложение работы принято. Подписки для сотрудников и зарплаты от ZUNA нет.',
    'Корманд бо ҳисоби худ ва ҳуқуқҳои муайяни корфармо кор мекунад. Узвият маънои қабули пешниҳоди корро надорад. Обунаи кормандон ва маоши ZUNA вуҷуд надорад.',
    'Cada empleado usa su propia cuenta y los permisos exactos que le da el empleador. Formar parte del personal no significa aceptar ofertas de trabajo. No se crea una suscripción para el personal ni un salario de ZUNA.',
    'Xodim o‘z hisobi va ish beruvchi bergan aniq huquqlar bilan ishlaydi. A’zolik ish taklifi qabul qilindi degani emas. Xodimlar uchun obuna va ZUNA maoshi yo‘q.',
  ],
  'tolvar.business.invite': ['Invite an individual employee', 'Пригласить сотрудника', 'Даъвати корманд', 'Invitar a un empleado', 'Xodimni taklif qilish'],
  'tolvar.business.individualId': ['Employee profile reference', 'Код профиля сотрудника', 'Рамзи профили корманд', 'Código de perfil del empleado', 'Xodim profili kodi'],
  'tolvar.business.shareProfile': ['Share my profile for an invitation', 'Отправить мой профиль для приглашения', 'Фиристодани профили ман барои даъват', 'Compartir mi perfil para una invitación', 'Taklifnoma uchun profilimni yuborish'],
  'tolvar.business.profileReferenceHelp': [
    'The employee shares their own reference from Profile. The invitation is accepted separately; this reference gives no access.',
    'Сотрудник сам отправляет код из своего профиля. Приглашение принимается отдельно; код не даёт доступа.',
    'Корманд рамзро худаш аз профилаш мефиристад. Даъват алоҳида қабул мешавад; ин рамз дастрасӣ намедиҳад.',
    'El empleado comparte su propio código desde Perfil. La invitación se acepta por separado; este código no da acceso.',
    'Xodim bu kodni o‘z profilidan yuboradi. Taklifnoma alohida qabul qilinadi; bu kod ruxsat bermaydi.',
  ],
  'tolvar.business.profileShareFailed': ['Could not share the profile. Try again.', 'Не удалось отправить профиль. Попробуйте ещё раз.', 'Профил фиристода нашуд. Бори дигар кӯшиш кунед.', 'No se pudo compartir el perfil. Inténtalo de nuevo.', 'Profilni yuborib bo‘lmadi. Qayta urinib ko‘ring.'],
  'tolvar.business.wholeBusiness': ['Whole business scope', 'Весь бизнес', 'Тамоми бизнес', 'Todo el negocio', 'Butun biznes'],
  'tolvar.business.revoke': ['Revoke membership', 'Отозвать доступ', 'Қатъи узвият', 'Quitar del personal', 'A’zolikni bekor qilish'],
  'tolvar.business.revokeHelp': [
    'New employee actions will be blocked. Immutable membership and work history remain.',
    'Новые действия сотрудника будут заблокированы. История его доступа и работы останется без изменений.',
    'Амалҳои нави корманд баста мешаванд. Таърихи узвият ва кор бетағйир мемонад.',
    'Se bloquearán las acciones nuevas del empleado. Su historial en el negocio y su historial de trabajo se conservan sin cambios.',
    'Xodimning yangi amallari bloklanadi. A’zolik va ish tarixi o‘zgarishsiz qoladi.',
  ],

  'tolvar.business.preferredRunners': [
    'Preferred market agents',
    'Предпочитаемые Tolvar Boy',
    'Tolvar Boy-ҳои писандида',
    'Tolvar Boy preferidos',
    'Ma’qul Tolvar Boylar',
  ],

  // Role templates
  'tolvar.business.template.PREPARATION': ['Preparation and handoff', 'Подготовка и передача', 'Омода кардан ва супоридан', 'Preparación y entrega', 'Tayyorlash va topshirish'],
  'tolvar.business.template.CATALOG': ['Catalog management', 'Управление каталогом', 'Идораи феҳрист', 'Gestión del catálogo', 'Katalogni boshqarish'],
  'tolvar.business.template.MANAGER': ['Business manager', 'Управляющий бизнесом', 'Мудири бизнес', 'Gerente del negocio', 'Biznes boshqaruvchisi'],
  'tolvar.business.template.CASHIER': ['Cashier', 'Кассир', 'Хазинадор', 'Cajero', 'Kassir'],
  'tolvar.business.template.CATALOG_HELPER': ['Temporary catalog helper', 'Временный помощник по каталогу', 'Ёрдамчии муваққатии феҳрист', 'Ayudante temporal del catálogo', 'Katalog bo‘yicha vaqtinchalik yordamchi'],
  'tolvar.business.template.INVENTORY_WORKER': ['Inventory worker', 'Работник склада', 'Корманди анбор', 'Empleado de almacén', 'Ombor xodimi'],
  'tolvar.business.template.WAREHOUSE_MANAGER': ['Warehouse manager', 'Заведующий складом', 'Мудири анбор', 'Encargado del almacén', 'Ombor mudiri'],
  'tolvar.business.template.PICKER': ['Picker', 'Сборщик заказов', 'Ҷамъкунандаи фармоишҳо', 'Preparador de pedidos', 'Buyurtma yig‘uvchi'],
  'tolvar.business.template.VIEW_ONLY': ['View only', 'Только просмотр', 'Танҳо дидан', 'Solo ver', 'Faqat ko‘rish'],

  // Permissions

  // What a staff member's access covers
  'tolvar.staffScope.STAFF': ['Staff membership', 'Доступ сотрудника', 'Узвияти корманд', 'Miembro del personal', 'Xodim a’zoligi'],
  'tolvar.staffScope.ASSISTED_ONBOARDING': ['Temporary onboarding helper', 'Временный помощник по подключению', 'Ёрдамчии муваққатии пайвастшавӣ', 'Ayudante temporal para la puesta en marcha', 'Sozlashda vaqtinchalik yordamchi'],
  'tolvar.staffScope.validFrom': ['Valid from · date/time with UTC offset', 'Действует с', 'Эътибор аз', 'Válido desde', 'Amal qila boshlaydi'],
  'tolvar.staffScope.validUntil': ['Valid until · date/time with UTC offset', 'Действует до', 'Эътибор то', 'Válido hasta', 'Qachongacha amal qiladi'],
  'tolvar.staffScope.chooseMarket': ['Choose permitted market', 'Выбрать разрешённый рынок', 'Интихоби бозори иҷозатшуда', 'Elegir mercado permitido', 'Ruxsat etilgan bozorni tanlash'],
  'tolvar.staffScope.clearMarket': ['Remove market restriction', 'Снять ограничение по рынку', 'Бардоштани маҳдудияти бозор', 'Quitar la restricción de mercado', 'Bozor cheklovini olib tashlash'],
  'tolvar.staffScope.chooseFacilities': ['Choose permitted facilities', 'Выбрать разрешённые склады', 'Интихоби анборҳои иҷозатшуда', 'Elegir almacenes permitidos', 'Ruxsat etilgan omborlarni tanlash'],
  'tolvar.staffScope.facilityCount': ['Selected facilities', 'Выбранные склады', 'Анборҳои интихобшуда', 'Almacenes seleccionados', 'Tanlangan omborlar'],
  'tolvar.staffScope.allFacilities': ['All facilities within the granted Business/Market scope', 'Все склады в пределах разрешённого бизнеса или рынка', 'Ҳамаи анборҳо дар доираи бизнес ё бозори иҷозатшуда', 'Todos los almacenes del negocio o mercado permitido', 'Ruxsat etilgan biznes yoki bozor doirasidagi barcha omborlar'],
  'tolvar.staffScope.action.PROFILE_DRAFT': ['Prepare profile draft', 'Готовить черновик профиля', 'Омода кардани сиёҳнависи профил', 'Preparar borrador del perfil', 'Profil qoralamasini tayyorlash'],
  'tolvar.staffScope.action.PLACE_DRAFT': ['Prepare place request draft', 'Готовить черновик заявки на место', 'Омода кардани сиёҳнависи дархости ҷой', 'Preparar borrador de solicitud de lugar', 'Joy so‘rovi qoralamasini tayyorlash'],
  'tolvar.staffScope.action.CATALOG_DRAFT': ['Prepare product drafts', 'Готовить черновики товаров', 'Омода кардани сиёҳнависи молҳо', 'Preparar borradores de productos', 'Mahsulot qoralamalarini tayyorlash'],
  'tolvar.staffScope.action.PHOTO_DRAFT': ['Prepare draft photos', 'Готовить фото для черновиков', 'Омода кардани аксҳо барои сиёҳнавис', 'Preparar fotos para borradores', 'Qoralamalar uchun foto tayyorlash'],
  'tolvar.staffScope.action.IMPORT_DRAFT': ['Prepare import for review', 'Готовить импорт к проверке', 'Омода кардани импорт барои санҷиш', 'Preparar importación de datos para revisión', 'Importni tekshiruvga tayyorlash'],
  'tolvar.staffScope.action.STORAGE_DRAFT': ['Prepare storage plan draft', 'Готовить черновик схемы хранения', 'Омода кардани сиёҳнависи нақшаи анбор', 'Preparar borrador del plano de almacenamiento', 'Saqlash sxemasi qoralamasini tayyorlash'],
  'tolvar.staffScope.action.COUNT_PROPOSAL': ['Propose recorded counts', 'Предлагать результаты пересчёта', 'Пешниҳоди натиҷаи шумориш', 'Proponer conteos registrados', 'Sanoq natijasini taklif qilish'],
  'tolvar.staffScope.action.CODE_DRAFT': ['Prepare code association draft', 'Готовить черновик привязки кода', 'Омода кардани сиёҳнависи пайванди рамз', 'Preparar borrador de asociación de código', 'Kodni bog‘lash qoralamasini tayyorlash'],

  // Proposals for the business profile
  'tolvar.profile.title': ['Business profile proposals', 'Правки профиля бизнеса', 'Таҳрирҳои профили бизнес', 'Propuestas de perfil del negocio', 'Biznes profili tahrirlari'],
  'tolvar.profile.help': [
    'Prepare a private name and description proposal. The owner reviews and applies it separately. Identity, verification, locations and financial facts do not change.',
    'Подготовьте правку названия и описания; пока её видите только вы и владелец. Владелец проверяет и применяет её отдельно. Данные о личности, проверке, местах и деньгах не меняются.',
    'Таҳрири ном ва тавсифро омода кунед; онро ҳоло танҳо шумо ва соҳиб мебинед. Соҳиб онро алоҳида месанҷад ва татбиқ мекунад. Маълумоти шахсият, санҷиш, ҷойҳо ва молия тағйир намеёбад.',
    'Prepara una propuesta privada de nombre y descripción. El dueño la revisa y aplica por separado. No cambian la identidad, la verificación, los lugares ni los datos financieros.',
    'Nom va tavsif tahririni tayyorlang; hozircha uni faqat siz va egasi ko‘radi. Egasi uni alohida tekshiradi va qo‘llaydi. Shaxs, tekshiruv, joylar va moliya ma’lumotlari o‘zgarmaydi.',
  ],
  'tolvar.profile.new': ['New proposal', 'Новая правка', 'Таҳрири нав', 'Nueva propuesta', 'Yangi tahrir'],
  'tolvar.profile.save': ['Save private proposal', 'Сохранить правку', 'Сабти таҳрир', 'Guardar propuesta privada', 'Tahrirni saqlash'],
  'tolvar.profile.apply': ['Review and apply profile', 'Проверить и применить', 'Санҷидан ва татбиқ кардан', 'Revisar y aplicar el perfil', 'Tekshirish va qo‘llash'],
  'tolvar.profile.withdraw': ['Withdraw proposal', 'Отозвать правку', 'Бозпас гирифтани таҳрир', 'Retirar propuesta', 'Tahrirni qaytarib olish'],
  'tolvar.profile.diff': [
    'Review the saved proposal before applying. Editing requires a new save.',
    'Проверьте сохранённую правку, прежде чем применить её. После изменений сохраните её снова.',
    'Пеш аз татбиқ таҳрири сабтшударо санҷед. Пас аз тағйир онро аз нав сабт кунед.',
    'Revisa la propuesta guardada antes de aplicarla. Si la editas, guárdala de nuevo.',
    'Qo‘llashdan oldin saqlangan tahrirni tekshiring. O‘zgartirsangiz, uni qayta saqlang.',
  ],
  'tolvar.profile.before': ['Profile at preparation', 'Профиль до правки', 'Профил пеш аз таҳрир', 'Perfil al preparar la propuesta', 'Tahrirdan oldingi profil'],
  'tolvar.profile.proposed': ['Proposed profile', 'Профиль после правки', 'Профил пас аз таҳрир', 'Perfil propuesto', 'Tahrirdan keyingi profil'],
  'tolvar.profile.stale': [
    'The business profile changed. Refresh, review the current facts and save a new proposal before applying.',
    'Профиль бизнеса изменился. Обновите данные, проверьте их и сохраните новую правку, прежде чем применить её.',
    'Профили бизнес тағйир ёфт. Маълумотро нав кунед, санҷед ва пеш аз татбиқ таҳрири навро сабт кунед.',
    'El perfil del negocio cambió. Actualiza, revisa los datos actuales y guarda una nueva propuesta antes de aplicarla.',
    'Biznes profili o‘zgargan. Ma’lumotni yangilang, tekshiring va qo‘llashdan oldin yangi tahrirni saqlang.',
  ],
  'tolvar.profile.retry': ['Retry this original request', 'Повторить исходный запрос', 'Такрори дархости аввал', 'Reintentar la solicitud original', 'Dastlabki so‘rovni takrorlash'],
  'tolvar.status.DRAFT': ['Draft', 'Черновик', 'Сиёҳнавис', 'Borrador', 'Qoralama'],
  'tolvar.status.WITHDRAWN': ['Withdrawn', 'Отозвано', 'Бозпас гирифта шуд', 'Retirada', 'Qaytarib olingan'],
  'tolvar.status.APPLIED': ['Applied by owner', 'Применено владельцем', 'Аз ҷониби соҳиб татбиқ шуд', 'Aplicada por el dueño', 'Egasi qo‘llagan'],
} satisfies Record<string, Texts>;
