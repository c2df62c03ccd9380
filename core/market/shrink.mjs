// Makes small pictures in a thread of its own: it takes a while, during which everybody else is to be answered.
import { parentPort } from 'node:worker_threads';
import Jimp from 'jimp-compact';

/** Answers through a port of its own: what it closes without a picture failed. */
parentPort.on('message', async ({ image, size, answer }) => {
  try {
    const picture = (await Jimp.read(Buffer.from(image))).scaleToFit(size, size).quality(72);
    const { width, height } = picture.bitmap;
    const bytes = await picture.getBufferAsync('image/jpeg');
    // oxlint-disable-next-line unicorn/require-post-message-target-origin -- this is no window
    answer.postMessage({ width, height, bytes });
  } catch {
    answer.close();
  }
});
