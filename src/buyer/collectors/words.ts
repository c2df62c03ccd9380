import { copy } from '../../base/texts';

/** The words with which buyers meet market runners. */
export const collectorText = copy({
  title: ['Market collectors', 'Tolvar Boy на рынке', 'Tolvar Boy-ҳои бозор', 'Tolvar Boy del mercado', 'Bozordagi Tolvar Boylar'],
  detailTitle: ['Collector details', 'О Tolvar Boy', 'Дар бораи Tolvar Boy', 'Sobre este Tolvar Boy', 'Tolvar Boy haqida'],
  intro: ['Choose whose finds to view.', 'Выберите, чьи находки посмотреть.', 'Интихоб кунед, ки бозёфтҳои киро мебинед.', 'Elige de quién quieres ver los hallazgos.', 'Kimning topilmalarini ko‘rishni tanlang.'],
  details: ['Details and finds', 'Подробности и находки', 'Тафсилот ва бозёфтҳо', 'Detalles y hallazgos', 'Tafsilot va topilmalar'],
  finds: ['Market finds', 'Находки на рынке', 'Бозёфтҳои бозор', 'Hallazgos del mercado', 'Bozordagi topilmalar'],
  additional: ['More details', 'Ещё сведения', 'Маълумоти бештар', 'Más detalles', 'Batafsil ma’lumot'],
});
