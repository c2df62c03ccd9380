import { isCount } from '../base/count';
import { ensure, fail } from '../base/failure';
import { isDigest, isLooseId } from '../base/ids';
import { fieldsOf, parseObject } from '../base/json';
import { joined } from '../base/joined';
import { type HttpClient, refusedWith } from '../platform/http';
import type { TextStore } from '../platform/secureStore';
import type { IdentityRole, InstallationBinding } from './account';
import { ProductionProfileData } from './release';

/** The one request for access without a password that this installation has open. */
type PendingAccessRequest = InstallationBinding & {
  readonly phone: string;
  readonly identity_role: IdentityRole;
  readonly request_id: string;
  readonly resume_token: string;
};

/** What every call proves itself with: who asks, and the secret that only this installation knows. */
type AccessProof = Omit<PendingAccessRequest, 'phone'>;

const serverStates = ['PENDING', 'APPROVED', 'CONSUMED', 'CANCELLED', 'REJECTED', 'EXPIRED'] as const;
const ended: readonly string[] = ['CANCELLED', 'REJECTED', 'EXPIRED'];

export type AccessRequestStatus = {
  readonly request_id: string;
  readonly support_code: string;
  /** "UNSENT": the server doesn't know the request. */
  readonly state: (typeof serverStates)[number] | 'UNSENT';
  readonly revision: number;
};

type AccessConfiguration = {
  baseUrl(): string;
  binding(): Promise<InstallationBinding>;
  generation(): number;
  /** Whether this is a production build. */
  allowed(): boolean;
  finish(binding: InstallationBinding, proof: AccessProof): Promise<void>;
  http: HttpClient;
  store: TextStore;
  randomUuid(): string;
  randomToken(): string;
};

const phoneForm = /^\+[1-9]\d{6,14}$/;
const supportCode = /^[A-Z2-7]{4}(-[A-Z2-7]{4}){2}$/;
const packages: readonly string[] = Object.values(ProductionProfileData.roles).map(role => role.productionPackageId);

/** The number as the server takes it: without blanks, parentheses and hyphens. */
export const normalisedPhone = (typed: string): string => typed.replace(/[\s()-]/g, '');
export const isPhone = (phone: string): boolean => phoneForm.test(phone);

const isRole = (value: unknown): value is IdentityRole => value === 'passenger' || value === 'driver';
const hasEnded = (status: AccessRequestStatus) => ended.includes(status.state);
const proofOf = ({ phone: _phone, ...proof }: PendingAccessRequest): AccessProof => proof;
const isRefusal = (status = 0) => status >= 400 && status < 500 && status !== 408 && status !== 429;

function checkedStatus(answer: unknown, request: PendingAccessRequest): AccessRequestStatus {
  const { request_id, support_code, state, revision } = fieldsOf(answer);
  const known = serverStates.find(name => name === state);
  const valid =
    request_id === request.request_id &&
    typeof support_code === 'string' &&
    supportCode.test(support_code) &&
    isCount(revision, 1);
  if (!valid || !known) return fail('ACCESS_RESPONSE_INVALID');
  return { request_id: request.request_id, support_code, state: known, revision };
}

export type MobileAccessClient = ReturnType<typeof createMobileAccessClient>;

/** Access without a password: support approves a request, and the installation that made it signs in. */
export function createMobileAccessClient(configuration: AccessConfiguration) {
  const { store, allowed, generation } = configuration;
  const shared = joined();
  let busy = false;
  /** A used request with which the server lets nobody in again. */
  let spent: string | undefined;

  async function context() {
    ensure(allowed(), 'ACCESS_PRODUCTION_REQUIRED');
    const began = generation();
    const binding = await configuration.binding();
    const current = () => generation() === began && allowed();
    ensure(generation() === began && packages.includes(binding.app_package), 'ACCESS_OWNER_CHANGED');
    const key = `zuna_pending_access_v1_${binding.app_package.replaceAll('.', '_')}`;
    return { binding, current, key };
  }
  type Context = Awaited<ReturnType<typeof context>>;

  /** A stored request that can't be used fails this once and is forgotten, so that the next try starts clean. */
  async function pending({ binding, key }: Context): Promise<PendingAccessRequest | undefined> {
    const text = await store.get(key);
    if (text === null) return undefined;
    const request = parseObject(text);
    const valid =
      request?.['installation_id'] === binding.installation_id &&
      request['app_package'] === binding.app_package &&
      isLooseId(request['installation_id']) &&
      isLooseId(request['request_id']) &&
      isRole(request['identity_role']) &&
      isPhone(String(request['phone'])) &&
      isDigest(request['resume_token']);
    // The app may have been updated since it asked.
    if (valid) return { ...(request as PendingAccessRequest), ...binding };
    if ((await store.get(key)) === text) await store.remove(key);
    return fail('ACCESS_PENDING_INVALID');
  }

  /** Removes this very request; one made meanwhile stays. */
  async function removeExact(where: Context, request: PendingAccessRequest): Promise<void> {
    if ((await pending(where))?.request_id === request.request_id) await store.remove(where.key);
  }

  async function call(name: 'request' | 'status' | 'cancel', request: PendingAccessRequest): Promise<AccessRequestStatus> {
    const body = name === 'request' ? request : proofOf(request);
    const url = `${configuration.baseUrl()}/auth/mobile/access/${name}`;
    const { data } = await configuration.http.request({ method: 'POST', url, data: body, timeout: 15000 });
    const answer = checkedStatus(data, request);
    return answer.state === 'CONSUMED' && request.request_id === spent ? { ...answer, state: 'EXPIRED' } : answer;
  }

  const alone = async <Result>(act: () => Promise<Result>): Promise<Result> => {
    ensure(!busy, 'ACCESS_REQUEST_BUSY');
    busy = true;
    try {
      return await act();
    } finally {
      busy = false;
    }
  };

  async function load(): Promise<{ phone: string; role: IdentityRole } | undefined> {
    const where = await context();
    const request = await pending(where);
    ensure(where.current(), 'ACCESS_OWNER_CHANGED');
    return request && { phone: request.phone, role: request.identity_role };
  }

  const start = (phone: string, identity_role: IdentityRole) =>
    alone(async () => {
      const where = await context();
      let request = await pending(where);
      const same = !request || (request.phone === phone && request.identity_role === identity_role);
      ensure(same, 'ACCESS_ORIGINAL_INTENT_REQUIRED');
      ensure(where.current(), 'ACCESS_OWNER_CHANGED');
      if (!request) {
        const request_id = configuration.randomUuid();
        request = { ...where.binding, phone, identity_role, request_id, resume_token: configuration.randomToken() };
        await store.set(where.key, JSON.stringify(request));
        ensure(where.current(), 'ACCESS_OWNER_CHANGED');
      }
      try {
        const status = await call('request', request);
        ensure(where.current(), 'ACCESS_OWNER_CHANGED');
        return status;
      } catch (failure) {
        const refused = [400, 422].includes(refusedWith(failure) ?? 0);
        if (refused && where.current()) await removeExact(where, request);
        throw failure;
      }
    });

  /** Nothing when no request is stored, or another one by the time of the answer. */
  async function status(): Promise<AccessRequestStatus | undefined> {
    const where = await context();
    const request = await pending(where);
    if (!request) return undefined;
    const { request_id } = request;
    const answer = await shared(request_id, () =>
      call('status', request).catch((failure: unknown): AccessRequestStatus => {
        if (refusedWith(failure) !== 401) throw failure;
        return { request_id, support_code: '', state: 'UNSENT', revision: 0 };
      }),
    );
    const stored = await pending(where);
    ensure(where.current(), 'ACCESS_OWNER_CHANGED');
    return stored?.request_id === request_id ? answer : undefined;
  }

  const finish = () =>
    alone(async () => {
      const where = await context();
      const request = await pending(where);
      if (!request || !where.current()) return fail('ACCESS_ORIGINAL_INTENT_REQUIRED');
      await configuration.finish(where.binding, proofOf(request)).catch((failure: unknown) => {
        if (isRefusal(refusedWith(failure))) spent = request.request_id;
        throw failure;
      });
      // The session is accepted: a request that can't be removed now is no failed sign-in.
      await removeExact(where, request).catch(() => undefined);
    });

  const cancel = () =>
    alone(async () => {
      const where = await context();
      const request = await pending(where);
      if (!request) return;
      const answer = await call('cancel', request);
      ensure(where.current() && hasEnded(answer), 'ACCESS_CANCEL_UNCONFIRMED');
      await removeExact(where, request);
    });

  /** Gives up the request in favour of a password. */
  const usePassword = () =>
    alone(async () => {
      const where = await context();
      const request = await pending(where);
      if (!request) return;
      const answer = await call('status', request).catch(failure => {
        if (refusedWith(failure) !== 401 || !where.current()) throw failure;
      });
      const over = !answer || answer.state === 'CONSUMED' || hasEnded(answer) || hasEnded(await call('cancel', request));
      ensure(where.current() && over, 'ACCESS_CANCEL_UNCONFIRMED');
      await removeExact(where, request);
    });

  /** Removes a request that the server has ended. */
  async function clearTerminal(): Promise<void> {
    const where = await context();
    const request = await pending(where);
    if (!request) return;
    const answer = await call('status', request);
    ensure(where.current() && hasEnded(answer), 'ACCESS_TERMINAL_PROOF_REQUIRED');
    await removeExact(where, request);
  }

  return { currentGeneration: generation, load, start, status, finish, cancel, usePassword, clearTerminal };
}
