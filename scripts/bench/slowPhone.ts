import type { Page } from 'playwright-core';

/** So many times as long as this machine a cheap phone is at work. */
const slower = 4;

/** The browser's own measurements of a page. Its work is that of the main thread alone, whatever else the machine does. */
export async function slowPhone(page: Page) {
  const phone = await page.context().newCDPSession(page);
  await phone.send('Performance.enable', { timeDomain: 'threadTicks' });
  const metric = async (name: 'TaskDuration' | 'JSHeapUsedSize') => {
    const { metrics } = await phone.send('Performance.getMetrics');
    return metrics.find(each => each.name === name)!.value;
  };
  return {
    /** For how many milliseconds the page has been at work, on a cheap phone. */
    worked: async () => 1000 * slower * (await metric('TaskDuration')),
    /** Megabytes of memory in use. */
    async heap() {
      await phone.send('HeapProfiler.collectGarbage');
      return (await metric('JSHeapUsedSize')) / 1e6;
    },
    /** With a finger, by so many points; up the page goes on. */
    swipe: (yDistance: number, speed: number) =>
      phone.send('Input.synthesizeScrollGesture', { x: 180, y: 400, yDistance, speed }),
  };
}
