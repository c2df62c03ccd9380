/*
 * Holds the words for stock states in several languages and finds the one to show. stockState
 * looks in the table here first and falls back to the shared stateText, so the table needs only
 * those states whose wording is particular to stock.
 */
import { copy, type Texts } from '../../../base/texts';
import { stateText } from '../../../ui/words/labels';
import type { Translate } from '../../../ui/words/language';

/**
 * Each row keeps one order of languages: English, Russian, Tajik, Spanish, Uzbek. notThere follows
 * it too, so a text put in another position would appear to the wrong readers.
 */
const states = copy({
  OPEN: ['Open', 'В работе', 'Дар кор', 'En curso', 'Jarayonda'],
  COMPLETED: ['Done', 'Выполнено', 'Иҷро шуд', 'Terminado', 'Bajarildi'],
  // What a shelf lacks
  NOT_REQUIRED: ['There is enough', 'Хватает', 'Кифоя аст', 'Hay suficiente', 'Yetarli'],
  READY: ['Time to refill', 'Пора пополнить', 'Вақти пур кардан', 'Hay que reponer', 'To‘ldirish vaqti keldi'],
  MISSING: ['The source has none either', 'На складе тоже нет', 'Дар анбор ҳам нест', 'Tampoco hay en el origen', 'Omborda ham yo‘q'],
});

/** The server was asked for an operation, and knows nothing of it. */
export const notThere: Texts = [
  'The server has no record of this operation yet. Repeat it: it will count only once.',
  'На сервере этой операции пока нет. Повторите её: она будет записана только один раз.',
  'Дар сервер ин амалиёт ҳоло нест. Онро такрор кунед: он танҳо як бор сабт мешавад.',
  'El servidor todavía no tiene esta operación. Repítela: se registrará una sola vez.',
  'Serverda bu amal hali yo‘q. Uni takrorlang: u faqat bir marta yoziladi.',
];

/** How some goods are, or how far a task is. */
export const stockState = (state: string | null | undefined, language: string, t: Translate): string =>
  states(language, state ?? '') ?? stateText(state, language, t);
