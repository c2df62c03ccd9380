/*
 * Keeps the wording of the account screens and the names of a few countries in five languages, and
 * gives out the text for a key and a language. Each entry is a row whose position decides the
 * language: English, Russian, Tajik, Spanish, Uzbek. Screens go through the exported functions and
 * do not see the rows themselves. An unknown text key is stopped by the type checker, whereas an
 * unknown country code is accepted at run time and comes back unchanged.
 */
import { copy, isLanguage, type Language, textIn, type Texts } from '../../base/texts';

/**
 * A new row needs its five texts in the same order as the others, because a swapped pair would
 * still pass the type check and show the wrong language. The check against Texts is made with
 * satisfies, which keeps the exact key names; a plain annotation would widen them to any string. A
 * line break inside a text is part of the layout, so a changed translation should be broken at a
 * sensible place too. For example, phoneCode in English gives 'Begin with the country code, for
 * example +992.'
 */
const rows = {
  loginTitle: ['Sign in', 'Вход', 'Воридшавӣ', 'Entrar', 'Kirish'],
  create: ['Create an account', 'Создать аккаунт', 'Сохтани ҳисоб', 'Crear una cuenta', 'Hisob ochish'],
  existing: ['Already have an account', 'Уже есть аккаунт', 'Аллакай ҳисоб дорам', 'Ya tengo una cuenta', 'Hisobim bor'],
  account: ['Account', 'Аккаунт', 'Ҳисоб', 'Cuenta', 'Hisob'],
  personal: ['Personal', 'Личный', 'Шахсӣ', 'Personal', 'Shaxsiy'],
  work: ['Work', 'Рабочий', 'Корӣ', 'De trabajo', 'Ish uchun'],
  phone: ['Phone', 'Телефон', 'Телефон', 'Teléfono', 'Telefon'],
  phoneHint: ['Phone number', 'Номер телефона', 'Рақами телефон', 'Número de teléfono', 'Telefon raqami'],
  phoneCode: [
    'Begin with the country code, for example +992.',
    'Начните с кода страны, например +992.',
    'Аз рамзи кишвар оғоз кунед, масалан +992.',
    'Empieza con el código de país, por ejemplo +992.',
    'Davlat kodidan boshlang, masalan +992.',
  ],
  name: ['Full name', 'Имя и фамилия', 'Ному насаб', 'Nombre y apellido', 'Ism va familiya'],
  nameHint: ['What is your name', 'Как вас зовут', 'Номи шумо чист', 'Cómo te llamas', 'Ismingiz nima'],
  country: ['Country', 'Страна', 'Кишвар', 'País', 'Mamlakat'],
  accountHelp: [
    'One account holds your details\nand access to ZUNA apps.',
    'В одном аккаунте — ваши данные\nи доступ к приложениям ZUNA.',
    'Як ҳисоб маълумоти шумо\nва дастрасиро ба барномаҳои ZUNA нигоҳ медорад.',
    'Una sola cuenta guarda tus datos\ny el acceso a las apps de ZUNA.',
    'Ma’lumotlaringiz bitta hisobda,\nu bilan ZUNA ilovalariga kirasiz.',
  ],
  recoverTitle: ['Recover access', 'Восстановить доступ', 'Барқарорсозии дастрасӣ', 'Recuperar el acceso', 'Kirishni tiklash'],
  recoverHint: [
    'Use the code you saved\nwhen setting your password.',
    'Введите код, который вы сохранили,\nкогда задавали пароль.',
    'Рамзеро нависед, ки ҳангоми\nгузоштани парол нигоҳ дошта будед.',
    'Usa el código que guardaste\nal crear tu contraseña.',
    'Parol o‘rnatganda saqlab qo‘ygan\nkodingizni kiriting.',
  ],
  backLogin: ['Return to sign in', 'Вернуться ко входу', 'Бозгашт ба воридшавӣ', 'Volver al inicio de sesión', 'Kirishga qaytish'],
  security: ['Password and security', 'Пароль и безопасность', 'Парол ва амният', 'Contraseña y seguridad', 'Parol va xavfsizlik'],
  current: ['Current password', 'Текущий пароль', 'Пароли ҷорӣ', 'Contraseña actual', 'Joriy parol'],
  currentHint: [
    'Enter your current password',
    'Введите текущий пароль',
    'Пароли ҷориро ворид кунед',
    'Escribe tu contraseña actual',
    'Joriy parolni kiriting',
  ],
  newPassword: ['New password', 'Новый пароль', 'Пароли нав', 'Nueva contraseña', 'Yangi parol'],
  newHint: [
    'Enter a new password',
    'Введите новый пароль',
    'Пароли навро ворид кунед',
    'Escribe una nueva',
    'Yangi parolni kiriting',
  ],
  length: ['Use 4–15 characters.', 'От 4 до 15 символов.', 'Аз 4 то 15 аломат.', 'Usa de 4 a 15 caracteres.', '4–15 ta belgi kiriting.'],
  newCode: [
    'After changing it, save your new\nrecovery code.',
    'После смены пароля сохраните новый\nкод восстановления.',
    'Пас аз иваз кардан рамзи нави\nбарқарорсозиро нигоҳ доред.',
    'Después de cambiarla, guarda tu nuevo\ncódigo de recuperación.',
    'O‘zgartirgach, yangi tiklash kodini\nsaqlab qo‘ying.',
  ],
  shoppingTitle: [
    'Shopping in the city\nand at the market',
    'Покупки в городе\nи на рынке',
    'Харид дар шаҳр\nва дар бозор',
    'Compras en la ciudad\ny en el mercado',
    'Shaharda va bozorda\nxarid',
  ],
  find: ['Find a place', 'Найти место', 'Ёфтани ҷой', 'Buscar un lugar', 'Joy topish'],
  findHint: [
    'Market, shop or shopping centre',
    'Рынок, магазин или торговый центр',
    'Бозор, мағоза ё маркази савдо',
    'Mercado, tienda o centro comercial',
    'Bozor, do‘kon yoki savdo markazi',
  ],
  choose: ['Choose products', 'Выбрать товары', 'Интихоби молҳо', 'Elegir productos', 'Mahsulot tanlash'],
  chooseHint: [
    'Terms depend on the seller',
    'Условия зависят от продавца',
    'Шартҳо аз фурӯшанда вобастаанд',
    'Las condiciones dependen del vendedor',
    'Shartlar sotuvchiga bog‘liq',
  ],
  receive: ['Receive your purchase', 'Получить покупку', 'Гирифтани харид', 'Recibir tu compra', 'Xaridni olish'],
  receiveHint: [
    'Pickup or available delivery',
    'Самовывоз или доставка, если она есть',
    'Гирифтани мол ё расонидан, агар бошад',
    'Retiro o entrega, si la hay',
    'Olib ketish yoki yetkazib berish (bo‘lsa)',
  ],
  profile: ['Complete your profile', 'Заполнить профиль', 'Пур кардани профил', 'Completar tu perfil', 'Profilni to‘ldirish'],
  passwordHint: ['Enter your password', 'Введите пароль', 'Паролро ворид кунед', 'Escribe tu contraseña', 'Parolni kiriting'],
  recoveryCodeHint: [
    'Enter your saved code',
    'Введите сохранённый код',
    'Рамзи сабтшударо нависед',
    'Escribe el código que guardaste',
    'Saqlangan kodni kiriting',
  ],
} satisfies Record<string, Texts>;

/**
 * Taken from the rows, so adding or removing a row changes the accepted keys at once, and a caller
 * that uses a removed key no longer compiles.
 */
export type AuthText = keyof typeof rows;

/** The words of the account screens. */
export const buyerAuthText = copy(rows);

/**
 * Keyed by two capital letters and looked up exactly, so 'tj' does not find 'TJ'. The rows follow
 * the same language order as the texts above.
 */
const countries: Record<string, Texts> = {
  RU: ['Russia', 'Россия', 'Русия', 'Rusia', 'Rossiya'],
  TJ: ['Tajikistan', 'Таджикистан', 'Тоҷикистон', 'Tayikistán', 'Tojikiston'],
  UZ: ['Uzbekistan', 'Узбекистан', 'Ӯзбекистон', 'Uzbekistán', 'O‘zbekiston'],
  US: ['United States', 'США', 'ИМА', 'Estados Unidos', 'AQSh'],
};

/** The name of a country offered at account creation; any other code stands for itself. */
export function buyerAuthCountry(code: string | null | undefined, language: Language | (string & {})): string {
  // A missing or empty code becomes a dash, so the screen has something to show. The own-key test
  // keeps inherited names such as 'constructor' from being taken for a country, and it is what
  // makes the non-null assertion hold. The language is checked as well, because it may be any
  // string. 'TJ' in English gives 'Tajikistan'; 'KZ', or 'TJ' in an unknown language, gives the
  // code itself.
  if (!code) return '—';
  return Object.hasOwn(countries, code) && isLanguage(language) ? textIn(countries[code]!, language) : code;
}
