/*
 * Holds the wording of the label pages, one entry per phrase, and passes both tables through copy
 * before exporting them. Each entry lists the same phrase in English, Russian, Tajik, Spanish and
 * Uzbek, in that order. The position is the only mark of the language, so a swapped or skipped
 * item would show a phrase in the wrong one. The satisfies clause checks the entries of the first
 * table against Texts while its keys stay known by name.
 */
import { copy, type Texts } from '../../base/texts';

/** What the pages for labels say around their data. */
export const labelPresentationText = copy({
  paper: ['Paper', 'Бумага', 'Коғаз', 'Papel', 'Qog‘oz'],
  layout: ['Margins, spacing and font', 'Поля, промежутки и шрифт', 'Ҳошия, фосила ва ҳуруф', 'Márgenes, espacios y letra', 'Hoshiya, oraliq va shrift'],
  unprepared: ['Document has not been prepared', 'Документ ещё не подготовлен', 'Ҳуҷҷат ҳанӯз омода нест', 'El documento aún no está preparado', 'Hujjat hali tayyorlanmagan'],
  template: ['Template', 'Шаблон', 'Қолиб', 'Plantilla', 'Andoza'],
  pages: ['Pages', 'Страниц', 'Саҳифаҳо', 'Páginas', 'Sahifalar'],
  uncounted: ['Not calculated yet', 'Ещё не посчитано', 'Ҳанӯз ҳисоб нашудааст', 'Aún sin calcular', 'Hali hisoblanmagan'],
  all: ['All', 'Все', 'Ҳама', 'Todos', 'Hammasi'],
  active: ['In progress', 'В работе', 'Дар кор', 'En curso', 'Jarayonda'],
  ready: ['Ready', 'Готовы', 'Тайёр', 'Listos', 'Tayyor'],
  chooseLabels: ['Choose labels', 'Выбрать этикетки', 'Интихоби тамғакоғазҳо', 'Elegir etiquetas', 'Yorliqlarni tanlash'],
  checkPrinting: ['Check printing', 'Проверить печать', 'Санҷиши чоп', 'Revisar la impresión', 'Chop etishni tekshirish'],
  refreshJobs: ['Refresh jobs', 'Обновить задания', 'Нав кардани вазифаҳо', 'Actualizar trabajos', 'Vazifalarni yangilash'],
  newTemplate: ['New template', 'Новый шаблон', 'Қолиби нав', 'Nueva plantilla', 'Yangi andoza'],
} satisfies Record<string, Texts>);

/**
 * A longer sentence, kept apart from the short titles above. Its five versions follow the same
 * order of languages.
 */
export const labelText = copy({
  noTemplate: [
    'Set up your paper first: its size, and how many labels stand on it.',
    'Сначала настройте бумагу: её размер и сколько на ней этикеток.',
    'Аввал коғазро танзим кунед: андозааш ва чанд тамғакоғаз дар он.',
    'Primero configura tu papel: su tamaño y cuántas etiquetas lleva.',
    'Avval qog‘ozni sozlang: o‘lchami va unda nechta yorliq bo‘lishini.',
  ],
});
