/**
 * Tells a listener at once whether the browser asks for reduced motion, then at each change until
 * the returned function is called.
 */
export const movesByItself = false;

export function onReducedMotion(listener: (reduced: boolean) => void): () => void {
  const wish = window.matchMedia('(prefers-reduced-motion: reduce)');
  const tell = () => listener(wish.matches);
  tell();
  wish.addEventListener('change', tell);
  return () => wish.removeEventListener('change', tell);
}
