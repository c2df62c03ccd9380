/*
 * Hands the text that profileReference makes of the actor to the platform's sharing, and tells of
 * a failure in place. The busy state and the failure notice hang on one key of actor and enabled,
 * so both belong to that actor in that state.
 */
import { identity } from '../base/ids';
import { shareText } from '../platform/share';
import { profileReference } from '../runtime/grant';
import { Button } from '../ui/controls/Button';
import { Notice } from '../ui/controls/Notice';
import { useKeyed } from '../ui/hooks/useKeyed';
import { useOwnedMutation } from '../ui/hooks/useOwnedMutation';
import { useLanguage } from '../ui/words/language';

/** Hands the person's own reference to a business that wants to invite them. It gives nobody any access. */
export function OwnProfileReference({ actor, enabled }: { actor: string; enabled: boolean }) {
  const { t } = useLanguage();
  const key = identity(actor, enabled);
  const reference = profileReference(actor);
  const [failed, fail] = useKeyed(key, false);
  const { busy, run } = useOwnedMutation(key);
  const share = () =>
    run(async () => {
      // An earlier failure goes before the new try, so the notice speaks of the latest one.
      fail(false);
      // The rejection ends here as a local notice, and the run itself still resolves.
      await shareText(reference ?? '').catch(() => fail(true));
    });
  return (
    <>
      <Button secondary title={t('tolvar.business.shareProfile')} disabled={!enabled || !reference || busy} onPress={() => void share()} />
      <Notice text={t('tolvar.business.profileReferenceHelp')} />
      {failed && <Notice tone="problem" text={t('tolvar.business.profileShareFailed')} />}
    </>
  );
}
