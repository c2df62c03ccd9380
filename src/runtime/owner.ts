import type { SessionClient } from '../session/client';
import type { ProtocolWatch } from '../session/watch';
import type { TolvarAPI } from './api';
import type { BusinessSync } from './businessSync';
import type { TolvarRuntime } from './runtime';

/** Through this every data screen reaches the marketplace. */
export type Owner = Pick<SessionClient, 'authGeneration' | 'subscribeAuth' | 'currentUser'> & {
  readonly runtime: TolvarRuntime;
  readonly api: TolvarAPI;
  readonly businessSync: BusinessSync;
  readonly watchProtocol: ProtocolWatch;
};
