/*
 * Turns a failure into a sentence for the person, or undefined when nothing here fits. The status
 * picks the branch, the detail code splits 404 and 409, and whether the failure belongs to a write
 * splits 401 and 403. The words come from the table below or from the recovery texts.
 */
import { copy } from '../../base/texts';
import { refusalDetail, refusalStatus } from '../../runtime/failure';
import { writeOf } from '../../runtime/writes';
import { recoveryText } from './recovery';

const say = copy({
  noRight: [
    'You don’t have the right to do this. Ask the owner of the business.',
    'У вас нет права на это действие. Обратитесь к владельцу бизнеса.',
    'Шумо ба ин амал ҳуқуқ надоред. Ба соҳиби бизнес муроҷиат кунед.',
    'No tienes permiso para hacer esto. Pídeselo al dueño del negocio.',
    'Bu amalga huquqingiz yo‘q. Biznes egasiga murojaat qiling.',
  ],
  gone: [
    'This isn’t here any more, or isn’t open to you.',
    'Этого здесь больше нет или оно вам недоступно.',
    'Ин дигар ин ҷо нест ё барои шумо дастнорас аст.',
    'Esto ya no está aquí, o no tienes acceso.',
    'Bu endi bu yerda yo‘q yoki uni ko‘rishga ruxsatingiz yo‘q.',
  ],
  typed: [
    'Something that was typed or chosen doesn’t fit. Check it, and try again.',
    'Что-то введено или выбрано неверно. Проверьте и попробуйте ещё раз.',
    'Чизе нодуруст навишта ё интихоб шудааст. Санҷед ва боз кӯшиш кунед.',
    'Algo de lo escrito o elegido no es válido. Revísalo e inténtalo de nuevo.',
    'Yozilgan yoki tanlangan narsa to‘g‘ri kelmaydi. Tekshirib, qayta urinib ko‘ring.',
  ],
});

/** What a refusal means whose code has no words. */
export function refusalMessage(failure: unknown, language: string): string | undefined {
  // A failure without a detail becomes '', which matches neither pattern below, so its 404 gives
  // undefined and its 409 gives 'unmet'.
  const code = refusalDetail(failure) ?? '';
  switch (refusalStatus(failure)) {
    case 401:
      // The server refuses with 401 and 403 alike what a person may not see. A write may have met the end of a session.
      return recoveryText(language, writeOf(failure) ? 'failed' : 'noAccess');
    case 403:
      return writeOf(failure) ? say(language, 'noRight') : undefined;
    case 404:
      // Only a code that names a missing thing gets words: PRODUCT_NOT_FOUND does, while any other
      // 404 gives undefined.
      return /unknown|not_found/i.test(code) ? say(language, 'gone') : undefined;
    case 409:
      // STOCK_CHANGED reads as 'changed', and a conflict whose code has none of these words, such
      // as LIMIT_REACHED, as 'unmet'.
      return recoveryText(language, /REVISION|STALE|CHANGED|CONFLICT/i.test(code) ? 'changed' : 'unmet');
    case 422:
      return say(language, 'typed');
    default:
      return undefined;
  }
}
