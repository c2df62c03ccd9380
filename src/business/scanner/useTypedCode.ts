import { useState } from 'react';

/** The code that is being typed. A keyboard scanner writes each one behind the last, which was read by then: the new one alone counts. */
export function useTypedCode() {
  const [code, hold] = useState('');
  const [last, settle] = useState('');
  return {
    code,
    type(text: string) {
      const isBehind = last !== '' && text.length > last.length && text.startsWith(last);
      hold(isBehind ? text.slice(last.length) : text);
      if (!isBehind) settle('');
    },
    /** It was entered: the next one may come. */
    entered: () => settle(code),
  };
}
