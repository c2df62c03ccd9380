type Act = () => void;

/** Whoever asked last is the one who hears it. */
const asked: Act[] = [];

/**
 * While somebody listens, the app stands one place higher in the browser's history than it was opened at: "back" leads
 * from there to the listener, and not out of the app.
 */
const higher = 'zuna.higher';
const isHigher = () => history.state === higher;
let stepping = false;

function settle() {
  if (stepping || isHigher() === asked.length > 0) return;
  if (asked.length) return history.pushState(higher, '');
  stepping = true;
  history.back();
}
/** A page that gives way to another lets go of the key just before that one takes it. */
const settleSoon = () => queueMicrotask(settle);

function moved() {
  if (!stepping && !isHigher()) asked.at(-1)?.();
  stepping = false;
  settleSoon();
}

/** The browser's own way back. */
export function onBackKey(act: Act): () => void {
  window.addEventListener('popstate', moved);
  asked.push(act);
  settleSoon();
  return () => {
    asked.splice(asked.lastIndexOf(act), 1);
    settleSoon();
  };
}
