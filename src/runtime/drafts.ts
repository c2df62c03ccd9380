/*
 * Saves, loads and clears drafts on a shelf, with the same three operations for each entry of
 * `forms`. Each operation first asks `owner` who is acting and whether the form belongs to that
 * context, and then waits its turn on the shelf. Because the person may change during that wait,
 * `save` checks the scope again before it writes, and `load` waits under a guard. A draft passes
 * the form's `valid` on the way in and again on the way out.
 */
import { ensure, fail } from '../base/failure';
import { parseObject } from '../base/json';
import type { Presence } from './presence';
import { buyerProfileDraft, workApplicationDraft } from './profileDraft';
import type { RuntimeContext } from './scope';
import type { Shelf } from './shelf';

/** Forms that come back as they were left. */
const forms = {
  buyerProfile: {
    name: 'buyer_profile_draft',
    contexts: ['BUYER'],
    valid: buyerProfileDraft,
    elsewhere: 'BUYER_DRAFT_CONTEXT_REQUIRED',
    invalid: 'BUYER_DRAFT_INVALID',
  },
  businessProfile: {
    name: 'business_profile_draft',
    contexts: ['SELLER'],
    valid: buyerProfileDraft,
    elsewhere: 'BUSINESS_DRAFT_CONTEXT_REQUIRED',
    invalid: 'BUSINESS_DRAFT_INVALID',
  },
  workProfile: {
    name: 'work_profile_draft',
    contexts: ['COURIER', 'KARVO'],
    valid: buyerProfileDraft,
    elsewhere: 'WORK_DRAFT_CONTEXT_REQUIRED',
    invalid: 'WORK_DRAFT_INVALID',
  },
  workApplication: {
    name: 'work_application_draft',
    contexts: ['KARVO'],
    valid: workApplicationDraft,
    elsewhere: 'WORK_APPLICATION_CONTEXT_REQUIRED',
    invalid: 'WORK_APPLICATION_DRAFT_INVALID',
  },
} as const satisfies Record<string, Form<unknown>>;

type Form<Draft> = {
  readonly name: string;
  readonly contexts: readonly RuntimeContext[];
  /** The draft in its plain form, or none. */
  readonly valid: (value: unknown) => Draft | null;
  readonly elsewhere: string;
  readonly invalid: string;
};

/** The names under which a context keeps its drafts. */
export const draftsOf = (context: RuntimeContext): readonly string[] =>
  Object.values<Form<unknown>>(forms).flatMap(({ name, contexts }) => (contexts.includes(context) ? [name] : []));

/** The drafts of one form, kept on this device for one person. */
export function createDrafts(presence: Presence, shelf: Shelf) {
  function drafts<Draft>({ name, contexts, valid, elsewhere, invalid }: Form<Draft>) {
    /** What is typed belongs to whoever acted last, until they sign out: nobody waits for the server to say who they are. */
    const owner = () => {
      const scope = presence.current() ?? fail('TOLVAR_CONTEXT_INACTIVE');
      ensure(contexts.includes(scope.context), elsewhere);
      return scope;
    };
    return {
      async save(value: unknown): Promise<void> {
        const scope = owner();
        const draft = valid(value);
        ensure(draft, invalid);
        // The actor goes into the text so that `load` can compare it with whoever acts then; the
        // version lets `load` pass over text of another shape.
        const text = JSON.stringify({ version: 1, actor: scope.actor, draft });
        await shelf.inTurn(() => {
          // The turn may come after somebody else has begun to act. Without this check the text
          // would still be written under the scope taken before the wait.
          ensure(presence.isSame(scope), 'TOLVAR_AUTH_CHANGED');
          return shelf.set(name, scope, text);
        });
      },

      async load(): Promise<Draft | null> {
        const scope = owner();
        const moment = presence.guard();
        const kept = parseObject((await moment.during(shelf.inTurn(() => shelf.get(name, scope)))) ?? '');
        // Another version, another actor or an absent record gives null, not a failure, and so
        // does a draft that `valid` doesn't accept any more.
        return kept?.['version'] === 1 && kept['actor'] === scope.actor ? valid(kept['draft']) : null;
      },

      async clear(): Promise<void> {
        const scope = owner();
        await shelf.inTurn(() => shelf.remove(name, scope));
      },
    };
  }
  return {
    buyerProfile: drafts(forms.buyerProfile),
    businessProfile: drafts(forms.businessProfile),
    workProfile: drafts(forms.workProfile),
    workApplication: drafts(forms.workApplication),
  };
}
