import { type ComponentProps, createElement } from 'react';
import { SafeAreaView as Area, useWindowDimensions } from 'react-native';

export { Fragment as SafeAreaProvider } from 'react';

/** On a wider page, lines would be too long to read and buttons too far apart. */
const widest = 480;
const shade = 'rgba(25, 27, 24, 0.04)';

/** Keeps content clear of the screen's notches and bars, and a page in the middle of a wide window, between two borders. */
export function SafeAreaView({ style, ...area }: ComponentProps<typeof Area>) {
  const beside = (useWindowDimensions().width - widest) / 2;
  const borders = { borderLeftWidth: beside, borderRightWidth: beside, borderColor: shade };
  return createElement(Area, { ...area, style: [style, beside > 0 && borders] });
}
