import { failureMessage } from '../failure';

/** Whether a stored value is lost for good; any other failure only says that it can't be read now. */
export const isDamaged = (failure: unknown): boolean => Boolean(failureMessage(failure)?.endsWith('_REVIEW_REQUIRED'));

/** What a read gives, or nothing when that is damaged. */
export const unlessDamaged = <Value>(read: Promise<Value>): Promise<Value | undefined> =>
  read.catch((failure: unknown) => {
    if (!isDamaged(failure)) throw failure;
    return undefined;
  });
