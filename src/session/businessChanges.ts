import { ensure, fail } from '../base/failure';
import { isLooseId } from '../base/ids';
import type { OpenSocket } from '../platform/socketEvents';

type Configuration = {
  generation(): number;
  token(): string | undefined;
  baseUrl(): string;
  socketRoot(baseUrl: string): string;
  openSocket: OpenSocket;
};

const longestFrame = 65536;

/** Follows the changes of one business for whoever is signed in by then; gives the operation that ends it. */
export const createBusinessChanges =
  ({ generation, token, baseUrl, socketRoot, openSocket }: Configuration) =>
  (business: string, onMessage: (message: unknown) => void, onClose: (code: number | undefined) => void): (() => void) => {
    const root = socketRoot(baseUrl());
    const own = token();
    const began = generation();
    if (!own || !isLooseId(business)) return fail('BUSINESS_REALTIME_SESSION_REQUIRED');
    const socket = openSocket(`${root}/ws/tolvar/business/${business}`, own, {
      message(data) {
        if (generation() !== began) return;
        try {
          ensure(typeof data === 'string' && data.length <= longestFrame, 'BUSINESS_REALTIME_FRAME_INVALID');
          onMessage(JSON.parse(data));
        } catch {
          socket.close();
        }
      },
      failed: () => socket.close(),
      closed: code => generation() === began && onClose(code),
    });
    return () => socket.abandon();
  };
