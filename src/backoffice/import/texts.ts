import { copy } from '../../base/texts';

/** What the page says beside its catalogue. */
export const importText = copy({
  delimiter: ['Between the columns', 'Разделитель столбцов', 'Ҷудокунандаи сутунҳо', 'Separador de columnas', 'Ustunlar ajratuvchisi'],
  headers: [
    'What are these columns called in your file?',
    'Как эти столбцы называются в вашем файле?',
    'Ин сутунҳо дар файли шумо чӣ ном доранд?',
    '¿Cómo se llaman estas columnas en tu archivo?',
    'Bu ustunlar faylingizda qanday nomlangan?',
  ],
  defaults: ['For rows without a match', 'Для ненайденных строк', 'Барои сатрҳои ёфтнашуда', 'Para filas sin coincidencia', 'Topilmagan qatorlar uchun'],
  product: ['Product', 'Товар', 'Мол', 'Producto', 'Mahsulot'],
  countedNow: ['Counted now', 'Пересчитали сейчас', 'Ҳозир шумурда шуд', 'Se contó ahora', 'Hozir sanaldi'],
  toProducts: ['Go to products', 'К товарам', 'Ба молҳо', 'Ir a los productos', 'Mahsulotlarga o‘tish'],
  category: ['Category', 'Категория', 'Категория', 'Categoría', 'Toifa'],
});
