/** Listeners of one event, called at once and in the order in which they came. */
export function signal<Event = void>() {
  const listeners = new Set<(event: Event) => void>();
  return {
    subscribe(listener: (event: Event) => void) {
      const own = (event: Event) => listener(event);
      listeners.add(own);
      return () => void listeners.delete(own);
    },
    notify(event: Event) {
      const present = [...listeners];
      for (const listener of present) if (listeners.has(listener)) listener(event);
    },
  };
}
