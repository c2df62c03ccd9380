/** Who comes while it is closed waits until it opens. */
export function gate() {
  let open = false;
  const waiting = new Set<() => void>();
  return {
    set(next: boolean) {
      open = next;
      if (!open) return;
      for (const enter of waiting) enter();
      waiting.clear();
    },
    pass: (): Promise<void> => (open ? Promise.resolve() : new Promise(resolve => waiting.add(resolve))),
  };
}
