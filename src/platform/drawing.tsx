/*
 * Draws a path as an unfilled outline through react-native-svg. The stroke scales with the ground:
 * at size 48 its width of 2 becomes 4.
 */
import Svg, { Path } from 'react-native-svg';

export type DrawingProps = { path: string; size: number; color: string };

/** A line drawing on a 24 by 24 ground. */
export const Drawing = ({ path, size, color }: DrawingProps) => (
  <Svg width={size} height={size} viewBox="0 0 24 24" fill="none">
    <Path d={path} stroke={color} strokeWidth={2} strokeLinecap="round" strokeLinejoin="round" />
  </Svg>
);
