/*
 * Checks which face a weight leads to, first by zunaFont alone, then through nested texts as
 * rendered.
 */
import { render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { zunaFont } from './font';
import { ZunaText } from './ZunaText';

test.each([
  [undefined, 'NotoSansRegular'],
  ['normal', 'NotoSansRegular'],
  ['500', 'NotoSansMedium'],
  ['600', 'NotoSansSemiBold'],
  [800, 'NotoSansBold'],
  ['bold', 'NotoSansBold'],
])('weight %s is drawn in %s', (weight, face) => {
  expect(zunaFont(weight)).toBe(face);
});

/**
 * The font family stands in a class name in the DOM, so texts in the same face share that class.
 */
const face = (text: string) => [...screen.getByText(text).classList].find(name => name.includes('fontFamily'));

test('a text inside a text keeps its weight, unless it has one of its own', () => {
  render(
    <>
      <ZunaText>plain</ZunaText>
      <ZunaText style={{ fontWeight: '700' }}>
        Total <ZunaText>12</ZunaText> <ZunaText style={[{ fontWeight: '400' }]}>pieces</ZunaText>
      </ZunaText>
    </>,
  );
  // 'Total' is 700 and '12' inherits it; 'pieces' sets 400, the same face as no weight at all.
  expect(face('Total')).not.toBe(face('plain'));
  expect(face('12')).toBe(face('Total'));
  expect(face('pieces')).toBe(face('plain'));
});
