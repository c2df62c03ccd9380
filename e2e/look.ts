import { mkdirSync } from 'node:fs';
import type { Page } from 'playwright-core';
import { expect } from 'vitest';
import type { Language } from '../src/base/texts';
import { barriers } from './access';
import { strangeWords } from './words';

/** What stands on the page, and the controls that reach over its sides. */
const onPage = () => {
  const scrolls = (element: Element | null): boolean =>
    element !== null && (/auto|scroll/.test(getComputedStyle(element).overflowX) || scrolls(element.parentElement));
  const controls = [...document.querySelectorAll('button, input, textarea, [role]')]
    .filter(element => element.checkVisibility())
    .map(element => ({ element, name: element.ariaLabel ?? (element as HTMLElement).innerText ?? '' }));
  const beside = controls.filter(({ element }) => {
    const { left, right, width } = element.getBoundingClientRect();
    return width > 0 && (left < -1 || right > innerWidth + 1) && !scrolls(element.parentElement);
  });
  return {
    text: [document.body.innerText, ...controls.map(({ element }) => element.ariaLabel)].join('\n'),
    beside: beside.map(({ name }) => name),
  };
};

const pictures = process.env['SHOTS'];
let taken = 0;

/** A page that somebody passes speaks their language, fits their phone and can be used by ear. SHOTS names a folder for its picture. */
export function looker(page: Page, language: Language) {
  let last = '';
  return async () => {
    const { text, beside } = await page.evaluate(onPage);
    if (text === last) return;
    last = text;
    if (pictures) {
      const { width } = page.viewportSize()!;
      const folder = `${pictures}/${language}-${width}/${expect.getState().currentTestName?.replaceAll(/\W+/g, '-').slice(0, 60)}`;
      mkdirSync(folder, { recursive: true });
      await page.screenshot({ path: `${folder}/${String((taken += 1)).padStart(3, '0')}.png` });
    }
    expect.soft(await barriers(page)).toEqual([]);
    expect.soft({ strange: strangeWords(text, language), beside }).toEqual({ strange: [], beside: [] });
  };
}
