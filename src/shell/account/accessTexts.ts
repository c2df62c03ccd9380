import { copy, type Texts } from '../../base/texts';

const rows = {
  phone: ['Phone number', 'Номер телефона', 'Рақами телефон', 'Número de teléfono', 'Telefon raqami'],
  request: [
    'Continue without password',
    'Продолжить без пароля',
    'Идома бе рамз',
    'Continuar sin contraseña',
    'Parolsiz davom etish',
  ],
  password: [
    'Sign in with password',
    'Войти с паролем',
    'Воридшавӣ бо рамз',
    'Entrar con contraseña',
    'Parol bilan kirish',
  ],
  confirming: ['Confirming access', 'Подтверждаем вход', 'Тасдиқи воридшавӣ', 'Confirmando acceso', 'Kirish tasdiqlanmoqda'],
  tellSupport: [
    'Share this request code with support. Access will appear here after review.',
    'Сообщите поддержке код обращения. После проверки вход откроется здесь.',
    'Рамзи муроҷиатро ба дастгирӣ гӯед. Пас аз санҷиш воридшавӣ дар ин ҷо кушода мешавад.',
    'Comparte este código con soporte. El acceso aparecerá aquí después de la revisión.',
    'Murojaat kodini yordam xizmatiga ayting. Tekshiruvdan keyin kirish shu yerda ochiladi.',
  ],
  confirmed: ['Access confirmed', 'Вход подтверждён', 'Воридшавӣ тасдиқ шуд', 'Acceso confirmado', 'Kirish tasdiqlandi'],
  signIn: ['Sign in', 'Войти', 'Ворид шудан', 'Entrar', 'Kirish'],
  cancel: ['Cancel request', 'Отменить запрос', 'Бекор кардани дархост', 'Cancelar solicitud', 'So‘rovni bekor qilish'],
  expired: ['Request expired', 'Запрос истёк', 'Муҳлати дархост гузашт', 'La solicitud venció', 'So‘rov muddati tugadi'],
  refused: [
    'Access not confirmed',
    'Вход не подтверждён',
    'Воридшавӣ тасдиқ нашуд',
    'Acceso no confirmado',
    'Kirish tasdiqlanmadi',
  ],
  again: ['New request', 'Новый запрос', 'Дархости нав', 'Nueva solicitud', 'Yangi so‘rov'],
  failed: [
    'Could not continue. Check the phone number and connection.',
    'Не удалось продолжить. Проверьте номер телефона и подключение.',
    'Идома нашуд. Рақами телефон ва пайвастшавиро санҷед.',
    'No se pudo continuar. Revisa el número de teléfono y la conexión.',
    'Davom etib bo‘lmadi. Telefon raqami va ulanishni tekshiring.',
  ],
  send: ['Send request', 'Отправить запрос', 'Фиристодани дархост', 'Enviar solicitud', 'So‘rov yuborish'],
  forWhom: [
    'For an account without a configured password.',
    'Для аккаунта без настроенного пароля.',
    'Барои ҳисобе, ки рамз надорад.',
    'Para una cuenta sin contraseña configurada.',
    'Parol o‘rnatilmagan hisob uchun.',
  ],
  back: ['Back', 'Назад', 'Бозгашт', 'Volver', 'Orqaga'],
  paused: [
    'Return to sign in to continue.',
    'Вернитесь к входу, чтобы продолжить.',
    'Барои идома ба воридшавӣ баргардед.',
    'Vuelve al inicio de sesión para continuar.',
    'Davom etish uchun kirishga qayting.',
  ],
} satisfies Record<string, Texts>;

export type AccessText = keyof typeof rows;

/** The words of access without a password. */
export const accessText = copy(rows);
