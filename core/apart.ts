import { MessageChannel, Worker } from 'node:worker_threads';
import { Refusal } from './router';

/** So long it may take, in milliseconds, also on a machine with much else to do. */
const longest = 60_000;

type Refused = { readonly refused: { readonly status: number; readonly message: string } };

/**
 * Has a file of this service work in a thread of its own: it takes a while, during which everybody else is to be
 * answered. What comes to nothing there, or never ends, is refused with this code.
 */
export function apart<Asked extends object, Made extends object>(file: string, fault: string): (asked: Asked) => Promise<Made> {
  let worker: Worker | undefined;
  return asked => {
    const own = (worker ??= new Worker(file).on('error', () => (worker = undefined)));
    own.unref();
    const { port1: heard, port2: answer } = new MessageChannel();
    own.postMessage({ ...asked, answer }, [answer]);
    const end = setTimeout(() => {
      worker = undefined;
      void own.terminate();
    }, longest);
    return new Promise((resolve, reject) => {
      heard.once('close', () => {
        clearTimeout(end);
        reject(new Refusal(422, fault));
      });
      heard.once('message', (made: Made | Refused) => {
        if ('refused' in made) reject(new Refusal(made.refused.status, made.refused.message));
        else resolve(made);
        heard.close();
      });
    });
  };
}
