import { ActivityIndicator, StyleSheet } from 'react-native';
import { SafeAreaView } from '../platform/safeArea';
import { useLater } from '../ui/hooks/useLater';
import { zunaColors } from '../ui/tokens/colors';
import { useLanguage } from '../ui/words/language';
import { presentationText } from '../ui/words/presentation';

/** Nothing can be drawn yet. It has no ground of its own: in the browser, the page's first words still show through. */
export function Waiting() {
  const { language } = useLanguage();
  const slow = useLater();
  return (
    <SafeAreaView style={styles.page}>
      {slow && <ActivityIndicator color={zunaColors.text} aria-label={presentationText(language, 'loadingPresentation')} />}
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
