import { Children, isValidElement, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

type Props = {
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
  contentContainerStyle?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
};

/** Actions side by side, on as many lines as it takes to show them all. */
export const VisibleActions = ({ children, style, contentContainerStyle, accessibilityLabel }: Props) => (
  <View aria-label={accessibilityLabel} style={[style, contentContainerStyle, styles.row]}>
    {Children.toArray(children).map((child, index) => (
      <View key={isValidElement(child) ? child.key : index} style={styles.action}>
        {child}
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 8,
    maxWidth: '100%',
    flexGrow: 0,
    flexShrink: 1,
  },
  action: { flexShrink: 1, minWidth: 0, maxWidth: '100%' },
});
