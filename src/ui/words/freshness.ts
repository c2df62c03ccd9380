import { copy } from '../../base/texts';

/** What to do about goods whose facts are out of date, by the code that says so. */
export const freshnessText = copy({
  FRESHNESS_PHOTO_STALE: [
    'Take a new product photo.',
    'Сделайте новое фото товара.',
    'Акси нави молро гиред.',
    'Toma una nueva foto del producto.',
    'Mahsulotni qayta suratga oling.',
  ],
  FRESHNESS_BATCH_STALE: [
    'Update the batch information.',
    'Обновите сведения о партии.',
    'Маълумоти партияро нав кунед.',
    'Actualiza la información del lote.',
    'Partiya ma’lumotini yangilang.',
  ],
  FRESHNESS_EXPIRY_SAFETY_STALE: [
    'Update expiry and safety information.',
    'Обновите сведения о сроке годности и безопасности.',
    'Маълумоти муҳлати истифода ва бехатариро нав кунед.',
    'Actualiza la información de vencimiento y seguridad.',
    'Yaroqlilik muddati va xavfsizlik ma’lumotini yangilang.',
  ],
});
