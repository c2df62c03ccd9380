import { ahead } from '../base/ahead';
import { ensure, fail } from '../base/failure';
import { joined } from '../base/joined';
import { fieldsOf, parseObject } from '../base/json';
import { serial } from '../base/serial';
import { signal } from '../base/signal';
import { type HttpClient, HttpFailure, type HttpRequest, refusedWith } from '../platform/http';
import type { TextStore } from '../platform/secureStore';
import type { OpenSocket } from '../platform/socketEvents';
import type { CurrentUser, IdentityRole, InstallationBinding, MobileSession } from './account';
import { createBusinessChanges } from './businessChanges';
import { createPasswords, credentialsPath } from './passwords';
import type { Profile } from './profile';

type SessionConfiguration = {
  /** The validated build profile, read anew each time. */
  profile(): Profile | undefined;
  baseUrl(): string;
  socketRoot(baseUrl: string): string;
  packageId: string | null;
  appVersion: string;
  http: HttpClient;
  store: TextStore;
  openSocket: OpenSocket;
  /** Takes a step while no other copy of the app does: all of them share the stored session. */
  alone: <Result>(step: () => Promise<Result>) => Promise<Result>;
  randomUuid(): string;
  randomToken(): string;
  /** In which the person reads: the service has names in several languages. */
  language(): string;
};

/** A write came just when its session had run out: it took no effect, and can be sent under the next. */
export const sessionRenewed = 'TOLVAR_SESSION_RENEWED';

const isSession = (answer: unknown): answer is MobileSession => {
  const { access_token, resume_token, mobile_session_id } = fieldsOf(answer);
  return [access_token, resume_token, mobile_session_id].every(value => typeof value === 'string' && value !== '');
};

export type SessionClient = ReturnType<typeof createSessionClient>;

/**
 * The one owner of the account session. The auth generation counts its changes: whoever waits for something captures
 * it before and compares it after.
 */
export function createSessionClient(configuration: SessionConfiguration) {
  const { http, store, randomUuid, randomToken } = configuration;
  const ownProfile = (): Profile => {
    const profile = configuration.profile();
    return profile?.applicationContext === 'BUSINESS' ? profile : fail('BUSINESS_PROFILE_REQUIRED');
  };
  const businessApiBaseUrl = (): string => {
    ownProfile();
    return configuration.baseUrl();
  };
  const { storageNamespace } = ownProfile();
  const sessionKey = `${storageNamespace}_session`;
  const installationKey = `${storageNamespace}_installation`;

  const stored = serial();
  const changes = signal();
  const expiry = signal<unknown>();
  const renewal = joined();
  let session: MobileSession | undefined;
  let generation = 0;
  /** The generation that began with a renewal, until the server has taken it once. */
  let unproved: number | undefined;
  /** The generation that the marketplace has refused, and the end of the question whether its session goes on. */
  let doubted: { readonly generation: number; readonly verdict: Promise<unknown> } | undefined;

  /** Marks the present generation; the result fails once another has begun. */
  const mark = () => {
    const marked = generation;
    return () => ensure(generation === marked, 'TOLVAR_AUTH_CHANGED');
  };

  const change = (next: MobileSession | undefined) => {
    session = next;
    generation += 1;
    user.forget();
    changes.notify();
  };

  /** Whether the stored record is of this session. In another tab somebody may have signed out, or in anew. */
  const isStoredAs = async (own: unknown): Promise<boolean> =>
    parseObject((await store.get(sessionKey)) ?? '')?.['mobile_session_id'] === own;

  /** Takes a session over, unless the one that it renews isn't the stored one any more. Gives whether it did. */
  const accept = (answer: unknown, stillSame: () => void, renewed?: unknown): Promise<boolean> =>
    stored(async () => {
      stillSame();
      if (!isSession(answer)) return fail('BUSINESS_SESSION_INVALID');
      if (renewed !== undefined && !(await isStoredAs(renewed))) return false;
      await store.set(sessionKey, JSON.stringify(answer));
      stillSame();
      change(answer);
      return true;
    });

  const baseURL = businessApiBaseUrl();

  /** Asks the core service for whoever is signed in. */
  async function ask(request: HttpRequest) {
    const { url } = request;
    const steps = url.split(/[?#]/, 1)[0]!.replace(/%2e/gi, '.');
    const ours = baseURL === businessApiBaseUrl() && /^\/(?!\/)/.test(url) && !steps.includes('..');
    ensure(ours, 'BUSINESS_CORE_IDENTITY_REJECTED');
    const own = session && { Authorization: `Bearer ${session.access_token}` };
    const headers: Record<string, string> = { 'Accept-Language': configuration.language(), ...own, ...request.headers };
    const isMarket = url.startsWith('/tolvar/');
    try {
      const answer = await http.request({ ...request, url: baseURL + url, headers });
      // Whoever is refused after that may have met the end of the session.
      if (isMarket) doubted = undefined;
      return answer;
    } catch (failure) {
      const isAccount = url === credentialsPath;
      if (refusedWith(failure) === 401 && (isAccount || isMarket)) {
        const isWrite = 'Idempotency-Key' in headers;
        const isRenewed = () => headers['Authorization'] !== `Bearer ${session?.access_token}`;
        const unclear = isRenewed() ? undefined : await doubt();
        // It was the session that had run out, and nobody was refused.
        if (isRenewed()) return fail(isWrite || isAccount ? sessionRenewed : 'TOLVAR_RESPONSE_STALE');
        // It may be so, too: what is on screen stays until that is known.
        if (unclear && !isWrite) throw unclear;
      }
      throw failure;
    }
  }

  const read = async <Answer>(url: string) => (await ask({ method: 'GET', url })).data as Answer;
  const post = async (url: string, data: unknown, headers: Readonly<Record<string, string>> = {}): Promise<unknown> =>
    (await ask({ method: 'POST', url, data, headers })).data;

  async function binding(): Promise<InstallationBinding> {
    const { packageId } = ownProfile();
    const installation_id = await stored(async () => {
      const known = await store.get(installationKey);
      if (known) return known;
      const id = randomUuid();
      await store.set(installationKey, id);
      return id;
    });
    ensure(configuration.packageId === packageId, 'BUSINESS_INSTALLED_IDENTITY_REJECTED');
    return { installation_id, app_package: packageId, app_version: configuration.appVersion, device_platform: 'android' };
  }

  /** Gives the session of whoever knows the password. Nobody is signed in by that alone. */
  const open = async (phone: string, password: string, identity_role: IdentityRole): Promise<unknown> =>
    post('/auth/mobile/login', { ...(await binding()), phone, password, identity_role });

  async function login(phone: string, password: string, identity_role: IdentityRole): Promise<void> {
    const stillSame = mark();
    await accept(await open(phone, password, identity_role), stillSame);
  }

  async function register(full_name: string, phone: string, country_code: string, language: string): Promise<void> {
    const stillSame = mark();
    const installation = await binding();
    stillSame();
    const answer = await post('/auth/passenger/register', {
      ...installation,
      full_name,
      phone,
      country_code,
      language,
      locale: language,
      country_context_source: 'explicit',
      country_context_resolution_id: randomUuid(),
    });
    await accept(answer, stillSame);
  }

  /** Whether somebody was signed in when the app was last used. */
  const isStored = async (): Promise<boolean> => (await stored(() => store.get(sessionKey))) !== null;

  /** Renews the stored session; false when nothing is stored. */
  async function resume(): Promise<boolean> {
    ownProfile();
    const stillSame = mark();
    const record = await stored(async () => {
      const text = await store.get(sessionKey);
      if (text === null) return undefined;
      const known = parseObject(text);
      if (!known?.['resume_token']) return fail('BUSINESS_SESSION_INVALID');
      // Kept before it is sent: an attempt whose answer was lost is repeated with the same pair.
      const next = { ...known, next_resume_token: known['next_resume_token'] || randomToken() };
      stillSame();
      await store.set(sessionKey, JSON.stringify(next));
      return next as Partial<MobileSession>;
    });
    if (!record) return false;
    stillSame();
    const { resume_token, next_resume_token, mobile_session_id } = record;
    const { installation_id, app_package, app_version } = await binding();
    stillSame();
    const body = { installation_id, app_package, app_version, resume_token, next_resume_token };
    const answer = await post('/auth/mobile/session/resume', body);
    return (await accept(answer, stillSame, mobile_session_id)) || resume();
  }

  /** Asks for the person signed in, and once more where only their session had run out. */
  async function ofPerson<Answer>(question: () => Promise<Answer>): Promise<Answer> {
    ensure(session, 'BUSINESS_SESSION_INVALID');
    const own = session.mobile_session_id;
    const stillSame = () => ensure(session?.mobile_session_id === own, 'TOLVAR_AUTH_CHANGED');
    const answer = await question().catch((failure: unknown) => {
      stillSame();
      if (!(failure instanceof Error) || failure.message !== sessionRenewed) throw failure;
      return question();
    });
    stillSame();
    return answer;
  }

  /** Who is signed in. A session that the server has ended is renewed, as at the start, and with it all begins anew. */
  async function askUser(): Promise<CurrentUser> {
    const began = generation;
    ensure(session, 'BUSINESS_SESSION_INVALID');
    try {
      const user = await read<CurrentUser>('/users/me');
      ensure(generation === began, 'TOLVAR_AUTH_CHANGED');
      unproved = undefined;
      return user;
    } catch (failure) {
      const isRefused = refusedWith(failure) === 401;
      // Nobody knows whether it was taken, and by the next question it may have ended, too.
      if (!isRefused) unproved = undefined;
      if (!isRefused || generation !== began || unproved === began) throw failure;
      const renew = () => configuration.alone(resume);
      // Where only the answer was lost, the same pair of tokens is good for another try.
      const again = (reason: unknown) => (reason instanceof HttpFailure && !reason.response ? renew() : Promise.reject(reason));
      await renewal('session', async () => {
        ensure(await renew().catch(again), 'BUSINESS_SESSION_INVALID');
        unproved = generation;
      }).catch((reason: unknown) => {
        expiry.notify(reason);
        throw reason;
      });
      return fail('TOLVAR_AUTH_CHANGED');
    }
  }

  const user = ahead(askUser);

  /**
   * A session can end while its person works: it is renewed then, and not when they next come back to the app. Gives why
   * nobody knows whether it goes on; the next refusal asks again.
   */
  async function doubt(): Promise<unknown> {
    if (!session) return undefined;
    const forget = (reason: unknown) => {
      doubted = undefined;
      return reason;
    };
    if (doubted?.generation !== generation) doubted = { generation, verdict: askUser().then(() => undefined, forget) };
    return doubted.verdict;
  }

  /** Ends the session here at once, and then in the store, unless another tab has stored its own. */
  function leave(): Promise<void> {
    const ended = session;
    change(undefined);
    return stored(async () => {
      const isOwn = !ended || (await isStoredAs(ended.mobile_session_id).catch(() => true));
      if (isOwn) await store.remove(sessionKey);
    });
  }

  /** Signs out here at once; a failure of the store or of the server is reported afterwards. */
  async function logout(): Promise<void> {
    const ended = session;
    const outcomes = await Promise.allSettled([
      leave(),
      ended &&
        ask({ method: 'DELETE', url: '/auth/mobile/session', headers: { Authorization: `Bearer ${ended.access_token}` } }),
    ]);
    const failed = outcomes.find(outcome => outcome.status === 'rejected');
    if (failed) throw failed.reason;
  }

  /** The last step of passwordless access: the proof of an approved request becomes a session. */
  async function finishAccess(
    installation: InstallationBinding,
    proof: Pick<InstallationBinding, 'app_package' | 'installation_id'>,
  ): Promise<void> {
    const stillSame = mark();
    const sameInstallation =
      installation.app_package === proof.app_package && installation.installation_id === proof.installation_id;
    ensure(sameInstallation, 'BUSINESS_ACCESS_BINDING_CHANGED');
    await accept(await post('/auth/mobile/access/finish', proof), stillSame);
  }

  const authGeneration = () => generation;
  const accessToken = () => session?.access_token;

  return {
    core: { request: ask } satisfies HttpClient,
    binding,
    businessApiBaseUrl,
    authGeneration,
    subscribeAuth: changes.subscribe,
    /** Hears why a session that the server has ended could not be renewed. */
    onExpiry: expiry.subscribe,
    mobileSessionScope: () => session?.mobile_session_id,
    accessToken,
    login,
    register,
    isStored,
    resume: () => configuration.alone(resume),
    currentUser: user.take,
    expectUser: user.expect,
    logout,
    finishAccess,
    ...createPasswords({ packageId: () => ownProfile().packageId, read, post, open, ofPerson, mark, leave }),
    connectBusinessChanges: createBusinessChanges({
      ...configuration,
      generation: authGeneration,
      token: accessToken,
      baseUrl: businessApiBaseUrl,
    }),
  };
}
