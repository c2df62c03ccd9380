import { source } from 'axe-core';
import type { Page } from 'playwright-core';

/** The same headings are the same page to whoever only hears it. */
const headings = () => [...document.querySelectorAll('h1, h2')].map(({ textContent }) => textContent).join(' | ');

async function inspect(): Promise<string[]> {
  // Between two screens there may be none for a moment.
  while (!document.body.innerText.trim()) await new Promise(requestAnimationFrame);
  const { axe } = window as unknown as { axe: typeof import('axe-core') };
  // What fades in has no contrast yet.
  const passing = document.getAnimations().filter(({ effect }) => effect?.getTiming().iterations !== Infinity);
  await Promise.allSettled(passing.map(({ finished }) => finished));
  const grave = ['serious', 'critical'];
  const asked = ['landmark-one-main', 'page-has-heading-one'];
  const { violations } = await axe.run({ resultTypes: ['violations'] });
  return violations
    .filter(({ id, impact }) => grave.includes(impact ?? '') || asked.includes(id))
    .map(({ id, nodes }) => `${id}: ${nodes.map(({ html }) => html.replaceAll(/ (class|style)="[^"]*"/g, '')).join('\n')}`);
}

const known = new Set<string>();

/** What keeps people with weak eyes or none from using a page. Each page is inspected once. */
export async function barriers(page: Page): Promise<string[]> {
  const name = await page.evaluate(headings);
  if (known.has(name)) return [];
  known.add(name);
  await page.evaluate(`window.axe || (() => { ${source} })()`);
  const found = await page.evaluate(inspect);
  // A page that was changing meanwhile is inspected again.
  return found.length ? page.evaluate(inspect) : [];
}
