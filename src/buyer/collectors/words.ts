import { copy } from '../../base/texts';

/** The words with which buyers meet market runners. */
export const collectorText = copy({
  title: ['Market collectors', 'Tolvar Boy на рынке', 'Tolvar Boy-ҳои бозор', 'Recolectores del mercado', 'Bozor yig‘uvchilari'],
  detailTitle: ['Collector details', 'О Tolvar Boy', 'Дар бораи Tolvar Boy', 'Datos del recolector', 'Yig‘uvchi haqida'],
  intro: ['Choose whose finds to view.', 'Выберите, чьи находки посмотреть.', 'Интихоб кунед, ки бозёфтҳои киро мебинед.', 'Elige de quién ver los hallazgos.', 'Kimning topilmalarini ko‘rishni tanlang.'],
  details: ['Details and finds', 'Подробности и находки', 'Тафсилот ва бозёфтҳо', 'Detalles y hallazgos', 'Tafsilot va topilmalar'],
  finds: ['Market finds', 'Находки на рынке', 'Бозёфтҳои бозор', 'Hallazgos del mercado', 'Bozordagi topilmalar'],
  additional: ['More details', 'Ещё сведения', 'Маълумоти бештар', 'Más detalles', 'Batafsil ma’lumot'],
});
