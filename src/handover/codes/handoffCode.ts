import { ensure } from '../../base/failure';
import type { TolvarAPI } from '../../runtime/api';
import { errorCode } from '../../runtime/errorCode';
import { refusalStatus } from '../../runtime/failure';
import type { Act } from '../desk';

export type CodePurpose = 'PICKUP_AUTHORIZATION' | 'MONEY_RECEIPT' | 'GOODS_RECEIPT' | 'PAIR_MEETING' | 'FINAL_DELIVERY_RECEIPT';

/** A code that somebody was told, and the question that it answers. */
export type ReadCode = { readonly code: string; readonly challenge_id: string };

/** Longer than any of our codes. */
export const mostCharacters = 160;
export const sixDigits = /^\d{6}$/;
const id = /^[0-9a-f-]{36}$/;

/** Reads six digits as they are typed, or the text of a QR code that was made for just this question. */
export function handoffCode(text: string, purpose: CodePurpose, challenge: string): ReadCode {
  if (sixDigits.test(text)) return { code: text, challenge_id: challenge };
  const [kind, purposeOf, challenge_id = '', code = '', ...more] = text.split(':');
  const isOurs = text.length <= mostCharacters && kind === 'ZUNA2' && more.length === 0;
  const isMeant = purposeOf === purpose && challenge_id === challenge && id.test(challenge_id);
  ensure(isOurs && isMeant && sixDigits.test(code), 'PURPOSE_CODE_INVALID');
  return { code, challenge_id };
}

export type CodeFailure = 'invalid' | 'cashDeclaration' | 'notCompleted';

export const codeEntryFailure = (failure: unknown): CodeFailure =>
  refusalStatus(failure) === 409 && errorCode(failure) === 'KARVO_PURCHASING_CASH_DECLARATION_STALE' ? 'cashDeclaration' : 'notCompleted';

type Run = (act: Act) => Promise<boolean>;
/** What became of a code that was checked. */
export type Answer = { readonly accepted?: boolean | null } | undefined;

/** Has the server check a code; gives why it doesn't count, if so. */
export async function checkCode(run: Run, send: (api: TolvarAPI) => Promise<Answer>): Promise<CodeFailure | undefined> {
  let outcome: CodeFailure | undefined = 'notCompleted';
  await run(async api => {
    try {
      outcome = (await send(api))?.accepted === false ? 'invalid' : undefined;
    } catch (failure) {
      outcome = codeEntryFailure(failure);
      throw failure;
    }
  });
  return outcome;
}
