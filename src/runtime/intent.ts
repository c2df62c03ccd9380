import type { Json } from '../base/json';
import type { RuntimeContext } from './scope';

/** A file on this device that goes along with a write. */
export type LocalFile = { readonly uri: string; readonly name: string; readonly type: string };

export type WriteMethod = 'POST' | 'PUT';

/** The one stored write of a person: kept from before it leaves until its outcome is known. */
export type PendingIntent = {
  /** Sent as the idempotency key, so that the write counts once however often it is sent. */
  readonly key: string;
  readonly method: WriteMethod;
  readonly path: string;
  readonly body: Json;
  readonly file?: LocalFile;
  readonly state: 'PENDING' | 'UNKNOWN';
  /** Missing in what an older version of the app stored. */
  readonly scope?: { readonly actor: string; readonly context: RuntimeContext };
  /** Told of one whose answer may still come; never stored. */
  readonly isUnderWay?: true;
};
