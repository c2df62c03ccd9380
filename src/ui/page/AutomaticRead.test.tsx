import { render } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { ProtocolWatch } from '../../session/watch';
import { bringToFront } from '../../testing/foreground';
import { AutomaticRead, AutomaticReadProvider } from './AutomaticRead';

beforeEach(() => void vi.useFakeTimers());
afterEach(async () => {
  vi.useRealTimers();
  await bringToFront(true);
});

type Page = { inactive?: boolean; identity?: string; blocked?: boolean; secondBlocked?: boolean };

/** A page with two readers, whose channel to the server can speak or break. */
function page() {
  const reads: string[] = [];
  const [first, second] = [() => void reads.push('first'), () => void reads.push('second')];
  const channel = { speak: () => {}, greet: (_event: number) => {}, open: 0 };
  const watch: ProtocolWatch = (receive, lost) => {
    channel.speak = lost;
    channel.greet = event => receive({ type: 'zuna.protocol.ready', last_event_id: event });
    channel.open += 1;
    return () => void (channel.open -= 1);
  };
  const draw = ({ inactive = false, identity = 'a', blocked, secondBlocked }: Page) => (
    <AutomaticReadProvider inactive={inactive} identity={identity} watch={watch} blocked={blocked}>
      <AutomaticRead onRead={first} />
      <AutomaticRead onRead={second} blocked={secondBlocked} />
    </AutomaticReadProvider>
  );
  const { rerender, unmount } = render(draw({}));
  const pass = (time: number) => {
    vi.advanceTimersByTime(time);
    return reads.splice(0);
  };
  return { channel, pass, show: (next: Page) => rerender(draw(next)), unmount };
}

test('wakes close together read once, soon after the first, and the clock wakes every half minute', async () => {
  const { channel, pass, unmount } = page();
  expect(pass(29_000)).toEqual([]);
  channel.speak();
  expect(pass(100)).toEqual([]);
  channel.speak();
  expect(pass(100)).toEqual(['first', 'second']);
  expect(pass(1000)).toEqual(['first', 'second']);
  unmount();
  await bringToFront(false);
  await bringToFront(true);
  expect([pass(60_000), channel.open, vi.getTimerCount()]).toEqual([[], 0, 0]);
});

test('the greeting of a new line reads only what may have changed, or failed, since the last word', () => {
  const { channel, pass } = page();
  const greeted = (event: number) => {
    channel.greet(event);
    return pass(200).length;
  };
  expect([greeted(7), greeted(7), greeted(8)]).toEqual([0, 0, 2]);
  channel.speak();
  expect([pass(200).length, greeted(8)]).toEqual([2, 2]);
});

test('what is held stays due until it is let go', () => {
  const { channel, pass, show } = page();
  show({ blocked: true });
  channel.speak();
  expect(pass(1000)).toEqual([]);
  show({ secondBlocked: true });
  expect(pass(200)).toEqual(['first']);
  show({});
  expect(pass(200)).toEqual(['second']);
});

test('a page in the background or with another identity forgets what was due; the return to the app reads', async () => {
  const { channel, pass, show } = page();
  channel.speak();
  await bringToFront(false);
  expect([pass(60_000), channel.open]).toEqual([[], 0]);
  await bringToFront(true);
  expect([pass(200), channel.open]).toEqual([['first', 'second'], 1]);
  const earlier = channel.speak;
  channel.speak();
  show({ identity: 'b' });
  earlier();
  expect(pass(29_000)).toEqual([]);
  channel.speak();
  expect(pass(200)).toHaveLength(2);
  show({ identity: 'b', inactive: true });
  channel.speak();
  expect([pass(60_000), channel.open]).toEqual([[], 0]);
});
