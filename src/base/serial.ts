/** A queue: each step starts when the one before has ended, whatever its outcome. */
export function serial() {
  let last: Promise<unknown> = Promise.resolve();
  return <Result>(step: () => Promise<Result> | Result): Promise<Result> => {
    const turn = last.then(step);
    last = turn.catch(() => undefined);
    return turn;
  };
}

/** A queue for each key; a key's queue is forgotten once it is empty. */
export function serialByKey() {
  const queues = new Map<string, { run: ReturnType<typeof serial>; waiting: number }>();
  return async <Result>(key: string, step: () => Promise<Result> | Result): Promise<Result> => {
    const queue = queues.get(key) ?? { run: serial(), waiting: 0 };
    queues.set(key, queue);
    queue.waiting += 1;
    try {
      return await queue.run(step);
    } finally {
      queue.waiting -= 1;
      if (queue.waiting === 0) queues.delete(key);
    }
  };
}
