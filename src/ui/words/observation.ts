/*
 * Holds the choices for describing goods and answers questions about them: the title of a field,
 * its options, whether a value is one of them, and how a value reads in a language. Forms work
 * with codes such as 'BOX', while the reading side also accepts a word in any of the languages.
 * The functions share one constant table and keep no state.
 */
import { type Texts, textIn } from '../../base/texts';

/** How the packaging and the condition of goods are described by whoever has them at hand. */
const choices = {
  schema: 'ZUNA_OBSERVATION_CHOICES_V1',
  contract: 'CHOICES_V1',
  placeholder: ['Choose', 'Выберите', 'Интихоб кунед', 'Elegir', 'Tanlang'],
  fields: {
    packaging_observation: {
      title: ['Packaging', 'Упаковка', 'Бастабандӣ', 'Empaque', 'Qadoq'],
      choices: {
        UNPACKED: ['Unpacked', 'Без упаковки', 'Бе баста', 'Sin empaque', 'Qadoqsiz'],
        BAG: ['Bag', 'Пакет или мешок', 'Халта', 'Bolsa', 'Xalta'],
        BOX: ['Box', 'Коробка', 'Қуттӣ', 'Caja', 'Quti'],
        CONTAINER: ['Container', 'Контейнер', 'Зарф', 'Recipiente', 'Idish'],
        NET: ['Net bag', 'Сетка', 'Халтаи тӯрӣ', 'Malla', 'To‘r xalta'],
        OTHER: ['Other packaging', 'Другая упаковка', 'Бастаи дигар', 'Otro empaque', 'Boshqa qadoq'],
        UNKNOWN: ['Could not assess', 'Не удалось определить', 'Муайян нашуд', 'No se pudo evaluar', 'Aniqlab bo‘lmadi'],
      },
    },
    condition_observation: {
      title: ['Product condition', 'Состояние товара', 'Ҳолати мол', 'Estado del producto', 'Mahsulot holati'],
      choices: {
        NO_VISIBLE_DAMAGE: ['No visible damage', 'Видимых повреждений нет', 'Осеби намоён нест', 'Sin daños visibles', 'Ko‘rinadigan shikast yo‘q'],
        VISIBLE_DAMAGE: ['Visible damage', 'Есть видимые повреждения', 'Осеби намоён дорад', 'Con daños visibles', 'Ko‘rinadigan shikast bor'],
        UNKNOWN: ['Could not assess', 'Не удалось определить', 'Муайян нашуд', 'No se pudo evaluar', 'Aniqlab bo‘lmadi'],
      },
    },
  },
} as const;

type FieldKey = keyof typeof choices.fields;

/**
 * The order is the numbering that `observationDetailTitle` goes by: 0 is packaging, 1 is
 * condition.
 */
export const observationDetailKeys = ['packaging_observation', 'condition_observation'] as const;

/** Names the form in which these facts are sent. */
export const observationInputContract = choices.contract;

/**
 * Widens the table to plain text keys so that any value can be looked up. The type then no longer
 * rules out unknown keys, so callers check with `Object.hasOwn` first.
 */
const choicesOf = (field: FieldKey): Readonly<Record<string, Texts>> => choices.fields[field].choices;

export function observationDetailTitle(language: string, index: number): string {
  const field = observationDetailKeys[index];
  // An index outside the list finds no field and gives an empty title.
  return field ? textIn(choices.fields[field].title, language) : '';
}

export const observationChoicePlaceholder = (language: string): string => textIn(choices.placeholder, language);

/**
 * Options come in the order in which the table lists them, so moving a row there moves it on
 * screen.
 */
export const observationDetailOptions = (language: string, field: FieldKey): { value: string; label: string }[] =>
  Object.entries(choicesOf(field)).map(([value, texts]) => ({ value, label: textIn(texts, language) }));

/**
 * Only a code of this very field counts. 'Malla' is not chosen, though `observationDetailValue`
 * can translate it.
 */
export const observationDetailChosen = (field: FieldKey, value: unknown): boolean =>
  typeof value === 'string' && Object.hasOwn(choicesOf(field), value);

/** What was chosen, as whoever reads it says it: offers keep the word that their seller saw. */
export function observationDetailValue(language: string, field: FieldKey, value: string): string {
  const options = choicesOf(field);
  // A code is tried first, then the exact word in any language: 'Malla' finds the NET row and
  // reads 'Сетка' in Russian. The own-key check keeps 'constructor' from fetching an inherited
  // function. If two rows shared a word, the first would win.
  const texts = Object.hasOwn(options, value) ? options[value] : Object.values(options).find(words => words.includes(value));
  return texts ? textIn(texts, language) : value;
}
