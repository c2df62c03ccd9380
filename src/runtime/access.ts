import type { OperationsContext } from './records';
import { type At, grants, type Right } from './rights';

type Member = Partial<Pick<OperationsContext, 'permissions' | 'grant_scope' | 'trading_point_id'>>;

/**
 * What a person may do in a business, at the chosen point or else at the one to which they are limited: everything that
 * isn't granted is refused.
 */
export function access({ permissions = [], grant_scope, trading_point_id }: Member, point?: At) {
  const here = point ?? (trading_point_id ? { id: trading_point_id } : undefined);
  // These are the rights that there are now: the server has told so, and the phone's clock can show anything.
  const scope = grant_scope && { ...grant_scope, valid_from: null, valid_until: null };
  const grant = { status: 'ACTIVE', role: 'MEMBER', permissions, grant_scope: scope, trading_point_id } as const;
  const assisted = grant_scope?.mode === 'ASSISTED_ONBOARDING';
  return {
    can: (right: Right) => grants(grant, right, here),
    /** A helper who only prepares drafts, for somebody else to publish. */
    assisted,
    /** Whether a draft of this kind may be prepared. */
    may: (draft: string) => !assisted || grant_scope.actions.includes(draft),
  };
}

export type Access = ReturnType<typeof access>;
