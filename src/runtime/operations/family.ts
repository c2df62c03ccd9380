import type { TolvarRuntime } from '../runtime';
import type { Row } from './row';

/** An operation with logic of its own. `now` is the monotonic clock. */
export type Own = (runtime: TolvarRuntime, now: () => number) => (...given: never[]) => unknown;

/** The operations of one part of the marketplace, by name. */
export type Family = Readonly<Record<string, Row | Own>>;
