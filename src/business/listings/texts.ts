/*
 * Holds the wordings a seller meets while editing offers and acting on them, as tables from a
 * short key to five texts. Each row runs in the same order, English, Russian, Tajik, Spanish,
 * Uzbek, and only the position tells the languages apart, so two swapped texts would show a seller
 * the wrong language. The tables go through `copy`; useOfferDesk then calls
 * `sellerActionText(language, 'copy')` to name what was recorded after an offer is duplicated.
 * Number examples follow the language as well: the price hint has 12.50 in English and Spanish,
 * but 12,50 in Russian, Tajik and Uzbek.
 */
import { copy } from '../../base/texts';

/** The words of the offer's editor. */
export const sellerEditorText = copy({
  continue: ['Continue', 'Продолжить', 'Идома', 'Continuar', 'Davom etish'],
  save: ['Save', 'Сохранить', 'Сабт кардан', 'Guardar', 'Saqlash'],
  suitable: ['Matching product', 'Подходящий товар', 'Моли мувофиқ', 'Producto que coincide', 'Mos mahsulot'],
  notFound: ['Product not found?', 'Не нашли товар?', 'Мол ёфт нашуд?', '¿No encontraste el producto?', 'Mahsulot topilmadimi?'],
  noMatchHelp: [
    'Enter your own name and choose a suitable category.',
    'Укажите своё название и выберите подходящую категорию.',
    'Номи молро худатон нависед ва категорияи мувофиқро интихоб кунед.',
    'Escribe tu propio nombre y elige una categoría adecuada.',
    'O‘z nomingizni yozing va mos toifani tanlang.',
  ],
  byName: ['Add by name', 'Добавить по названию', 'Илова бо ном', 'Agregar por nombre', 'Nomi bilan qo‘shish'],
  camera: ['Add a current photo', 'Добавить свежее фото', 'Иловаи акси нав', 'Agregar una foto actual', 'Yangi foto qo‘shish'],
  capture: ['Take photo', 'Сделать фото', 'Гирифтани акс', 'Tomar foto', 'Suratga olish'],
  draftHelp: [
    'You can return to the draft later.',
    'К черновику можно вернуться позже.',
    'Ба сиёҳнавис дертар баргаштан мумкин аст.',
    'Puedes volver al borrador más tarde.',
    'Qoralamaga keyinroq qaytishingiz mumkin.',
  ],
  price: ['Price per unit', 'Цена за единицу', 'Нархи як воҳид', 'Precio por unidad', 'Bir birlik narxi'],
  stock: ['Available quantity', 'Доступное количество', 'Миқдори мавҷуда', 'Cantidad disponible', 'Mavjud miqdor'],
  photo: ['Product photo', 'Фото товара', 'Акси мол', 'Foto del producto', 'Mahsulot fotosi'],
});

/** What is wrong with a field that can't be sent as it stands. */
export const offerFaultText = copy({
  title: ['Enter a name', 'Введите название', 'Номро нависед', 'Escribe un nombre', 'Nomini kiriting'],
  unit_price: [
    'Enter a price above zero, such as 12.50',
    'Введите цену больше нуля, например 12,50',
    'Нархи аз сифр зиёдро нависед, масалан 12,50',
    'Escribe un precio mayor que cero, por ejemplo 12.50',
    'Noldan katta narx kiriting, masalan 12,50',
  ],
  stock_quantity: [
    'Enter a number, such as 3 or 2.5',
    'Введите число, например 3 или 2,5',
    'Рақам нависед, масалан 3 ё 2,5',
    'Escribe un número, por ejemplo 3 o 2.5',
    'Son kiriting, masalan 3 yoki 2,5',
  ],
  counted: [
    'This number comes from “Inventory and warehouse”. Correct it there.',
    'Это число берётся из раздела «Остатки и склад». Исправьте его там.',
    'Ин рақам аз қисми «Бақияи мол ва анбор» гирифта мешавад. Онро дар ҳамон ҷо ислоҳ кунед.',
    'Este número viene de “Existencias y almacén”. Corrígelo allí.',
    'Bu son «Qoldiq va ombor» bo‘limidan olinadi. Uni o‘sha yerda to‘g‘rilang.',
  ],
});

/** What a seller does with an offer. */
export const sellerActionText = copy({
  publish: ['Publish', 'Опубликовать', 'Нашр кардан', 'Publicar', 'E’lon qilish'],
  pause: ['Pause', 'Приостановить', 'Боздоштан', 'Pausar', 'To‘xtatib turish'],
  archive: ['Archive', 'В архив', 'Ба бойгонӣ', 'Archivar', 'Arxivlash'],
  draft: ['Keep draft', 'Вернуть в черновики', 'Ба сиёҳнавис баргардондан', 'Volver a borrador', 'Qoralamaga qaytarish'],
  duplicate: ['Create copy', 'Создать копию', 'Сохтани нусха', 'Crear copia', 'Nusxa yaratish'],
  copy: ['Copy', 'Копия', 'Нусха', 'Copia', 'Nusxa'],
  history: ['History', 'История', 'Таърих', 'Historial', 'Tarix'],
  extraPhoto: ['More photos', 'Дополнительное фото', 'Акси иловагӣ', 'Foto adicional', 'Qo‘shimcha foto'],
  confirmBatch: ['Confirm batch', 'Подтвердить партию', 'Тасдиқи партия', 'Confirmar lote', 'Partiyani tasdiqlash'],
  confirmPrice: ['Confirm price', 'Подтвердить цену', 'Тасдиқи нарх', 'Confirmar precio', 'Narxni tasdiqlash'],
  confirmAvailability: ['Confirm availability', 'Подтвердить наличие', 'Тасдиқи мавҷудият', 'Confirmar disponibilidad', 'Mavjudligini tasdiqlash'],
  confirmExpiry: ['Confirm expiry', 'Подтвердить срок годности', 'Тасдиқи муҳлати истифода', 'Confirmar vencimiento', 'Yaroqlilik muddatini tasdiqlash'],
  preview: ['Storefront', 'Витрина', 'Витрина', 'Vitrina', 'Vitrina'],
});

/**
 * The words for goods that have no trading place: `without` states that, and `open` offers the way
 * to the market's catalogue. Both rows keep the order of languages used above, so in `open` the
 * third text is Tajik and the fifth Uzbek; a new key has to fill all five positions in that order.
 * Uzbek texts in these tables write the letters o‘ and g‘ with a curly sign and the stop in
 * “E’lon” with its mirror image. Neither is the straight quote that ends a string here, so they
 * need no escaping.
 */
export const unplacedText = copy({
  without: ['Without a trading place', 'Без торгового места', 'Бе ҷойи савдо', 'Sin lugar de venta', 'Savdo joyisiz'],
  open: ['Open market catalogue', 'Открыть каталог рынка', 'Кушодани феҳристи бозор', 'Abrir el catálogo del mercado', 'Bozor katalogini ochish'],
});
