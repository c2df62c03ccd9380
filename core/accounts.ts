import { randomUUID } from 'node:crypto';
import { isDigest } from '../src/base/ids';
import { signal } from '../src/base/signal';
import { demoPeople } from './demo';
import { type Body, refuse, type Request, route } from './router';
import { conceal, matches, type Secret, spokenCode, token } from './secrets';

export type User = {
  readonly id: string;
  readonly role: 'passenger' | 'driver';
  readonly full_name: string;
  readonly phone: string;
  readonly country_code: string;
  password?: Promise<Secret>;
  recovery?: Promise<Secret>;
};

type SessionAnswer = { readonly access_token: string; readonly resume_token: string; readonly mobile_session_id: string };

export type Session = {
  readonly id: string;
  readonly user: User;
  readonly installation: unknown;
  answer: SessionAnswer;
  /** The resume token that the present answer replaced. */
  replaced?: string;
};

const shortestPassword = 8;
const phoneForm = /^\+[1-9]\d{6,14}$/;
const phoneOf = (typed: unknown): string => String(typed).replace(/[\s()-]/g, '');
export const validPhone = (typed: unknown): string =>
  phoneForm.test(phoneOf(typed)) ? phoneOf(typed) : refuse(422, 'phone_invalid');

class People {
  private readonly users: User[] = Object.values(demoPeople).map(person => ({
    id: person.id,
    role: 'passenger',
    full_name: person.full_name,
    phone: person.phone,
    country_code: 'TJ',
    password: 'password' in person ? conceal(person.password) : undefined,
    recovery: 'recovery' in person ? conceal(person.recovery) : undefined,
  }));
  /** By access token. One that was replaced holds until its session ends: the app may be open twice. */
  private readonly sessions = new Map<string, Session>();
  readonly ended = signal<Session>();

  find = (phone: unknown, role: unknown) => this.users.find(user => user.phone === phoneOf(phone) && user.role === role);

  register(details: Body): User {
    const phone = validPhone(details['phone']);
    const full_name = String(details['full_name'] ?? '').trim();
    const country_code = String(details['country_code']);
    if (!full_name || !/^[A-Z]{2}$/.test(country_code)) return refuse(422, 'account_details_invalid');
    if (this.find(phone, 'passenger')) return refuse(409, 'phone_already_registered');
    const user: User = { id: randomUUID(), role: 'passenger', full_name, phone, country_code };
    this.users.push(user);
    return user;
  }

  open(user: User, { installation_id }: Body): Session {
    if (!installation_id) refuse(422, 'installation_required');
    const id = randomUUID();
    const answer = { access_token: token(), resume_token: token(), mobile_session_id: id };
    const session: Session = { id, user, installation: installation_id, answer };
    this.sessions.set(answer.access_token, session);
    return session;
  }

  /** Renews a session. The pair of tokens that began the present answer gets it again; an older one is refused. */
  resume({ resume_token, next_resume_token, installation_id }: Body): SessionAnswer {
    const session = [...this.sessions.values()].find(
      ({ answer, replaced, installation }) =>
        installation === installation_id &&
        (answer.resume_token === resume_token || (replaced === resume_token && answer.resume_token === next_resume_token)),
    );
    if (!session || !isDigest(next_resume_token)) return refuse(401, 'mobile_session_inactive');
    if (session.answer.resume_token !== next_resume_token) {
      session.replaced = session.answer.resume_token;
      session.answer = { ...session.answer, access_token: token(), resume_token: next_resume_token };
      this.sessions.set(session.answer.access_token, session);
    }
    return session.answer;
  }

  holder = (accessToken: string | undefined): Session | undefined => this.sessions.get(accessToken ?? '');

  end(session: Session): void {
    for (const [accessToken, other] of this.sessions) if (other === session) this.sessions.delete(accessToken);
    this.ended.notify(session);
  }

  endAll(user: User): void {
    for (const session of new Set(this.sessions.values())) if (session.user === user) this.end(session);
  }
}

export const people = () => new People();

/** The session that a request proves, or 401. */
export const sessionOf = ({ the, headers }: Request): Session =>
  the(people).holder(/^Bearer (.+)$/.exec(headers['authorization'] ?? '')?.[1]) ?? refuse(401, 'mobile_session_inactive');

/** Sets a password and gives the code that recovers the account once. */
function setPassword(user: User, password: unknown): string {
  if (typeof password !== 'string' || password.length < shortestPassword) return refuse(422, 'password_too_short');
  const recovery_code = spokenCode();
  user.password = conceal(password);
  user.recovery = conceal(recovery_code);
  return recovery_code;
}

const fits = async (typed: unknown, secret: Promise<Secret> | undefined): Promise<boolean> =>
  typeof typed === 'string' && secret !== undefined && matches(typed, await secret);

export const accounts = [
  route('POST', '/auth/mobile/login', async ({ the, body }) => {
    const user = the(people).find(body['phone'], body['identity_role']);
    if (!user || !(await fits(body['password'], user.password))) return refuse(401, 'credentials_invalid');
    return the(people).open(user, body).answer;
  }),

  route('POST', '/auth/passenger/register', ({ the, body }) => {
    const user = the(people).register(body);
    return the(people).open(user, body).answer;
  }),

  route('POST', '/auth/mobile/session/resume', ({ the, body }) => the(people).resume(body)),

  route('DELETE', '/auth/mobile/session', request => request.the(people).end(sessionOf(request))),

  route('POST', '/auth/mobile/recover', async ({ the, body }) => {
    const user = the(people).find(body['phone'], body['identity_role']);
    const code = String(body['recovery_code']).trim().toUpperCase();
    if (!user || !(await fits(code, user.recovery))) return refuse(401, 'recovery_code_invalid');
    const recovery_code = setPassword(user, body['new_password']);
    the(people).endAll(user);
    return { recovery_code };
  }),

  route('GET', '/auth/mobile/credentials', request => ({ configured: Boolean(sessionOf(request).user.password) })),

  route('POST', '/auth/mobile/credentials', async request => {
    const { user } = sessionOf(request);
    const { current_password, new_password } = request.body;
    if (user.password && !(await fits(current_password, user.password))) return refuse(403, 'current_password_wrong');
    return { configured: true, recovery_code: setPassword(user, new_password) };
  }),

  route('GET', '/users/me', request => {
    const { id, role, full_name, phone, country_code } = sessionOf(request).user;
    return { id, role, full_name, phone, country_code };
  }),
];
