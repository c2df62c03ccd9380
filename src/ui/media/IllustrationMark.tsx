/*
 * Draws the mark in one of three ways, depending on where it stands. Outside a buyers' preview it
 * is a notice with the full help text. Inside one it is a small icon or a short name that opens
 * the help as an alert, or a mere picture of the same when it already stands in something
 * pressable.
 */
import { use } from 'react';
import { StyleSheet, View } from 'react-native';
import { showAlert } from '../../platform/alert';
import { Notice } from '../controls/Notice';
import { Press, PressContext } from '../controls/Press';
import { BuyerShoppingContext } from '../look/preview';
import { colors } from '../tokens/colors';
import { ZunaIcon } from '../tokens/ZunaIcon';
import { ZunaText } from '../tokens/ZunaText';
import { useLanguage } from '../words/language';
import { shoppingCopy } from '../words/shoppingCopy';

/** Says that a photo only illustrates an offer. */
export function IllustrationMark({ compact, target }: { compact?: boolean; target?: boolean }) {
  const { t } = useLanguage();
  const preview = use(BuyerShoppingContext);
  const inPress = use(PressContext);
  const help = t('tolvar.store.supplementalHelp');
  if (!preview) return <Notice text={help} />;
  const name = shoppingCopy(preview, 'presentationPhoto');
  // `target` counts only together with `compact`.
  const style = compact ? [styles.corner, target && styles.target] : styles.words;
  const mark = compact ? (
    <View style={styles.disc}>
      <ZunaIcon name="circle-help" size={16} />
    </View>
  ) : (
    <ZunaText style={styles.text}>{name}</ZunaText>
  );
  // A press inside a press would compete for the same touch, so here the outer one keeps it and no
  // alert opens.
  if (inPress) return <View style={style}>{mark}</View>;
  return (
    <Press
      label={name}
      accessibilityHint={help}
      hitSlop={compact && !target ? 11 : 0}
      onPress={() => showAlert(name, help)}
      style={style}
    >
      {mark}
    </Press>
  );
}

/**
 * The disc is 22 wide; the `hitSlop` of 11 on each side makes 22 + 11 + 11 = 44 to touch. With
 * `target` the box itself measures 44 and needs no slop.
 */
const styles = StyleSheet.create({
  corner: { position: 'absolute', right: 0, bottom: 0 },
  target: { width: 44, height: 44, alignItems: 'flex-end', justifyContent: 'flex-end' },
  disc: {
    width: 22,
    height: 22,
    borderRadius: 11,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.surface,
  },
  words: { minHeight: 28, justifyContent: 'center' },
  text: { fontSize: 12, lineHeight: 17, color: colors.muted },
});
