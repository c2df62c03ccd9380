/*
 * Holds the wording of the accounting pages and the names of a few currencies in five languages.
 * Both tables go through `copy`, which gives a lookup by language and key; `managementText` opens
 * the first to the pages, and `managementCurrencyLabel` joins a name from the second to its code.
 * The texts of a row stand in a fixed order: English, Russian, Tajik, Spanish, Uzbek. A new row
 * has to keep to it, since two texts in swapped places would show readers the wrong language. The
 * prompts for a date and a time zone are taken from the shared form wording, so a change there
 * shows here too.
 */
import { copy, type Texts } from '../../base/texts';
import { askDate, askZone } from '../../ui/words/formCopy';

/** What the pages of the accounts say around their data. */
const rows = {
  journal: ['Operations journal', 'Журнал операций', 'Дафтари амалиёт', 'Libro de operaciones', 'Operatsiyalar jurnali'],
  journalTab: ['Journal', 'Журнал', 'Дафтар', 'Libro', 'Jurnal'],
  payable: ['Payables', 'Я должен', 'Ман қарздорам', 'Debo', 'Men qarzdorman'],
  receivable: ['Receivables', 'Мне должны', 'Ба ман қарздоранд', 'Me deben', 'Mendan qarzdorlar'],
  sales: ['Sales', 'Продажи', 'Фурӯш', 'Ventas', 'Savdolar'],
  report: ['Business report', 'Отчёт бизнеса', 'Ҳисоботи бизнес', 'Informe del negocio', 'Biznes hisoboti'],
  noEntries: ['No operations yet', 'Операций пока нет', 'Ҳоло амалиёт нест', 'Aún no hay operaciones', 'Hozircha operatsiya yo‘q'],
  entriesHint: [
    'Recorded operations for this point will appear here.',
    'Здесь появятся операции этой точки.',
    'Амалиёти ин нуқта ин ҷо пайдо мешавад.',
    'Aquí aparecerán las operaciones de este punto.',
    'Bu nuqta operatsiyalari shu yerda ko‘rinadi.',
  ],
  noPayables: ['No obligations yet', 'Долгов пока нет', 'Ҳоло қарз нест', 'Aún no hay deudas', 'Hozircha qarz yo‘q'],
  payablesHint: [
    'Recorded amounts payable will appear here.',
    'Здесь появится то, что вы должны поставщикам.',
    'Ин ҷо қарзи шумо ба таъминкунандагон пайдо мешавад.',
    'Aquí aparecerá lo que debes a los proveedores.',
    'Ta’minotchilarga qarzingiz shu yerda ko‘rinadi.',
  ],
  noReceivables: ['No records yet', 'Записей пока нет', 'Ҳоло сабт нест', 'Aún no hay registros', 'Hozircha yozuv yo‘q'],
  receivablesHint: [
    'Amounts receivable from recorded operations appear here.',
    'Здесь появится то, что должны вам покупатели.',
    'Ин ҷо қарзи харидорон ба шумо пайдо мешавад.',
    'Aquí aparecerá lo que te deben los compradores.',
    'Xaridorlarning sizdan qarzi shu yerda ko‘rinadi.',
  ],
  noSales: ['No sales recorded', 'Записанных продаж нет', 'Фурӯши сабтшуда нест', 'No hay ventas registradas', 'Yozilgan savdo yo‘q'],
  salesHint: [
    'Sales available in this point’s accounts will appear here.',
    'Здесь появятся продажи этой точки.',
    'Фурӯшҳои ин нуқта ин ҷо пайдо мешаванд.',
    'Aquí aparecerán las ventas de este punto.',
    'Bu nuqta savdolari shu yerda ko‘rinadi.',
  ],
  periodReport: ['Report for a period', 'Отчёт за период', 'Ҳисобот барои давра', 'Informe de un período', 'Davr uchun hisobot'],
  addEntry: ['Add an operation', 'Добавить операцию', 'Амалиёти нав', 'Agregar una operación', 'Operatsiya qo‘shish'],
  addPayable: ['Add an obligation', 'Добавить долг', 'Илова кардани қарз', 'Agregar una deuda', 'Qarz qo‘shish'],
  refresh: ['Refresh', 'Обновить', 'Нав кардан', 'Actualizar', 'Yangilash'],
  refreshSales: ['Refresh sales', 'Обновить продажи', 'Нав кардани рӯйхати фурӯш', 'Actualizar ventas', 'Savdolarni yangilash'],
  notReady: ['Report not generated yet', 'Отчёт ещё не составлен', 'Ҳисобот ҳанӯз тайёр нест', 'El informe aún no está hecho', 'Hisobot hali tuzilmagan'],
  reportHint: [
    'Choose a period to get data for the selected point.',
    'Выберите период и составьте отчёт.',
    'Давраро интихоб кунед ва ҳисобот тартиб диҳед.',
    'Elige un período y haz el informe.',
    'Davrni tanlang va hisobot tuzing.',
  ],
  formReport: ['Generate report', 'Составить отчёт', 'Тартиб додани ҳисобот', 'Hacer el informe', 'Hisobot tuzish'],
  deniedTitle: ['Accounting unavailable', 'Учёт недоступен', 'Ҳисобдорӣ дастнорас аст', 'Contabilidad no disponible', 'Buxgalteriya mavjud emas'],
  deniedHint: [
    'This account does not have access to accounting.',
    'У этого аккаунта нет доступа к учёту.',
    'Ин ҳисоб ба ҳисобдорӣ дастрасӣ надорад.',
    'Esta cuenta no tiene permiso para ver la contabilidad.',
    'Bu hisobda buxgalteriyaga ruxsat yo‘q.',
  ],
  businessLabel: ['Business', 'Бизнес', 'Бизнес', 'Negocio', 'Biznes'],
  section: ['Current section', 'Раздел', 'Бахш', 'Sección actual', 'Bo‘lim'],
  sectionTitle: ['Management and accounting', 'Управление и учёт', 'Идоракунӣ ва ҳисобдорӣ', 'Gestión y contabilidad', 'Boshqaruv va buxgalteriya'],
  tools: ['Return to tools', 'К инструментам', 'Ба воситаҳо', 'Volver a las herramientas', 'Vositalarga qaytish'],
  periodStart: ['Period start', 'Начало периода', 'Оғози давра', 'Inicio del período', 'Davr boshlanishi'],
  periodEnd: ['Period end', 'Конец периода', 'Анҷоми давра', 'Fin del período', 'Davr tugashi'],
  timeZone: ['Time zone', 'Часовой пояс', 'Минтақаи вақт', 'Zona horaria', 'Vaqt mintaqasi'],
  chooseDate: askDate,
  chooseZone: askZone,
  reportCurrency: ['Report currency', 'Валюта отчёта', 'Асъори ҳисобот', 'Moneda del informe', 'Hisobot valyutasi'],
} satisfies Readonly<Record<string, Texts>>;

/**
 * The lookup is built once, when the module loads, and serves each call after that. It takes the
 * language first and the key second.
 */
const say = copy(rows);
/**
 * The keys come from the table itself. As `rows` is checked with `satisfies` rather than given a
 * wider type, they stay exact: a new row extends this type by itself, and removing or renaming one
 * makes the compiler point at code that still uses the old key.
 */
export type ManagementWord = keyof typeof rows;
/**
 * Pages get their words through this function rather than through the table, so a misspelt key is
 * a type error. The language is a plain string and isn't checked here.
 */
export const managementText = (language: string, key: ManagementWord): string => say(language, key);

/**
 * Names for the currencies that have one here; it isn't a list of those allowed.
 * `managementCurrencyLabel` looks up whatever code it is given and drops an empty part before
 * joining, so a code for which no name is found stands alone, without a trailing dot. The keys are
 * in capitals, as the forms send their codes. In Spanish, TJS becomes "TJS · somoni tayiko".
 */
const currencies = copy({
  RUB: ['Russian ruble', 'российский рубль', 'рубли русӣ', 'rublo ruso', 'Rossiya rubli'],
  TJS: ['Tajikistani somoni', 'таджикский сомони', 'сомонии тоҷикӣ', 'somoni tayiko', 'Tojikiston somonisi'],
  USD: ['US dollar', 'доллар США', 'доллари ИМА', 'dólar estadounidense', 'AQSH dollari'],
  UZS: ['Uzbekistani sum', 'узбекский сум', 'сӯми ӯзбекӣ', 'som uzbeko', 'O‘zbekiston so‘mi'],
});

/** "TJS · таджикский сомони" */
export const managementCurrencyLabel = (code: string, language: string): string =>
  [code, currencies(language, code)].filter(Boolean).join(' · ');
