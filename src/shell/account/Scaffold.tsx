import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View, type ViewProps } from 'react-native';
import { SafeAreaView } from '../../platform/safeArea';
import { useWorkVisual } from '../../ui/look/work';
import { s } from '../../ui/tokens/styles';
import { ZunaBrand } from '../../ui/tokens/ZunaBrand';
import { ZunaText } from '../../ui/tokens/ZunaText';

export { Button as TextAction } from './accessWidgets';

export const Panel = ({ style, children }: Pick<ViewProps, 'style' | 'children'>) => (
  <View style={[style, s.card]}>{children}</View>
);

type Props = { title?: string; scroll?: boolean; /** As the family's buyer app has it. */ buyer?: boolean; children: ReactNode };

/** A page around the passwordless way in, for the apps that give it one of its own. */
export function Scaffold({ title, scroll = true, buyer = false, children }: Props) {
  const work = useWorkVisual();
  const saidAbove = work !== undefined || (buyer && title === 'ZUNA Tolvar');
  const content = (
    <>
      {title && !saidAbove && (
        <ZunaText role="heading" style={s.title}>
          {title}
        </ZunaText>
      )}
      {children}
    </>
  );
  return (
    <SafeAreaView style={s.page}>
      {work && <work.Header title={title ?? 'ZUNA Work'} />}
      {buyer && !work && (
        <View style={styles.brand}>
          <ZunaBrand app="buyer" />
        </View>
      )}
      {scroll ? (
        <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={[s.content, styles.content]}>
          {content}
        </ScrollView>
      ) : (
        <View style={[s.content, styles.content]}>{content}</View>
      )}
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  brand: { paddingHorizontal: 20, paddingTop: 20 },
  content: { flexGrow: 1, gap: 10 },
});
