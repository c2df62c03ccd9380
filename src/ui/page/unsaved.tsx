import { Button } from '../controls/Button';
import { Notice } from '../controls/Notice';
import type { useDraft } from '../hooks/useDraft';
import { useLanguage } from '../words/language';

type Draft = Pick<ReturnType<typeof useDraft<{ revision: number }>>, 'edited' | 'seen' | 'rebase'>;
type Props = { draft: Draft; /** The revision of the record as it is now. */ revision: number; disabled: boolean };

export const isOvertaken = ({ edited, seen }: Omit<Draft, 'rebase'>, revision: number): boolean => edited && seen.revision !== revision;

/** Somebody else has saved something since this was typed: nothing is sent before the person has taken that in. */
export function Overtaken({ draft, revision, disabled }: Props) {
  const { t } = useLanguage();
  if (!isOvertaken(draft, revision)) return null;
  return (
    <>
      <Notice text={t('tolvar.partner.concurrentEdit')} />
      <Button secondary title={t('tolvar.partner.mergeEdits')} disabled={disabled} onPress={draft.rebase} />
    </>
  );
}

/** Drops what is typed. */
export function Discard({ draft, disabled }: { draft: Pick<ReturnType<typeof useDraft>, 'edited' | 'reset'>; disabled: boolean }) {
  const { t } = useLanguage();
  return draft.edited && <Button secondary title={t('tolvar.store.discard')} disabled={disabled} onPress={draft.reset} />;
}
