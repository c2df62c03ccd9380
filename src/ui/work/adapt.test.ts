/*
 * Checks the rules that bring styles of another design into the work look, first on single styles,
 * then on whole tables, and last the choice of a text colour. The name given with a style matters
 * as much as its values, since the rules read from it what the style is for.
 */
import { expect, test } from 'vitest';
import { zunaColors as colors } from '../tokens/colors';
import { adapted, foreground, workStyleSheet } from './adapt';

// "#111" has three channels of 17, together 51 and below the limit of 250, so it counts as dark.
// "submit" then leads to the accent, while "cancel" rules it out.
test.each([
  ['submitButton', '#111', colors.accent],
  ['cancelButton', '#111111', colors.surface],
  ['Screen', '#000', colors.canvas],
  ['card', 'rgba(255, 255, 255, 0.1)', colors.surface],
  ['badge', '#00D26A', colors.accent],
  ['submitButton', colors.muted, colors.muted],
])('%s on %s gets %s', (name, backgroundColor, fill) =>
  expect(adapted(name, { backgroundColor }).backgroundColor).toBe(fill),
);

test('what can be pressed is big enough for a finger, a text on it stays as it is', () => {
  const style = { paddingVertical: 16, borderRadius: 20, minHeight: 30 };
  // 16 is above 12 and becomes 10, the height rises from 30 to 48, and a missing width becomes 44.
  expect(adapted('primaryButton', style)).toEqual({ paddingVertical: 10, borderRadius: 12, minHeight: 48, minWidth: 44 });
  expect(adapted('primaryButton', { minHeight: 60 }).minHeight).toBe(60);
  // "text" in the name takes it out of the controls, although "button" is there too.
  expect(adapted('buttonText', style)).toEqual(style);
});

test('heavy edges, shadows, headings and paddings become light', () => {
  // The colour is in capitals because matching must not depend on case.
  expect(adapted('edge', { borderWidth: 2, borderColor: 'RGBA(0,0,0,.3)' })).toEqual({ borderWidth: 1, borderColor: colors.border });
  expect(adapted('shade', { shadowOpacity: 0.3 })).toMatchObject({ shadowOpacity: 0.05, elevation: 2 });
  expect(adapted('pageTitle', { fontSize: 30, lineHeight: 36 })).toEqual({ fontSize: 24, lineHeight: 30 });
  // The limit is above 26, so 26 itself stays.
  expect(adapted('pageTitle', { fontSize: 26 })).toEqual({ fontSize: 26 });
  expect(adapted('panel', { padding: 24 })).toEqual({ padding: 12 });
});

test('a table is adapted as a whole, in part or not at all', () => {
  const logo = [{ color: '#fff' }];
  const table = { title: { fontWeight: 700 }, menuText: { color: '#fff' }, logo } as const;
  // toBe asks for the very same table, not an equal copy.
  expect(workStyleSheet(table, false)).toBe(table);
  // The bold face carries the weight, so the weight itself becomes "normal".
  expect(workStyleSheet(table, true, false, ['logo'])).toEqual({
    title: { fontFamily: 'NotoSansBold', fontWeight: 'normal' },
    menuText: { color: colors.text },
    logo,
  });
  // Only menuText has the name of an overlay; the others pass unchanged.
  expect(workStyleSheet(table, true, true)).toEqual({ ...table, menuText: { color: colors.text } });
});

test('a bold text of such a table is still bold when it is adapted again', () => {
  const { title } = workStyleSheet({ title: { fontWeight: '700' } }, true);
  // The weight was "normal" by then and is found again from the face.
  expect(adapted('inline', title).fontWeight).toBe('700');
});

test.each([
  [colors.danger, '#FFFFFF'],
  [colors.accent, undefined],
  ['#000', undefined],
])('on %s stands %s', (backgroundColor, color) => expect(foreground({ backgroundColor })).toBe(color));
