/*
 * Holds the wording for money questions between participants, and the table that turns a case's
 * state into one of those wordings. A row is found by its key and holds one text in five
 * languages, in the order English, Russian, Tajik, Spanish, Uzbek. A server state goes through
 * `states` to a row key, and that key picks the text in `paymentRecoveryText`. Several states
 * share a row: RETURN_AUTHORIZED and PARTIAL_RETURN_CONFIRMED both lead to 'return', so the text
 * can't be turned back into a state. A state that isn't in the table gives undefined at run time,
 * which a caller has to handle.
 */
import { copy, type Texts } from '../../base/texts';

/** What is said of money on which two participants of an order don't agree yet. */
const rows = {
  title: ['Payment clarification', 'Уточнение оплаты', 'Аниқ кардани пардохт', 'Aclaración de pago', 'To‘lovga aniqlik kiritish'],
  open: ['Clarify payment', 'Уточнить оплату', 'Аниқ кардани пардохт', 'Aclarar el pago', 'To‘lovni aniqlashtirish'],
  return: ['Return or adjustment', 'Возврат или перерасчёт', 'Баргардонидан ё азнавҳисобкунӣ', 'Devolución o ajuste', 'Qaytarish yoki qayta hisoblash'],
  unclear: ['The transfer facts need clarification.', 'Нужно уточнить, был ли перевод.', 'Бояд аниқ шавад, ки интиқол буд ё не.', 'Hay que aclarar qué pasó con la transferencia.', 'Pul o‘tkazilgan-o‘tkazilmaganini aniqlash kerak.'],
  check: [
    'The receiver must independently check actual receipt.',
    'Получатель должен сам проверить, пришли ли деньги.',
    'Гиранда бояд худаш санҷад, ки пул омад ё не.',
    'Quien recibe debe comprobar por su cuenta que el dinero llegó.',
    'Qabul qiluvchi pul kelganini o‘zi tekshirishi kerak.',
  ],
  received: ['Participant receipt confirmed.', 'Получение денег подтверждено.', 'Гирифтани пул тасдиқ шуд.', 'Cobro confirmado.', 'Pul olingani tasdiqlandi.'],
  unused: [
    'The unused instruction is closed. Existing purchases and obligations remain.',
    'Неиспользованные реквизиты закрыты. Покупки и обязательства остаются.',
    'Маълумоти истифоданашудаи пардохт баста шуд. Харидҳо ва уҳдадориҳо мемонанд.',
    'Las instrucciones de pago sin usar se cerraron. Las compras y obligaciones siguen en pie.',
    'Ishlatilmagan ko‘rsatma yopildi. Xaridlar va majburiyatlar qoladi.',
  ],
  amountReview: [
    'The exact amount or allocation needs case review.',
    'Сумму ещё должен подтвердить проверяющий.',
    'Маблағро ҳанӯз бояд санҷанда муайян кунад.',
    'Quien revisa el caso debe determinar el importe.',
    'Summani ishni ko‘rayotgan kishi aniqlashi kerak.',
  ],
  returned: ['Participant return confirmed.', 'Возврат подтверждён.', 'Баргардонидани пул тасдиқ шуд.', 'Devolución confirmada.', 'Qaytarilgani tasdiqlandi.'],
  nothingDue: [
    'No amount is due according to the Payment receipt.',
    'По чеку об оплате никто ничего не должен.',
    'Аз рӯйи чеки пардохт касе қарздор нест.',
    'Según el recibo de pago, no se debe nada.',
    'To‘lov chekiga ko‘ra hech kim qarzdor emas.',
  ],
  waiting: [
    'Waiting for the other participant or case reviewer.',
    'Ждём другого участника или проверяющего.',
    'Интизори иштирокчии дигар ё санҷанда.',
    'Esperando al otro participante o a quien revisa el caso.',
    'Boshqa ishtirokchi yoki tekshiruvchi kutilmoqda.',
  ],
  reason: ['Reason', 'Причина', 'Сабаб', 'Motivo', 'Sabab'],
  checked: ['I checked the actual transfer or receipt.', 'Перевод или получение денег проверены.', 'Ман интиқол ё гирифтани пулро санҷидам.', 'Comprobé la transferencia o el cobro.', 'O‘tkazma yoki tushumni tekshirdim.'],
  noTransfer: ['I did not send money', 'Сообщить, что перевода не было', 'Ман пул нафиристодам', 'No envié dinero', 'Men pul yubormadim'],
  noReceipt: ['I did not receive money', 'Сообщить, что деньги не пришли', 'Пул ба ман наомад', 'No recibí dinero', 'Menga pul kelmadi'],
  regenerate: ['Get current instructions', 'Получить новые реквизиты', 'Гирифтани маълумоти нави пардохт', 'Obtener las instrucciones vigentes', 'Yangi ko‘rsatma olish'],
  cancelUnused: ['Cancel unused instruction', 'Отменить неиспользованные реквизиты', 'Бекор кардани маълумоти истифоданашуда', 'Cancelar las instrucciones de pago sin usar', 'Ishlatilmagan ko‘rsatmani bekor qilish'],
  earlier: ['Report actual earlier transfer', 'Сообщить о прежнем переводе', 'Хабар додан дар бораи интиқоли пешина', 'Informar una transferencia anterior', 'Avvalgi o‘tkazmani bildirish'],
  confirm: ['Confirm actual receipt', 'Подтвердить получение денег', 'Тасдиқи гирифтани пул', 'Confirmar el cobro', 'Pul kelganini tasdiqlash'],
  sent: ['I sent using the current instruction', 'Сообщить о переводе по новым реквизитам', 'Ман пулро бо маълумоти нав фиристодам', 'Envié el dinero según las instrucciones vigentes', 'Yangi ko‘rsatma bo‘yicha yubordim'],
  claim: ['Record an actual return', 'Записать возврат денег', 'Сабти баргардонидани пул', 'Registrar una devolución hecha', 'Qaytarilgan pulni qayd etish'],
  amount: ['Return amount', 'Сумма возврата', 'Маблағи баргардонидан', 'Importe a devolver', 'Qaytarish summasi'],
  left: ['Still to be returned', 'Осталось вернуть', 'Бояд баргардонида шавад', 'Falta devolver', 'Qaytarilishi kerak'],
  choose: ['Open payment clarification', 'Открыть уточнение оплаты', 'Кушодани аниқкунии пардохт', 'Ver la aclaración de pago', 'To‘lovni aniqlashtirishga o‘tish'],
  previous: ['Previous page', 'Предыдущая страница', 'Саҳифаи пешина', 'Página anterior', 'Oldingi sahifa'],
  next: ['Next page', 'Следующая страница', 'Саҳифаи оянда', 'Página siguiente', 'Keyingi sahifa'],
  empty: ['No payment clarification on this page.', 'На этой странице уточнять нечего.', 'Дар ин саҳифа чизе барои аниқ кардан нест.', 'No hay aclaraciones en esta página.', 'Bu sahifada aniqlashtiriladigan to‘lov yo‘q.'],
} satisfies Record<string, Texts>;
/**
 * The union of the row keys themselves. It stays that narrow because `rows` is checked with
 * `satisfies`; annotated as Record<string, Texts> it would widen to string, and a misspelt row in
 * `states` would compile. As it stands, 'unclear' is accepted there and 'unclaer' is a type error.
 * Renaming or removing a row therefore shows up at compile time in `states` and wherever else this
 * type is used. A new server state doesn't: the keys of `states` are plain strings.
 */
export type PaymentText = keyof typeof rows;
/**
 * The rows as screens use them. A row carries no language names, so the position of a string is
 * all that tells its language: in `title` the first is 'Payment clarification' and the fourth
 * 'Aclaración de pago'. A new row must keep that order, since two swapped strings would show up as
 * text in the wrong language. The English strings are also what the tests of the recovery cards
 * look for, as labels and button names, so a change of wording there has to be made in the tests
 * as well.
 */
export const paymentRecoveryText = copy(rows);

/** How a case stands, by the server's name of it. */
export const states: Readonly<Record<string, PaymentText>> = {
  NO_TRANSFER_RECONCILIATION_REQUIRED: 'unclear',
  TRANSFER_ESTABLISHED_WITHOUT_PRIOR_SENT: 'check',
  SUCCESSOR_AWAITING_TRANSFER: 'unclear',
  SUCCESSOR_PAYER_REPORTED_SENT: 'check',
  PARTICIPANT_RECEIPT_RECONCILED: 'received',
  CANCELLED_NOT_SENT: 'unused',
  CASE_OPEN: 'amountReview',
  OPEN: 'amountReview',
  EXACT_ALLOCATION_REQUIRED: 'amountReview',
  RETURN_AUTHORIZED: 'return',
  PARTIAL_RETURN_CONFIRMED: 'return',
  EXTERNAL_RETURN_CLAIMED: 'check',
  SETTLED_RETURNED: 'returned',
  CLOSED_NO_AMOUNT_DUE: 'nothingDue',
};
