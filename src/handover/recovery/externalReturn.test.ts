/*
 * Checks that the document made by externalReturnAck, decoded from base64, still gives the hash
 * sent with it, for Latin and Cyrillic text.
 */
import { createHash } from 'node:crypto';
import { expect, test } from 'vitest';
import { externalReturnAck } from './externalReturn';

// The last three references differ by one byte each, so between them every length of base64
// padding occurs.
test.each(['qabul qildi', 'Қабул шуд', 'Қабул шуд!', 'Қабул шуд!!'])('the document with “%s” arrives as it was hashed', async external_reference => {
  // JSON.stringify drops the undefined source_sha256, which is why the expected keys leave it out.
  const facts = { case_id: 'c', package_id: 'p', package_revision: 1, holder_user_id: 'h', source_sha256: undefined, outcome: 'ACCEPTED', external_reference, synthetic: false };
  const { acknowledgement_content_base64: content, acknowledgement_sha256 } = await externalReturnAck(facts);
  const bytes = Buffer.from(content, 'base64');
  expect(createHash('sha256').update(bytes).digest('hex')).toBe(acknowledgement_sha256);
  expect(bytes.toString('base64')).toBe(content);
  const told = JSON.parse(bytes.toString()) as object;
  expect(Object.keys(told)).toEqual(['schema', 'case_id', 'package_id', 'package_revision', 'holder_user_id', 'outcome', 'external_reference', 'synthetic', 'occurred_utc']);
  expect(told).toMatchObject({ external_reference });
});
