import { copy } from '../../base/texts';

export const runnerText = copy({
  estimate: ['Collection: about 30 min', 'Сбор товаров: около 30 мин', 'Ҷамъоварӣ: тақрибан 30 дақиқа', 'Recolección: unos 30 min', 'Yig‘ish: taxminan 30 daqiqa'],
});
