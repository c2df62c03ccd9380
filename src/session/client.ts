import { AxiosHeaders, type AxiosInstance, create } from 'axios';
import { ensure, fail } from '../base/failure';
import { isLooseId } from '../base/ids';
import { parseObject } from '../base/json';
import { serial } from '../base/serial';
import { signal } from '../base/signal';
import type { TextStore } from '../platform/secureStore';
import type { OpenSocket } from '../platform/socketEvents';
import type { Profile } from './profile';

/** The account kinds that a person signs in with; the business app has none of its own. */
export type IdentityRole = 'passenger' | 'driver';

/** The session as the server returned it, kept whole. */
export type MobileSession = {
  readonly access_token: string;
  readonly resume_token: string;
  readonly mobile_session_id: string;
  readonly next_resume_token?: string;
};

/** What a sign-in tells about the installation that asks for it. */
export type InstallationBinding = {
  readonly installation_id: string;
  readonly app_package: string;
  readonly app_version: string;
  readonly device_platform: 'android';
};

export type CurrentUser = {
  readonly id: string;
  readonly role: string;
  readonly full_name?: string;
  readonly phone?: string;
  readonly country_code?: string;
};

type SessionConfiguration = {
  /** The validated build profile, read anew each time. */
  profile(): Profile | undefined;
  baseUrl(): string;
  socketRoot(baseUrl: string): string;
  packageId: string | null;
  appVersion: string;
  store: TextStore;
  openSocket: OpenSocket;
  randomUuid(): string;
  randomToken(): string;
};

const longestFrame = 65536;

const isSession = (answer: unknown): answer is MobileSession => {
  const { access_token, resume_token, mobile_session_id } = Object(answer) as Record<string, unknown>;
  return [access_token, resume_token, mobile_session_id].every(value => typeof value === 'string' && value !== '');
};

export type SessionClient = ReturnType<typeof createSessionClient>;

/**
 * The one owner of the account session. The auth generation counts its changes: whoever waits for something captures
 * it before and compares it after.
 */
export function createSessionClient(configuration: SessionConfiguration) {
  const { store, randomUuid, randomToken } = configuration;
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
  let session: MobileSession | undefined;
  let generation = 0;

  /** Marks the present generation; the result fails once another has begun. */
  const mark = () => {
    const marked = generation;
    return () => ensure(generation === marked, 'TOLVAR_AUTH_CHANGED');
  };

  const change = (next: MobileSession | undefined) => {
    session = next;
    generation += 1;
    changes.notify();
  };

  const accept = (answer: unknown, stillSame: () => void): Promise<void> =>
    stored(async () => {
      stillSame();
      if (!isSession(answer)) return fail('BUSINESS_SESSION_INVALID');
      await store.set(sessionKey, JSON.stringify(answer));
      stillSame();
      change(answer);
    });

  const baseURL = businessApiBaseUrl();
  function createCore(): AxiosInstance {
    const client = create({ baseURL, timeout: 20000 });
    client.interceptors.request.use(request => {
      const path = request.url ?? '';
      const steps = path.split(/[?#]/, 1)[0]!.replace(/%2e/gi, '.');
      const ours = request.baseURL === businessApiBaseUrl() && /^\/(?!\/)/.test(path) && !steps.includes('..');
      ensure(ours, 'BUSINESS_CORE_IDENTITY_REJECTED');
      const headers = AxiosHeaders.from(request.headers);
      if (session && !headers.has('Authorization')) headers.set('Authorization', `Bearer ${session.access_token}`);
      request.headers = headers;
      return request;
    });
    return client;
  }

  // Made with the first request: the sign-in is drawn without it.
  let made: AxiosInstance | undefined;
  const core = () => (made ??= createCore());

  const post = async (path: string, body: unknown): Promise<unknown> => (await core().post(path, body)).data;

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

  async function login(phone: string, password: string, identity_role: IdentityRole): Promise<void> {
    const stillSame = mark();
    const body = { ...(await binding()), phone, password, identity_role };
    await accept(await post('/auth/mobile/login', body), stillSame);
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
    const text = await stored(() => store.get(sessionKey));
    if (text === null) return false;
    const record = parseObject(text);
    const resume_token = record?.['resume_token'];
    if (!resume_token) return fail('BUSINESS_SESSION_INVALID');
    // Kept before it is sent: an attempt whose answer was lost is repeated with the same pair.
    const next_resume_token = record['next_resume_token'] || randomToken();
    await stored(() => {
      stillSame();
      return store.set(sessionKey, JSON.stringify({ ...record, next_resume_token }));
    });
    stillSame();
    const { installation_id, app_package, app_version } = await binding();
    stillSame();
    const body = { installation_id, app_package, app_version, resume_token, next_resume_token };
    await accept(await post('/auth/mobile/session/resume', body), stillSame);
    return true;
  }

  /** Sets a new password with a saved recovery code, ends any session and gives the next recovery code. */
  async function recover(
    phone: string,
    recovery_code: string,
    new_password: string,
    identity_role: IdentityRole,
  ): Promise<string> {
    const stillSame = mark();
    const body = { phone, recovery_code, new_password, identity_role, app_package: ownProfile().packageId };
    const answer = Object(await post('/auth/mobile/recover', body)) as Record<string, unknown>;
    stillSame();
    change(undefined);
    // The answer holds the only copy of the new code: a store that fails must not lose it.
    await stored(() => store.remove(sessionKey)).catch(() => undefined);
    const next = answer['recovery_code'];
    return typeof next === 'string' ? next : fail('BUSINESS_CREDENTIAL_RESPONSE_INVALID');
  }

  /** Sets or changes the account's password and gives the new recovery code. */
  async function setupPassword(new_password: string, current_password?: string): Promise<string> {
    const stillSame = mark();
    ensure(session, 'BUSINESS_SESSION_INVALID');
    const body = current_password ? { new_password, current_password } : { new_password };
    const answer = Object(await post('/auth/mobile/credentials', body)) as Record<string, unknown>;
    stillSame();
    const { recovery_code, configured } = answer;
    if (configured !== true || typeof recovery_code !== 'string') return fail('BUSINESS_CREDENTIAL_RESPONSE_INVALID');
    return recovery_code;
  }

  async function read<Answer>(path: string): Promise<Answer> {
    const stillSame = mark();
    const { data } = await core().get<Answer>(path);
    stillSame();
    return data;
  }

  /** Signs out here at once; a failure of the store or of the server is reported afterwards. */
  async function logout(): Promise<void> {
    const ended = session;
    change(undefined);
    const outcomes = await Promise.allSettled([
      stored(() => store.remove(sessionKey)),
      ended &&
        core().delete('/auth/mobile/session', { headers: { Authorization: `Bearer ${ended.access_token}` } }),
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

  /** Follows the changes of one business; gives the operation that ends it. */
  function connectBusinessChanges(
    business: string,
    onMessage: (message: unknown) => void,
    onClose: (code: number | undefined) => void,
  ): () => void {
    const baseUrl = businessApiBaseUrl();
    const own = session;
    const began = generation;
    if (!own || !isLooseId(business)) return fail('BUSINESS_REALTIME_SESSION_REQUIRED');
    const address = `${configuration.socketRoot(baseUrl)}/ws/tolvar/business/${business}`;
    const socket = configuration.openSocket(address, own.access_token, {
      message(data) {
        if (generation !== began || session !== own) return;
        try {
          ensure(typeof data === 'string' && data.length <= longestFrame, 'BUSINESS_REALTIME_FRAME_INVALID');
          onMessage(JSON.parse(data));
        } catch {
          socket.close();
        }
      },
      failed: () => socket.close(),
      closed: code => generation === began && onClose(code),
    });
    return () => socket.abandon();
  }

  return {
    get core() {
      return core();
    },
    binding,
    businessApiBaseUrl,
    authGeneration: () => generation,
    subscribeAuth: changes.subscribe,
    mobileSessionScope: () => session?.mobile_session_id,
    accessToken: () => session?.access_token,
    login,
    register,
    isStored,
    resume,
    recover,
    setupPassword,
    credentialStatus: () => read<{ configured: boolean }>('/auth/mobile/credentials'),
    currentUser: () => read<CurrentUser>('/users/me'),
    logout,
    finishAccess,
    connectBusinessChanges,
  };
}
