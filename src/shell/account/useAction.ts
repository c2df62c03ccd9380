import { useEffect, useRef, useState } from 'react';

/** One action at a time, and answers that count only while nothing newer has begun. */
export function useAction() {
  const [busy, setBusy] = useState(false);
  const running = useRef(false);
  const moment = useRef(0);
  const drop = () => {
    moment.current += 1;
  };
  const mark = () => {
    const marked = moment.current;
    return () => moment.current === marked;
  };
  useEffect(
    () => () => {
      moment.current += 1;
    },
    [],
  );

  return {
    busy,
    running: () => running.current,
    /** Whatever is under way has nothing to tell any more. */
    drop,
    /** The result tells whether this is still the same moment. */
    mark,
    /** A press while an action runs does nothing. The action asks `still` before it changes what is shown. */
    async run(act: (still: () => boolean) => Promise<void>) {
      if (running.current) return;
      running.current = true;
      setBusy(true);
      drop();
      try {
        await act(mark());
      } finally {
        running.current = false;
        setBusy(false);
      }
    },
  };
}
