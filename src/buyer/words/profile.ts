/*
 * Supplies what a buyer reads about order problems, replacements, registration, the account, the
 * profile and delivery addresses, with each text in English, Russian, Tajik, Spanish and Uzbek, in
 * that order. Three tables built with copy are read by language and key, while the lone profile
 * heading goes through textIn. The table matters as much as the key: profileHelp in completionText
 * says what can be managed, but in buyerText it explains how the details help fulfil an order. No
 * condition is checked here, so a sentence such as "No problem requiring your decision has been
 * reported" is true only if the caller shows it at the right moment.
 */
import { copy, type Texts, textIn } from '../../base/texts';

/** What buyers read around their orders: costs, problems, replacements, collectors. */
export const completionText = copy({
  expenses: ['Costs', 'Расходы', 'Хароҷот', 'Gastos', 'Xarajatlar'],
  access: ['Account access', 'Вход в аккаунт', 'Вуруд ба ҳисоб', 'Acceso a la cuenta', 'Hisobga kirish'],
  problems: ['Resolve a problem', 'Решить проблему', 'Ҳалли мушкилӣ', 'Resolver un problema', 'Muammoni hal qilish'],
  noProblems: ['No problem requiring your decision has been reported for this order.', 'По этому заказу нет проблем, которые ждут вашего решения.', 'Дар ин фармоиш мушкилие нест, ки қарори шуморо мунтазир бошад.', 'En este pedido no hay ningún problema que espere tu decisión.', 'Bu buyurtmada qaroringizni kutayotgan muammo yo‘q.'],
  replacement: ['Choose a replacement', 'Выбрать замену', 'Интихоби моли дигар', 'Elegir un reemplazo', 'O‘rniga boshqasini tanlash'],
  noReplacement: ['A replacement is available only for a reported problem and the options permitted for this order.', 'Замену можно выбрать, только если о проблеме сообщили и этот заказ её допускает.', 'Иваз кардан танҳо вақте мумкин аст, ки дар бораи мушкилӣ хабар дода шуда бошад ва ин фармоиш онро иҷозат диҳад.', 'Solo puedes elegir un reemplazo si se avisó de un problema y este pedido lo permite.', 'Almashtirish faqat muammo haqida xabar berilgan va shu buyurtma bunga ruxsat bergan bo‘lsa mumkin.'],
  replacementHelp: ['Compare the original item and the new offer. The new price and maximum amount must be agreed separately.', 'Сравните прежний товар и новое предложение. На новую цену и наибольшую сумму нужно отдельное согласие.', 'Моли пештара ва пешниҳоди навро муқоиса кунед. Ба нархи нав ва ҳадди аксари маблағ розигии алоҳида лозим аст.', 'Compara el producto original con el nuevo. El nuevo precio y el total máximo se aceptan aparte.', 'Avvalgi mahsulot va yangi taklifni solishtiring. Yangi narx va eng yuqori summaga alohida rozilik kerak.'],
  profileHelp: ['Manage your contact details and delivery addresses.', 'Здесь ваши контакты и адреса доставки.', 'Дар ин ҷо маълумоти тамос ва суроғаҳои расонидани шумо ҳастанд.', 'Aquí están tus datos de contacto y tus direcciones de entrega.', 'Bu yerda aloqa ma’lumotlaringiz va yetkazib berish manzillaringiz.'],
  addressEmpty: ['No saved addresses yet.', 'Сохранённых адресов пока нет.', 'Ҳоло суроғаи сабтшуда нест.', 'Aún no hay direcciones guardadas.', 'Saqlangan manzillar hali yo‘q.'],
  addressEdit: ['Edit address', 'Изменить адрес', 'Таҳрири суроға', 'Editar dirección', 'Manzilni o‘zgartirish'],
  deliveryDetails: ['Delivery details', 'Подробности доставки', 'Тафсилоти расонидан', 'Detalles de la entrega', 'Yetkazib berish tafsilotlari'],
  photoUnavailable: ['Photo removal is not available yet.', 'Удалить фото пока нельзя.', 'Ҳоло аксро нест кардан мумкин нест.', 'Aún no se puede quitar la foto.', 'Fotoni hali o‘chirib bo‘lmaydi.'],
  consent: ['I agree to the exact replacement and its maximum cost.', 'Согласие именно с этой заменой и её наибольшей стоимостью:', 'Ман маҳз ба ҳамин иваз ва ҳадди аксари арзиши он розиям:', 'Acepto este reemplazo y su total máximo:', 'Aynan shu almashtirish va uning eng yuqori narxiga roziman:'],
  original: ['Original item', 'Прежний товар', 'Моли пештара', 'Producto original', 'Avvalgi mahsulot'],
  newOffer: ['New offer', 'Новое предложение', 'Пешниҳоди нав', 'Producto nuevo', 'Yangi taklif'],
  collectorHelp: ['Browse collectors for this place. Assignment and service terms are confirmed separately for an eligible order.', 'Посмотрите, кто собирает товары в этом месте. Кто из Tolvar Boy возьмёт заказ и на каких условиях, решается отдельно.', 'Бинед, ки дар ин ҷо кӣ мол ҷамъ мекунад. Tolvar Boy ва шартҳо барои фармоиш алоҳида тасдиқ мешаванд.', 'Mira quién reúne productos en este lugar. La persona y las condiciones se confirman aparte para cada pedido.', 'Bu joyda kim mahsulot yig‘ishini ko‘ring. Tolvar Boy va shartlar buyurtma uchun alohida tasdiqlanadi.'],
});

/** What a person's profile says when they are a buyer. */
export const buyerText = copy({
  identityHelp: ['Choose the account you already use. This does not create another account.', 'Выберите аккаунт, которым уже пользуетесь. Новый аккаунт не создаётся.', 'Ҳисоберо интихоб кунед, ки аллакай истифода мебаред. Ҳисоби нав сохта намешавад.', 'Elige la cuenta que ya usas. No se crea otra cuenta.', 'Foydalanayotgan hisobingizni tanlang. Yangi hisob yaratilmaydi.'],
  identityPersonal: ['Personal account', 'Личный аккаунт', 'Ҳисоби шахсӣ', 'Cuenta personal', 'Shaxsiy hisob'],
  identityWork: ['Work account', 'Рабочий аккаунт', 'Ҳисоби корӣ', 'Cuenta de trabajo', 'Ish hisobi'],
  profile: ['Buyer profile', 'Профиль покупателя', 'Профили харидор', 'Perfil de comprador', 'Xaridor profili'],
  welcome: ['Shop with ZUNA Tolvar', 'Покупайте с ZUNA Tolvar', 'Бо ZUNA Tolvar харед', 'Compra con ZUNA Tolvar', 'ZUNA Tolvar bilan xarid qiling'],
  shopping: ['Choose a market or shop, browse product groups and compare offers from specific sellers.', 'Выберите рынок или магазин, посмотрите товары по группам и сравните предложения продавцов.', 'Бозор ё мағозаро интихоб кунед, молҳоро аз рӯйи гурӯҳ бинед ва пешниҳодҳои фурӯшандагонро муқоиса кунед.', 'Elige un mercado o una tienda, mira los productos por grupos y compara las ofertas de los vendedores.', 'Bozor yoki do‘konni tanlang, mahsulotlarni guruhlar bo‘yicha ko‘ring va sotuvchilar takliflarini solishtiring.'],
  orders: ['Keep your cart, orders, delivery details and receipt in one place.', 'Корзина, заказы, доставка и получение — в одном месте.', 'Сабад, фармоишҳо, расонидан ва гирифтан — дар як ҷо.', 'Tu canasta, tus pedidos, la entrega y la recepción en un solo lugar.', 'Savat, buyurtmalar, yetkazib berish va qabul qilish bir joyda.'],
  registration: ['Become a buyer', 'Стать покупателем', 'Харидор шудан', 'Empezar a comprar', 'Xaridor bo‘lish'],
  fields: ['Add your name, phone and country, then confirm your phone. A profile photo is optional.', 'Укажите имя, телефон и страну, затем подтвердите телефон. Фото профиля необязательно.', 'Ном, телефон ва кишварро нависед, баъд телефонро тасдиқ кунед. Акси профил ихтиёрист.', 'Escribe tu nombre, teléfono y país, y luego verifica el teléfono. La foto de perfil es opcional.', 'Ism, telefon va mamlakatni kiriting, keyin telefonni tasdiqlang. Profil fotosi ixtiyoriy.'],
  delivery: ['Add a delivery address when you need it. You can order for yourself or another recipient.', 'Добавьте адрес доставки, когда он понадобится. Заказать можно себе или другому получателю.', 'Суроғаи расониданро вақте илова кунед, ки лозим шавад. Барои худ ё қабулкунандаи дигар фармоиш додан мумкин аст.', 'Agrega una dirección de entrega cuando la necesites. Puedes pedir para ti o para otra persona.', 'Kerak bo‘lganda yetkazib berish manzilini qo‘shing. O‘zingizga yoki boshqa qabul qiluvchiga buyurtma berish mumkin.'],
  browse: ['Browse products', 'Посмотреть товары', 'Дидани молҳо', 'Ver productos', 'Mahsulotlarni ko‘rish'],
  about: ['About shopping', 'О покупках', 'Дар бораи харид', 'Sobre las compras', 'Xarid haqida'],
  personal: ['Personal details', 'Личные данные', 'Маълумоти шахсӣ', 'Datos personales', 'Shaxsiy ma’lumotlar'],
  contact: ['Confirm phone', 'Подтвердить телефон', 'Тасдиқ кардани телефон', 'Verificar teléfono', 'Telefonni tasdiqlash'],
  addresses: ['Delivery addresses', 'Адреса доставки', 'Суроғаҳои расонидан', 'Direcciones de entrega', 'Yetkazib berish manzillari'],
  photo: ['Optional photo', 'Фото (необязательно)', 'Акс (ихтиёрӣ)', 'Foto (opcional)', 'Foto (ixtiyoriy)'],
  birth: ['Date of birth (optional, YYYY-MM-DD)', 'Дата рождения (необязательно, ГГГГ-ММ-ДД)', 'Санаи таваллуд (ихтиёрӣ, СССС-ММ-РР)', 'Fecha de nacimiento (opcional, AAAA-MM-DD)', 'Tug‘ilgan sana (ixtiyoriy, YYYY-OO-KK)'],
  addressHelp: ['Save a city, street, building or landmark and delivery instructions. Apartment details are optional. Choose and confirm the exact location on the map.', 'Укажите город, улицу, дом или ориентир и как найти вход. Квартира необязательна. Отметьте место на карте и подтвердите его.', 'Шаҳр, кӯча, хона ё нишона ва тарзи ёфтани даромадгоҳро нависед. Квартира ихтиёрист. Ҷойро дар харита интихоб ва тасдиқ кунед.', 'Escribe la ciudad, la calle, el número o un punto de referencia y cómo llegar. El departamento es opcional. Marca el lugar en el mapa y confírmalo.', 'Shahar, ko‘cha, uy yoki mo‘ljalni va qanday topishni yozing. Xonadon raqami ixtiyoriy. Joyni xaritada belgilang va tasdiqlang.'],
  photoHelp: ['A profile photo is optional. It does not verify your identity.', 'Фото профиля необязательно. Оно не подтверждает личность.', 'Акси профил ихтиёрист. Он шахсияти шуморо тасдиқ намекунад.', 'La foto de perfil es opcional. No verifica tu identidad.', 'Profil fotosi ixtiyoriy. U shaxsingizni tasdiqlamaydi.'],
  accountAction: ['Create buyer account', 'Создать аккаунт покупателя', 'Сохтани ҳисоби харидор', 'Crear cuenta de comprador', 'Xaridor hisobini yaratish'],
  accountHelp: ['Choose products from markets and shops. Complete your buyer profile after creating an account.', 'Выбирайте товары на рынках и в магазинах. Профиль покупателя можно заполнить потом.', 'Молҳоро аз бозорҳо ва мағозаҳо интихоб кунед. Профили харидорро баъд пур кардан мумкин аст.', 'Elige productos de mercados y tiendas. Podrás completar tu perfil de comprador después.', 'Bozor va do‘konlardan mahsulot tanlang. Xaridor profilini keyin to‘ldirish mumkin.'],
  profileHelp: ['Your contact and delivery details help the seller and delivery team fulfil your order.', 'Ваши контакты и адрес помогут продавцу и курьеру выполнить заказ.', 'Маълумоти тамос ва суроғаи шумо ба фурӯшанда ва курйер барои иҷрои фармоиш кӯмак мекунад.', 'Tus datos de contacto y entrega ayudan al vendedor y al repartidor a cumplir tu pedido.', 'Aloqa ma’lumotlaringiz va manzilingiz sotuvchi va kuryerga buyurtmani bajarishda yordam beradi.'],
});

/**
 * These overlap in meaning with entries of the other two tables but are separate strings. none is
 * a short label without a full stop, while addressEmpty in completionText is a full sentence about
 * saved addresses; title says "My addresses", while addresses in buyerText says "Delivery
 * addresses". Rewording one does not carry over to its neighbour, so look at both when the terms
 * change. The key title is also read by buyerAddressListTitle and has to be renamed there too.
 */
export const addressText = copy({
  title: ['My addresses', 'Мои адреса', 'Суроғаҳои ман', 'Mis direcciones', 'Manzillarim'],
  none: ['No addresses yet', 'Адресов пока нет', 'Ҳоло суроға нест', 'Aún no hay direcciones', 'Hali manzillar yo‘q'],
  help: ['Save a convenient place for your next purchases.', 'Сохраните удобное место для следующих покупок.', 'Барои харидҳои оянда ҷойи мувофиқро сабт кунед.', 'Guarda un lugar cómodo para tus próximas compras.', 'Keyingi xaridlar uchun qulay joyni saqlang.'],
});
/**
 * Fixes the key so that a caller passes only the language and need not know the table; 'ru' gives
 * "Мои адреса". It reads the table on each call, so an edit to title is enough to change this
 * heading.
 */
export const buyerAddressListTitle = (language: string): string => addressText(language, 'title');

/**
 * Deliberately general wording, without the word for buyer that the profile entry of buyerText
 * carries in all five languages. The order of the strings is easy to upset unnoticed here: Russian
 * "Профиль" and Tajik "Профил" differ by one letter, as do Spanish "Perfil" and Uzbek "Profil" in
 * their opening syllable.
 */
const heading: Texts = ['Profile', 'Профиль', 'Профил', 'Perfil', 'Profil'];
/**
 * textIn takes the texts first and the language second, the reverse of addressText, where the
 * language leads. What comes back for a language outside the five is settled in textIn, since
 * nothing is checked here.
 */
export const buyerProfileHeading = (language: string): string => textIn(heading, language);
