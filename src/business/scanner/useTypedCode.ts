import { useState } from 'react';

/** The code that is being typed. A keyboard scanner writes each one behind the last, which was read by then: the new one alone counts. */
export function useTypedCode() {
  const [text, hold] = useState('');
  const [last, settle] = useState('');
  return {
    text,
    /** Blanks around it, as a copy may have, are no part of it. */
    code: text.trim(),
    type(next: string) {
      const isBehind = last !== '' && next.length > last.length && next.startsWith(last);
      hold(isBehind ? next.slice(last.length) : next);
      if (!isBehind) settle('');
    },
    /** It was entered: the next one may come. */
    entered: () => settle(text),
  };
}
