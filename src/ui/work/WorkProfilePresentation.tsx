/*
 * Lays out a worker's profile: their admission, their income, rows on reserve, cash and
 * subscription, and security where it can be opened. It loads and keeps nothing; the only figures
 * come from the fee of the task it is given. The button for more income stands in a
 * WorkPrimaryAction, so a WorkPage around it can draw it at the foot.
 */
import { StyleSheet, View } from 'react-native';
import { identity } from '../../base/ids';
import { Button } from '../controls/Button';
import { WorkPrimaryAction } from '../page/WorkPrimaryAction';
import { ZunaText } from '../tokens/ZunaText';
import { formatCurrencyAmount } from '../words/money';
import { workPresentationText as say } from '../words/workProfile';
import { WorkListRow } from './rows';
import { wp } from './styles';

/**
 * Each level may be missing or null, so a task known only in part can still be shown.
 */
type Task = {
  readonly id?: string;
  readonly revision?: number;
  readonly physical?: {
    readonly fee?: { readonly fee?: string | number | null; readonly currency?: string | null } | null;
  } | null;
};

type Props = {
  language: string;
  /** The task whose money is shown. */
  task?: Task;
  onIncome: () => void;
  /**
   * Serves the admission row and the three rows of standing. Without it they are still drawn.
   */
  onSettings?: () => void;
  /**
   * Without it the security row is left out, unlike the rows of onSettings.
   */
  onSecurity?: () => void;
  disabled?: boolean;
};

/**
 * An icon, then the keys of title and detail. The title key is the React key too, so it must not
 * repeat.
 */
const standing = [
  ['shield-check', 'reserve', 'reserveHelp'],
  ['wallet', 'cash', 'cashHelp'],
  ['calendar-days', 'subscription', 'subscriptionHelp'],
] as const;

/** Where a courier or a market runner stands in their work. */
export function WorkProfilePresentation({ language, task, onIncome, onSettings, onSecurity, disabled = false }: Props) {
  // The outer fee is a record with its currency, the inner one the amount itself.
  const fee = task?.physical?.fee;
  // The second value depends on the record, not on the amount in it: a record whose amount is null
  // still reads "pending", and "unknown" is for no record at all. The names are React keys as
  // well, so they must differ in every language.
  const money = [
    [say(language, 'earned'), formatCurrencyAmount(fee?.fee, fee?.currency, { language })],
    [say(language, 'money'), say(language, fee ? 'pending' : 'unknown')],
  ] as const;
  return (
    <>
      <WorkListRow
        icon="user-round"
        title={say(language, 'working')}
        detail={say(language, 'admission')}
        disabled={disabled}
        onPress={onSettings}
      />
      <ZunaText role="heading" style={wp.section}>
        {say(language, 'income')}
      </ZunaText>
      {money.map(([name, value]) => (
        <View key={name} style={wp.value}>
          <ZunaText style={wp.detail}>{name}</ZunaText>
          <ZunaText style={[wp.rowTitle, styles.value]}>{value}</ZunaText>
        </View>
      ))}
      {standing.map(([icon, title, detail]) => (
        <WorkListRow
          key={title}
          icon={icon}
          title={say(language, title)}
          detail={say(language, detail)}
          disabled={disabled}
          onPress={onSettings}
        />
      ))}
      {onSecurity && (
        <WorkListRow
          icon="lock-keyhole"
          title={say(language, 'security')}
          detail={say(language, 'securityHelp')}
          disabled={disabled}
          onPress={onSecurity}
        />
      )}
      <WorkPrimaryAction intent={identity('income', task?.id, task?.revision)}>
        <Button title={say(language, 'moreIncome')} disabled={disabled} onPress={onIncome} />
      </WorkPrimaryAction>
    </>
  );
}

/**
 * The automatic margin pushes the value to the far end of its row.
 */
const styles = StyleSheet.create({ value: { marginLeft: 'auto', textAlign: 'right' } });
