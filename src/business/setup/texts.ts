import { copy, type Texts } from '../../base/texts';

/** What the pages say on which a business sets itself up, besides the words that they share with others. */
const rows = {
  nobody: [
    'No employees have been added yet.',
    'Сотрудников пока нет.',
    'Ҳоло корманде илова нашудааст.',
    'Todavía no hay empleados.',
    'Hali xodim qo‘shilmagan.',
  ],
  invited: ['Invitation sent.', 'Приглашение отправлено.', 'Даъват фиристода шуд.', 'Invitación enviada.', 'Taklifnoma yuborildi.'],
  saveAccess: ['Save access', 'Сохранить доступ', 'Сабти дастрасӣ', 'Guardar acceso', 'Ruxsatni saqlash'],
  job: ['What they do', 'Чем занимается', 'Бо чӣ машғул аст', 'Qué hace', 'Nima ish qiladi'],
  moreRights: ['More permissions', 'Другие права', 'Ҳуқуқҳои дигар', 'Más permisos', 'Boshqa huquqlar'],
  limits: ['Dates and places', 'Сроки и места', 'Муҳлат ва ҷойҳо', 'Fechas y lugares', 'Muddat va joylar'],
  backwards: [
    'The end has to come after the beginning.',
    'Окончание должно быть позже начала.',
    'Анҷом бояд баъд аз оғоз бошад.',
    'El final debe ser posterior al inicio.',
    'Tugash vaqti boshlanishidan keyin bo‘lishi kerak.',
  ],
  anyMarket: ['Any market', 'Любой рынок', 'Ҳар бозор', 'Cualquier mercado', 'Istalgan bozor'],
  application: ['Partner application', 'Заявка партнёра', 'Дархости шарик', 'Solicitud de socio', 'Hamkor arizasi'],
  status: ['Application status', 'Статус заявки', 'Ҳолати дархост', 'Estado de la solicitud', 'Ariza holati'],
  continueFill: ['Continue filling', 'Продолжить заполнение', 'Идомаи пуркунӣ', 'Seguir completando', 'To‘ldirishni davom ettirish'],
  saveNext: ['Save and continue', 'Сохранить и продолжить', 'Сабт ва идома', 'Guardar y continuar', 'Saqlash va davom etish'],
  recipientOpen: [
    'This recipient isn’t saved yet.',
    'Этот получатель ещё не сохранён.',
    'Ин қабулкунанда ҳанӯз сабт нашудааст.',
    'Este beneficiario todavía no está guardado.',
    'Bu oluvchi hali saqlanmagan.',
  ],
  runnersHelp: [
    'A preference for this trading point. Work still requires normal eligibility and acceptance.',
    'Предпочтение для этой точки. Tolvar Boy, как и прежде, получает работу по общим правилам и принимает её сам.',
    'Афзалият барои ҳамин нуқта. Tolvar Boy корро мисли пештара аз рӯйи қоидаҳои умумӣ мегирад ва худаш қабул мекунад.',
    'Una preferencia para este punto de venta. El trabajo sigue las reglas de siempre y cada quien lo acepta.',
    'Shu savdo nuqtasi uchun ma’qul Tolvar Boylar. Ular ishni avvalgidek umumiy qoidalar bo‘yicha oladi va o‘zi qabul qiladi.',
  ],
  choose: ['Choose', 'Выбрать', 'Интихоб кардан', 'Elegir', 'Tanlash'],
  unchoose: ['Remove preference', 'Убрать предпочтение', 'Бекор кардани афзалият', 'Quitar la preferencia', 'Ma’qullardan olib tashlash'],
  away: [
    'Currently busy or unavailable',
    'Сейчас занят или недоступен',
    'Ҳоло банд аст ё дастрас нест',
    'Ahora está ocupado o no disponible',
    'Hozir band yoki ishlamayapti',
  ],
  closeWait: [
    'Close local wait',
    'Больше не ждать этого действия',
    'Дигар ин амалро интизор нашудан',
    'Dejar de esperar esta acción',
    'Bu amalni boshqa kutmaslik',
  ],
  photoSending: ['Sending the photo…', 'Отправляем фото…', 'Акс фиристода мешавад…', 'Enviando la foto…', 'Foto yuborilmoqda…'],
  photosClosed: [
    'Allow the app to see your photos, then attach one.',
    'Разрешите приложению доступ к фото, чтобы прикрепить снимок.',
    'Барои замима кардани акс иҷозат диҳед, ки барнома аксҳои шуморо бинад.',
    'Permite que la aplicación vea tus fotos para adjuntar una.',
    'Foto biriktirish uchun ilovaga fotolarni ko‘rishga ruxsat bering.',
  ],
  photoUnfit: [
    'This photo can’t be sent. Choose an image of at most 10 MB.',
    'Это фото нельзя отправить. Выберите изображение не больше 10 МБ.',
    'Ин аксро фиристодан мумкин нест. Тасвиреро интихоб кунед, ки аз 10 МБ зиёд набошад.',
    'Esta foto no se puede enviar. Elige una imagen de 10 MB como máximo.',
    'Bu fotoni yuborib bo‘lmaydi. 10 MB dan oshmaydigan rasm tanlang.',
  ],
} satisfies Readonly<Record<string, Texts>>;

export const setupText = copy(rows);
