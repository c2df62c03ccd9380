import { copyOrKey } from '../../base/texts';

/** What the pages for labels, scans, import, staff and storage say around their data. */
export const zunaBusinessMessage = copyOrKey({
  // Labels
  previewTitle: ['No preview yet', 'Предпросмотра пока нет', 'Ҳоло пешнамоиш нест', 'Aún no hay vista previa', 'Hozircha ko‘rinish yo‘q'],
  previewHelp: [
    'Select labels and check the print settings first.',
    'Сначала выберите этикетки и проверьте настройки печати.',
    'Аввал тамғакоғазҳоро интихоб кунед ва танзими чопро санҷед.',
    'Primero elige las etiquetas y revisa la configuración de impresión.',
    'Avval yorliqlarni tanlang va chop etish sozlamalarini tekshiring.',
  ],
  jobsTitle: ['No print jobs yet', 'Заданий печати пока нет', 'Ҳоло вазифаи чоп нест', 'Aún no hay trabajos de impresión', 'Hozircha chop etish vazifalari yo‘q'],
  jobsHelp: [
    'Prepared print jobs for this point will appear here.',
    'Здесь появятся подготовленные задания печати этой точки.',
    'Вазифаҳои омодашудаи чопи ин нуқта ин ҷо пайдо мешаванд.',
    'Aquí aparecerán los trabajos de impresión preparados para este punto.',
    'Bu nuqta uchun tayyorlangan chop etish vazifalari shu yerda ko‘rinadi.',
  ],
  backLabels: ['Back to labels', 'К этикеткам', 'Бозгашт ба тамғакоғазҳо', 'Volver a las etiquetas', 'Yorliqlarga qaytish'],
  template: ['Label layout', 'Шаблон этикетки', 'Қолиби тамғакоғаз', 'Plantilla de etiqueta', 'Yorliq andozasi'],
  jobs: ['Print jobs', 'Задания печати', 'Вазифаҳои чоп', 'Trabajos de impresión', 'Chop etish vazifalari'],
  preview: ['Print preview', 'Предпросмотр печати', 'Пешнамоиши чоп', 'Vista previa de impresión', 'Chop etish ko‘rinishi'],
  help: ['About printing', 'О печати', 'Дар бораи чоп', 'Sobre la impresión', 'Chop etish haqida'],

  // Scans
  cameraOff: ['Camera is off', 'Камера выключена', 'Камера хомӯш аст', 'La cámara está apagada', 'Kamera o‘chirilgan'],
  cameraHelp: [
    'Allow camera access to scan a code.',
    'Разрешите доступ к камере, чтобы отсканировать код.',
    'Барои скан кардани рамз дастрасиро ба камера иҷозат диҳед.',
    'Permite el acceso a la cámara para escanear un código.',
    'Kodni skanerlash uchun kameraga ruxsat bering.',
  ],
  pickPending: ['Confirmation has not arrived', 'Подтверждение ещё не пришло', 'Тасдиқ ҳоло нарасидааст', 'La confirmación aún no llegó', 'Tasdiq hali kelmadi'],
  pickPendingHelp: [
    'Saved picking data remains with this order.',
    'Сохранённые данные сборки остаются в этом заказе.',
    'Маълумоти сабтшудаи ҷамъоварӣ дар ин фармоиш мемонад.',
    'Los datos de recolección guardados siguen en este pedido.',
    'Saqlangan yig‘ish ma’lumotlari shu buyurtmada qoladi.',
  ],
  scannerTitle: ['Scanner', 'Сканер', 'Сканер', 'Escáner', 'Skaner'],
  scannerAbout: ['About scanning', 'О сканировании', 'Дар бораи сканкунӣ', 'Sobre el escaneo', 'Skanerlash haqida'],

  // Import
  file: ['File', 'Файл', 'Файл', 'Archivo', 'Fayl'],
  columns: ['Columns', 'Столбцы', 'Сутунҳо', 'Columnas', 'Ustunlar'],
  review: ['Review', 'Проверка', 'Санҷиш', 'Revisión', 'Tekshiruv'],
  importTitle: ['Catalogue import', 'Импорт товаров', 'Импорти молҳо', 'Importación del catálogo', 'Katalog importi'],
  importColumns: ['Table columns', 'Столбцы таблицы', 'Сутунҳои ҷадвал', 'Columnas de la tabla', 'Jadval ustunlari'],
  importRows: ['Review rows', 'Проверка строк', 'Санҷиши сатрҳо', 'Revisar filas', 'Qatorlarni tekshirish'],
  importRow: ['Review product', 'Проверка товара', 'Санҷиши мол', 'Revisar producto', 'Mahsulotni tekshirish'],

  // Staff and storage
  staffShift: ['My shift', 'Моя смена', 'Басти ман', 'Mi turno', 'Mening smenam'],
  staffRule: ['Payment rule', 'Правило оплаты', 'Қоидаи музди кор', 'Regla de pago', 'Ish haqi qoidasi'],
  staffAccrual: ['Payment calculation', 'Расчёт оплаты', 'Ҳисоби музди кор', 'Cálculo del sueldo', 'Ish haqi hisob-kitobi'],
  staffResult: ['Record result', 'Результат записи', 'Натиҷаи сабт', 'Resultado del registro', 'Yozuv natijasi'],
  staffAbout: ['About staff records', 'Об учёте сотрудников', 'Дар бораи сабтҳои кормандон', 'Sobre los registros del personal', 'Xodimlar yozuvlari haqida'],
  storageGeometry: ['Place geometry', 'Размеры места', 'Андозаҳои ҷой', 'Dimensiones del lugar', 'Joy o‘lchamlari'],
});
