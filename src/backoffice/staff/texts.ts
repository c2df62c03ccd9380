/*
 * Holds the wording of the shift and pay pages in five languages and gives it out by key. One
 * table feeds everything here: its keys form the type of permitted words, `copy` turns it into a
 * lookup called with a language and a key, and a check against the same table guards names that
 * arrive as plain strings. Field labels go through a short list first, so a field outside it keeps
 * the caller's own label even when the table has a row for it.
 */
import { copy, type Texts } from '../../base/texts';
import { askDate, askZone } from '../../ui/words/formCopy';

/** What the pages of shifts and pay say around their data. */
const rows = {
  staffShift: ['My shift', 'Моя смена', 'Басти ман', 'Mi turno', 'Mening smenam'],
  staffRule: ['Calculation rules', 'Правила оплаты', 'Қоидаҳои музди кор', 'Reglas de pago', 'Ish haqi qoidalari'],
  staffAccrual: ['Check accrual', 'Проверка начисления', 'Санҷиши ҳисоби музд', 'Revisar el sueldo', 'Ish haqini tekshirish'],
  staffResult: ['Calculation result', 'Результат записи', 'Натиҷаи сабт', 'Resultado', 'Natija'],
  notStarted: ['Shift has not started', 'Смена не начата', 'Баст оғоз нашудааст', 'El turno no ha empezado', 'Smena boshlanmagan'],
  employee: ['Employee', 'Сотрудник', 'Корманд', 'Empleado', 'Xodim'],
  till_reference: ['Till', 'Касса', 'Касса', 'Caja', 'Kassa'],
  opening_cash: ['Opening cash', 'Наличные в начале', 'Пули нақд дар аввал', 'Efectivo al empezar', 'Boshidagi naqd pul'],
  reason: ['Comment', 'Комментарий', 'Шарҳ', 'Comentario', 'Izoh'],
  mode: ['Calculation method', 'Как считать оплату', 'Музд чӣ тавр ҳисоб мешавад', 'Cómo se calcula', 'Qanday hisoblanadi'],
  per_shift_amount: ['Amount per shift', 'Сумма за смену', 'Маблағ барои баст', 'Importe por turno', 'Smena uchun summa'],
  valid_from: ['Effective from', 'Действует с', 'Аз кай амал мекунад', 'Vale desde', 'Qachondan amal qiladi'],
  valid_until: ['Effective until', 'Действует до', 'То кай амал мекунад', 'Vale hasta', 'Qachongacha amal qiladi'],
  operating_timezone: ['Time zone', 'Часовой пояс', 'Минтақаи вақт', 'Zona horaria', 'Vaqt mintaqasi'],
  included: ['What the calculation includes', 'Что входит в расчёт', 'Ба ҳисоб чӣ медарояд', 'Qué incluye el cálculo', 'Hisob-kitobga nima kiradi'],
  choice: ['Calculation rule', 'Правило оплаты', 'Қоидаи музди кор', 'Regla de pago', 'Ish haqi qoidasi'],
  choose: ['Choose a rule', 'Выберите правило', 'Қоидаро интихоб кунед', 'Elige una regla', 'Qoidani tanlang'],
  time: ['Recorded time', 'Отработано', 'Вақти кор', 'Tiempo trabajado', 'Ishlangan vaqt'],
  hours: ['h', 'ч', 'соат', 'h', 'soat'],
  minutes: ['min', 'мин', 'дақ', 'min', 'daq'],
  noTime: ['Not calculated yet', 'Ещё не посчитано', 'Ҳоло ҳисоб нашудааст', 'Aún sin calcular', 'Hali hisoblanmagan'],
  base: ['Calculation basis', 'С каких продаж', 'Аз кадом фурӯш', 'Ventas que cuentan', 'Qaysi savdodan'],
  noBase: ['Not determined yet', 'Ещё не определено', 'Ҳоло муайян нашудааст', 'Aún sin definir', 'Hali aniqlanmagan'],
  amount: ['Accrual amount', 'К начислению', 'Музди ҳисобшуда', 'Importe del sueldo', 'Hisoblanadigan ish haqi'],
  ruleFirst: ['Choose a rule first', 'Сначала выберите правило', 'Аввал қоидаро интихоб кунед', 'Primero elige una regla', 'Avval qoidani tanlang'],
  hint: [
    'The calculation appears after recorded shifts and conditions are checked.',
    'Расчёт появится после проверки смен и условий.',
    'Музд пас аз санҷиши бастҳо ва шартҳои сабтшуда ҳисоб мешавад.',
    'El cálculo aparece después de revisar los turnos y las condiciones.',
    'Hisob-kitob yozilgan smenalar va shartlar tekshirilgach ko‘rinadi.',
  ],
  startShift: ['Start shift', 'Начать смену', 'Оғози баст', 'Empezar el turno', 'Smenani boshlash'],
  saveRule: ['Save rule', 'Сохранить правило', 'Сабти қоида', 'Guardar la regla', 'Qoidani saqlash'],
  calculate: ['Calculate', 'Рассчитать', 'Ҳисоб кардан', 'Calcular', 'Hisoblash'],
  history: ['Shift history', 'История смен', 'Таърихи бастҳо', 'Historial de turnos', 'Smenalar tarixi'],
  check: ['Check recorded facts', 'Проверьте записи', 'Сабтҳоро санҷед', 'Revisa los registros', 'Yozuvlarni tekshiring'],
  tillHint: [
    'Specify a till if you use one',
    'Укажите кассу, если она есть',
    'Агар касса бошад, нависед',
    'Indica la caja si usas una',
    'Kassa bo‘lsa, kiriting',
  ],
  cashHint: ['Enter an amount if needed', 'Укажите сумму, если нужно', 'Маблағ, агар лозим бошад', 'Escribe un importe si hace falta', 'Kerak bo‘lsa, summani kiriting'],
  currencyHint: ['For example, TJS', 'Например, TJS', 'Масалан, TJS', 'Por ejemplo, TJS', 'Masalan, TJS'],
  reasonHint: ['Required: a word or two', 'Обязательно: пара слов', 'Ҳатмист: як-ду калима', 'Obligatorio: algo breve', 'Majburiy: bir-ikki so‘z'],
  dateHint: askDate,
  zoneHint: askZone,
  pending: ['Record is not confirmed yet', 'Запись ещё не подтверждена', 'Сабт ҳоло тасдиқ нашудааст', 'El registro aún no está confirmado', 'Yozuv hali tasdiqlanmagan'],
  checking: ['Checking the record', 'Проверяем запись', 'Сабтро месанҷем', 'Comprobando el registro', 'Yozuv tekshirilmoqda'],
  wait: [
    'Wait for the result before repeating the action.',
    'Дождитесь результата, прежде чем повторять действие.',
    'Пеш аз такрори амал натиҷаро интизор шавед.',
    'Espera el resultado antes de repetir la acción.',
    'Amalni takrorlashdan oldin natijani kuting.',
  ],
  record: ['Record', 'Запись', 'Сабт', 'Registro', 'Yozuv'],
  pay: ['Accrual', 'Начисление', 'Ҳисоби музд', 'Sueldo', 'Ish haqi'],
  unknown: ['Result is still unknown', 'Результат пока неизвестен', 'Натиҷа ҳанӯз номаълум', 'Aún no se sabe el resultado', 'Natija hali noma’lum'],
  received: ['Money received', 'Получение денег', 'Гирифтани пул', 'Cobro del dinero', 'Pul olingani'],
  unconfirmed: ['Not confirmed', 'Не подтверждено', 'Тасдиқ нашудааст', 'Sin confirmar', 'Tasdiqlanmagan'],
} satisfies Readonly<Record<string, Texts>>;

/**
 * Derived from the table, so adding or renaming a row changes the permitted words with it.
 * `satisfies` checks the rows without widening their keys; annotating the table with that record
 * type instead would let any string through here, and a misspelt word would no longer fail to
 * compile.
 */
export type StaffWord = keyof typeof rows;
/**
 * Takes the language first and the row's key second. The rows written out above list their wording
 * in one order, English, Russian, Tajik, Spanish, Uzbek; a new row has to keep it, or a reader
 * gets another language's words.
 */
export const staffPresentationText = copy(rows);

/**
 * Own keys only: a name such as `toString` or `constructor` is inherited by the object and would
 * pass an `in` check, yet has no wording here. The result also narrows the name, so the lookup
 * accepts it without a cast.
 */
const isWord = (name: string): name is StaffWord => Object.hasOwn(rows, name);
/**
 * Fields for which the caller's label gives way to the one above. Being in the table isn't enough:
 * `reason` is listed and becomes 'Comment' in English, whereas `employee` has a row but isn't
 * listed, so the fallback stands. A name listed here without a row would get the fallback as well,
 * because both checks must pass. The list is typed as plain strings so that `includes` accepts any
 * field name.
 */
const shortened: readonly string[] = ['till_reference', 'opening_cash', 'reason', 'mode', 'per_shift_amount', 'valid_from', 'valid_until', 'operating_timezone'];

/** The shorter label of a field, where it has one. */
export const staffFieldLabel = (language: string, field: string, fallback: string): string =>
  shortened.includes(field) && isWord(field) ? staffPresentationText(language, field) : fallback;
