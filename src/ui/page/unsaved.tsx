import { use } from 'react';
import { StyleSheet, View } from 'react-native';
import { copy } from '../../base/texts';
import { Blockers } from '../controls/Blockers';
import { Button } from '../controls/Button';
import { Notice } from '../controls/Notice';
import { b } from '../look/business';
import { ZunaText } from '../tokens/ZunaText';
import { useLanguage } from '../words/language';
import { quantityNumber } from '../words/units';
import { workText } from '../words/workText';
import { type Held, useLeaveGuard } from './leaveGuard';
import type { Draft } from './useDraft';
import { Appearing, FrameScrollContext } from './Viewport';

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
  saved: ['saved now', 'сейчас сохранено', 'ҳоло сабт шудааст', 'guardado ahora', 'hozir saqlangan'],
  seen: ['as you saw it', 'как вы видели', 'чунон ки шумо дидед', 'como lo viste', 'siz ko‘rganingizda'],
  typed: ['yours', 'у вас', 'аз шумо', 'lo tuyo', 'sizniki'],
});

type Fields = Readonly<Record<string, unknown>>;
type Props = {
  draft: Pick<Draft, 'overtaken' | 'seen' | 'values' | 'record' | 'rebase'>;
  disabled: boolean;
  /** What its fields are called. */
  titles?: Readonly<Record<string, string>>;
  /** How a value is told that isn't a text of its own. */
  tell?: (value: unknown, name: string) => string;
  /** What is told of it, and what the button says, where the record has a name of its own. */
  words?: readonly [changed: string, merge: string];
};

const isFraction = /^\d+\.\d+$/;
const differs = (one: unknown, other: unknown) => JSON.stringify(one) !== JSON.stringify(other);

/** What somebody else has saved beside what the person has typed, or has seen where the record says how much is open. */
const contested = ({ seen, values, record }: Props['draft']) => {
  const [before, typed, now] = [seen, values, record] as unknown as [Fields, Fields, Fields];
  return Object.keys({ ...now, ...typed })
    .filter(name => differs(typed[name], now[name]) && (name === 'revision' || differs(typed[name], before[name])))
    .map(name => ({ name, saved: now[name], mine: typed[name], whose: name === 'revision' ? ('seen' as const) : ('typed' as const) }));
};

/** Somebody else has saved something since this was typed: nothing is sent before the person has taken that in. */
export function Overtaken({ draft, disabled, titles = {}, tell, words }: Props) {
  const { language } = useLanguage();
  if (!draft.overtaken) return null;
  const told = (value: unknown, name: string) => {
    if (typeof value === 'boolean') return workText(language, value ? 'yes' : 'no');
    const text = tell ? tell(value, name) : String(value ?? '');
    return (isFraction.test(text) ? quantityNumber(text, language) : text) || '—';
  };
  const [changed, merge] = words ?? [say(language, 'changed'), say(language, 'merge')];
  return (
    <Appearing>
      <Notice tone="problem" text={changed} />
      {contested(draft).map(({ name, saved, mine, whose }) => {
        const title = titles[name];
        return (
          title && (
            <View key={name} style={styles.field}>
              <ZunaText style={b.label}>{title}</ZunaText>
              <ZunaText style={b.strong}>{`${told(saved, name)} (${say(language, 'saved')}) · ${told(mine, name)} (${say(language, whose)})`}</ZunaText>
            </View>
          )
        );
      })}
      <Button secondary title={merge} disabled={disabled} onPress={draft.rebase} />
    </Appearing>
  );
}

const styles = StyleSheet.create({ field: { marginVertical: 6 } });

/** Drops what is typed. */
export function Discard({ draft, disabled }: { draft: Pick<Draft, 'edited' | 'reset'>; disabled: boolean }) {
  const { t } = useLanguage();
  return draft.edited && <Button secondary title={t('tolvar.store.discard')} disabled={disabled} onPress={draft.reset} />;
}

type Unsaved = Omit<Held, 'onHeld'> & { /** Drops what is typed, so that its person can go. */ readonly discard?: (() => void) | undefined };

/** Keeps a person on the page while something would be lost: it says so at the top, and lets them go without what they typed. */
export function Unsaved({ discard, ...held }: Unsaved) {
  const { t, language } = useLanguage();
  const isKept = useLeaveGuard({ ...held, onHeld: use(FrameScrollContext) });
  if (!isKept) return null;
  return (
    <>
      <Blockers values={['SELLER_UNSAVED_LISTING']} t={t} language={language} />
      {discard && <Button secondary title={t('tolvar.store.discard')} disabled={held.waiting} onPress={discard} />}
    </>
  );
}
