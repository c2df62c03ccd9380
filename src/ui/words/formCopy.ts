/*
 * Holds the words for choices in forms and for empty fields. `businessFormCopy` is asked by
 * language and key, while the two prompts are bare `Texts` without a key, to be handed on whole.
 */
import { copyOrKey, type Texts } from '../../base/texts';

/** What an empty field asks for. */
export const askDate: Texts = ['Choose a date', 'Напишите дату', 'Санаро нависед', 'Escribe una fecha', 'Sanani yozing'];
/**
 * The position in the list decides the language: English, Russian, Tajik, Spanish, Uzbek. A text
 * put in another place would appear in the wrong language.
 */
export const askZone: Texts = ['Choose a time zone', 'Выберите часовой пояс', 'Минтақаи вақтро интихоб кунед', 'Elige una zona horaria', 'Vaqt mintaqasini tanlang'];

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
