/*
 * Checks what a line tells about its source, for both kinds of snapshot: a seller's offer and an
 * observed one. They take id, revision, name and place from different fields, so most cases are
 * run for each.
 */
import { expect, test } from 'vitest';
import { lineMediaSource, lineOrdered, lineSourceName, lineSourcePlace } from './orderLines';

const observation = { id: 'seen', revision: 2, observer_name: 'Rustam', source_place_label: 'Row 5', usable_source: true, photo_evidence_id: 'photo' };
const observed = { source_type: 'KARVO_OBSERVED', source_id: 'seen', source_revision: 2, name: 'Apples', point_label: 'Point', observation };

test('the photo of an observed line is that of the revision which was ordered', () => {
  expect(lineMediaSource({ snapshot: observed }, 'en')).toMatchObject({ id: 'seen', revision: 2, photo_evidence_id: 'photo', name: 'Apples' });
  // The observation is at revision 3 while the line was ordered at 2. The snapshot carries a photo
  // id of its own here, to show that the mismatch clears that one too and not just the
  // observation's.
  const newer = { ...observed, photo_evidence_id: 'photo', observation: { ...observation, revision: 3 } };
  const source = lineMediaSource({ snapshot: newer }, 'en');
  expect([source.usable_source, source.photo_evidence_id]).toEqual([false, undefined]);
});

const words = (snapshot: object) => [lineSourceName({ snapshot }, 'ru', 'Shop'), lineSourcePlace({ snapshot }, 'ru')];

test('a line says from whom and where it comes', () => {
  const offer = { offer_id: 'offer', offer_revision: 4, names: { ru: 'Яблоки' }, seller_name: 'Anor · DEMO', point_label: 'Row 7' };
  expect(lineMediaSource({ snapshot: offer }, 'ru')).toMatchObject({ id: 'offer', revision: 4, name: 'Яблоки' });
  expect(words(offer)).toEqual(['Anor', 'Row 7']);
  expect(words({})).toEqual(['Shop', '']);
  expect(words(observed)).toEqual(['Rustam', 'Row 5']);
  // Without its observation the line has no observer name and no place label, so the fixed name
  // and the snapshot's point label stand in; the fallback 'Shop' is for lines that aren't
  // observed.
  expect(words({ ...observed, observation: undefined })).toEqual(['Tolvar Boy', 'Point']);
});

const ordered = (snapshot: object) => lineOrdered({ id: 'line', snapshot: { unit: 'kg', ...snapshot }, quantity: { requested_quantity: '2.5' } }, 'ru');

test('a line says how much was ordered from whom, and no name that only the server knows', () => {
  // A missing seller leaves no separator behind the quantity.
  expect([ordered({ seller_name: 'SYNTHETIC QEL NEW MARKET BUSINESS 7E57DA7A' }), ordered({})]).toEqual(['2,5 кг · Тестовый продавец', '2,5 кг']);
});
