/*
 * Sends JSON over HTTP to a running core service and hands back the status together with the
 * parsed body, so a refusal is a value to look at and not an exception. `talkTo` builds the client
 * around an address; registering or signing in yields a token, and `withToken` turns that into
 * calls which carry it.
 */
import { demoPeople } from './demo';

export type Answer = { readonly status: number; readonly data: Record<string, unknown> };

export const installation = { installation_id: 'a0000000-0000-4000-8000-00000000000a', app_package: 'com.velmorix.business' };

/** Somebody who is signed in. */
export type Person = Awaited<ReturnType<ReturnType<typeof talkTo>['person']>>;

/** What people say to a core service, without a screen. */
export function talkTo(url: () => string) {
  // `url` is asked at each call and not earlier: in `service` there is no address until
  // `beforeAll` has started the core.
  async function call(method: string, path: string, body?: object, headers: Record<string, string> = {}): Promise<Answer> {
    const answer = await fetch(url() + path, {
      method,
      headers: { 'content-type': 'application/json', ...headers },
      body: body && JSON.stringify(body),
    });
    const text = await answer.text();
    // An empty body is no valid JSON and would throw, so it becomes an empty record.
    return { status: answer.status, data: text ? JSON.parse(text) : {} };
  }

  const signIn = (phone: string, password: string, identity_role = 'passenger') =>
    call('POST', '/api/auth/mobile/login', { ...installation, phone, password, identity_role });

  /** Somebody with a session. */
  const withToken = (token: string) => {
    const authorization = `Bearer ${token}`;
    return {
      token,
      read: (path: string) => call('GET', `/api/tolvar${path}`, undefined, { authorization }),
      ask: (path: string, body: object) => call('POST', `/api/tolvar${path}`, body, { authorization }),
      // Each write goes out under a key of its own. Pass one to repeat a request under the same
      // key.
      write: (method: string, path: string, body: object, key: string = crypto.randomUUID()) =>
        call(method, `/api/tolvar${path}`, body, { authorization, 'idempotency-key': key }),
    };
  };

  return {
    call,
    signIn,
    /** Somebody whom the market doesn't know yet. */
    async stranger(phone: string) {
      const details = { ...installation, full_name: 'Somebody', phone, country_code: 'TJ' };
      return withToken(String((await call('POST', '/api/auth/passenger/register', details)).data['access_token']));
    },
    /** A person of the demo market, signed in. */
    async person(name: Exclude<keyof typeof demoPeople, 'newcomer' | 'office' | 'neighbour' | 'assistant'>) {
      // Some people have no `role`; `undefined` then lets `signIn` fall back to 'passenger'.
      const { phone, password, ...more } = demoPeople[name];
      return withToken(String((await signIn(phone, password, 'role' in more ? more.role : undefined)).data['access_token']));
    },
  };
}
