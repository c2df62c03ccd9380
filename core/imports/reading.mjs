// Reads price lists in a thread of its own.
import { parentPort } from 'node:worker_threads';
import { require } from 'tsx/cjs/api';

const { readTable } = require('./table.ts', import.meta.url);

parentPort.on('message', async ({ bytes, kind, wanted, answer }) => {
  const made = await readTable(bytes, kind, wanted).catch(({ status, message }) => ({ refused: { status, message } }));
  // oxlint-disable-next-line unicorn/require-post-message-target-origin -- this is no window
  answer.postMessage(made);
});
