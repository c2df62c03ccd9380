/*
 * Walks through the staff screens as an owner and a cashier: a shift with its till, the pay for a
 * week, and a break taken out afterwards. The first helper signs somebody in and goes as far as
 * the staff list; the second builds on it and ends in one worker's shift history, where the pay
 * and correction tests begin. What is checked is what the screen shows, so a step depends on the
 * one before it having arrived there.
 */
import { expect, test } from 'vitest';
import { demoPeople } from '../core/demo';
import { market } from './market';

const { atWork, fault } = market();

async function atShifts(who: { phone: string; password: string }) {
  const person = await atWork(who);
  await person.press('Bahor Greens · DEMO');
  await person.press('Additional actions');
  await person.press('Business tools');
  await person.press(/^Staff and shifts/);
  return person;
}

/** An owner who looks at what one of the staff has worked. */
async function atShiftsOfDaler() {
  const owner = await atShifts(demoPeople.owner);
  await owner.press(/^Row 4, stall 12/);
  await owner.press('Additional actions');
  await owner.press(/^Firuza/);
  await owner.press(/^Daler/);
  await owner.press('Additional actions');
  await owner.press('Shift history');
  return owner;
}

test('a till goes from one phone to another: counted, offered, counted again and taken over', async () => {
  const owner = await atShifts(demoPeople.owner);
  await owner.press(/^Row 4, stall 12/);
  await owner.press('Start shift');
  await owner.type('Till', 'A');
  await owner.type('Opening cash', '100');
  await owner.type('Comment', 'Morning');
  // Set before the press, because it has to be waiting when the request goes out. The start is
  // then settled through "Check result" and not by a second start.
  await fault({ kind: 'lose', path: '/businesses/*/staff/shifts/start' });
  await owner.press('Start shift');
  await owner.press('Check result');
  await owner.see('Working');

  await owner.type('Comment', 'Tea');
  await owner.press('Start break');
  await owner.see('On break');
  await owner.type('Comment', 'Back');
  await owner.press('End break');
  await owner.see('Working');
  await owner.type('Comment', 'Evening');
  // Opened with 100 and counted at 95.5, the till is 4.50 short, which is the -4.50 expected
  // below.
  await owner.type('Closing cash count', '95.5');
  await owner.press('Finish shift');
  await owner.see('Shift has not started');
  await owner.see('-4.50');
  await owner.press('Shift history');
  await owner.press('Offer cash handoff');
  await owner.press(/^Sitora/);
  await owner.type('Comment', 'Yours');
  await owner.press('Offer cash handoff');

  const cashier = await atShifts(demoPeople.cashier);
  await cashier.see('Handoff proposed');
  await cashier.press('Accept cash handoff');
  // Typed with a comma where the owner used a point: both have to mean 95.50, or the handoff
  // wouldn't match what was offered.
  await cashier.type('Counted cash', '95,5');
  await cashier.type('Comment', 'Right');
  await cashier.press('Accept cash handoff');
  await cashier.see('Record saved');
  await cashier.press('Start shift');
  // The cashier types no opening cash. The field is filled from the accepted handoff, and either
  // decimal sign will do.
  expect(await cashier.field('Opening cash').inputValue()).toMatch(/^95[.,]50$/);
  await cashier.type('Comment', 'Evening');
  await cashier.press('Start shift');
  await cashier.see('Working');
});

test('pay follows from the shifts of a week', async () => {
  const owner = await atShiftsOfDaler();
  await owner.press('Read calculation');
  await owner.press('Calculate');
  await owner.see('320.00');
  await owner.type('Comment', 'Week');
  await owner.press('Record accrual');
  await owner.see('Record saved');
  await owner.see('Accrued, unpaid');
  await owner.press('Record a payment fact');
  // One hundredth more than the 320.00 just accrued, the smallest amount that has to be refused.
  await owner.type('Amount', '320,01');
  await owner.press('Cash reported');
  await owner.type('Comment', 'Paid');
  await owner.press('Save payment fact');
  await owner.inSight('The amount is larger than what is still open. Refresh and check it.');
});

test('a forgotten break goes out of a shift once somebody agrees', async () => {
  const owner = await atShiftsOfDaler();
  await owner.press('Correct forgotten shift');
  await owner.press('Remove this break from the correction');
  await owner.type('Comment', 'Tea');
  await owner.press('Submit correction');
  // A correction only waits after it is submitted. It is accepted from the history, and the button
  // has to be gone afterwards so that it can't be accepted twice.
  await owner.press('Shift history');
  await owner.type('Comment', 'Right');
  await owner.press('Accept correction');
  await owner.see('Correction accepted');
  await owner.miss('Accept correction');
});
