import { copy } from '../../base/texts';

/** Titles of the pages for stock, labels, import, scans and storage, and of their choices. */
export const businessLayoutText = copy({
  stock: ['Stock', 'Остатки', 'Бақияи мол', 'Existencias', 'Qoldiq'],
  movement: ['Stock movement', 'Движение товара', 'Ҳаракати мол', 'Movimiento de existencias', 'Mahsulot harakati'],
  tasks: ['Inventory tasks', 'Складские задания', 'Вазифаҳои анбор', 'Tareas de inventario', 'Ombor vazifalari'],
  rules: ['Replenishment rules', 'Правила пополнения', 'Қоидаҳои пуркунӣ', 'Reglas de reposición', 'To‘ldirish qoidalari'],
  replenishment: ['Shelf replenishment', 'Пополнение полок', 'Пур кардани рафҳо', 'Reposición de estantes', 'Tokchalarni to‘ldirish'],
  count: ['Stock count', 'Пересчёт остатков', 'Шумориши бақияи мол', 'Conteo de existencias', 'Qoldiqni sanash'],
  transfer: ['Transfer', 'Перемещение', 'Кӯчонидан', 'Traslado', 'Ko‘chirish'],

  whatPrint: ['What to print', 'Что печатать', 'Чиро чоп кардан', 'Qué imprimir', 'Nimani chop etish'],
  searchLabels: ['Find a product or place', 'Найти товар или место', 'Ҷустуҷӯи мол ё ҷой', 'Buscar un producto o lugar', 'Mahsulot yoki joyni topish'],
  nothingSelected: ['Nothing selected', 'Ничего не выбрано', 'Чизе интихоб нашудааст', 'Nada elegido', 'Hech narsa tanlanmagan'],
  selectLabels: [
    'Choose registered labels for the current point.',
    'Выберите зарегистрированные этикетки текущей точки.',
    'Тамғакоғазҳои бақайдгирифташудаи нуқтаи ҷориро интихоб кунед.',
    'Elige etiquetas registradas del punto actual.',
    'Joriy nuqtaning ro‘yxatga olingan yorliqlarini tanlang.',
  ],

  chooseFile: ['Choose file', 'Выбрать файл', 'Интихоби файл', 'Elegir archivo', 'Faylni tanlash'],
  chooseTable: ['Choose a table', 'Выберите таблицу', 'Ҷадвалро интихоб кунед', 'Elige una tabla', 'Jadvalni tanlang'],
  fileHint: ['CSV and XLSX files are supported.', 'Подходят файлы CSV и XLSX.', 'Файлҳои CSV ва XLSX мувофиқанд.', 'Se admiten archivos CSV y XLSX.', 'CSV va XLSX fayllari mos keladi.'],

  scannerReview: ['Review scans', 'Проверка сканов', 'Санҷиши сканҳо', 'Revisar escaneos', 'Skanlarni tekshirish'],
  scanCatalogue: ['Products from scans', 'Товары из сканов', 'Молҳо аз сканҳо', 'Productos escaneados', 'Skanerlangan mahsulotlar'],

  location: ['Storage place', 'Место хранения', 'Ҷойи нигоҳдорӣ', 'Lugar de almacenamiento', 'Saqlash joyi'],
  geometry: ['Storage conditions', 'Условия хранения', 'Шароити нигоҳдорӣ', 'Condiciones de almacenamiento', 'Saqlash sharoitlari'],
});
