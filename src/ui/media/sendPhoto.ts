import type { TolvarAPI } from '../../runtime/api';

type Act<Value> = (api: TolvarAPI) => Promise<Value>;

/** Sends a photo by a command of the page, and fails as the server answered: whoever holds the camera hears why. */
export async function sendPhoto<Value>(run: (act: Act<Value>) => Promise<boolean>, send: Act<Value>): Promise<void> {
  let reason: unknown = new Error('PHOTO_RESULT_RECONCILIATION_REQUIRED');
  const isSent = await run(api =>
    send(api).catch(failure => {
      reason = failure;
      throw failure;
    }),
  );
  if (!isSent) throw reason;
}
