/*
 * Checks the rules behind the home without drawing it: which tools a context opens, who may scan,
 * who counts as restricted, and how times and texts come out. Most cases start from one context
 * with all modules on and spread their own fields over it, so a given `permissions` or `modules`
 * replaces the base value whole.
 */
import { expect, test } from 'vitest';
import { access } from '../../runtime/access';
import { aContext, aHelpersGrant } from '../../testing/records';
import { homeAccessText, homeOrderHeading, orderTime, zunaBusinessHomeText } from './texts';
import { canScan, isRestricted, toolsOf } from './tools';

const everything = [
  'sales_record', 'imports_manage', 'labels_print', 'inventory_view', 'storage_manage', 'business_manage',
  'accounting_view', 'members_manage', 'shifts_manage', 'payroll_view', 'points_view',
];
const modules = { mode: 'PROFESSIONAL', inventory: true, storage: true, accounting: true, payroll: true } as const;
const context = aContext({ permissions: everything, modules });
/**
 * Changes the grant alone. The permissions stay as wide as the owner's, so any tool that a helper
 * lacks is held back by the grant.
 */
const helper = (...actions: string[]) => ({ grant_scope: aHelpersGrant(...actions) });

test.each([
  ['an owner of a business with all modules', {}, 'sale import labels inventory storage management staff ownMap'],
  [
    'an owner of a simple business',
    { modules: { mode: 'SIMPLE' as const } },
    'sale import labels management(ops.moduleSettings) staff ownMap',
  ],
  ['a helper', helper(), 'import labels ownMap'],
  ['a helper who drafts storage', helper('STORAGE_DRAFT'), 'import labels storage ownMap'],
  ['an accountant', { permissions: ['accounting_view', 'payroll_view'] }, 'management staff'],
  ['an accountant without the modules', { permissions: ['accounting_view', 'payroll_view'], modules: { mode: 'SIMPLE' as const } }, ''],
])('%s finds the tools that open', (_who, given, tools) => {
  // The same screen can come under two titles. Adding the title in one case tells the module
  // settings of a simple business from the full management page.
  const named = toolsOf({ ...context, ...given }).map(({ screen, title }) =>
    title === 'ops.moduleSettings' ? `${screen}(${title})` : screen,
  );
  // Comparing one joined string pins the sequence of the tools as well as the choice.
  expect(named.join(' ')).toBe(tools);
});

test('a scanner is for those who have something to scan, the own access for those who manage nobody', () => {
  expect(['inventory_pick', 'points_view'].map(permission => canScan(access({ permissions: [permission] })))).toEqual([true, false]);
  const member = { ...context, membership_role: 'MEMBER' };
  // The role alone restricts nobody: a member with permissions gives false, and the same member
  // with none gives true.
  expect([context, member, { ...member, permissions: [] }].map(isRestricted)).toEqual([false, false, true]);
});

test.each([
  ['ru', 'Asia/Dushanbe', '12:05'],
  ['tg', 'Asia/Dushanbe', '12:05'],
  ['en', 'Asia/Dushanbe', '12:05 PM'],
  ['en', 'Nowhere/City', undefined],
  ['en', undefined, undefined],
])('in %s, the time of an order in %s is %s', (language, zone, time) => {
  // 07:05 UTC is 12:05 in Dushanbe, five hours ahead. Some runtimes put a narrow no-break space
  // before PM, so it is made a plain one before comparing.
  expect(orderTime('2026-01-01T07:05:00Z', language, zone)?.replaceAll('\u202f', ' ')).toBe(time);
});

test('a text that nobody knows is left out or stands for itself', () => {
  expect([orderTime(null, 'en', 'UTC'), orderTime('soon', 'en', 'UTC')]).toEqual([undefined, undefined]);
  // An unknown language falls back to English. An unknown key comes back as itself here, but as
  // undefined from `homeAccessText`.
  expect([zunaBusinessHomeText('de', 'today'), zunaBusinessHomeText('en', 'nothing')]).toEqual(['Today', 'nothing']);
  expect([homeAccessText('de', 'goToWork'), homeAccessText('en', 'nothing' as string)]).toEqual(['Go to work', undefined]);
});

test('an order says what it asks of its seller', () => {
  const states = ['AGREED_PENDING_FULFILLMENT', 'PREPARING', 'READY'];
  expect(states.map(state => homeOrderHeading('en', state))).toEqual(['Order to accept', 'Orders to prepare', 'Order prepared']);
});
