import { copy } from '../base/texts';

/** What the pages of a person say beside the texts of onboarding. */
export const businessPersonText = copy({
  profile: ['Personal profile', 'Личный профиль', 'Профили шахсӣ', 'Perfil personal', 'Shaxsiy profil'],
  BUSINESS_REPRESENTATIVE: ['Business representative', 'Представитель бизнеса', 'Намояндаи бизнес', 'Representante del negocio', 'Biznes vakili'],
  STAFF_HELPER: ['Helper', 'Помощник', 'Ёрдамчӣ', 'Ayudante', 'Yordamchi'],
  application: ['Work application', 'Заявка на работу', 'Аризаи кор', 'Solicitud de trabajo', 'Ish arizasi'],
  addPhoto: ['Add photo', 'Добавить фото', 'Акс илова кардан', 'Agregar foto', 'Foto qo‘shish'],
  where: ['Where you plan to work', 'Где вы хотите работать', 'Дар куҷо кор кардан мехоҳед', 'Dónde quieres trabajar', 'Qayerda ishlamoqchisiz'],
  place: ['Country and city', 'Страна и город', 'Кишвар ва шаҳр', 'País y ciudad', 'Mamlakat va shahar'],
  markets: ['Markets', 'Рынки', 'Бозорҳо', 'Mercados', 'Bozorlar'],
  categories: ['Categories', 'Категории', 'Категорияҳо', 'Categorías', 'Toifalar'],
  right: ['Right to work', 'Право на работу', 'Ҳуқуқи кор', 'Derecho a trabajar', 'Ishlash huquqi'],
  unconfirmed: [
    'Confirmation has not been selected',
    'Вы ещё не подтвердили это право',
    'Шумо ин ҳуқуқро ҳанӯз тасдиқ накардаед',
    'Aún no has confirmado tu derecho',
    'Siz bu huquqni hali tasdiqlamadingiz',
  ],
  confirmed: [
    'You have confirmed your right',
    'Вы подтвердили это право',
    'Шумо ин ҳуқуқро тасдиқ кардед',
    'Has confirmado tu derecho',
    'Siz bu huquqni tasdiqladingiz',
  ],
  details: ['Supporting details', 'Подтверждающие данные', 'Маълумоти тасдиқкунанда', 'Datos que lo respaldan', 'Tasdiqlovchi ma’lumotlar'],
  contact: [
    'Personal details and contact',
    'Личные данные и контакт',
    'Маълумоти шахсӣ ва тамос',
    'Datos personales y contacto',
    'Shaxsiy ma’lumotlar va aloqa',
  ],
  saveRole: ['Save application', 'Сохранить заявку', 'Аризаро сабт кардан', 'Guardar solicitud', 'Arizani saqlash'],
});

/** What the form of a person says of its saving. */
export const formText = copy({
  checkingSave: ['Checking your save…', 'Проверяем сохранение…', 'Сабтро месанҷем…', 'Revisando lo guardado…', 'Saqlanganini tekshiryapmiz…'],
  retrySave: ['Retry saving', 'Сохранить ещё раз', 'Бори дигар сабт кардан', 'Guardar de nuevo', 'Qayta saqlash'],
  save: ['Save', 'Сохранить', 'Сабт кардан', 'Guardar', 'Saqlash'],
  saved: ['Saved', 'Сохранено', 'Сабт шуд', 'Guardado', 'Saqlandi'],
  storage: [
    'Your changes could not be saved on this phone. Keep this screen open and try again.',
    'Не удалось сохранить изменения на этом телефоне. Не закрывайте экран и попробуйте ещё раз.',
    'Тағйирот дар ин телефон сабт нашуд. Экранро набандед ва бори дигар кӯшиш кунед.',
    'No se pudieron guardar tus cambios en este teléfono. No cierres esta pantalla e inténtalo de nuevo.',
    'O‘zgarishlarni bu telefonda saqlab bo‘lmadi. Ekranni yopmang va qayta urinib ko‘ring.',
  ],
});
