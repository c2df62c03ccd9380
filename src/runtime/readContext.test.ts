/*
 * Checks that readContext hands back an answer about the asked business and person as it came, and
 * rejects one in which a single field is wrong.
 */
import { expect, test } from 'vitest';
import { readContext } from './readContext';
import type { OperationsContext } from './records';

const context: OperationsContext = {
  business_id: 'shop',
  actor_user_id: 'ann',
  name: 'Shop',
  version: 7,
  membership_role: 'OWNER',
  permissions: ['points_view'],
  modules: { mode: 'SIMPLE' },
  as_of: '2026-01-01T10:00:00Z',
};

// Each row spoils one field of the good context; 2 ** 53 is the first whole number past the safe
// integers, so it fails although it has no fraction.
test.each([
  ['of another business', { business_id: 'other' }],
  ['of another person', { actor_user_id: 'bob' }],
  ['without permissions', { permissions: undefined }],
  ['without a whole version', { version: 2 ** 53 }],
  ['without a mode', { modules: {} }],
])('a context %s is refused', async (_what, wrong) => {
  const api = (given: object) => ({ operationsContext: async () => ({ ...context, ...given }) });
  await expect(readContext(api({}), 'shop', 'ann')).resolves.toEqual(context);
  await expect(readContext(api(wrong), 'shop', 'ann')).rejects.toThrow('TOLVAR_CURRENT_BINDING_REQUIRED');
});
