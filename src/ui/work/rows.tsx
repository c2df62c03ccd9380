/*
 * Lays out the work look's list rows and information panels from the same few props: an icon, a
 * title, a detail and children. The row hands its layout to `ListRow` and fills the slots at its
 * start and end, while the panel draws everything itself.
 */
import type { PropsWithChildren, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { ListRow } from '../controls/ListRow';
import { colors } from '../tokens/colors';
import { ZunaIcon } from '../tokens/ZunaIcon';
import type { IconName } from '../tokens/zunaIcons';
import { ZunaText } from '../tokens/ZunaText';
import { wp } from './styles';

type Told = PropsWithChildren<{ icon?: IconName; title: string; detail?: string }>;
type RowProps = Told & { /** In place of the icon. */ media?: ReactNode; onPress?: () => void; disabled?: boolean };

/**
 * `media` wins over `icon` whenever both are given. The chevron at the end appears only with
 * `onPress`, so a row that leads nowhere does not look as if it did.
 */
export const WorkListRow = ({ icon = 'chevron-right', media, onPress, ...row }: RowProps) => (
  <ListRow
    {...row}
    onPress={onPress}
    look={look}
    lead={
      media ? (
        <View style={styles.media}>{media}</View>
      ) : (
        <View style={wp.rowIcon}>
          <ZunaIcon name={icon} size={23} />
        </View>
      )
    }
    end={onPress && <ZunaIcon name="chevron-right" size={20} color={colors.muted} />}
  />
);

/** Something to know; with `accent`, something that matters now. */
export const WorkInfoPanel = ({ icon = 'shield-check', title, detail, accent, children }: Told & { accent?: boolean }) => (
  <View style={[wp.panel, accent && wp.accent]}>
    <ZunaIcon name={icon} size={23} />
    <View style={styles.texts}>
      <ZunaText style={wp.rowTitle}>{title}</ZunaText>
      {detail && <ZunaText style={wp.detail}>{detail}</ZunaText>}
      {children}
    </View>
  </View>
);

/**
 * These constants stand below the components that use them, which works because they are read only
 * on rendering, after the module has loaded.
 */
const look = { row: wp.row, title: wp.rowTitle, detail: wp.detail };
const styles = StyleSheet.create({ media: { width: 64 }, texts: { flex: 1, gap: 2 } });
