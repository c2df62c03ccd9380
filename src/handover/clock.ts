import { monotonicNow } from '../platform/clock';

/** The server's time, by an answer that was asked for at this moment: the phone's own date may be wrong. */
export function serverClock(server_as_of: string, asked: number): () => number {
  const ahead = Date.parse(server_as_of) - asked;
  return () => ahead + monotonicNow();
}
