import { beforeEach, describe, expect, test } from 'vitest';
import { actor, phone } from '../testing/runtime';
import { buyerProfileDraft, buyerProfileFactsMatch, settleBuyerProfileDraft, workApplicationDraft } from './profileDraft';

const profile = {
  full_name: 'Тест',
  phone: '',
  phone_country_code: 'TJ',
  person_country_code: 'TJ',
  birth_date: '',
  saved_addresses: [{ id: '1', lat: 38.5, lon: null }],
};
const draft = { base_revision: 7, profile, section: 'addresses', edit_address: '1', address_page: 'map' } as const;
const photo = {
  content_base64: 'AAAA',
  sha256: 'a'.repeat(64),
  capture_provenance: 'DEVICE_APP_CAMERA',
  app_capture: { source: 'CURRENT_APP_CAMERA', captured_at: '2025-01-01T00:00:00Z' },
};

let seller: ReturnType<typeof phone>;
beforeEach(() => {
  seller = phone();
});

test('a form comes back as it was left, after a restart too', async () => {
  const saved = seller.runtime.saveBusinessProfileDraft({ ...draft, extra: 1 });
  expect(await seller.runtime.loadBusinessProfileDraft()).toEqual(draft);
  await saved;
  expect(await seller.restart().loadBusinessProfileDraft()).toEqual(draft);
  await seller.runtime.clearBusinessProfileDraft();
  expect(await seller.runtime.loadBusinessProfileDraft()).toBeNull();
});

test('what was typed is kept before it is known who is back, also in a renewed session, but not for the next person', async () => {
  const { runtime, account } = seller;
  runtime.foreground(false);
  account.generation += 1;
  await runtime.saveBusinessProfileDraft(draft);
  runtime.enter({ ...runtime.current()!, authGeneration: account.generation });
  expect(await runtime.loadBusinessProfileDraft()).toEqual(draft);
  const late = runtime.saveBusinessProfileDraft({ ...draft, base_revision: 8 });
  void runtime.logout();
  await expect(late).rejects.toThrow('TOLVAR_AUTH_CHANGED');
});

test.each([
  ['another version', { version: 2, actor, draft }],
  ['another person', { version: 1, actor: 'other', draft }],
  ['a broken form', { version: 1, actor, draft: { ...draft, base_revision: -1 } }],
])('a draft of %s is not shown', async (_name, kept) => {
  await seller.put('business_profile_draft', kept);
  expect(await seller.runtime.loadBusinessProfileDraft()).toBeNull();
});

test('drafts and references belong to their context', async () => {
  const { runtime } = seller;
  await expect(runtime.saveBuyerProfileDraft(draft)).rejects.toThrow('BUYER_DRAFT_CONTEXT_REQUIRED');
  await expect(runtime.loadWorkApplicationDraft()).rejects.toThrow('WORK_APPLICATION_CONTEXT_REQUIRED');
  await expect(runtime.saveBusinessProfileDraft({})).rejects.toThrow('BUSINESS_DRAFT_INVALID');
  await runtime.remember({ id: 'o1', context: 'SELLER' });
  expect(await runtime.restore('SELLER')).toEqual({ id: 'o1', context: 'SELLER' });
  await expect(runtime.restore('BUYER')).rejects.toThrow('TOLVAR_REFERENCE_CONTEXT_REQUIRED');
});

test('signing out forgets what was kept of this context, and nothing that is still open', async () => {
  const { runtime, server, text, put } = seller;
  const names = ['business_profile_draft', 'last_known_SELLER_OWN_ONLY', 'narrow_last_known_SELLER_OWN_ONLY', 'buyer_profile_draft', 'reference_SELLER'];
  for (const name of names) await put(name, {});
  server.answer = () => 'lost';
  await expect(runtime.mutate('/businesses', {})).rejects.toThrow('ERR_NETWORK');
  await runtime.logout();
  const left = await Promise.all([...names, 'pending'].map(async name => ((await text(name)) === null ? [] : [name])));
  expect(left.flat()).toEqual(['buyer_profile_draft', 'reference_SELLER', 'pending']);
  expect(runtime.current()).toBeNull();
});

test('who signs in anew finds what they had kept, and another person nothing of it', async () => {
  const { runtime, text, put, account } = seller;
  await put('business_profile_draft', {});
  const signIn = async (actor: string) => {
    account.generation += 1;
    runtime.enter({ actor, authGeneration: account.generation, context: 'SELLER' });
    await new Promise(resolve => setTimeout(resolve));
    return (await text('business_profile_draft')) !== null;
  };
  const ann = runtime.current()!.actor;
  expect([await signIn(ann), await signIn('bob')]).toEqual([true, false]);
});

describe('a profile draft', () => {
  test('holds ten addresses, and only what belongs to one', () => {
    const holding = (count: number) => {
      const saved_addresses = Array.from({ length: count }, () => ({ id: '1', secret: 'x' }));
      return buyerProfileDraft({ ...draft, profile: { saved_addresses } });
    };
    expect(holding(10)?.profile.saved_addresses[9]).toEqual({ id: '1' });
    expect(holding(11)).toBeNull();
    expect(buyerProfileDraft({ ...draft, section: 'x', address_page: 'x' })).toMatchObject({ section: null, address_page: 'form' });
    expect(buyerProfileDraft({ ...draft, edit_address: 'x'.repeat(32768) })).toBeNull();
  });

  test('says the same however its coordinates are written', () => {
    const same = { ...profile, saved_addresses: [{ id: '1', lat: '38.5', map_confirmed: false }] };
    expect(buyerProfileFactsMatch(profile, same)).toBe(true);
    expect(buyerProfileFactsMatch(profile, { ...same, full_name: 'Test' })).toBe(false);
  });

  test('ends with the save of what it holds, and otherwise rests on the new revision', () => {
    const receipt = {
      user_id: actor,
      revision: 8,
      result_kind: 'IMMUTABLE_PROFILE_DRAFT_RECEIPT',
      account_credentials_changed: false,
      historical_order_changed: false,
    };
    const saved = { ...profile, expected_revision: 7 };
    const settle = (kept: typeof draft | { base_revision: number }, given = receipt) =>
      settleBuyerProfileDraft({ ...draft, ...kept }, saved, given, actor);
    expect(settle(draft)).toBeNull();
    expect(settle({ ...draft, profile: { ...profile, phone: '1' } } as never)).toMatchObject({ base_revision: 8 });
    expect(settle({ base_revision: 5 })).toMatchObject({ base_revision: 5 });
    expect(() => settle(draft, { ...receipt, revision: 9 })).toThrow('BUYER_PROFILE_RECEIPT_SCOPE_REQUIRED');
  });
});

test('an application keeps photos of this app’s camera only', () => {
  const application = (photos: object) => workApplicationDraft({ profile, market_id: 'm', photos });
  expect(application({})).toEqual({ profile, market_id: 'm', photos: {} });
  expect(application({ PERSON_DOCUMENT: { ...photo, more: 1 } })?.photos).toEqual({ PERSON_DOCUMENT: photo });
  expect(application({ PERSON_DOCUMENT: { ...photo, content_base64: 'AAA' } })).toBeNull();
  expect(application({ WORKING_PORTRAIT: { ...photo, capture_provenance: 'GALLERY' } })).toBeNull();
});
