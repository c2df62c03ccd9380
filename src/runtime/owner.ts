/*
 * Gathers in one type what a data screen needs: five members picked from the session client, so
 * that the rest of that client stays out of a screen's reach, and the runtime services beside
 * them. All imports are type-only, so nothing is loaded or built here.
 */
import type { SessionClient } from '../session/client';
import type { ProtocolWatch } from '../session/watch';
import type { TolvarAPI } from './api';
import type { BusinessSync } from './businessSync';
import type { Printing } from './printing';
import type { ReportFiles } from './reportFiles';
import type { TolvarRuntime } from './runtime';
import type { ScannerStorage } from './scannerStorage';
import type { Unfinished } from './unfinished';

/** Through this every data screen reaches the marketplace. */
export type Owner = Pick<SessionClient, 'authGeneration' | 'subscribeAuth' | 'currentUser' | 'businessApiBaseUrl' | 'mobileSessionScope'> & {
  readonly runtime: TolvarRuntime;
  readonly api: TolvarAPI;
  readonly businessSync: BusinessSync;
  readonly watchProtocol: ProtocolWatch;
  readonly printing: Printing;
  readonly reports: ReportFiles;
  readonly scans: ScannerStorage;
  readonly unfinished: Unfinished;
};
