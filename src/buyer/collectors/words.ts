import { copy } from '../../base/texts';

/** The words with which buyers meet market runners. */
export const collectorText = copy({
  title: ['Market collectors', 'Сборщики на рынке', 'Ҷамъоварони бозор', 'Recolectores del mercado', 'Bozor yig‘uvchilari'],
  detailTitle: ['Collector details', 'О сборщике', 'Дар бораи ҷамъовар', 'Datos del recolector', 'Yig‘uvchi haqida'],
  intro: ['Choose whose finds to view.', 'Выберите, чьи находки посмотреть.', 'Интихоб кунед, ки ёфтҳои киро бинед.', 'Elige de quién ver los hallazgos.', 'Kimning topilmalarini ko‘rishni tanlang.'],
  details: ['Details and finds', 'Подробности и находки', 'Тафсилот ва ёфтҳо', 'Detalles y hallazgos', 'Tafsilot va topilmalar'],
  finds: ['Market finds', 'Находки на рынке', 'Ёфтҳои бозор', 'Hallazgos del mercado', 'Bozordagi topilmalar'],
  additional: ['More details', 'Ещё сведения', 'Маълумоти бештар', 'Más detalles', 'Batafsil ma’lumot'],
});
