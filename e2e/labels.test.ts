/*
 * Makes labels from the choice of targets to the finished PDF, and reads the codes back out of
 * that PDF as a scanner would. `openLabels` leads to the screen, `shared` catches the file that
 * the app hands over, and `codesIn` gives the codes found in it. The tests also hold the app to
 * doing things once: a print already begun blocks the next, and a lost answer leads to a check and
 * no second job. The ledger of the core service is the witness for that.
 */
import { expect, test } from 'vitest';
import { codesIn } from '../src/testing/scanner';
import { market } from './market';

const { atWork, fault, ledger } = market();
type Seller = Awaited<ReturnType<typeof atWork>>;

async function openLabels(seller: Seller) {
  await seller.press('Bahor Greens · DEMO');
  await seller.press('Additional actions');
  await seller.press('Business tools');
  await seller.press('Labels');
}

/** The file that another app gets. */
async function shared(seller: Seller): Promise<Buffer> {
  // Has to be waiting before the press that sets off the download.
  const download = seller.page.waitForEvent('download');
  await seller.press('Share PDF');
  const chunks: Buffer[] = [];
  for await (const chunk of await (await download).createReadStream()) chunks.push(chunk as Buffer);
  return Buffer.concat(chunks);
}

test('labels are chosen, checked, prepared and shared, and a scanner reads them; a print is never begun twice', async () => {
  const seller = await atWork();
  await openLabels(seller);
  await seller.press(/^Dill.*EAN13/);
  await seller.press(/^Tomatoes.*EAN13/);
  await seller.type('Copies per target', '3');
  await seller.press('Check printing');
  await seller.see('210 × 297 mm');
  await seller.press('Prepare labels');
  await seller.press('Render next 8 pages');
  await seller.press('Save PDF');
  const codes = await codesIn(await shared(seller));
  // Compares all lengths as one list, so a code too few fails as well as one of the wrong length.
  // An EAN-13 has 13 digits.
  expect(codes.map(code => code.length)).toEqual(Array.from({ length: 12 }, () => 13));

  await seller.press('Open system print dialog');
  await seller.see(/^A previous system print job exists/);
  await expect.poll(() => seller.canPress('Remove the local print reference')).toBe(true);

  // The prepared job and the mark of the begun print must both outlast a restart of the app.
  await seller.reload();
  await seller.workIn('Tajikistan', 'Dushanbe');
  await openLabels(seller);
  await seller.press('Additional actions');
  await seller.press('Print jobs');
  await seller.press(/^PDF ready · 6/);
  await seller.press('Save PDF');
  await seller.see(/^A previous system print job exists/);
  await expect.poll(() => seller.canPress('Open system print dialog')).toBe(false);
  // Taking the mark away allows one more print, and beginning that print sets the mark again.
  await seller.press('Remove the local print reference');
  await seller.press('Open system print dialog');
  await seller.see(/^A previous system print job exists/);
});

test('a template and a job whose answers were lost are there once, and their person goes on', async () => {
  const seller = await atWork();
  await openLabels(seller);
  await seller.press(/^Dill.*EAN13/);
  // Loses the answer to one POST and lets the app find out what happened. With 5 effects in the
  // ledger before, there must be 6 after: 5 would mean that nothing was recorded, 7 that the check
  // did it again.
  const pressAndLose = async (name: string, path: string) => {
    const before = (await ledger()).length;
    await fault({ kind: 'lose', method: 'POST', path: `/businesses/*/labels/${path}` });
    await seller.press(name);
    await seller.see('Unresolved operation');
    await seller.miss('Could not update details.');
    await seller.press('Check result');
    // Waits until the check is over; counting earlier could miss a second effect.
    await seller.miss('Unresolved operation');
    expect((await ledger()).length).toBe(before + 1);
  };
  await seller.press('Additional actions');
  await seller.press('Label layout');
  await seller.type('Name', 'Small');
  await pressAndLose('Save template', 'templates');
  await seller.press('Back to labels');
  await seller.press('Small · r1');
  await seller.press('Check printing');
  await pressAndLose('Prepare labels', 'jobs');
  await seller.see('0 / 1');
});

test('a place on a shelf gets its code, and the gates of the market their signs', async () => {
  const seller = await atWork();
  await openLabels(seller);
  await seller.press('Additional actions');
  await seller.press('Bahor Greens · DEMO');
  await seller.press(/^Row 4, stall 12/);
  await seller.press('What to print');
  await seller.press('Storage addresses');
  // The shelf can be picked as a CODE128 target only after its code has been registered.
  await seller.press('Register internal code for an existing object');
  await seller.press('A-02-1 · Store by the fountain');
  await seller.press('Register internal Code 128');
  await seller.press(/^A-02-1 · Store by the fountain.*CODE128/);
  await seller.press('Additional actions');
  await seller.press(/^Gate 1/);
  await seller.press('Additional actions');
  await seller.see(/^Public locations require a QR template/);
  await expect.poll(() => seller.canPress('Check printing')).toBe(false);
  await seller.press('A4 · QR · r1');
  await seller.press('Check printing');
  await seller.press('Prepare labels');
  await seller.press('Render next 8 pages');
  await seller.press('Save PDF');
  const codes = await codesIn(await shared(seller));
  // Fixes number and order too: the shelf's code comes first, then the gate's.
  expect(codes).toEqual([expect.stringMatching(/^LO-/), expect.stringMatching(/^ZUNA:MAP:1:LOCATION:/)]);
});
