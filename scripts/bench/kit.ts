import { type Browser, chromium, type Page } from 'playwright-core';
import { startCore } from '../../core/service';
import { beside, rounds, type Row } from './row';
import { slowPhone } from './slowPhone';

const keystrokes = 15;

type Act = (page: Page, phone: Awaited<ReturnType<typeof slowPhone>>) => Promise<void>;

const write: Act = async page => {
  await page.getByRole('textbox').focus();
  for (let stroke = 0; stroke < keystrokes; stroke += 1) await page.keyboard.press('a');
};

/** With a finger, to the end of the list and back. */
const scroll: Act = async (_page, phone) => {
  for (const distance of [-80_000, 80_000]) await phone.swipe(distance, 50_000);
};

/** Opens a page on a slow phone; gives an operation that measures for how many milliseconds an act keeps it at work. */
async function open(browser: Browser, address: string, act: Act) {
  const page = await browser.newPage({ viewport: { width: 360, height: 740 }, isMobile: true, hasTouch: true });
  await page.goto(address);
  await page.getByText('Product 199', { exact: true }).waitFor();
  const phone = await slowPhone(page);
  return async () => {
    const before = await phone.worked();
    await act(page, phone);
    return (await phone.worked()) - before;
  };
}

/** What the kit's pages cost, beside the same from the toolkit's own parts. */
export async function benchKit(): Promise<readonly Row[]> {
  const { PAGES, CHROMIUM } = process.env;
  const core = await startCore({ port: 0, site: PAGES });
  const browser = await chromium.launch({ executablePath: CHROMIUM });

  async function compare(what: string, name: string, act: Act): Promise<Row> {
    const ours = await open(browser, `${core.url}/#${name}`, act);
    const bare = await open(browser, `${core.url}/#Bare${name}`, act);
    const measured = { ours: [] as number[], bare: [] as number[] };
    for (let round = 0; round < rounds; round += 1) {
      measured.ours.push(await ours());
      measured.bare.push(await bare());
    }
    return [what, beside(measured.ours, measured.bare), 'at most 1.3'];
  }

  const found = [
    await compare('Typing in a form under 200 rows, to a bare input', 'Form', write),
    await compare('Scrolling 1,000 rows, to a bare list', 'List', scroll),
  ];
  await browser.close();
  await core.close();
  return found;
}
