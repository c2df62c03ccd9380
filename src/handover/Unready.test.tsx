import { render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { Unready } from './Unready';

test.each([
  ['in a dead spot', { request: {}, code: 'ERR_NETWORK' }, 'Could not update details.'],
  ['refused', { response: { status: 409 } }, 'Current verified working profile or assignment is missing. Complete the applicable review.'],
])('who is %s reads why they can’t go on', (_how, failure, text) => {
  render(<Unready failure={failure} />);
  expect(screen.getByText(text)).toBeTruthy();
});
