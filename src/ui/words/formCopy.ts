import { copyOrKey } from '../../base/texts';

/** What is chosen in the seller's forms and when an order is picked from scans. */
export const businessFormCopy = copyOrKey({
  country: ['Country', 'Страна', 'Кишвар', 'País', 'Mamlakat'],
  market: ['Market', 'Рынок', 'Бозор', 'Mercado', 'Bozor'],
  availability: ['Availability', 'Наличие', 'Мавҷудият', 'Disponibilidad', 'Mahsulot borligi'],
  pick: ['Pick from scans', 'Сборка по сканам', 'Ҷамъоварӣ аз рӯйи сканҳо', 'Recolección por escaneo', 'Skanlar bo‘yicha yig‘ish'],
  result: ['Picking result', 'Результат сборки', 'Натиҷаи ҷамъоварӣ', 'Resultado de la recolección', 'Yig‘ish natijasi'],
  product: ['Product', 'Товар', 'Мол', 'Producto', 'Mahsulot'],
  plan: ['Plan', 'План', 'Нақша', 'Plan', 'Reja'],
  chooseOrder: ['Choose an order', 'Выберите заказ', 'Фармоишро интихоб кунед', 'Elige un pedido', 'Buyurtmani tanlang'],
});
