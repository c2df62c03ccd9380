/*
 * Checks when an offer can be ordered, what it is called and how its words are looked up. Each
 * obstacle is tried alone on an offer that is otherwise available.
 */
import { expect, test } from 'vitest';
import { offerCopy, publicOfferAvailable, publicOfferTitle } from './publicOffer';

/**
 * Gives the key back, so a test sees which text was asked for.
 */
const t = (key: string) => key;
const offer = { orderable: true, status: 'PUBLISHED', availability: 'AVAILABLE' };

test('an offer is available only when nothing at all speaks against it', () => {
  expect(publicOfferAvailable({ ...offer, blockers: [] }, false)).toBe(true);
  expect(publicOfferAvailable(offer, true)).toBe(false);
  const obstacles = [
    { orderable: false },
    { status: 'PAUSED' },
    { availability: 'UNAVAILABLE' },
    { availability: 'SOLD_OUT' },
    { blockers: ['POINT_CLOSED'] },
  ];
  for (const obstacle of obstacles) expect(publicOfferAvailable({ ...offer, ...obstacle }, false)).toBe(false);
});

test("an offer is called by its seller's title, else by the product's name", () => {
  const names = { ru: 'Укроп' };
  expect(publicOfferTitle({ listing: { title: 'Fresh dill' }, names, name: 'Dill' }, 'ru', t)).toBe('Fresh dill');
  // An empty title counts as none.
  expect(publicOfferTitle({ listing: { title: '' }, names, name: 'Dill' }, 'ru', t)).toBe('Укроп');
  // A title that only repeats the product's name isn't the seller's own, so the name in the
  // reader's language is preferred.
  expect(publicOfferTitle({ listing: { title: 'Dill' }, names, name: 'Dill' }, 'ru', t)).toBe('Укроп');
  expect(publicOfferTitle({ names, name: 'Dill' }, 'uz', t)).toBe('Dill');
  expect(publicOfferTitle({}, 'uz', t)).toBe('tolvar.product');
});

test('a word outside the table stands for itself', () => {
  // An unknown language gets the first text of the row.
  expect([offerCopy('fr', 'soldOut'), offerCopy('ru', 'other')]).toEqual(['Sold out', 'other']);
});
