import type { OperationsContext } from './records';

/** What a person may do in a business: everything that isn't granted is refused. */
export function access({ permissions = [], grant_scope }: Partial<Pick<OperationsContext, 'permissions' | 'grant_scope'>>) {
  const assisted = grant_scope?.mode === 'ASSISTED_ONBOARDING';
  return {
    can: (permission: string) => permissions.includes(permission),
    /** A helper who only prepares drafts, for somebody else to publish. */
    assisted,
    /** Whether a draft of this kind may be prepared. */
    may: (draft: string) => !assisted || grant_scope.actions.includes(draft),
  };
}

export type Access = ReturnType<typeof access>;
