import { ensure, fail } from '../base/failure';
import { coreAddress, tolvarDevProfile } from './profile';

/** What development builds may do besides. A production build refuses all of it. */

export function profileStorageKey(key: string): string {
  tolvarDevProfile();
  return key;
}

export function profileCoreApiUrl(url: string): string {
  tolvarDevProfile();
  ensure(url === coreAddress(), 'PRODUCTION_CORE_ORIGIN_REQUIRED');
  return url;
}

export function mapArtifactsRequireProductionTrust(): true {
  tolvarDevProfile();
  return true;
}

export const tolvarDevTestLocationPreset = (): undefined => tolvarDevProfile();

export function tolvarDevTestLocationAllowed(): false {
  tolvarDevProfile();
  return false;
}

export const isDevelopmentLocationRuntime = (): false => false;

/** The disposable test mode is never on in a production build. */
const forbidden = (): never => fail('PRODUCTION_DISPOSABLE_PATH_FORBIDDEN');

export function installDisposableTransport(_client: unknown, developmentProfile: unknown): void {
  if (developmentProfile) forbidden();
}

export const disposableOnly = (): boolean => false;
export const disposableReady = async (): Promise<void> => {};
export const disposableMapReadHeaders = async (_url: string, _method: string): Promise<Record<string, string>> => ({});
export const disposableCourierResumeAdmitted = (): boolean => false;
export const reportDisposableCourierInstallation = async (): Promise<void> => {};
export const disposableCourierResume = async (): Promise<never> => forbidden();
export const disposableMobileContext = async (): Promise<never> => forbidden();
export const bindDisposableContext = async (): Promise<never> => forbidden();
export const disposableFreshWorkHeaders = async (): Promise<never> => forbidden();
export const disposableContextCurrent = (): boolean => false;
export const reportDisposableFreshInstallation = async (): Promise<boolean> => false;
