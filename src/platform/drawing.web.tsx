/*
 * Draws the outline with the browser's own svg element, hidden from screen readers, so a label
 * must come from elsewhere.
 */
import type { DrawingProps } from './drawing';

export const Drawing = ({ path, size, color }: DrawingProps) => (
  <svg width={size} height={size} viewBox="0 0 24 24" fill="none" aria-hidden>
    <path d={path} stroke={color} strokeWidth={2} strokeLinecap="round" strokeLinejoin="round" />
  </svg>
);
