/*
 * Decides which tools a member sees on the business home, and answers two related questions about
 * that member's rights. The table pairs a screen and its wording with a test; toolsOf runs the
 * tests against the rights taken from the context and the module flags in it. Filtering keeps the
 * table's order, so that is the order in which tools are returned.
 */
import { type Access, access } from '../../runtime/access';
import type { OperationsContext } from '../../runtime/records';
import { scanModePermissions } from '../../runtime/rights';
import type { IconName } from '../../ui/tokens/zunaIcons';
import type { TextKey } from '../../ui/words/language';

type Tool = {
  readonly screen: string;
  /** Keys of the tool's name and of what it is for. */
  readonly title: TextKey;
  readonly detail: string;
  readonly icon: IconName;
  /**
   * Receives the rights and the modules as arguments, so the table holds no member's state and can
   * be shared by all contexts.
   */
  allowed(member: Access, modules: OperationsContext['modules']): boolean;
};

const tools: readonly Tool[] = [
  {
    screen: 'sale',
    title: 'sale.title',
    detail: 'sale',
    icon: 'shopping-bag',
    allowed: ({ can, assisted }) => !assisted && can('sales_record'),
  },
  { screen: 'import', title: 'import.title', detail: 'import', icon: 'file-text', allowed: ({ can }) => can('imports_manage') },
  { screen: 'labels', title: 'labels.title', detail: 'labels', icon: 'tag', allowed: ({ can }) => can('labels_print') },
  {
    screen: 'inventory',
    title: 'wh.title',
    detail: 'inventory',
    icon: 'boxes',
    // Comparing with true keeps the tool closed when the module flag is absent, not just when it
    // is false.
    allowed: ({ can, assisted }, { inventory }) => inventory === true && !assisted && can('inventory_view'),
  },
  {
    screen: 'storage',
    title: 'storage.title',
    detail: 'storage',
    icon: 'store',
    allowed: ({ can, may }, { storage }) => storage === true && can('storage_manage') && may('STORAGE_DRAFT'),
  },
  {
    screen: 'management',
    title: 'mg.title',
    detail: 'management',
    icon: 'receipt-text',
    // This entry and the next lead to the same screen but test accounting in opposite ways, so one
    // result never holds both. With accounting on, a manager gets 'mg.title'; with it off or
    // absent, 'ops.moduleSettings'.
    allowed: ({ can, assisted }, { accounting }) =>
      accounting === true && !assisted && (can('business_manage') || can('accounting_view')),
  },
  {
    screen: 'management',
    title: 'ops.moduleSettings',
    detail: 'modules',
    icon: 'receipt-text',
    allowed: ({ can, assisted }, { accounting }) => accounting !== true && !assisted && can('business_manage'),
  },
  {
    screen: 'staff',
    title: 'st.title',
    detail: 'staff',
    icon: 'users-round',
    // The payroll right counts only while its module is on; managing members or shifts opens the
    // tool without it.
    allowed: ({ can, assisted }, { payroll }) =>
      !assisted && (can('members_manage') || can('shifts_manage') || (payroll === true && can('payroll_view'))),
  },
  { screen: 'ownMap', title: 'tolvar.scope.ownPoints', detail: 'map', icon: 'map-pin', allowed: ({ can }) => can('points_view') },
];

/** The tools that a member's rights and the modules of the business open. */
export const toolsOf = (context: OperationsContext): readonly Tool[] =>
  tools.filter(tool => tool.allowed(access(context), context.modules));

/** Whether a member has anything to scan for. */
export const canScan = ({ can }: Pick<Access, 'can'>): boolean => Object.values(scanModePermissions).some(can);

/** Works under somebody else's rules: sees the own rights in place of the business's profile. */
export const isRestricted = (context: OperationsContext): boolean =>
  context.membership_role !== 'OWNER' && !access(context).can('members_manage');
