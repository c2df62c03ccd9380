// @vitest-environment node
import { expect, test } from 'vitest';
import { people } from './accounts';
import { endpoints } from './endpoints';
import { find } from './router';
import { installation } from './talk';
import { World } from './world';

const { the } = new World({ approveAfter: 0, hosts: [] });

/** Somebody new saves their profile so often, each time in a request of this size. */
async function save(person: number, times: number, size: number): Promise<void> {
  const user = the(people).register({ ...installation, full_name: 'A', phone: `+9929000011${person}`, country_code: 'TJ' });
  const path = '/onboarding/profile';
  const { known, at } = find(endpoints, 'PUT', path)!;
  const authorization = `Bearer ${the(people).open(user, installation).answer.access_token}`;
  // The size is only stated while the body stays small, so gigabytes can be counted without being
  // held. `expected_revision` goes up with each save.
  for (let expected_revision = 0; expected_revision < times; expected_revision += 1)
    await known.answer({ the, method: 'PUT', path, at, query: {}, body: { expected_revision }, headers: { authorization, 'idempotency-key': crypto.randomUUID() }, size });
}

test('whoever has the service keep without end is stopped, and leaves room to everybody else', async () => {
  for (let person = 10; person < 60; person += 1) await expect(save(person, 1000, 10_000_000)).rejects.toThrow('room_full');
  // A save of 10 MB passes only while a fourth of what is left holds it, so from 40 MB up, and
  // then leaves at least 30 MB. Ten saves of 100 kB make 1 MB, well below a fourth of that.
  await save(60, 10, 100_000);
});
