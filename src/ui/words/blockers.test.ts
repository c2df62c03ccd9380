/*
 * Checks the lines made from blockers, for a given audience and for a screen in general. The same
 * codes run through both paths: those about eligibility or payment get texts by audience, the
 * others come from `t` or fall back to a review line.
 */
import { expect, test } from 'vitest';
import { type Blocker, blockerMessages, eligibilityMessages } from './blockers';

const known: Record<string, string> = {
  'tolvar.back': 'Volver',
  'tolvar.blockerReview': 'Review',
  'tolvar.blocker.RECONCILIATION_REQUIRED': 'Reconcile',
  'tolvar.blocker.SHIFT_OPEN': 'A shift is open',
  'tolvar.blocker.SOLD_BY': 'Se vende por {unit}',
  'tolvar.blocker.OWED': 'Debe {amount}',
  'tolvar.blocker.POINT_CLOSED': 'The point is closed',
};
/**
 * An unknown key comes back as itself, which blockerText takes to mean that there is no text.
 */
const t = (key: string) => known[key] ?? key;

/**
 * Yields POINT_CLOSED, INVENTORY_SOLD_OUT without its ':3', and POINT_CLOSED again: three codes,
 * two lines.
 */
const soldOut = { code: 'POINT_CLOSED', detail: { blockers: ['INVENTORY_SOLD_OUT:3', { code: 'POINT_CLOSED' }] } };

test.each<[readonly Blocker[], string[]]>([
  [['OFFER_NOT_ELIGIBLE', 'PRODUCT_EXPIRED:2024-03-05'], ['The offer has expired.']],
  [['OFFER_NOT_ELIGIBLE'], ['The conditions for this action are not met.']],
  [[soldOut], ['The point is closed', 'The item is sold out.']],
  [['WORKING_PHONE_REQUIRED'], ['Verify the working phone in your profile.']],
  [['CURRENT_CAMERA_PHOTO_ALREADY_USED_TAKE_NEW_PHOTO'], ['This photo was used before. Take a new photo; the previous card has not changed.']],
])('a seller is told of %j: %j', (blockers, messages) => {
  expect(eligibilityMessages(blockers, 'en', 'SELLER', t)).toEqual(messages);
});

// Repeated lines merge, so four codes give two in the first row. 'OWED.1250.50-TJS' is cut at its
// first dot, then at the dash, into 1250.50 and TJS.
test.each<[readonly Blocker[], string[]]>([
  [['SHIFT_OPEN:12', { code: 'SHIFT_OPEN' }, 'NEW_CODE', 'NEWER_CODE'], ['A shift is open', 'Review']],
  [[{}], ['Reconcile']],
  [['SOLD_BY:bunch'], ['Se vende por manojo']],
  [['OWED.1250.50-TJS'], ['Debe 1250.50 TJS']],
  [['SHIFT_OPEN', 'INVENTORY_SOLD_OUT'], ['A shift is open', 'El producto está agotado.']],
  [['CURRENT_CAMERA_PHOTO_ALREADY_USED_TAKE_NEW_PHOTO'], ['Esta foto ya se usó. Toma una nueva; la ficha anterior no ha cambiado.']],
  [[], []],
])('a screen says about %j: %j', (blockers, messages) => {
  expect(blockerMessages(blockers, t)).toEqual(messages);
});

test('a preview speaks to buyers in its own language, unless the screen says otherwise', () => {
  const phone = ['PHONE_REQUIRED'];
  // With no audience given, a preview means a buyer; the second call names a seller and a
  // language, and both win over the preview.
  expect(blockerMessages(phone, t, { preview: 'en' })).toEqual(['The seller cannot accept new purchases yet.']);
  expect(blockerMessages(phone, t, { preview: 'en', audience: 'SELLER', language: 'ru' })).toEqual([
    'Подтвердите рабочий телефон в профиле.',
  ]);
});
