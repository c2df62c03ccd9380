import { useEffect, useState } from 'react';

/** False at first, true after a moment: a wait shorter than that needs no sign of it. */
export function useLater(milliseconds = 300): boolean {
  const [later, setLater] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setLater(true), milliseconds);
    return () => clearTimeout(timer);
  }, [milliseconds]);
  return later;
}
