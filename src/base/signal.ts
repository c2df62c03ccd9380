/** Listeners of one event, called at once and in the order in which they came. One that fails keeps no other from hearing. */
export function signal<Event = void>() {
  const listeners = new Set<(event: Event) => void>();
  return {
    subscribe(listener: (event: Event) => void) {
      const own = (event: Event) => listener(event);
      listeners.add(own);
      return () => void listeners.delete(own);
    },
    /** Fails as the first listener that did, once all have heard. */
    notify(event: Event) {
      const present = [...listeners];
      const failures: unknown[] = [];
      for (const listener of present) {
        try {
          if (listeners.has(listener)) listener(event);
        } catch (failure) {
          failures.push(failure);
        }
      }
      if (failures.length) throw failures[0];
    },
  };
}
