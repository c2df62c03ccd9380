import { Fragment, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { identity } from '../../base/ids';
import { textIn, type Texts } from '../../base/texts';
import { isForeground } from '../../platform/foreground';
import { failureMessage, isUnclear, unclearFailure } from '../../runtime/failure';
import type { PendingIntent } from '../../runtime/intent';
import { unsettled } from '../../runtime/families';
import { giveUpAvailable, isKept } from '../../runtime/originals';
import { Button } from '../controls/Button';
import { Notice } from '../controls/Notice';
import { RecoveryCard, type RecoveryIssue } from '../controls/RecoveryCard';
import { VisibleActions } from '../controls/VisibleActions';
import { useOwnedMutation } from '../hooks/useOwnedMutation';
import { MainActionContext } from '../look/visual';
import { s } from '../tokens/styles';
import { ZunaText } from '../tokens/ZunaText';
import type { Translate } from '../words/language';
import { absentOriginalText } from '../words/recovery';
import { writeName } from '../words/writes';
import { codeOf, ErrorCard } from './ErrorCard';
import { Appearing } from './Viewport';

/** What went wrong on a page, and the way out of it. */
export type PageState = {
  t: Translate;
  /** The code of a failure, perhaps with a detail after ":", or the failure itself. */
  error?: unknown;
  /** What the page itself says of the error. */
  trouble?: ReactNode;
  /** The error answers a press, from wherever on the page: it comes into sight. */
  refused?: boolean;
  /** Why the page could not be read: stands in place of the error. */
  recovery?: RecoveryIssue;
  /** When what couldn't be read again was last read well: told while the line or the server is gone. */
  lastReadAt?: number | undefined;
  /** A write whose outcome isn't known. */
  pending?: unknown;
  /** That write itself, where it could be read. */
  write?: Pick<PendingIntent, 'path'> | undefined;
  /** A write that is still on its way: no other is admitted meanwhile. */
  sending?: boolean;
  /** Asks what became of that write. */
  onReconcile?: () => void;
  /** Sends that write again, with the same key. */
  onRetryOriginal?: () => void;
  /** Stops waiting for that write. */
  onGiveUp?: () => void;
  /** What the page itself says of that write as long as it can be looked up, with the way to do so. */
  lost?: ReactNode;
};

type Props = PageState & { language: string; busy: boolean; inactive: boolean; page: string };

export const onItsWay: Texts = [
  'Your last action is still being sent.',
  'Ваше последнее действие ещё отправляется.',
  'Амали охирини шумо ҳоло фиристода мешавад.',
  'Tu última acción todavía se está enviando.',
  'Oxirgi amalingiz hali yuborilmoqda.',
];

export const retryOriginal: Texts = [
  'Retry original command',
  'Повторить исходную команду',
  'Такрори фармони аслӣ',
  'Reintentar el comando original',
  'Asl buyruqni qayta yuborish',
];

const giveUp: Texts = ['Stop waiting', 'Больше не ждать', 'Дигар интизор нашудан', 'Dejar de esperar', 'Kutishni to‘xtatish'];

const outcomeLost: Texts = [
  'It can no longer be found out whether this action took effect. You can stop waiting: that doesn’t cancel the action. Before you repeat it, see for yourself what came of it.',
  'Уже не узнать, выполнено ли это действие. Можно больше не ждать: действие это не отменит. Прежде чем повторять его, проверьте сами, что получилось.',
  'Дигар маълум намешавад, ки ин амал иҷро шуд ё не. Метавонед дигар интизор нашавед: ин амалро бекор намекунад. Пеш аз такрор худатон санҷед, ки натиҷа чӣ шуд.',
  'Ya no se puede saber si esta acción se realizó. Puedes dejar de esperar: eso no la cancela. Antes de repetirla, comprueba qué pasó.',
  'Bu amal bajarilgan-bajarilmaganini endi bilib bo‘lmaydi. Kutishni to‘xtatishingiz mumkin: bu amalni bekor qilmaydi. Takrorlashdan oldin natijasini o‘zingiz tekshiring.',
];

/** Whether the server may never have got the original. On any page its person can have it sent again. */
export const mayRetry = (error: unknown): boolean =>
  /_ORIGINAL_\w*(UNRESOLVED|RETRY_AVAILABLE)$/.test(typeof error === 'string' ? error : (failureMessage(error) ?? ''));

/** Whether a failure says no more than that it still isn't known what became of a write. */
const isNoNews = (error: unknown): boolean => mayRetry(error) || failureMessage(error) === unsettled;

export function PageNotices(state: Props) {
  const { t, language, busy, inactive, page, error, refused, lastReadAt, onReconcile, onRetryOriginal, onGiveUp } = state;
  const isOld = lastReadAt !== undefined && !refused && (error === unclearFailure || isUnclear(error));
  const recovery: RecoveryIssue | undefined = state.recovery ?? (isOld ? { kind: 'connection' } : undefined);
  const pending = Boolean(state.pending);
  const kept = isKept(error);
  const { run } = useOwnedMutation(identity(page));
  const still = busy || inactive;
  const canGiveUp = pending && (kept || codeOf(error) === giveUpAvailable) && onGiveUp !== undefined;
  const lost = !canGiveUp && state.lost;
  const canCheck = pending && onReconcile !== undefined && !lost;
  const canRetry = pending && !kept && mayRetry(error) && onRetryOriginal !== undefined && !still;
  // That an answer was lost says nothing of what it was about: whoever reads both takes their action for failed.
  const isAbout = pending && ((refused && isUnclear(error)) || isNoNews(error));
  const isTold = Boolean(error) && !recovery && !canGiveUp && !isAbout;
  const trouble = isTold && (state.trouble ?? <ErrorCard error={error} />);
  const Place = refused ? Appearing : Fragment;
  const retry = () => isForeground() && run(() => onRetryOriginal?.());
  return (
    <>
      {recovery && <RecoveryCard issue={recovery} language={language} lastReadAt={lastReadAt} />}
      {(pending || isTold) && (
        // What happened and the way out of it come into sight together.
        <Place>
          <View style={styles.piece}>
            {!refused && trouble}
            {pending && state.write && <ZunaText style={s.heading}>{writeName(state.write, undefined, language)}</ZunaText>}
            {(canCheck || canRetry || canGiveUp) && (
              // Nothing else can be done before: whatever stands at the foot waits.
              <MainActionContext value={false}>
                <VisibleActions>
                  {canCheck && <Button secondary={canRetry} title={t('tolvar.reconcile')} disabled={still} onPress={onReconcile} />}
                  {canRetry && <Button literal title={textIn(retryOriginal, language)} onPress={retry} />}
                  {canGiveUp && <Button literal secondary title={kept ? absentOriginalText(language) : textIn(giveUp, language)} disabled={still} onPress={onGiveUp} />}
                </VisibleActions>
              </MainActionContext>
            )}
            {refused && trouble}
            {pending && lost && <MainActionContext value={false}>{lost}</MainActionContext>}
            {pending && !lost && <Notice tone="problem" text={canGiveUp && !kept ? textIn(outcomeLost, language) : t('tolvar.unknownResult')} />}
          </View>
        </Place>
      )}
      {state.sending && !busy && <Notice text={textIn(onItsWay, language)} />}
    </>
  );
}

const styles = StyleSheet.create({ piece: { gap: 8 } });
