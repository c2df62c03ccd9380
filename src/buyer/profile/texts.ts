import { copy } from '../../base/texts';

/** What the profile of a buyer says of its own fields, and of what is missing there. */
export const buyerFormText = copy({
  start: ['Continue', 'Продолжить', 'Идома', 'Continuar', 'Davom etish'],
  saveAddress: ['Save address', 'Сохранить адрес', 'Сабти суроға', 'Guardar dirección', 'Manzilni saqlash'],
  name: ['Enter your name', 'Введите имя', 'Номатонро нависед', 'Escribe tu nombre', 'Ismingizni kiriting'],
  phone: ['Enter your phone number', 'Введите номер телефона', 'Рақами телефонро нависед', 'Escribe tu número de teléfono', 'Telefon raqamingizni kiriting'],
  country: ['Select your country and phone country', 'Выберите свою страну и страну телефона', 'Кишвари худ ва кишвари телефонро интихоб кунед', 'Elige tu país y el país del teléfono', 'Mamlakatingiz va telefon mamlakatini tanlang'],
  city: ['Select a city', 'Выберите город', 'Шаҳрро интихоб кунед', 'Elige una ciudad', 'Shaharni tanlang'],
  address: ['Enter the street and building', 'Укажите улицу и дом', 'Кӯча ва хонаро нависед', 'Escribe la calle y el número', 'Ko‘cha va uyni kiriting'],
  point: ['Choose a location on the map', 'Отметьте место на карте', 'Ҷойро дар харита нишон диҳед', 'Marca el lugar en el mapa', 'Xaritada joyni belgilang'],
  details: ['Apartment and delivery instructions, optional', 'Квартира и пояснения для доставки, необязательно', 'Квартира ва эзоҳ барои расонидан, ихтиёрӣ', 'Departamento e indicaciones para la entrega, opcional', 'Xonadon va yetkazish uchun izoh, ixtiyoriy'],
  cities: ['City', 'Город', 'Шаҳр', 'Ciudad', 'Shahar'],
  house: ['Building or place to meet', 'Дом или место встречи', 'Хона ё ҷойи вохӯрӣ', 'Número o lugar de encuentro', 'Uy yoki uchrashuv joyi'],
  instructions: ['How to find the recipient', 'Как найти получателя', 'Қабулкунандаро чӣ тавр ёфтан', 'Cómo encontrar al destinatario', 'Qabul qiluvchini qanday topish mumkin'],
  remove: ['Remove address', 'Удалить адрес', 'Нест кардани суроға', 'Eliminar dirección', 'Manzilni o‘chirish'],
  choose: ['Tap your location on the map', 'Нажмите на своё место на карте', 'Ҷойи худро дар харита пахш кунед', 'Toca tu ubicación en el mapa', 'Xaritada joyingizni bosing'],
  noPhoto: ['No photo yet', 'Фото пока нет', 'Ҳоло акс нест', 'Aún no hay foto', 'Hali foto yo‘q'],
  newAddress: ['Add address', 'Новый адрес', 'Суроғаи нав', 'Agregar dirección', 'Yangi manzil'],
});
