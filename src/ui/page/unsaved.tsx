import { copy } from '../../base/texts';
import { Button } from '../controls/Button';
import { Notice } from '../controls/Notice';
import type { useDraft } from '../hooks/useDraft';
import { useLanguage } from '../words/language';

type Draft = Pick<ReturnType<typeof useDraft<{ revision: number }>>, 'edited' | 'seen' | 'rebase'>;
const say = copy({
  changed: [
    'This has been changed meanwhile. Your edits are kept; check the latest data before saving them.',
    'Эти данные тем временем изменились. Ваши правки на месте; прежде чем сохранять их, проверьте последние данные.',
    'Ин маълумот дар ин миён тағйир ёфт. Таҳрирҳои шумо боқӣ мондаанд; пеш аз сабти онҳо маълумоти охиринро санҷед.',
    'Estos datos cambiaron mientras tanto. Tus cambios se conservan; revisa los últimos datos antes de guardarlos.',
    'Bu orada ma’lumotlar o‘zgardi. Tahrirlaringiz joyida; ularni saqlashdan oldin so‘nggi ma’lumotlarni tekshiring.',
  ],
  merge: [
    'Keep my edits over the latest data',
    'Оставить мои правки поверх новых данных',
    'Таҳрирҳои маро болои маълумоти нав нигоҳ доштан',
    'Mantener mis cambios sobre los últimos datos',
    'Yangi ma’lumotlarda mening tahrirlarimni qoldirish',
  ],
});

type Props = {
  draft: Draft;
  /** The revision of the record as it is now. */
  revision: number;
  disabled: boolean;
  /** What is told of it, and what the button says, where the record has a name of its own. */
  words?: readonly [changed: string, merge: string];
};

export const isOvertaken = ({ edited, seen }: Omit<Draft, 'rebase'>, revision: number): boolean => edited && seen.revision !== revision;

/** Somebody else has saved something since this was typed: nothing is sent before the person has taken that in. */
export function Overtaken({ draft, revision, disabled, words }: Props) {
  const { language } = useLanguage();
  if (!isOvertaken(draft, revision)) return null;
  const [changed, merge] = words ?? [say(language, 'changed'), say(language, 'merge')];
  return (
    <>
      <Notice text={changed} />
      <Button secondary title={merge} disabled={disabled} onPress={draft.rebase} />
    </>
  );
}

/** Drops what is typed. */
export function Discard({ draft, disabled }: { draft: Pick<ReturnType<typeof useDraft>, 'edited' | 'reset'>; disabled: boolean }) {
  const { t } = useLanguage();
  return draft.edited && <Button secondary title={t('tolvar.store.discard')} disabled={disabled} onPress={draft.reset} />;
}
