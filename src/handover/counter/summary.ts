/*
 * Turns the states of a handover's packages into one sentence in the reader's language, or into
 * undefined while no package has been inspected, handed over or accepted.
 */
import { copy } from '../../base/texts';

const summary = copy({
  done: ['Transfer confirmed.', 'Передача подтверждена.', 'Супоридан тасдиқ шуд.', 'Entrega confirmada.', 'Topshirilgani tasdiqlandi.'],
  partly: [
    'The transfer is not complete.',
    'Передача ещё не закончена.',
    'Супоридан ҳанӯз анҷом наёфтааст.',
    'La entrega aún no está completa.',
    'Topshirish hali tugamagan.',
  ],
  waiting: [
    'Waiting for the recipient to confirm.',
    'Ждём подтверждения получателя.',
    'Интизори тасдиқи қабулкунанда.',
    'Esperando que el destinatario confirme.',
    'Qabul qiluvchining tasdig‘i kutilmoqda.',
  ],
});

/** How far the handover of packages has come. */
export function pickupPackageSummary(language: string, packages: readonly { readonly state: string }[]): string | undefined {
  const accepted = packages.filter(({ state }) => state === 'ACCEPTED').length;
  // Accepted packages are judged first: ACCEPTED, ACCEPTED, HANDED_OVER gives 2 of 3 and so
  // 'partly', not 'waiting'. Asking for more than zero also keeps an empty list, where 0 equals 0,
  // from reading as done.
  if (accepted > 0) return summary(language, accepted === packages.length ? 'done' : 'partly');
  const isUnderWay = packages.some(({ state }) => state === 'HANDED_OVER' || state === 'INSPECTED');
  return isUnderWay ? summary(language, 'waiting') : undefined;
}
