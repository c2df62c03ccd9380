import type { Page } from 'playwright-core';

/** Makes a page as slow as on a cheap phone; gives the browser's own measurements of it. */
export async function slowPhone(page: Page) {
  const phone = await page.context().newCDPSession(page);
  await phone.send('Performance.enable');
  await phone.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  const metric = async (name: 'TaskDuration' | 'JSHeapUsedSize') => {
    const { metrics } = await phone.send('Performance.getMetrics');
    return metrics.find(each => each.name === name)!.value;
  };
  return {
    /** For how many milliseconds the page has been at work. */
    worked: async () => 1000 * (await metric('TaskDuration')),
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
