/*
 * Drives a photographer without a camera or a screen: shutters are plain functions, and the helper
 * records the last state shown and the files forgotten. The order is that of the real use: open,
 * ready, capture, then confirm, retake or close. Deferred promises hold a shutter or a sending
 * open, so that a test can act in the middle of it. Most tests end by checking which files were
 * deleted.
 */
import { expect, test } from 'vitest';
import type { Picture } from '../../platform/camera';
import { deferred } from '../../testing/deferred';
import { photographer, type Taking } from './photographer';

const picture = (name: string): Picture => ({ uri: `file:///${name}.jpg`, base64: 'QUJD' });

function camera() {
  // Only the latest state is kept, while every deleted file is, in order.
  const seen: { taking?: Taking; forgotten: string[] } = { forgotten: [] };
  const own = photographer(
    taking => void (seen.taking = taking),
    ({ uri }) => void seen.forgotten.push(uri),
  );
  // The window is opened here, so each test starts with an open one and ends it through `close`.
  return Object.assign(own, { seen, close: own.open() });
}

test('a photo is taken, checked and handed over, and its file deleted', async () => {
  const own = camera();
  own.ready(async () => picture('one'));
  await own.capture();
  // The shutter is gone once a photo is on show; it takes another `ready` to capture again.
  expect(own.seen.taking).toMatchObject({ busy: false, shutter: undefined, shot: { uri: 'file:///one.jpg' } });
  const sent: unknown[] = [];
  // push gives the new length, 1, so the sending counts as accepted.
  expect(await own.confirm(async photo => sent.push(photo) > 0)).toBe(true);
  expect(sent).toMatchObject([{ content_base64: 'QUJD', app_capture: { source: 'CURRENT_APP_CAMERA' } }]);
  expect(own.seen.forgotten).toEqual(['file:///one.jpg']);
});

test('two presses take one picture, and nothing is taken before the camera shows one', async () => {
  const own = camera();
  let taken = 0;
  // No shutter has been given yet, so this returns at once and leaves the count at 0.
  await own.capture();
  own.ready(async () => picture(`${++taken}`));
  // The first call sets busy before it first waits, so the second finds it set and returns.
  await Promise.all([own.capture(), own.capture()]);
  expect(taken).toBe(1);
});

test('an empty or broken picture can be taken again', async () => {
  const own = camera();
  // In turn: no picture, a picture without content, content that fails its proof, and a shutter
  // that throws.
  const shutters = [
    async () => undefined,
    async () => ({ uri: 'file:///empty.jpg' }),
    async () => ({ uri: 'file:///broken.jpg', base64: 'no base64' }),
    async () => Promise.reject(new Error('ERR_CAMERA')),
  ];
  for (const shutter of shutters) {
    own.ready(shutter);
    await own.capture();
    // The shutter stays after a failure, unlike after a success, so the person can press again
    // without a new `ready`.
    expect(own.seen.taking).toEqual({ busy: false, failed: true, sent: false, shutter });
  }
  // The first and last shutters gave no picture, so there was no file to delete.
  expect(own.seen.forgotten).toEqual(['file:///empty.jpg', 'file:///broken.jpg']);
  own.ready(async () => picture('good'));
  await own.capture();
  expect(own.seen.taking).toMatchObject({ failed: false, shot: { uri: 'file:///good.jpg' } });
});

test('a picture that comes after the window has closed only loses its file', async () => {
  const own = camera();
  const late = deferred<Picture>();
  own.ready(() => late.promise);
  const capture = own.capture();
  // The shutter hasn't answered yet: closing finds no shot to drop, and the capture itself has to
  // delete the file when it comes.
  own.close();
  late.resolve(picture('late'));
  await capture;
  expect(own.seen.taking?.shot).toBeUndefined();
  expect(own.seen.forgotten).toEqual(['file:///late.jpg']);
});

test('retaking and closing delete the photo that was on show', async () => {
  const own = camera();
  own.ready(async () => picture('first'));
  await own.capture();
  own.retake();
  expect(own.seen.taking).toMatchObject({ shot: undefined, shutter: undefined });
  own.ready(async () => picture('second'));
  await own.capture();
  own.close();
  expect(own.seen.forgotten).toEqual(['file:///first.jpg', 'file:///second.jpg']);
});

test.each<false | Error>([false, new Error('broken')])('a photo that may not have arrived ends the taking: %s', async outcome => {
  const own = camera();
  own.ready(async () => picture('lost'));
  await own.capture();
  const sending = deferred<boolean>();
  const confirmed = own.confirm(() => sending.promise);
  // Ignored while the photo is on its way, or it would vanish from the screen before the answer.
  own.retake();
  expect(own.seen.taking).toMatchObject({ busy: true, shot: { uri: 'file:///lost.jpg' } });
  if (outcome) sending.reject(outcome);
  else sending.resolve(outcome);
  // A refusal comes back as false and an error is passed on as it is; both leave `sent` set, since
  // the photo may have arrived all the same.
  expect(await confirmed.catch((reason: unknown) => reason)).toBe(outcome);
  expect(own.seen.taking).toMatchObject({ busy: false, sent: true, shot: undefined });
});
