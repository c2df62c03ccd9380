function ask(event: BeforeUnloadEvent): void {
  event.preventDefault();
  // Older browsers only ask for this.
  event.returnValue = true;
}

/** A press of "back" in a browser, or a pull at the page, would take it away with all that was typed. */
export function askBeforeLeaving(): () => void {
  window.addEventListener('beforeunload', ask);
  return () => window.removeEventListener('beforeunload', ask);
}
