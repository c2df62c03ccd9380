import { View } from 'react-native';
import { s } from '../tokens/styles';
import { ZunaText } from '../tokens/ZunaText';
import { deviceMinute } from '../words/dates';
import { type RecoveryKind, recoveryMessage, recoveryText } from '../words/recovery';
import { Notice } from './Notice';

/** Why a page could not be read. */
export type RecoveryIssue = { readonly kind: RecoveryKind };

type Props = { issue: RecoveryIssue; language: string; /** When the page was last read well. */ lastReadAt?: number | undefined };

/** What a page shows when it could not be read: the next automatic read brings it back. */
export function RecoveryCard({ issue, language, lastReadAt = NaN }: Props) {
  const wasRead = Number.isFinite(lastReadAt);
  const refused = issue.kind === 'auth' || issue.kind === 'privacy';
  return (
    <View aria-live="polite" style={s.card}>
      <Notice tone="problem" text={recoveryMessage(issue.kind, language)} />
      {!refused && <ZunaText style={s.muted}>{recoveryText(language, wasRead ? 'lastKnown' : 'noDetails')}</ZunaText>}
      {!refused && wasRead && (
        <ZunaText style={s.muted}>
          {recoveryText(language, 'lastUpdate')} · {deviceMinute(lastReadAt, language)}
        </ZunaText>
      )}
    </View>
  );
}
