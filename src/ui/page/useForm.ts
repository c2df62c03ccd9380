import { useKeyed } from '../hooks/useKeyed';
import { useDraft } from './useDraft';
import type { Whose } from './useUnfinished';

const closed = {};

/**
 * A form that is opened about something, as `thingOf` names it. "Back" only hides it: whoever opens it about the same
 * again finds what they had typed. Once it is sent or cancelled, it begins anew. `latest` gives it over the records as
 * they are now.
 */
export function useForm<Values extends object>(
  whose: Whose,
  scope: string,
  thingOf: (form: Values) => string,
  latest = (form: Values): Values => form,
) {
  const [opened, open] = useKeyed<Values | undefined>(scope, undefined);
  const draft = useDraft<Values>(whose, opened ? thingOf(opened) : 'closed', opened ? latest(opened) : (closed as Values));
  const hide = () => open(undefined);
  return {
    ...draft,
    /** Nothing while it is closed. */
    form: opened && draft.values,
    open,
    hide,
    /** It is sent, or cancelled. */
    end() {
      draft.reset();
      hide();
    },
  };
}
