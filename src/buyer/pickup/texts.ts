import { copy } from '../../base/texts';

/** What the window with a buyer's code says. */
export const codeWindowText = copy({
  title: ['Pickup code', 'Код получения', 'Рамзи гирифтан', 'Código de recepción', 'Qabul kodi'],
  whenYouMeet: ['Show the code when you meet', 'Покажите код при встрече', 'Рамзро ҳангоми вохӯрӣ нишон диҳед', 'Muestra el código en el encuentro', 'Kodni uchrashganda ko‘rsating'],
  ofThisOrder: ['This code belongs to this order.', 'Это код именно этого заказа.', 'Ин рамзи ҳамин фармоиш аст.', 'Este código es de este pedido.', 'Bu kod shu buyurtmaniki.'],
  notInAdvance: ['Do not send the code in advance.', 'Не отправляйте код заранее.', 'Рамзро пешакӣ нафиристед.', 'No envíes el código por adelantado.', 'Kodni oldindan yubormang.'],
  show: ['Show pickup code', 'Показать код получения', 'Нишон додани рамзи гирифтан', 'Mostrar el código de recepción', 'Qabul kodini ko‘rsatish'],
  back: ['Back', 'Назад', 'Бозгашт', 'Volver', 'Orqaga'],
});

/** What is still to be done before goods can change hands whose buyer has agreed to everything. */
export const missingText = copy({
  money: [
    'Now the money: the buyer hands it over, and Tolvar Boy confirms the amount with a code.',
    'Теперь деньги: покупатель их передаёт, а Tolvar Boy подтверждает сумму кодом.',
    'Акнун пул: харидор онро медиҳад, ва Tolvar Boy маблағро бо рамз тасдиқ мекунад.',
    'Ahora, el dinero: el comprador lo entrega y Tolvar Boy confirma el importe con un código.',
    'Endi pul: xaridor uni beradi, Tolvar Boy esa summani kod bilan tasdiqlaydi.',
  ],
  photo: [
    'Only a photo of the packages is missing now. Tolvar Boy takes it.',
    'Осталось только фото посылок. Его делает Tolvar Boy.',
    'Акнун танҳо акси бастаҳо мондааст. Онро Tolvar Boy мегирад.',
    'Ya solo falta una foto de los paquetes. La toma Tolvar Boy.',
    'Endi faqat paketlarning fotosi qoldi. Uni Tolvar Boy oladi.',
  ],
});

/** What a runner reports who presses the button for a problem with the money. */
export const moneyProblemText = copy({
  what: [
    'This reports that you have not received the money.',
    'Вы сообщите, что не получили деньги.',
    'Шумо хабар медиҳед, ки пулро нагирифтаед.',
    'Vas a avisar que no recibiste el dinero.',
    'Siz pulni olmaganingizni xabar qilasiz.',
  ],
});
