import { copy, type Texts } from '../../base/texts';

/** What the pages for labels say around their data. */
export const labelPresentationText = copy({
  0: ['Paper', 'Бумага', 'Коғаз', 'Papel', 'Qog‘oz'],
  1: ['Margins, spacing and font', 'Поля, промежутки и шрифт', 'Ҳошия, фосила ва ҳуруф', 'Márgenes, espacios y letra', 'Hoshiya, oraliq va shrift'],
  2: ['Document has not been prepared', 'Документ ещё не подготовлен', 'Ҳуҷҷат ҳанӯз омода нест', 'El documento aún no está preparado', 'Hujjat hali tayyorlanmagan'],
  3: ['Template', 'Шаблон', 'Қолиб', 'Plantilla', 'Andoza'],
  4: ['Pages', 'Страниц', 'Саҳифаҳо', 'Páginas', 'Sahifalar'],
  5: ['Not calculated yet', 'Ещё не посчитано', 'Ҳанӯз ҳисоб нашудааст', 'Aún sin calcular', 'Hali hisoblanmagan'],
  6: ['All', 'Все', 'Ҳама', 'Todos', 'Hammasi'],
  7: ['In progress', 'В работе', 'Дар кор', 'En curso', 'Jarayonda'],
  8: ['Ready', 'Готовы', 'Тайёр', 'Listos', 'Tayyor'],
  9: ['Choose labels', 'Выбрать этикетки', 'Интихоби тамғакоғазҳо', 'Elegir etiquetas', 'Yorliqlarni tanlash'],
  10: ['Check printing', 'Проверить печать', 'Санҷиши чоп', 'Revisar la impresión', 'Chop etishni tekshirish'],
  11: ['Refresh jobs', 'Обновить задания', 'Нав кардани вазифаҳо', 'Actualizar trabajos', 'Vazifalarni yangilash'],
  12: ['New template', 'Новый шаблон', 'Қолиби нав', 'Nueva plantilla', 'Yangi andoza'],
} satisfies Record<number, Texts>);

export const labelText = copy({
  noTemplate: [
    'Set up your paper first: its size, and how many labels stand on it.',
    'Сначала настройте бумагу: её размер и сколько на ней этикеток.',
    'Аввал коғазро танзим кунед: андозааш ва чанд тамғакоғаз дар он.',
    'Primero configura tu papel: su tamaño y cuántas etiquetas lleva.',
    'Avval qog‘ozni sozlang: o‘lchami va unda nechta yorliq bo‘lishini.',
  ],
});
