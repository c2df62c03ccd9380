import { afterAll, beforeAll } from 'vitest';
import { startCore } from './service';
import { talkTo } from './talk';
import { World } from './world';

/** Tells of the demo market as it begins. */
export const { the: atFirst } = new World({ approveAfter: 0, hosts: [] });

type Options = Partial<Parameters<typeof startCore>[0]>;

/** A core service of its own for a file of tests, and what a phone says to it. */
export function service(options: Options = {}) {
  let core: Awaited<ReturnType<typeof startCore>>;
  beforeAll(async () => {
    core = await startCore({ port: 0, ...options });
  });
  afterAll(() => core.close());
  const url = () => core.url;
  return { url, ...talkTo(url) };
}
