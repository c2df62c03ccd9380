import type { Texts } from '../base/texts';

/** Setting up a partner’s branch, and offers of work. */
export const partner = {
  // Setting up a branch: its steps
  'tolvar.partner.title': ['Partner setup', 'Подключение партнёра', 'Танзими шарик', 'Configuración del socio', 'Hamkorlikni sozlash'],
  'tolvar.partner.step.BUSINESS': ['Business', 'Бизнес', 'Бизнес', 'Negocio', 'Biznes'],
  'tolvar.partner.step.VENUE': ['Venue / branch', 'Точка / филиал', 'Нуқта / филиал', 'Punto / sucursal', 'Nuqta / filial'],
  'tolvar.partner.step.PICKUP_HOURS': ['Pickup & hours', 'Выдача и часы работы', 'Гирифтан ва соатҳои корӣ', 'Retiro y horario', 'Topshirish va ish vaqti'],
  'tolvar.partner.step.STAFF': ['Staff', 'Сотрудники', 'Кормандон', 'Personal', 'Xodimlar'],
  'tolvar.partner.step.PAYMENT': ['Payment recipient', 'Получатель платежа', 'Қабулкунандаи пардохт', 'Beneficiario del pago', 'To‘lov oluvchi'],
  'tolvar.partner.step.FULFILLMENT': ['Fulfillment rules', 'Правила выполнения заказов', 'Қоидаҳои иҷрои фармоиш', 'Reglas de preparación', 'Buyurtma bajarish qoidalari'],
  'tolvar.partner.step.REVIEW': ['Review & submit', 'Проверка и отправка', 'Санҷиш ва фиристодан', 'Revisar y enviar', 'Tekshirish va yuborish'],
  'tolvar.partner.branchBoundary': [
    'Setup and approval apply only to this physical branch. Drafts cannot receive live orders.',
    'Настройка и одобрение действуют только для этого филиала. Черновики не получают настоящих заказов.',
    'Танзим ва тасдиқ танҳо ба ҳамин филиал дахл доранд. Сиёҳнависҳо фармоиши воқеӣ намегиранд.',
    'La configuración y la aprobación valen solo para esta sucursal física. Los borradores no reciben pedidos reales.',
    'Sozlash va tasdiqlash faqat shu filialga tegishli. Qoralamalar haqiqiy buyurtma ololmaydi.',
  ],

  // The business and its documents
  'tolvar.partner.legalName': ['Legal business name', 'Юридическое название бизнеса', 'Номи ҳуқуқии бизнес', 'Razón social', 'Biznesning yuridik nomi'],
  'tolvar.partner.displayName': ['Display name', 'Отображаемое название', 'Номи намоишӣ', 'Nombre visible', 'Ko‘rinadigan nom'],
  'tolvar.partner.contactPhone': ['Contact phone', 'Контактный телефон', 'Телефони тамос', 'Teléfono de contacto', 'Aloqa telefoni'],
  'tolvar.partner.contactEmail': ['Contact email', 'Эл. почта для связи', 'Почтаи электронӣ барои тамос', 'Correo de contacto', 'Aloqa uchun e-pochta'],
  'tolvar.partner.responsible': ['Authorized responsible person', 'Уполномоченное ответственное лицо', 'Шахси масъули ваколатдор', 'Persona responsable autorizada', 'Vakolatli mas’ul shaxs'],
  'tolvar.partner.governedFields': [
    'Required business fields come from the current country policy.',
    'Обязательные поля задают текущие правила страны.',
    'Майдонҳои ҳатмиро қоидаҳои ҷории кишвар муайян мекунанд.',
    'Los campos obligatorios del negocio vienen de las reglas vigentes del país.',
    'Majburiy maydonlar mamlakatning amaldagi qoidalaridan olinadi.',
  ],
  'tolvar.partner.required': ['Required', 'Обязательно', 'Ҳатмӣ', 'Obligatorio', 'Majburiy'],
  'tolvar.partner.policyMissing': [
    'Business requirements are not configured. Admin review is needed; activation remains blocked.',
    'Требования к бизнесу не настроены. Нужна проверка администратора; включить филиал пока нельзя.',
    'Талабот ба бизнес танзим нашудааст. Санҷиши маъмур лозим аст; фаъолсозӣ ҳоло баста аст.',
    'Los requisitos del negocio no están configurados. Falta la revisión del administrador; la activación sigue bloqueada.',
    'Biznes talablari sozlanmagan. Administrator tekshiruvi kerak; faollashtirish hozircha yopiq.',
  ],
  'tolvar.partner.document': ['Document', 'Документ', 'Ҳуҷҷат', 'Documento', 'Hujjat'],
  'tolvar.partner.attach': ['Attach', 'Прикрепить', 'Замима кардан', 'Adjuntar', 'Biriktirish'],
  'tolvar.partner.includeEvidence': ['Include in this application', 'Включить в эту заявку', 'Ба ин ариза дохил кардан', 'Incluir en esta solicitud', 'Shu arizaga qo‘shish'],
  'tolvar.partner.privateEvidence': [
    'Business evidence stays private and scoped to review. It is not a product photo.',
    'Документы бизнеса закрыты и доступны только для проверки. Это не фото товара.',
    'Ҳуҷҷатҳои бизнес махфӣ мемонанд ва танҳо барои санҷишанд. Ин акси мол нест.',
    'Los documentos del negocio son privados y solo se usan en la revisión. No son una foto de producto.',
    'Biznes hujjatlari maxfiy qoladi va faqat tekshiruv uchun. Bu mahsulot fotosi emas.',
  ],
  'tolvar.partner.saveBeforeEvidence': [
    'Save this step first to create the private evidence scope.',
    'Сначала сохраните этот шаг, чтобы можно было добавить закрытые документы.',
    'Аввал ин қадамро сабт кунед, баъд ҳуҷҷатҳои махфиро илова карда метавонед.',
    'Guarda primero este paso; después podrás adjuntar documentos privados.',
    'Avval shu qadamni saqlang, keyin maxfiy hujjatlarni qo‘sha olasiz.',
  ],

  // The place, its pickup point and hours
  'tolvar.partner.locationEvidence': ['Location evidence', 'Подтверждение адреса', 'Тасдиқи ҷойгиршавӣ', 'Comprobante de ubicación', 'Joylashuv tasdig‘i'],
  'tolvar.partner.useCurrentVenue': ['Use current reviewed Venue revision', 'Взять текущие проверенные данные филиала', 'Истифодаи маълумоти санҷидашудаи филиал', 'Usar la versión revisada actual de la sucursal', 'Filialning joriy tekshirilgan ma’lumotini olish'],
  'tolvar.partner.pickup': ['Pickup point', 'Пункт выдачи', 'Нуқтаи гирифтан', 'Punto de retiro', 'Topshirish punkti'],
  'tolvar.partner.usePickup': ['Use this pickup point', 'Использовать этот пункт выдачи', 'Истифодаи ин нуқтаи гирифтан', 'Usar este punto de retiro', 'Shu punktni tanlash'],
  'tolvar.partner.pickupMissing': [
    'A current associated Pickup Point is missing. Ask for scoped Directory review.',
    'Нет действующего пункта выдачи, связанного с филиалом. Запросите проверку справочника.',
    'Ба ин филиал нуқтаи гирифтан пайваст нашудааст. Санҷиши маълумотномаро дархост кунед.',
    'Falta un punto de retiro vigente asociado. Pide una revisión del directorio.',
    'Filialga bog‘langan joriy topshirish punkti yo‘q. Ma’lumotnoma tekshiruvini so‘rang.',
  ],
  'tolvar.partner.sameHours': ['Use Venue opening hours for fulfillment', 'Готовить заказы в часы работы филиала', 'Соатҳои кории филиалро барои иҷрои фармоиш истифода бурдан', 'Usar el horario de la sucursal para preparar pedidos', 'Buyurtmalar uchun filialning ish vaqtidan foydalanish'],
  'tolvar.partner.worksThisDay': ['Works this day', 'Работает в этот день', 'Ин рӯз кор мекунад', 'Abre este día', 'Shu kuni ishlaydi'],
  'tolvar.partner.opens': ['Start time (HH:MM)', 'Начало (ЧЧ:ММ)', 'Оғоз (СС:ДД)', 'Hora de inicio (HH:MM)', 'Boshlanish vaqti (SS:DD)'],
  'tolvar.partner.closes': ['End time (HH:MM)', 'Конец (ЧЧ:ММ)', 'Анҷом (СС:ДД)', 'Hora de fin (HH:MM)', 'Tugash vaqti (SS:DD)'],
  'tolvar.partner.handoffInstructions': ['Handoff / loading instructions', 'Указания по передаче / погрузке', 'Дастур оид ба супоридан / боркунӣ', 'Instrucciones de entrega / carga', 'Topshirish / yuklash ko‘rsatmalari'],
  'tolvar.partner.entrance': ['Entrance', 'Вход', 'Даромадгоҳ', 'Entrada', 'Kirish joyi'],
  'tolvar.partner.access': ['Access instructions', 'Как пройти', 'Чӣ тавр даромадан', 'Instrucciones de acceso', 'Kirish bo‘yicha ko‘rsatmalar'],

  // Staff of the branch
  'tolvar.partner.employee': ['Individual employee', 'Сотрудник', 'Корманди алоҳида', 'Empleado individual', 'Alohida xodim'],
  'tolvar.partner.authorizeHere': ['Propose authorization at this Venue', 'Предложить доступ к этому филиалу', 'Пешниҳоди дастрасӣ ба ин филиал', 'Proponer autorización en esta sucursal', 'Shu filialga ruxsat taklif qilish'],
  'tolvar.partner.role.PICKING': ['Picking goods', 'Сборка товаров', 'Ҷамъ кардани мол', 'Reunir los productos', 'Mahsulot yig‘ish'],
  'tolvar.partner.role.PREPARATION': ['Preparation / packaging', 'Подготовка / упаковка', 'Омодасозӣ / бастабандӣ', 'Preparación / empaque', 'Tayyorlash / qadoqlash'],
  'tolvar.partner.role.HANDOFF': ['Physical handoff', 'Передача товара', 'Супоридани мол', 'Entrega física', 'Mahsulotni topshirish'],
  'tolvar.partner.noStaff': [
    'No current eligible employee. Invite an individual ZUNA account, then review exact Venue authority.',
    'Сейчас нет подходящего сотрудника. Пригласите человека с личным аккаунтом ZUNA, затем проверьте его права в этом филиале.',
    'Ҳоло корманди мувофиқ нест. Шахсеро бо ҳисоби шахсии ZUNA даъват кунед, баъд ҳуқуқи ӯро дар ҳамин филиал санҷед.',
    'No hay ningún empleado apto. Invita a una cuenta individual de ZUNA y luego revisa sus permisos en esta sucursal.',
    'Hozir mos xodim yo‘q. Shaxsiy ZUNA hisobi bor odamni taklif qiling, so‘ng uning shu filialdagi huquqlarini tekshiring.',
  ],
  'tolvar.partner.individualAccount': ['Individual ZUNA account ID', 'ID личного аккаунта ZUNA', 'ID-и ҳисоби шахсии ZUNA', 'ID de la cuenta individual de ZUNA', 'Shaxsiy ZUNA hisobi ID raqami'],
  'tolvar.partner.invite': ['Invite', 'Пригласить', 'Даъват кардан', 'Invitar', 'Taklif qilish'],
  'tolvar.partner.invitationBoundary': [
    'An invitation requires the person to join. Membership does not accept work or grant KARVO powers.',
    'Приглашённый должен сам присоединиться. Доступ к бизнесу не означает, что работа принята, и не даёт прав Tolvar Boy.',
    'Шахси даъватшуда бояд худаш ҳамроҳ шавад. Узвият маънои қабули корро надорад ва ҳуқуқи Tolvar Boy намедиҳад.',
    'La persona invitada debe unirse por sí misma. Formar parte del personal no significa aceptar trabajo ni da permisos de Tolvar Boy.',
    'Taklif qilingan odam o‘zi qo‘shilishi kerak. A’zolik ish qabul qilindi degani emas va Tolvar Boy huquqini bermaydi.',
  ],

  // Who receives the payments
  'tolvar.partner.recipientIndependent': [
    'Configure the payment recipient separately from login and contact phones.',
    'Укажите получателя платежа отдельно от телефонов для входа и связи.',
    'Қабулкунандаи пардохтро аз телефонҳои воридшавӣ ва тамос алоҳида танзим кунед.',
    'Configura el beneficiario del pago aparte de los teléfonos de acceso y de contacto.',
    'To‘lov oluvchini kirish va aloqa telefonlaridan alohida sozlang.',
  ],
  'tolvar.partner.notBankVerified': [
    'These are participant payment instructions. ZUNA has not verified a bank account.',
    'Эти реквизиты указал участник. ZUNA не проверяла банковский счёт.',
    'Ин маълумоти пардохтро иштирокчӣ додааст. ZUNA ҳисоби бонкиро насанҷидааст.',
    'Son datos de pago del participante. ZUNA no ha verificado ninguna cuenta bancaria.',
    'Bu to‘lov ma’lumotlarini ishtirokchi bergan. ZUNA bank hisobini tekshirmagan.',
  ],
  'tolvar.partner.recipientName': ['Recipient name', 'Имя получателя', 'Номи қабулкунанда', 'Nombre del beneficiario', 'Oluvchining ismi'],
  'tolvar.partner.recipientPhone': ['Phone / payment identifier', 'Телефон / платёжный номер', 'Телефон / рақами пардохт', 'Teléfono / identificador de pago', 'Telefon / to‘lov raqami'],
  'tolvar.partner.saveRecipient': ['Save payment recipient', 'Сохранить получателя', 'Сабти қабулкунанда', 'Guardar beneficiario', 'Oluvchini saqlash'],
  'tolvar.partner.buyerRecipientPreview': ['Buyer will see this recipient in an exact Order', 'Этого получателя покупатель увидит в заказе', 'Харидор дар фармоиш ҳамин қабулкунандаро мебинад', 'El comprador verá este beneficiario en su pedido', 'Xaridor buyurtmada shu oluvchini ko‘radi'],
  'tolvar.partner.useCurrentRecipient': ['Use these current instructions in onboarding', 'Использовать эти текущие реквизиты', 'Истифодаи ин маълумоти ҷории пардохт', 'Usar estos datos de pago actuales', 'Shu joriy to‘lov ma’lumotlarini ishlatish'],
  'tolvar.partner.prospectiveRecipient': [
    'New recipient settings apply prospectively. Old Orders and receipt confirmations stay unchanged.',
    'Новые реквизиты действуют только для будущих заказов. Прежние заказы и подтверждения получения не меняются.',
    'Танзими нави қабулкунанда барои оянда амал мекунад. Фармоишҳои пештара ва тасдиқҳои гирифтан бетағйир мемонанд.',
    'El nuevo beneficiario se usa de ahora en adelante. Los pedidos anteriores y sus cobros confirmados no cambian.',
    'Yangi oluvchi sozlamalari keyingi buyurtmalar uchun amal qiladi. Avvalgi buyurtmalar va tasdiqlangan to‘lovlar o‘zgarmaydi.',
  ],

  // How the branch works
  'tolvar.partner.acceptDecline': ['We support explicit ACCEPT / DECLINE', 'Отвечаем на каждый заказ: ПРИНЯТЬ / ОТКЛОНИТЬ', 'Ба ҳар фармоиш ҷавоб медиҳем: ҚАБУЛ / РАД', 'Respondemos a cada pedido: ACEPTAR / RECHAZAR', 'Har bir buyurtmaga javob beramiz: QABUL / RAD'],
  'tolvar.partner.prepareFirst': ['Prepare before Courier pickup', 'Готовить до прихода курьера', 'Омода кардан пеш аз омадани курйер', 'Preparar antes de que llegue el repartidor', 'Kuryer kelguncha tayyorlash'],
  'tolvar.partner.generalPhoto': ['General handoff photo required', 'Общее фото при передаче обязательно', 'Акси умумӣ ҳангоми супоридан ҳатмист', 'Foto general obligatoria al entregar', 'Topshirishda umumiy foto majburiy'],
  'tolvar.partner.packaging': ['Packaging rules', 'Правила упаковки', 'Қоидаҳои бастабандӣ', 'Reglas de empaque', 'Qadoqlash qoidalari'],
  'tolvar.partner.policyTerms': [
    'Offer deadlines, preparation SLA and evidence policy must be current and configured by scoped Admin.',
    'Администратор должен настроить действующие сроки ответа на предложения, сроки подготовки и правила подтверждения.',
    'Маъмур бояд муҳлатҳои амалкунандаи ҷавоб ба пешниҳодҳо, муҳлати омодасозӣ ва қоидаҳои тасдиқро танзим кунад.',
    'El administrador debe tener configurados y vigentes los plazos de las ofertas de trabajo, el plazo de preparación y las reglas de comprobantes.',
    'Taklif muddatlari, tayyorlash muddati va tasdiqlovchi ma’lumot qoidalarini administrator sozlagan va ular amalda bo‘lishi kerak.',
  ],

  // Saving and sending for review
  'tolvar.partner.saveStep': ['Save step', 'Сохранить шаг', 'Сабти қадам', 'Guardar paso', 'Qadamni saqlash'],
  'tolvar.partner.next': ['Save & continue', 'Сохранить и продолжить', 'Сабт ва идома', 'Guardar y continuar', 'Saqlash va davom etish'],
  'tolvar.partner.saved': ['Step saved. You can resume later.', 'Шаг сохранён. Вы можете продолжить позже.', 'Қадам сабт шуд. Метавонед баъдтар идома диҳед.', 'Paso guardado. Puedes continuar más tarde.', 'Qadam saqlandi. Keyinroq davom ettirishingiz mumkin.'],
  'tolvar.partner.unsaved': ['Your edits will be saved before leaving this step.', 'Ваши правки сохранятся при переходе к другому шагу.', 'Таҳрирҳои шумо пеш аз баромадан аз ин қадам сабт мешаванд.', 'Tus cambios se guardarán antes de salir de este paso.', 'Bu qadamdan chiqishdan oldin tahrirlaringiz saqlanadi.'],
  'tolvar.partner.reviewReason': ['Reason given by the review', 'Причина решения по проверке', 'Сабаби қарори санҷиш', 'Motivo de la revisión', 'Tekshiruv qarori sababi'],
  'tolvar.partner.activationBoundary': [
    'Every required fact and review must pass. Submission alone cannot activate this branch; subscription eligibility is separate.',
    'Все обязательные данные и проверки должны быть пройдены. Одна отправка не включает филиал; подписка проверяется отдельно.',
    'Ҳамаи маълумоти ҳатмӣ бояд пур карда шавад ва филиал аз ҳамаи санҷишҳо гузарад. Танҳо фиристодан ин филиалро фаъол намекунад; обуна алоҳида санҷида мешавад.',
    'Todos los datos y revisiones obligatorios deben cumplirse. Enviar no activa por sí solo esta sucursal; la suscripción se revisa aparte.',
    'Barcha majburiy ma’lumot va tekshiruvlar o‘tishi kerak. Yuborishning o‘zi filialni faollashtirmaydi; obuna alohida tekshiriladi.',
  ],
  'tolvar.partner.submit': ['Submit current profile for review', 'Отправить профиль на проверку', 'Профили ҷориро ба санҷиш фиристодан', 'Enviar el perfil actual a revisión', 'Joriy profilni tekshiruvga yuborish'],

  // Work offers
  'tolvar.work.inbox': ['My work offers', 'Предложения работы', 'Пешниҳодҳои кори ман', 'Mis ofertas de trabajo', 'Menga kelgan ish takliflari'],
  'tolvar.work.group': ['Exact fulfillment group', 'Часть заказа для выполнения', 'Қисми фармоиш барои иҷро', 'Parte del pedido a preparar', 'Bajariladigan buyurtma qismi'],
  'tolvar.work.generation': ['Offer generation', 'Номер предложения', 'Рақами пешниҳод', 'Número de la oferta', 'Taklif raqami'],
  'tolvar.work.deadline': ['Server acceptance deadline', 'Срок ответа по серверу', 'Муҳлати қабул аз рӯйи сервер', 'Plazo para aceptar, según el servidor', 'Server bo‘yicha qabul muddati'],
  'tolvar.work.serverAuthority': [
    'Only your explicit decision before the server deadline accepts or declines work.',
    'Принять или отклонить работу можете только вы — до срока, который задал сервер.',
    'Кор танҳо бо қарори возеҳи шумо то муҳлати сервер қабул ё рад мешавад.',
    'Solo tu decisión expresa antes del plazo del servidor acepta o rechaza el trabajo.',
    'Ish faqat server muddatigacha bergan aniq qaroringiz bilan qabul qilinadi yoki rad etiladi.',
  ],
  'tolvar.work.reofferBusiness': ['Issue a new Business offer', 'Создать новое предложение для бизнеса', 'Додани пешниҳоди нав ба бизнес', 'Emitir una nueva oferta al negocio', 'Biznesga yangi taklif berish'],
  'tolvar.work.chooseEmployee': ['Offer preparation to an authorized employee', 'Предложить подготовку сотруднику с доступом', 'Омодасозиро ба корманди ваколатдор пешниҳод кардан', 'Ofrecer la preparación a un empleado autorizado', 'Tayyorlashni vakolatli xodimga taklif qilish'],
} satisfies Record<string, Texts>;
