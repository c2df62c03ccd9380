import { copy } from '../../base/texts';

/** What a buyer has to do before their order can go on. */
export const nextStepText = copy({
  title: ['What to do next', 'Что сделать дальше', 'Акнун чӣ бояд кард', 'Qué hacer ahora', 'Endi nima qilish kerak'],
  quote: ['Agree on the delivery price', 'Согласуйте стоимость доставки', 'Нархи расониданро мувофиқа кунед', 'Acuerda el precio de la entrega', 'Yetkazib berish narxini kelishib oling'],
  route: ['Choose how to pay', 'Выберите, как платить', 'Тарзи пардохтро интихоб кунед', 'Elige cómo pagar', 'To‘lov usulini tanlang'],
  plan: ['Agree to the way of payment', 'Подтвердите способ оплаты', 'Тарзи пардохтро тасдиқ кунед', 'Confirma la forma de pago', 'To‘lov usulini tasdiqlang'],
  courier: ['Ask for a courier', 'Вызовите курьера', 'Курйерро даъват кунед', 'Pide un repartidor', 'Kuryer chaqiring'],
  runner: ['Send a Tolvar Boy for the goods', 'Отправьте Tolvar Boy за товарами', 'Tolvar Boy-ро аз пайи молҳо фиристед', 'Envía a un Tolvar Boy por los productos', 'Mahsulotlar uchun Tolvar Boy yuboring'],
  find: ['Decide on what was found for you', 'Решите, покупать ли найденное', 'Дар бораи моли ёфтшуда қарор диҳед', 'Decide sobre lo que se encontró', 'Topilgan mahsulot bo‘yicha qaror qiling'],
  transfer: ['Pay the sellers: {amount}', 'Заплатите продавцам: {amount}', 'Ба фурӯшандагон пардохт кунед: {amount}', 'Paga a los vendedores: {amount}', 'Sotuvchilarga to‘lang: {amount}'],
  rest: ['Get the rest of your money back: {amount}', 'Верните себе остаток денег: {amount}', 'Пули боқимондаро баргардонида гиред: {amount}', 'Recupera el dinero restante: {amount}', 'Qolgan pulni qaytarib oling: {amount}'],
  back: ['Check the return of your money', 'Проверьте возврат денег', 'Баргардонидани пулро санҷед', 'Revisa la devolución de tu dinero', 'Pulingiz qaytarilishini tekshiring'],
  service: ['Pay the courier: {amount}', 'Заплатите курьеру: {amount}', 'Ба курйер пардохт кунед: {amount}', 'Paga al repartidor: {amount}', 'Kuryerga to‘lang: {amount}'],
});
