import { copy } from '../../base/texts';

/** What the counter says around its data. */
export const salePresentationText = copy({
  reviewTitle: ['Review sale', 'Проверка продажи', 'Санҷиши фурӯш', 'Revisar la venta', 'Savdoni tekshirish'],
  resultTitle: ['Sale result', 'Результат продажи', 'Натиҷаи фурӯш', 'Resultado de la venta', 'Savdo natijasi'],
  notRecorded: ['Sale has not been recorded', 'Продажа ещё не записана', 'Фурӯш ҳанӯз сабт нашудааст', 'La venta aún no está registrada', 'Savdo hali yozilmagan'],
  unknown: ['Result is still unknown', 'Результат пока неизвестен', 'Натиҷа ҳанӯз номаълум', 'Aún no se sabe el resultado', 'Natija hali noma’lum'],
  quantity: ['Quantity', 'Количество', 'Миқдор', 'Cantidad', 'Miqdor'],
  toReceive: ['Received from customer', 'Получено от покупателя', 'Аз харидор гирифта шуд', 'Recibido', 'Xaridordan olindi'],
  fill: ['Enter the full amount', 'Указать всю сумму', 'Навиштани тамоми маблағ', 'Indicar el importe total', 'To‘liq summani kiritish'],
  received: ['Actually received', 'Фактически получено', 'Воқеан гирифта шуд', 'Importe recibido', 'Amalda olindi'],
  check: ['Check record', 'Проверить запись', 'Санҷидани сабт', 'Revisar el registro', 'Yozuvni tekshirish'],
  checkTitle: ['Check the record', 'Проверьте запись', 'Сабтро санҷед', 'Revisa el registro', 'Yozuvni tekshiring'],
  checkHelp: [
    'Do not create the same sale again while its result is unresolved.',
    'Не записывайте эту продажу ещё раз, пока её результат неизвестен.',
    'То маълум шудани натиҷа ин фурӯшро дубора сабт накунед.',
    'No registres otra vez esta venta hasta saber su resultado.',
    'Natijasi ma’lum bo‘lguncha bu savdoni qayta yozmang.',
  ],
  products: ['Products', 'Товары', 'Молҳо', 'Productos', 'Mahsulotlar'],
  cost: ['Goods cost', 'Стоимость товаров', 'Арзиши молҳо', 'Total de productos', 'Mahsulotlar narxi'],
});
