import { copy } from '../../base/texts';

/** What somebody reads who tells of goods that aren't right. */
export const reportText = copy({
  what: ['What happened?', 'Что случилось?', 'Чӣ шуд?', '¿Qué pasó?', 'Nima bo‘ldi?'],
  differs: ['Product differs', 'Товар не тот', 'Мол дигар аст', 'El producto es diferente', 'Mahsulot boshqacha'],
  missing: ['Missing product', 'Товара не хватает', 'Мол намерасад', 'Falta un producto', 'Mahsulot yetishmayapti'],
  damaged: ['Product is damaged', 'Товар повреждён', 'Мол вайрон аст', 'El producto está dañado', 'Mahsulot shikastlangan'],
  next: ['Continue', 'Продолжить', 'Идома', 'Continuar', 'Davom etish'],
  mismatch: ['What does not match?', 'Что не совпадает?', 'Чӣ мувофиқ нест?', '¿Qué no coincide?', 'Nimasi mos emas?'],
  addPhoto: ['Add photo', 'Добавить фото', 'Иловаи акс', 'Agregar foto', 'Foto qo‘shish'],
  send: ['Send for review', 'Отправить на проверку', 'Ба санҷиш фиристодан', 'Enviar a revisión', 'Tekshiruvga yuborish'],
  unchanged: [
    'Until a decision is made, goods and payment remain unchanged.',
    'Пока нет решения, товары и оплата остаются как были.',
    'То қабули қарор мол ва пардохт бетағйир мемонанд.',
    'Hasta que haya una decisión, los productos y el pago no cambian.',
    'Qaror qabul qilinmaguncha mahsulotlar va to‘lov o‘zgarmaydi.',
  ],
  unavailable: [
    'Submitting a new Buyer problem is not available yet. You can decide an already reported problem for this order.',
    'Сообщить о новой проблеме пока нельзя. Если о проблеме с этим заказом уже сообщили, решение за вами.',
    'Ҳоло аз мушкилии нав хабар додан мумкин нест. Агар аз мушкилии ин фармоиш аллакай хабар дода бошанд, қарор бо шумост.',
    'Aún no puedes avisar de un problema nuevo. Si ya se avisó de un problema con este pedido, puedes decidir qué hacer.',
    'Hozircha yangi muammo haqida xabar berib bo‘lmaydi. Bu buyurtma muammosi haqida allaqachon xabar berilgan bo‘lsa, qaror sizda.',
  ],
  noPhotos: [
    'A photo purpose is not available for this report yet.',
    'Добавить фото к этому сообщению пока нельзя.',
    'Ҳоло ба ин хабар акс илова кардан мумкин нест.',
    'Aún no se pueden agregar fotos a este aviso.',
    'Hozircha bu xabarga foto qo‘shib bo‘lmaydi.',
  ],
});

/** What somebody agrees to who takes other goods instead. */
export const termsText = copy({
  original: ['Original: ', 'Было: ', 'Буд: ', 'Original: ', 'Avvalgisi: '],
  replacement: ['Replacement: ', 'Замена: ', 'Иваз: ', 'Reemplazo: ', 'O‘rniga: '],
  maximum: ['New goods maximum', 'Новый товар, не больше', 'Моли нав, на зиёда аз', 'Máximo por los productos nuevos', 'Yangi mahsulot, ko‘pi bilan'],
  work: ['Additional work', 'Дополнительная работа', 'Кори иловагӣ', 'Trabajo extra', 'Qo‘shimcha ish'],
  noWork: ['Not required', 'Не нужна', 'Лозим нест', 'No hace falta', 'Kerak emas'],
  paid: ['Previous payment', 'Прежняя оплата', 'Пардохти пештара', 'Pago anterior', 'Avvalgi to‘lov'],
  paidHelp: ['The previous payment is considered separately.', 'Прежнюю оплату рассматривают отдельно.', 'Пардохти пештара алоҳида баррасӣ мешавад.', 'El pago anterior se revisa aparte.', 'Avvalgi to‘lov alohida ko‘rib chiqiladi.'],
  change: ['Change terms', 'Изменить условия', 'Тағйири шартҳо', 'Cambiar las condiciones', 'Shartlarni o‘zgartirish'],
});

/** How an order stands of which sellers have turned something down, and what its buyer has to do. */
export const turnedDownText = copy({
  note: ['The seller writes', 'Продавец пишет', 'Фурӯшанда менависад', 'El vendedor escribe', 'Sotuvchi yozadi'],
  waits: [
    'A seller can’t supply everything. Decide what comes instead.',
    'У продавца есть не всё. Решите, чем это заменить.',
    'Фурӯшанда на ҳамаашро дорад. Қарор диҳед, ки ба ҷояш чӣ биёяд.',
    'Un vendedor no tiene todo. Decide qué llega en su lugar.',
    'Sotuvchida hammasi yo‘q. O‘rniga nima kelishini hal qiling.',
  ],
  work: [
    'Decide what the courier’s extra work may cost.',
    'Решите, сколько можно заплатить курьеру за дополнительную работу.',
    'Қарор диҳед, ки барои кори иловагии курйер чанд пардохтан мумкин аст.',
    'Decide cuánto puede costar el trabajo extra del repartidor.',
    'Kuryerning qo‘shimcha ishi uchun qancha to‘lash mumkinligini hal qiling.',
  ],
  over: [
    'A seller turned some goods down. They don’t come and cost nothing; there is nothing for you to decide.',
    'Продавец отказал в части товаров. Их не привезут, платить за них не нужно, решать здесь нечего.',
    'Фурӯшанда қисме аз молро рад кард. Онро намеоранд, барояш пул лозим нест, ва қароре аз шумо лозим нест.',
    'Un vendedor rechazó parte de los productos. No llegarán ni cuestan nada; no tienes nada que decidir.',
    'Sotuvchi mahsulotlarning bir qismini rad etdi. Ular kelmaydi va pul olinmaydi; sizdan qaror kerak emas.',
  ],
});
