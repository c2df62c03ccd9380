import { randomUUID } from 'node:crypto';
import { people } from './accounts';
import { demoPeople } from './demo';
import { endpoints } from './endpoints';
import { type Habit, habits } from './habits';
import { shownCodes } from './handoff/codes';
import { reportFault } from './printable';
import { type Deed, find, named, refuse, route } from './router';
import type { World } from './world';

const all: Readonly<Record<string, Habit>> = habits;

/** Has the other people of the market do what they do. */
class Life {
  /** Since when there is something to do, by what it is. */
  private readonly since = new Map<string, number>();
  private readonly tokens = new Map<string, string>();

  constructor(private readonly world: World) {}

  /** What has waited long enough is done now. Whoever has the app in hand does themselves what it has a page for. */
  async tick(now = Date.now()): Promise<void> {
    // The market goes on without whoever finds something that they can't make out.
    for (const [name, habit] of Object.entries(all)) await this.live(name, habit, now).catch(reportFault);
  }

  private async live(name: string, habit: Habit, now: number): Promise<void> {
    const left = this.isSignedIn(habit) ? habit.pageless : /^/;
    if (!left) return;
    for (const deed of habit.deeds(this.world.the).filter(([path]) => left.test(path))) {
      const key = `${name} ${JSON.stringify(deed)}`;
      const since = this.since.get(key) ?? now;
      const isDue = now - since >= habit.after * 1000;
      this.since.set(key, isDue ? now : since);
      // Refused, it is tried again after the same time.
      if (isDue) await this.act(habit, deed).catch(() => undefined);
    }
  }

  /** Has somebody do now whatever they would do after a while, all of it or what concerns one thing. */
  async hurry(name: string, about: string): Promise<readonly unknown[]> {
    const habit = named(all, name) ?? refuse(422, 'habit_unknown');
    const answers = [];
    for (const deed of habit.deeds(this.world.the)) {
      if (deed[0].includes(about)) answers.push(await this.act(habit, deed));
    }
    return answers;
  }

  private async act(habit: Habit, [path, facts, look]: Deed): Promise<unknown> {
    const { the } = this.world;
    const method = look ?? 'POST';
    const { known, at } = find(endpoints, method, path) ?? refuse(404, 'not_found');
    const [query, body] = method === 'GET' ? [facts as Readonly<Record<string, string>>, {}] : [{}, facts];
    const headers = { authorization: `Bearer ${this.tokenOf(habit.who)}`, 'idempotency-key': randomUUID() };
    const answer = await known.answer({ the, method, path, at, query, body, headers });
    const [next] = habit.until && !habit.until.test(path) ? habit.deeds(the) : [];
    return next ? this.act(habit, next) : answer;
  }

  private isSignedIn({ who }: Habit): boolean {
    return this.world.the(people).isUsed(demoPeople[who].id, who);
  }

  private tokenOf(who: Habit['who']): string {
    const { the } = this.world;
    const { phone } = demoPeople[who];
    const user = the(people).find(phone, 'passenger') ?? the(people).find(phone, 'driver') ?? refuse(500, 'person_unknown');
    // A token holds for an hour, and the market stays open longer.
    const session = the(people).holder(this.tokens.get(who)) ?? the(people).open(user, { installation_id: who });
    this.tokens.set(who, session.answer.access_token);
    return session.answer.access_token;
  }
}

export const life = (world: World) => new Life(world);

/** Has a habit happen at once: a journey doesn't wait for it. */
export const lifeSwitches = [
  route('POST', '/habits', ({ the, body }) => the(life).hurry(String(body['habit']), String(body['about'] ?? ''))),
  /** The codes that people show at the counter, and how long they are good for from now on. */
  route('GET', '/habits/codes', ({ the }) => Object.fromEntries(the(shownCodes).latest)),
  route('PUT', '/habits/codes', ({ the, body }) => the(shownCodes).last(Number(body['seconds']))),
];
