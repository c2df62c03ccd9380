/*
 * Holds the runner texts in five languages, among them the time estimate shown for an accepted
 * task.
 */
import { copy } from '../../base/texts';

/**
 * Each list keeps the order English, Russian, Tajik, Spanish, Uzbek, and {most} must stay as
 * written in every translation.
 */
export const runnerText = copy({
  estimate: ['Collection: about 30 min', 'Сбор товаров: около 30 мин', 'Ҷамъоварӣ: тақрибан 30 дақиқа', 'Recolección: unos 30 min', 'Yig‘ish: taxminan 30 daqiqa'],
  reviewed: [
    'Your review is saved. A new one takes its place.',
    'Ваш отзыв сохранён. Новый его заменит.',
    'Тақризи шумо сабт шуд. Тақризи нав ҷойи онро мегирад.',
    'Tu reseña está guardada. Una nueva la reemplaza.',
    'Sharhingiz saqlandi. Yangisi uning o‘rnini oladi.',
  ],
  tooLong: ['At most {most} characters.', 'Не больше {most} знаков.', 'На бештар аз {most} аломат.', 'Máximo {most} caracteres.', 'Ko‘pi bilan {most} belgi.'],
});
