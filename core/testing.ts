import { afterAll, beforeAll } from 'vitest';
import { demoPeople } from './demo';
import { startCore } from './service';

export type Answer = { readonly status: number; readonly data: Record<string, unknown> };
type Options = Partial<Parameters<typeof startCore>[0]>;

export const installation = { installation_id: 'a0000000-0000-4000-8000-00000000000a', app_package: 'com.velmorix.business' };

/** A core service of its own for a file of tests, and what a phone says to it. */
export function service(options: Options = {}) {
  let core: Awaited<ReturnType<typeof startCore>>;
  beforeAll(async () => {
    core = await startCore({ port: 0, ...options });
  });
  afterAll(() => core.close());

  async function call(method: string, path: string, body?: object, headers: Record<string, string> = {}): Promise<Answer> {
    const answer = await fetch(core.url + path, {
      method,
      headers: { 'content-type': 'application/json', ...headers },
      body: body && JSON.stringify(body),
    });
    const text = await answer.text();
    return { status: answer.status, data: text ? JSON.parse(text) : {} };
  }

  const signIn = (phone: string, password: string, identity_role = 'passenger') =>
    call('POST', '/api/auth/mobile/login', { ...installation, phone, password, identity_role });

  return {
    url: () => core.url,
    call,
    signIn,
    /** A person of the demo market, signed in. */
    async person(name: 'owner' | 'seller' | 'helper') {
      const { phone, password } = demoPeople[name];
      const token = String((await signIn(phone, password)).data['access_token']);
      const authorization = `Bearer ${token}`;
      return {
        token,
        read: (path: string) => call('GET', `/api/tolvar${path}`, undefined, { authorization }),
        ask: (path: string, body: object) => call('POST', `/api/tolvar${path}`, body, { authorization }),
        write: (method: string, path: string, body: object, key: string = crypto.randomUUID()) =>
          call(method, `/api/tolvar${path}`, body, { authorization, 'idempotency-key': key }),
      };
    },
  };
}
