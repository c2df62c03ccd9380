/*
 * Holds the basket's wording for quantities, price details and the step to checkout as one table
 * handed to `copy`.
 */
import { copy } from '../../base/texts';

/**
 * Each entry says the same thing in English, Russian, Tajik, Spanish and Uzbek, in that order; a
 * text put in another position would appear in the wrong language. Two prompts for a quantity are
 * kept apart: `invalid` asks for an amount that is sold, `stepUnknown` for the weight that is
 * needed. `unknown` says that a sum is worked out at checkout, so it should not stand where an
 * amount is already known.
 */
export const cartCopy = copy({
  continue: ['Continue checkout', 'Перейти к оформлению', 'Ба фармоиш гузаштан', 'Finalizar compra', 'Rasmiylashtirishga o‘tish'],
  edit: ['Edit basket', 'Изменить корзину', 'Таҳрири сабад', 'Editar la canasta', 'Savatni o‘zgartirish'],
  remove: ['Remove', 'Убрать', 'Хориҷ кардан', 'Quitar', 'Olib tashlash'],
  estimate: ['Estimated', 'Примерно', 'Тахминан', 'Estimado', 'Taxminan'],
  confirming: ['Confirming quantity…', 'Подтверждаем количество…', 'Миқдор тасдиқ мешавад…', 'Confirmando la cantidad…', 'Miqdor tasdiqlanmoqda…'],
  invalid: ['Enter a permitted quantity', 'Введите количество, которое продаётся', 'Миқдореро нависед, ки фурӯхта мешавад', 'Escribe una cantidad que se venda', 'Sotiladigan miqdorni kiriting'],
  delivery: ['Delivery and services', 'Доставка и услуги', 'Расонидан ва хизматҳо', 'Entrega y servicios', 'Yetkazib berish va xizmatlar'],
  unknown: ['Calculated during checkout', 'Рассчитаем при оформлении', 'Ҳангоми фармоиш ҳисоб мешавад', 'Se calcula al finalizar la compra', 'Rasmiylashtirishda hisoblanadi'],
  details: ['Price details', 'Из чего состоит цена', 'Нарх аз чӣ иборат аст', 'Detalle del precio', 'Narx tafsiloti'],
  stepUnknown: ['Enter the required weight', 'Введите нужный вес', 'Вазни лозимиро нависед', 'Escribe el peso que necesitas', 'Kerakli og‘irlikni kiriting'],
  save: ['Confirm quantity', 'Подтвердить количество', 'Тасдиқи миқдор', 'Confirmar cantidad', 'Miqdorni tasdiqlash'],
  less: ['Decrease quantity', 'Уменьшить количество', 'Кам кардани миқдор', 'Reducir la cantidad', 'Miqdorni kamaytirish'],
  more: ['Increase quantity', 'Увеличить количество', 'Зиёд кардани миқдор', 'Aumentar la cantidad', 'Miqdorni oshirish'],
});
