/*
 * Draws a window with the meeting place, some guidance and six cells for a pickup code. It keeps
 * no state: pressing the button calls onShow, and the parent later passes the code, or failed,
 * back in as props. Until a code arrives the cells hold dots.
 */
import { StyleSheet, View } from 'react-native';
import { Button } from '../../ui/controls/Button';
import { Notice } from '../../ui/controls/Notice';
import { Window } from '../../ui/controls/Window';
import { buyerColors as colors } from '../../ui/tokens/colors';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { pickupText } from '../words';
import { codeWindowText } from './texts';

type Props = {
  language: string;
  /** Where the code is shown. */
  place: string | null | undefined;
  /**
   * Undefined until there is a code to show. The whole string is also the label of the row of
   * cells, so a screen reader gets it as one piece.
   */
  code: string | undefined;
  /**
   * Blocks only the button that asks for the code; the window can still be closed.
   */
  disabled: boolean;
  /** There is none to show: it has run out, or couldn't be read. */
  failed: boolean;
  onShow: () => void;
  onClose: () => void;
};

/**
 * Positions in the code, used as React keys too. '123456' puts '1' in the first cell and '6' in
 * the last; '1234' would leave dots in the last two, and a seventh character wouldn't be drawn.
 */
const cells = [0, 1, 2, 3, 4, 5];

/** Shows a buyer's code to the runner before them, once it is asked for. */
export const BuyerPickupCodeWindow = ({ language, place, code, disabled, failed, onShow, onClose }: Props) => (
  <Window
    title={codeWindowText(language, 'title')}
    closeLabel={codeWindowText(language, 'back')}
    onClose={onClose}
    footer={<Button title={codeWindowText(language, 'show')} disabled={disabled} onPress={onShow} />}
  >
    {place && <ZunaText style={styles.muted}>{place}</ZunaText>}
    <ZunaText role="heading" aria-level={2} style={styles.heading}>
      {codeWindowText(language, 'whenYouMeet')}
    </ZunaText>
    <ZunaText style={styles.muted}>{codeWindowText(language, 'ofThisOrder')}</ZunaText>
    <View accessible accessibilityLiveRegion="polite" aria-label={code} style={styles.cells}>
      {cells.map(cell => (
        <View key={cell} style={styles.cell}>
          <ZunaText style={styles.digit}>{code?.[cell] ?? '•'}</ZunaText>
        </View>
      ))}
    </View>
    <ZunaText style={styles.muted}>{codeWindowText(language, 'notInAdvance')}</ZunaText>
    {failed && <Notice tone="problem" text={pickupText(language, 'codeRetry')} />}
  </Window>
);

/**
 * flex: 1 gives the six cells equal shares of the row, whatever its width.
 */
const styles = StyleSheet.create({
  heading: { marginTop: 24, fontSize: 20, lineHeight: 28, fontWeight: '700' },
  muted: { fontSize: 14, lineHeight: 20, color: colors.muted },
  cells: { flexDirection: 'row', gap: 6, marginVertical: 28 },
  cell: {
    flex: 1,
    minHeight: 64,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: 12,
    backgroundColor: colors.surface,
  },
  digit: { fontSize: 30, lineHeight: 42, fontWeight: '700' },
});
