import { copy } from '../../base/texts';

/** What couriers and market runners read about themselves. */
export const workPersonText = copy({
  personal: ['Personal details', 'Личные данные', 'Маълумоти шахсӣ', 'Datos personales', 'Shaxsiy ma’lumotlar'],
  profile: ['Work profile', 'Рабочий профиль', 'Профили корӣ', 'Perfil de trabajo', 'Ish profili'],
  KARVO: ['Collector application', 'Заявка Tolvar Boy', 'Аризаи Tolvar Boy', 'Solicitud de Tolvar Boy', 'Tolvar Boy arizasi'],
  runnerRole: ['Tolvar Boy role', 'Роль Tolvar Boy', 'Нақши Tolvar Boy', 'Rol de Tolvar Boy', 'Tolvar Boy roli'],
  COURIER: ['Courier application', 'Заявка курьера', 'Аризаи курйер', 'Solicitud de repartidor', 'Kuryer arizasi'],
  courierRole: ['Documents and transport conditions', 'Документы и условия перевозки', 'Ҳуҷҷатҳо ва шартҳои интиқол', 'Documentos y condiciones de transporte', 'Hujjatlar va tashish shartlari'],
  save: ['Save details', 'Сохранить данные', 'Сабти маълумот', 'Guardar datos', 'Ma’lumotlarni saqlash'],
  photo: ['Work photo', 'Рабочее фото', 'Акси корӣ', 'Foto de trabajo', 'Ish fotosi'],
  photoHelp: ['Take a portrait or open your photo', 'Снимите портрет или откройте своё фото', 'Портрет гиред ё акси худро кушоед', 'Toma un retrato o abre tu foto', 'Portret oling yoki fotongizni oching'],
  more: ['Other details and actions', 'Другие данные и действия', 'Маълумот ва амалҳои дигар', 'Otros datos y acciones', 'Boshqa ma’lumot va amallar'],
  legal: ['I confirm my right to work', 'Подтверждаю своё право на работу', 'Ҳуқуқи кори худро тасдиқ мекунам', 'Confirmo mi derecho a trabajar', 'Ishlash huquqimni tasdiqlayman'],
  noCar: [
    'This role does not require a vehicle or driving licence.',
    'Для этой роли не нужны машина и водительские права.',
    'Барои ин нақш мошин ва шаҳодатномаи ронандагӣ лозим нест.',
    'Este rol no requiere vehículo ni licencia de conducir.',
    'Bu rol uchun mashina va haydovchilik guvohnomasi kerak emas.',
  ],

  vehicle: ['Vehicle', 'Машина', 'Мошин', 'Vehículo', 'Mashina'],
  licence: ['Driving licence', 'Водительские права', 'Шаҳодатномаи ронандагӣ', 'Licencia de conducir', 'Haydovchilik guvohnomasi'],
  licenceHelp: ['Number, country and expiry', 'Номер, страна и срок', 'Рақам, кишвар ва муҳлат', 'Número, país y vencimiento', 'Raqami, mamlakati va muddati'],
  cargo: ['Cargo space and equipment', 'Место для груза и оборудование', 'Ҷойи бор ва таҷҳизот', 'Espacio de carga y equipo', 'Yuk joyi va jihozlar'],
  cargoHelp: ['Photo and permitted categories', 'Фото и разрешённые категории', 'Акс ва категорияҳои иҷозатдодашуда', 'Foto y categorías permitidas', 'Foto va ruxsat etilgan toifalar'],
  vehicleFacts: [
    'Enter the year of the vehicle and how many kilograms it carries.',
    'Укажите год выпуска машины и сколько килограммов она везёт.',
    'Соли истеҳсоли мошин ва чанд килограмм бурдани онро нависед.',
    'Escribe el año del vehículo y cuántos kilos puede llevar.',
    'Mashinaning yilini va necha kilogramm yuk ko‘tarishini yozing.',
  ],
});

/** Why somebody gets no new work. */
export const eligibilityText = copy({
  title: ['Eligibility status', 'Статус допуска', 'Ҳолати иҷозат', 'Estado del permiso', 'Ruxsat holati'],
  subtitle: ['Role and personal details review', 'Проверка роли и личных данных', 'Санҷиши нақш ва маълумоти шахсӣ', 'Revisión del rol y de tus datos', 'Rol va shaxsiy ma’lumotlar tekshiruvi'],
  expired: ['Phone verification has expired', 'Срок подтверждения телефона истёк', 'Муҳлати тасдиқи телефон гузашт', 'La verificación del teléfono venció', 'Telefon tasdig‘i muddati tugagan'],
  unverified: ['Phone verification is not confirmed', 'Телефон не подтверждён', 'Телефон тасдиқ нашудааст', 'El teléfono no está verificado', 'Telefon tasdiqlanmagan'],
  needed: ['New tasks require current verification.', 'Для новых заданий нужно действующее подтверждение.', 'Барои вазифаҳои нав тасдиқи амалкунанда лозим аст.', 'Las tareas nuevas requieren una verificación vigente.', 'Yangi vazifalar uchun amaldagi tasdiq kerak.'],
  application: ['Work application', 'Заявка на работу', 'Аризаи кор', 'Solicitud de trabajo', 'Ish arizasi'],
  review: ['Review and its result', 'Проверка и её итог', 'Санҷиш ва натиҷаи он', 'Revisión y su resultado', 'Tekshiruv va natijasi'],
  papers: ['Photos and documents', 'Фото и документы', 'Аксҳо ва ҳуҷҷатҳо', 'Fotos y documentos', 'Foto va hujjatlar'],
  validity: ['Current review validity', 'Срок действия проверки', 'Эътибори санҷиш', 'Vigencia de la revisión', 'Tekshiruv amal qilishi'],
  noTasks: ['New tasks are unavailable', 'Новые задания недоступны', 'Вазифаҳои нав дастнорасанд', 'No hay tareas nuevas disponibles', 'Yangi vazifalar mavjud emas'],
  obligations: [
    'Existing obligations remain in their own work section.',
    'Уже взятая работа остаётся в своём разделе.',
    'Кори қабулшуда дар бахши худ мемонад.',
    'El trabajo ya aceptado sigue en su propia sección.',
    'Olingan ishlar o‘z bo‘limida qoladi.',
  ],
  expiredHelp: [
    'Refresh the current information. New confirmation is available only through the permitted process.',
    'Обновите данные. Подтвердить телефон заново можно только установленным способом.',
    'Маълумотро нав кунед. Тасдиқи нав танҳо бо тартиби муқарраршуда мумкин аст.',
    'Actualiza los datos. Solo puedes volver a verificarte por el proceso permitido.',
    'Ma’lumotni yangilang. Qayta tasdiqlash faqat belgilangan tartibda mumkin.',
  ],
  unverifiedHelp: [
    'Current phone verification is required. Refreshing the state does not verify the phone automatically.',
    'Нужно подтвердить телефон. Обновление данных само телефон не подтверждает.',
    'Тасдиқи телефон лозим аст. Навкунии маълумот телефонро худкор тасдиқ намекунад.',
    'Debes verificar tu teléfono. Actualizar los datos no lo verifica.',
    'Telefonni tasdiqlash kerak. Ma’lumotni yangilash telefonni o‘zi tasdiqlamaydi.',
  ],
  check: ['Check current status', 'Проверить статус', 'Санҷидани ҳолат', 'Revisar el estado actual', 'Hozirgi holatni tekshirish'],
});

/** The short way to become a market runner. */
export const applicationText = copy({
  name: ['Full name', 'Имя и фамилия', 'Ному насаб', 'Nombre completo', 'Ism va familiya'],
  phone: ['Phone', 'Телефон', 'Телефон', 'Teléfono', 'Telefon'],
  birth: ['Date of birth · dd.mm.yyyy', 'Дата рождения · дд.мм.гггг', 'Санаи таваллуд · рр.мм.сссс', 'Fecha de nacimiento · dd.mm.aaaa', 'Tug‘ilgan sana · kk.oo.yyyy'],
  noDay: [
    'Check the date and write it as dd.mm.yyyy.',
    'Проверьте дату и запишите её как дд.мм.гггг.',
    'Санаро санҷед ва онро ба шакли рр.мм.сссс нависед.',
    'Revisa la fecha y escríbela como dd.mm.aaaa.',
    'Sanani tekshiring va kk.oo.yyyy shaklida yozing.',
  ],
  market: ['Market', 'Рынок', 'Бозор', 'Mercado', 'Bozor'],
  choose: ['Choose market', 'Выбрать рынок', 'Интихоби бозор', 'Elegir mercado', 'Bozorni tanlash'],
  WORKING_PORTRAIT: ['Your photo', 'Ваше фото', 'Акси шумо', 'Tu foto', 'Sizning fotongiz'],
  PERSON_DOCUMENT: ['Identity document', 'Удостоверение личности', 'Ҳуҷҷати шахсият', 'Documento de identidad', 'Shaxsni tasdiqlovchi hujjat'],
  added: ['Photo added', 'Фото добавлено', 'Акс илова шуд', 'Foto agregada', 'Foto qo‘shildi'],
  submit: ['Submit application', 'Отправить заявку', 'Фиристодани ариза', 'Enviar solicitud', 'Arizani yuborish'],
  reviewed: ['Application under review', 'Заявка на проверке', 'Ариза дар санҷиш аст', 'Solicitud en revisión', 'Ariza tekshirilmoqda'],
  reviewedHelp: [
    'An administrator will review your details and photos. The result will appear here.',
    'Администратор проверит ваши данные и фото. Результат появится здесь.',
    'Маъмур маълумот ва аксҳои шуморо месанҷад. Натиҷа дар ин ҷо пайдо мешавад.',
    'Un administrador revisará tus datos y fotos. El resultado aparecerá aquí.',
    'Administrator ma’lumot va fotolaringizni tekshiradi. Natija shu yerda chiqadi.',
  ],
  rejected: ['Correction required', 'Нужно исправить', 'Ислоҳ лозим аст', 'Hay que corregir', 'Tuzatish kerak'],
  incomplete: [
    'Complete your details, choose a market and add both photos.',
    'Заполните данные, выберите рынок и добавьте оба фото.',
    'Маълумотро пурра кунед, бозорро интихоб кунед ва ҳарду аксро илова кунед.',
    'Completa tus datos, elige un mercado y agrega las dos fotos.',
    'Ma’lumotni to‘ldiring, bozorni tanlang va ikkala fotoni qo‘shing.',
  ],
  otherMarket: [
    'You already have an application for another market of this city. Choose a market in another city.',
    'У вас уже есть заявка на другой рынок этого города. Выберите рынок в другом городе.',
    'Шумо аллакай ба бозори дигари ин шаҳр ариза додаед. Бозорро дар шаҳри дигар интихоб кунед.',
    'Ya tienes una solicitud para otro mercado de esta ciudad. Elige un mercado de otra ciudad.',
    'Bu shaharning boshqa bozori uchun arizangiz bor. Boshqa shahardagi bozorni tanlang.',
  ],
  storage: [
    'Your application could not be kept on this phone. Keep this screen open.',
    'Не удалось сохранить заявку на этом телефоне. Не закрывайте экран.',
    'Ариза дар ин телефон сабт нашуд. Экранро набандед.',
    'No se pudo guardar tu solicitud en este teléfono. No cierres esta pantalla.',
    'Arizani bu telefonda saqlab bo‘lmadi. Ekranni yopmang.',
  ],
});
