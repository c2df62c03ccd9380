import type { Texts } from '../base/texts';

/** What the sign-in and account screens show; it loads with the first screen, so it stays small. */
export const signIn = {
  // Sign-in and password recovery
  'biz.login': ['Sign in', 'Войти', 'Ворид шудан', 'Entrar', 'Kirish'],
  'biz.phone': ['Phone with country code', 'Телефон с кодом страны', 'Телефон бо рамзи кишвар', 'Teléfono con código de país', 'Telefon (davlat kodi bilan)'],
  'biz.password': ['Password', 'Пароль', 'Парол', 'Contraseña', 'Parol'],
  'biz.newPassword': ['New password', 'Новый пароль', 'Пароли нав', 'Nueva contraseña', 'Yangi parol'],
  'biz.forgot': ['Forgot password', 'Забыли пароль?', 'Паролро фаромӯш кардед?', 'Olvidé mi contraseña', 'Parolni unutdingizmi?'],
  'biz.recover': ['Recover password', 'Восстановить пароль', 'Барқарор кардани парол', 'Recuperar contraseña', 'Parolni tiklash'],
  'biz.recoveryCode': ['Recovery code', 'Код восстановления', 'Рамзи барқарорсозӣ', 'Código de recuperación', 'Tiklash kodi'],
  'biz.saveRecovery': [
    'Save this one-use recovery code privately before continuing.',
    'Прежде чем продолжить, сохраните этот одноразовый код восстановления в надёжном месте.',
    'Пеш аз идома ин рамзи якдафъаинаи барқарорсозиро дар ҷойи махфӣ нигоҳ доред.',
    'Antes de continuar, guarda en privado este código de recuperación de un solo uso.',
    'Davom etishdan oldin bu bir martalik tiklash kodini maxfiy joyda saqlang.',
  ],
  'biz.savedRecovery': ['I saved the code', 'Код у меня записан', 'Рамзро нигоҳ доштам', 'Guardé el código', 'Kodni saqladim'],
  'biz.backToLogin': ['Return to sign in', 'Вернуться ко входу', 'Бозгашт ба воридшавӣ', 'Volver al inicio de sesión', 'Kirishga qaytish'],

  // Account and settings
  'biz.myBusiness': ['My business', 'Мой бизнес', 'Бизнеси ман', 'Mi negocio', 'Mening biznesim'],
  'biz.openOperations': ['Open operations', 'Открыть операции', 'Кушодани амалиёт', 'Abrir operaciones', 'Amallarni ochish'],
  'biz.noMapRequired': ['No map is needed for this work.', 'Для этой работы карта не нужна.', 'Барои ин кор харита лозим нест.', 'Para este trabajo no se necesita un mapa.', 'Bu ish uchun xarita kerak emas.'],
  'tolvar.business.settings': ['Settings', 'Настройки', 'Танзимот', 'Configuración', 'Sozlamalar'],
  'tolvar.business.accountSecurity': ['Account access and security', 'Доступ и безопасность аккаунта', 'Дастрасӣ ва амнияти ҳисоб', 'Acceso y seguridad de la cuenta', 'Hisobga kirish va xavfsizlik'],

  // The page around them
  'tolvar.back': ['Back', 'Назад', 'Бозгашт', 'Volver', 'Orqaga'],
  'tolvar.unknown': ['Unknown', 'Неизвестно', 'Номаълум', 'Desconocido', 'Noma’lum'],
  'tolvar.loading': ['Loading', 'Загрузка', 'Бор мешавад', 'Cargando', 'Yuklanmoqda'],
  'tolvar.pending': ['Pending server confirmation', 'Ожидает подтверждения сервера', 'Интизори тасдиқи сервер', 'Pendiente de confirmación del servidor', 'Server tasdig‘i kutilmoqda'],
  'tolvar.recovery': ['Could not update. Try again.', 'Не удалось обновить. Попробуйте ещё раз.', 'Нав карда нашуд. Бори дигар кӯшиш кунед.', 'No se pudo actualizar. Inténtalo de nuevo.', 'Yangilab bo‘lmadi. Qayta urinib ko‘ring.'],
  'tolvar.reconcile': ['Check result', 'Проверить результат', 'Санҷидани натиҷа', 'Revisar resultado', 'Natijani tekshirish'],
  'tolvar.sessionPaused': [
    'Private work view paused. Return to the app to refresh current server state.',
    'Личный рабочий экран приостановлен. Вернитесь в приложение, чтобы обновить данные с сервера.',
    'Намоиши кории шахсӣ муваққатан қатъ шуд. Барои нав кардани маълумоти сервер ба барнома баргардед.',
    'Vista de trabajo privada en pausa. Vuelve a la app para actualizar los datos del servidor.',
    'Shaxsiy ish ekrani to‘xtatib turildi. Serverdagi ma’lumotni yangilash uchun ilovaga qayting.',
  ],

  // The person's profile
  'qel.fullName': ['First and last name', 'Имя и фамилия', 'Ному насаб', 'Nombre y apellido', 'Ism va familiya'],
  'qel.country': ['Country', 'Страна', 'Кишвар', 'País', 'Mamlakat'],
  'qel.credentials': [
    'Set account password',
    'Задать пароль аккаунта',
    'Гузоштани пароли ҳисоб',
    'Crear una contraseña',
    'Hisob parolini o‘rnatish',
  ],
} satisfies Record<string, Texts>;
