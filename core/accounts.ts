import { randomUUID } from 'node:crypto';
import { isDigest } from '../src/base/ids';
import { signal } from '../src/base/signal';
import { demoPeople } from './demo';
import { guesses, withMany } from './guesses';
import { type Body, refuse, type Request, route } from './router';
import { conceal, matches, type Secret, spokenCode, token } from './secrets';
import { hour } from './time';

export type User = {
  readonly id: string;
  readonly role: 'passenger' | 'driver';
  readonly full_name: string;
  readonly phone: string;
  readonly country_code: string;
  /** Where the account was made: only there it is open until it has a password. */
  readonly madeBy?: string;
  /** In whose name the service keeps what they write: whoever makes accounts behind one address has no more room for it than one person. */
  readonly keeper: string;
  /** Where the person has signed in. */
  readonly installations: Set<string>;
  password?: Promise<Secret>;
  recovery?: Promise<Secret>;
};

type SessionAnswer = { readonly access_token: string; readonly resume_token: string; readonly mobile_session_id: string };

export type Session = {
  readonly id: string;
  readonly user: User;
  readonly installation: string;
  answer: SessionAnswer;
  usedAt: number;
  /** The resume token that the present answer replaced. */
  replaced?: string;
};

const shortestPassword = 8;
const longestPause = 30 * 24 * hour;

/** An id that an installation gave itself, or a secret of its own. */
export const shortText = (value: unknown): string =>
  typeof value === 'string' && value !== '' && value.length <= 100 ? value : refuse(422, 'installation_required');

const phoneForm = /^\+[1-9]\d{6,14}$/;
const phoneOf = (typed: unknown): string => (typeof typed === 'string' ? typed : '').replace(/[\s()-]/g, '');
export const isPhone = (typed: unknown): boolean => phoneForm.test(phoneOf(typed));
export const validPhone = (typed: unknown): string => (isPhone(typed) ? phoneOf(typed) : refuse(422, 'phone_invalid'));

class People {
  private readonly users: User[] = Object.values(demoPeople).map(person => ({
    id: person.id,
    role: 'role' in person ? person.role : 'passenger',
    full_name: person.full_name,
    phone: person.phone,
    country_code: 'TJ',
    keeper: person.id,
    installations: new Set(),
    password: 'password' in person ? conceal(person.password) : undefined,
    recovery: 'recovery' in person ? conceal(person.recovery) : undefined,
  }));
  /** By access token, each with its end. One that was replaced holds on until then: the app may be open twice. */
  private readonly sessions = new Map<string, { readonly session: Session; until: number }>();
  readonly ended = signal<Session>();

  find = (phone: unknown, role: unknown) => this.users.find(user => user.phone === phoneOf(phone) && user.role === role);

  byId = (id: unknown) => this.users.find(user => user.id === id);

  register(details: Body, keeper: string): User {
    const phone = validPhone(details['phone']);
    const full_name = String(details['full_name'] ?? '').trim();
    const country_code = String(details['country_code']);
    if (!full_name || !/^[A-Z]{2}$/.test(country_code)) return refuse(422, 'account_details_invalid');
    const madeBy = shortText(details['installation_id']);
    const known = this.find(phone, 'passenger');
    // Whoever made it may never have got the answer.
    if (known && known.madeBy === madeBy && !known.password) return known;
    if (known) return refuse(409, 'phone_already_registered');
    const user: User = { id: randomUUID(), role: 'passenger', full_name, phone, country_code, madeBy, keeper, installations: new Set() };
    this.users.push(user);
    return user;
  }

  open(user: User, { installation_id }: Body): Session {
    const installation = shortText(installation_id);
    const id = randomUUID();
    const answer = { access_token: token(), resume_token: token(), mobile_session_id: id };
    const session: Session = { id, user, installation, answer, usedAt: Date.now() };
    user.installations.add(installation);
    this.admit(session);
    return session;
  }

  private admit(session: Session): void {
    this.sessions.set(session.answer.access_token, { session, until: Date.now() + hour });
  }

  /** Renews a session. The pair of tokens that began the present answer gets it again; an older one is refused. */
  resume({ resume_token, next_resume_token, installation_id }: Body): SessionAnswer {
    const found = [...this.sessions.values()].find(
      ({ session: { answer, replaced, installation } }) =>
        installation === installation_id &&
        (answer.resume_token === resume_token || (replaced === resume_token && answer.resume_token === next_resume_token)),
    );
    const session = found && this.used(found.session);
    if (!session || !isDigest(next_resume_token)) return refuse(401, 'mobile_session_inactive');
    if (session.answer.resume_token !== next_resume_token) {
      session.replaced = session.answer.resume_token;
      session.answer = { ...session.answer, access_token: token(), resume_token: next_resume_token };
      this.admit(session);
    }
    return session.answer;
  }

  /** The session of a token, while that holds. */
  holder(accessToken: string | undefined): Session | undefined {
    const found = this.sessions.get(accessToken ?? '');
    return found && Date.now() < found.until ? this.used(found.session) : undefined;
  }

  /** Ends every access token before its time. Their sessions can be renewed. */
  expire(): void {
    for (const found of this.sessions.values()) found.until = 0;
  }

  /** A session that nobody has used for a month has ended. */
  private used(session: Session): Session | undefined {
    if (Date.now() - session.usedAt > longestPause) return void this.end(session);
    session.usedAt = Date.now();
    return session;
  }

  /** Whether a person is signed in anywhere but here. */
  isUsed = (id: string, here: string): boolean =>
    [...this.sessions.values()].some(({ session: { user, installation } }) => user.id === id && installation !== here);

  end(session: Session): void {
    for (const [accessToken, { session: other }] of this.sessions) if (other === session) this.sessions.delete(accessToken);
    this.ended.notify(session);
  }

  endAll(user: User, except?: Session): void {
    for (const session of new Set([...this.sessions.values()].map(found => found.session))) if (session.user === user && session !== except) this.end(session);
  }
}

export const people = () => new People();

/** The session that a request proves, or 401. */
export const sessionOf = ({ the, headers }: Asked): Session =>
  the(people).holder(/^Bearer (.+)$/.exec(headers['authorization'] ?? '')?.[1]) ?? refuse(401, 'mobile_session_inactive');

/** Sets a password and gives the code that recovers the account once. */
function setPassword(user: User, password: unknown): string {
  if (typeof password !== 'string' || password.length < shortestPassword) return refuse(422, 'password_too_short');
  const recovery_code = spokenCode();
  user.password = conceal(password);
  user.recovery = conceal(recovery_code);
  return recovery_code;
}

type Asked = Pick<Request, 'the' | 'headers'>;
type Proof = { readonly of: 'password' | 'recovery'; readonly typed: unknown; readonly installation?: unknown };

/**
 * Whether somebody knows a person's secret as it is now. Where that person has signed in, guesses made elsewhere don't
 * count. Nobody guesses a recovery code: strangers who try don't keep its owner out.
 */
async function knows({ the, headers }: Asked, user: User | undefined, { of, typed, installation }: Proof): Promise<boolean> {
  const isHome = user?.installations.has(String(installation)) === true;
  const begun = [
    ...(isHome ? [] : [the(guesses).begin(`from ${headers['x-forwarded-for']}`, withMany)]),
    ...(user && of === 'password' ? [the(guesses).begin(`${user.id} ${isHome ? String(installation) : 'elsewhere'}`)] : []),
  ];
  const secret = user?.[of];
  const isRight = secret !== undefined && typeof typed === 'string' && (await matches(typed, await secret));
  if (isRight) for (const takeBack of begun) takeBack();
  return isRight && user?.[of] === secret;
}

export const accounts = [
  route('POST', '/auth/mobile/login', async request => {
    const { the, body } = request;
    const { phone, identity_role, password: typed, installation_id: installation } = body;
    const user = the(people).find(phone, identity_role);
    if (!(await knows(request, user, { of: 'password', typed, installation })) || !user) return refuse(401, 'credentials_invalid');
    return the(people).open(user, body).answer;
  }),

  route('POST', '/auth/passenger/register', ({ the, body, headers }) => {
    const from = `new from ${headers['x-forwarded-for']}`;
    the(guesses).begin(from, withMany);
    const user = the(people).register(body, from);
    return the(people).open(user, body).answer;
  }),

  route('POST', '/auth/mobile/session/resume', ({ the, body }) => the(people).resume(body)),

  route('DELETE', '/auth/mobile/session', request => request.the(people).end(sessionOf(request))),

  route('POST', '/auth/mobile/recover', async request => {
    const { the, body } = request;
    const user = the(people).find(body['phone'], body['identity_role']);
    const typed = String(body['recovery_code']).trim().toUpperCase();
    if (!(await knows(request, user, { of: 'recovery', typed })) || !user) return refuse(401, 'recovery_code_invalid');
    const recovery_code = setPassword(user, body['new_password']);
    the(people).endAll(user);
    return { recovery_code };
  }),

  route('GET', '/auth/mobile/credentials', request => ({ configured: Boolean(sessionOf(request).user.password) })),

  route('POST', '/auth/mobile/credentials', async request => {
    const session = sessionOf(request);
    const { user, installation } = session;
    const { current_password: typed, new_password } = request.body;
    if (user.password && !(await knows(request, user, { of: 'password', typed, installation }))) return refuse(403, 'current_password_wrong');
    const recovery_code = setPassword(user, new_password);
    request.the(people).endAll(user, session);
    return { configured: true, recovery_code };
  }),

  route('GET', '/users/me', request => {
    const { id, role, full_name, phone, country_code } = sessionOf(request).user;
    return { id, role, full_name, phone, country_code };
  }),
];
