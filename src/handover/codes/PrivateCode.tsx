import { useEffect, useEffectEvent } from 'react';
import { Image, StyleSheet } from 'react-native';
import { deadline } from '../../base/deadline';
import { identity } from '../../base/ids';
import { deviceTimeZone, monotonicNow } from '../../platform/clock';
import type { TolvarAPI } from '../../runtime/api';
import type { PrivateCode, PurposeChallenge } from '../../runtime/records/handoff';
import { Button } from '../../ui/controls/Button';
import { Value } from '../../ui/controls/Value';
import { Window } from '../../ui/controls/Window';
import { useForeground } from '../../ui/hooks/useForeground';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useOwner } from '../../ui/hooks/useOwner';
import { colors } from '../../ui/tokens/colors';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { useLanguage } from '../../ui/words/language';
import { handoffText, sellerPickupText } from './texts';

type OnView = { readonly asked?: symbol; readonly code?: PrivateCode; readonly end?: number; readonly failure?: unknown };

type Limits = {
  /** The questions to which codes are shown. */
  readonly answers: readonly (PurposeChallenge | null | undefined)[];
  /** The server's time, where an answer told it. Without it, a code counts from its arrival. */
  readonly now?: (() => number) | undefined;
  readonly longest?: number;
  /** There is none to show. It may have run out: then things are read again, and another can be made. */
  readonly onMissing: () => void;
};

/**
 * A private code of this person on view: for half a minute unless told otherwise, and never longer than it is good for,
 * than the question that it answers, than the app is in front and than nothing else is done.
 */
export function usePrivateCode(key: string, { answers, now, longest = 30_000, onMissing }: Limits) {
  const { api } = useOwner();
  const questions = answers.map(challenge => [challenge?.challenge_id, challenge?.state]);
  const [{ code, end, failure }, hold] = useKeyed<OnView>(identity(key, questions, useForeground()), {});
  const hide = () => hold({});
  const drop = useEffectEvent(hide);
  useEffect(() => (end === undefined ? undefined : deadline(monotonicNow, end - monotonicNow(), () => drop())), [end]);
  return {
    code,
    /** Why it can't be shown. */
    failure,
    hide,
    show(ask: (api: TolvarAPI) => Promise<{ readonly showing_party_secret: PrivateCode }>): void {
      const asked = Symbol();
      // Whoever has hidden the code, or asked anew, no longer waits for it.
      const answer = (next: OnView) => hold(latest => (latest.asked === asked ? next : latest));
      hold({ asked });
      ask(api).then(
        ({ showing_party_secret: code }) =>
          answer({ code, end: monotonicNow() + Math.min(longest, now ? Date.parse(code.deadline) - now() : longest) }),
        reason => {
          answer({ failure: reason });
          onMissing();
        },
      );
    },
  };
}

type Props = { value: PrivateCode | undefined; onClose: () => void };

/** Shows the other person a code, as digits and as an image to scan. */
export function PrivateCodeWindow({ value, onClose }: Props) {
  const { language } = useLanguage();
  if (!value) return null;
  const { code, qr_content_base64: image, purpose, deadline: end } = value;
  const scan = purpose === 'PICKUP_AUTHORIZATION' ? sellerPickupText(language, 'scanPickup') : handoffText(language, 'scan');
  return (
    <Window title={handoffText(language, 'code')} onClose={onClose}>
      <ZunaText selectable aria-label={`${handoffText(language, 'code')} ${code}`} style={styles.digits}>
        {code}
      </ZunaText>
      {image && <Image source={{ uri: `data:image/png;base64,${image}` }} aria-label={scan} style={styles.image} />}
      <Value date timeZone={deviceTimeZone()} title={handoffText(language, 'deadline')} value={end} />
      <Button secondary title={handoffText(language, 'hide')} onPress={onClose} />
    </Window>
  );
}

const styles = StyleSheet.create({
  digits: { fontSize: 34, lineHeight: 48, letterSpacing: 5, fontWeight: '700', textAlign: 'center' },
  image: { width: 240, height: 240, alignSelf: 'center', marginVertical: 16, backgroundColor: colors.surface },
});
