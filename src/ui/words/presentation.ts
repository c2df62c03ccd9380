/*
 * Wording for general screens, each entry giving one phrase in English, Russian, Tajik, Spanish
 * and Uzbek, in that order. The entries are plain tuples with no language tags, so position alone
 * decides who reads what, and `copy` turns each table into a lookup. Language names are kept apart
 * as a simple record, because a language is called the same whatever language the app is in. A
 * code missing from that record comes back unchanged, so `languageName('de')` gives 'de' rather
 * than an empty label.
 */
import { copy } from '../../base/texts';

/** Each language's own name, shown as it stands in every language of the app. */
export const languageNames: Readonly<Record<string, string>> = {
  en: 'English',
  ru: 'Русский',
  tg: 'Тоҷикӣ',
  'es-419': 'Español (Latinoamérica)',
  uz: 'O‘zbekcha',
};

/** What a language calls itself. */
export const languageName = (code: string): string => languageNames[code] ?? code;

/**
 * A new entry needs its five phrases in the same order as its neighbours: swapping two of them
 * still type-checks as strings but shows people the wrong language. The app's own name stays
 * untranslated inside the sentences, with Uzbek endings attached directly to it. The two
 * unconfirmed-photo entries belong together as title and explanation. They say that the outcome is
 * not known and send the person back to the task to check it, so a rewording must not turn them
 * into a report of failure or an invitation to send the photo again.
 */
export const presentationText = copy({
  photoTitle: ['Photo', 'Фото', 'Акс', 'Foto', 'Foto'],
  photoUnconfirmedTitle: [
    'Submission is not confirmed',
    'Отправка не подтверждена',
    'Фиристодан тасдиқ нашудааст',
    'El envío no está confirmado',
    'Yuborish tasdiqlanmagan',
  ],
  closePresentation: ['Close', 'Закрыть', 'Пӯшидан', 'Cerrar', 'Yopish'],
  loadingPresentation: ['Loading ZUNA…', 'ZUNA загружается…', 'ZUNA бор мешавад…', 'Cargando ZUNA…', 'ZUNA yuklanmoqda…'],
  fontLoadFailed: [
    'ZUNA could not load its display resources. Try again.',
    'ZUNA не удалось загрузить шрифты. Попробуйте ещё раз.',
    'Шрифтҳои ZUNA бор нашуданд. Боз кӯшиш кунед.',
    'ZUNA no pudo cargar sus recursos de pantalla. Inténtalo de nuevo.',
    'ZUNA shriftlarini yuklay olmadi. Qayta urinib ko‘ring.',
  ],
  retryPresentation: ['Try again', 'Повторить', 'Боз кӯшиш кардан', 'Reintentar', 'Qayta urinish'],
  photoUnconfirmed: [
    'Photo submission is not confirmed. Return to the task to check the result.',
    'Отправка фото не подтверждена. Вернитесь к заданию, чтобы проверить результат.',
    'Фиристодани акс тасдиқ нашудааст. Барои санҷидани натиҷа ба вазифа баргардед.',
    'El envío de la foto no está confirmado. Vuelve a la tarea para revisar el resultado.',
    'Foto yuborilgani tasdiqlanmagan. Natijani tekshirish uchun vazifaga qayting.',
  ],
  serviceCountryUnavailable: [
    'Choose another country to shop or work in ZUNA.',
    'Чтобы покупать или работать в ZUNA, выберите другую страну.',
    'Барои харид ё кор дар ZUNA кишвари дигарро интихоб кунед.',
    'Elige otro país para comprar o trabajar en ZUNA.',
    'ZUNAda xarid qilish yoki ishlash uchun boshqa mamlakatni tanlang.',
  ],
  profile: ['Profile', 'Профиль', 'Профил', 'Perfil', 'Profil'],
  language: ['Language', 'Язык', 'Забон', 'Idioma', 'Til'],
  languageSaveError: [
    'Could not save the language. Choose it again.',
    'Не удалось сохранить язык. Выберите его ещё раз.',
    'Забон сабт нашуд. Онро боз интихоб кунед.',
    'No se pudo guardar el idioma. Elígelo de nuevo.',
    'Tilni saqlab bo‘lmadi. Uni qayta tanlang.',
  ],
  tools: ['Tools', 'Инструменты', 'Воситаҳо', 'Herramientas', 'Vositalar'],
  changeBusiness: ['Choose business', 'Выбрать бизнес', 'Интихоби бизнес', 'Elegir negocio', 'Biznesni tanlash'],
  taxiPaused: [
    'Taxi Driver is temporarily unavailable',
    'Работа водителем Taxi временно недоступна',
    'Кори ронандаи Taxi муваққатан дастнорас аст',
    'El trabajo de conductor de Taxi no está disponible por ahora',
    'Taxi haydovchisi ishi vaqtincha to‘xtatilgan',
  ],
  allProducts: ['All products', 'Все товары', 'Ҳамаи молҳо', 'Todos los productos', 'Barcha mahsulotlar'],
  productGroups: ['Product groups', 'Группы товаров', 'Гурӯҳҳои мол', 'Grupos de productos', 'Mahsulot guruhlari'],
  marketInfo: ['About this place', 'Об этом месте', 'Дар бораи ин ҷой', 'Sobre este lugar', 'Bu joy haqida'],
  comparePrices: ['Compare prices', 'Сравнить цены', 'Муқоисаи нархҳо', 'Comparar precios', 'Narxlarni solishtirish'],
  otherSources: [
    'Other ways to find products',
    'Другие способы найти товар',
    'Роҳҳои дигари ёфтани мол',
    'Otras formas de encontrar productos',
    'Mahsulot topishning boshqa yo‘llari',
  ],
});

/** Shared by the language picker, the camera and the map's preparation. */
export const sharedCopy = copy({
  languageTitle: ['App language', 'Язык приложения', 'Забони барнома', 'Idioma de la app', 'Ilova tili'],
  languageHint: [
    'Choose your preferred language',
    'Выберите удобный вам язык',
    'Забони ба худ қулайро интихоб кунед',
    'Elige el idioma que prefieras',
    'O‘zingizga qulay tilni tanlang',
  ],
  back: ['Back', 'Назад', 'Бозгашт', 'Volver', 'Orqaga'],
  continue: ['Continue', 'Продолжить', 'Идома', 'Continuar', 'Davom etish'],
  done: ['Done', 'Готово', 'Тайёр', 'Listo', 'Tayyor'],
  cameraAllow: ['Allow access', 'Разрешить доступ', 'Иҷозати дастрасӣ', 'Permitir el acceso', 'Ruxsat berish'],
  photoHint: [
    'Return to the task to check the result.',
    'Закройте камеру, чтобы проверить результат.',
    'Барои санҷидани натиҷа камераро пӯшед.',
    'Cierra la cámara para revisar el resultado.',
    'Natijani tekshirish uchun kamerani yoping.',
  ],
  cameraTitle: [
    'Camera access needed',
    'Нужен доступ к камере',
    'Дастрасӣ ба камера лозим аст',
    'Se necesita acceso a la cámara',
    'Kameraga ruxsat kerak',
  ],
  cameraHint: [
    'Allow camera access to take a photo.',
    'Разрешите доступ к камере, чтобы сделать фото.',
    'Барои гирифтани акс дастрасиро ба камера иҷозат диҳед.',
    'Permite el acceso a la cámara para tomar una foto.',
    'Foto olish uchun kameraga ruxsat bering.',
  ],
  cameraBlocked: [
    'The camera is turned off for ZUNA. Allow it in the settings, then come back.',
    'Камера для ZUNA отключена. Разрешите её в настройках и вернитесь сюда.',
    'Камера барои ZUNA хомӯш аст. Онро дар танзимот иҷозат диҳед ва баргардед.',
    'La cámara está desactivada para ZUNA. Actívala en la configuración y vuelve aquí.',
    'Kamera ZUNA uchun o‘chirilgan. Sozlamalarda ruxsat bering va bu yerga qayting.',
  ],
  cameraBroken: [
    'The camera did not start',
    'Камера не включилась',
    'Камера кор накард',
    'La cámara no se inició',
    'Kamera ishga tushmadi',
  ],
  cameraBrokenHint: [
    'Close other apps that use the camera, then try again.',
    'Закройте другие приложения, которые используют камеру, и повторите.',
    'Барномаҳои дигареро, ки камераро истифода мебаранд, пӯшед ва боз кӯшиш кунед.',
    'Cierra otras apps que usen la cámara e inténtalo de nuevo.',
    'Kameradan foydalanayotgan boshqa ilovalarni yoping va qayta urinib ko‘ring.',
  ],
  openSettings: ['Open settings', 'Открыть настройки', 'Кушодани танзимот', 'Abrir la configuración', 'Sozlamalarni ochish'],
  mapLoading: ['Loading…', 'Загрузка…', 'Бор мешавад…', 'Cargando…', 'Yuklanmoqda…'],
  mapTitle: ['Map and directions', 'Карта и маршруты', 'Харита ва масирҳо', 'Mapa e indicaciones', 'Xarita va yo‘nalishlar'],
  mapPreparing: [
    'Preparing map and directions',
    'Готовим карту и маршруты',
    'Харита ва масирҳо омода мешаванд',
    'Preparando el mapa y las indicaciones',
    'Xarita va yo‘nalishlar tayyorlanmoqda',
  ],
  mapHint: [
    'This may take a little time.',
    'Это может занять немного времени.',
    'Ин каме вақт мегирад.',
    'Puede tardar un poco.',
    'Bu biroz vaqt olishi mumkin.',
  ],
  mapFailed: [
    'Could not load the map',
    'Не удалось загрузить карту',
    'Харита бор нашуд',
    'No se pudo cargar el mapa',
    'Xaritani yuklab bo‘lmadi',
  ],
  mapRetryHint: [
    'Check your connection and try again.',
    'Проверьте подключение и попробуйте ещё раз.',
    'Пайвастшавиро санҷед ва боз кӯшиш кунед.',
    'Revisa la conexión e inténtalo de nuevo.',
    'Ulanishni tekshiring va qayta urinib ko‘ring.',
  ],
  mapRetry: ['Retry loading', 'Загрузить ещё раз', 'Боз бор кардан', 'Volver a cargar', 'Qayta yuklash'],
});
