import { copy } from '../../base/texts';

/** What the page says beside its catalogue. */
export const importText = copy({
  delimiter: ['Between the columns', 'Разделитель столбцов', 'Ҷудокунандаи сутунҳо', 'Separador de columnas', 'Ustunlar ajratuvchisi'],
  defaults: ['For rows without a match', 'Для ненайденных строк', 'Барои сатрҳои ёфтнашуда', 'Para filas sin coincidencia', 'Topilmagan qatorlar uchun'],
  product: ['Product', 'Товар', 'Мол', 'Producto', 'Mahsulot'],
  category: ['Category', 'Категория', 'Категория', 'Categoría', 'Toifa'],
});
