/*
 * Draws the list row that opens the work of one role. The role's code picks a name and an icon
 * from a fixed table, and up to two facts follow below the subtitle. While the row is disabled,
 * its end shows a muted lock instead of an arrow.
 */
import { View } from 'react-native';
import { ListRow } from '../controls/ListRow';
import { colors } from '../tokens/colors';
import { ZunaIcon } from '../tokens/ZunaIcon';
import type { IconName } from '../tokens/zunaIcons';
import { ZunaText } from '../tokens/ZunaText';
import { workLabel } from '../words/workLabel';
import { type WorkKey, workText } from '../words/workText';
import { w } from './styles';

/**
 * In a Map an unlisted code finds nothing, even one like "constructor", which a plain object would
 * inherit.
 */
const roles = new Map<string, { name: WorkKey; icon: IconName }>([
  ['TAXI', { name: 'taxi', icon: 'lock-keyhole' }],
  ['COURIER', { name: 'courier', icon: 'truck' }],
  ['KARVO', { name: 'karvo', icon: 'shopping-basket' }],
]);
/**
 * An unlisted role borrows the name of KARVO but not its icon.
 */
const otherRole = { name: 'karvo', icon: 'clipboard-check' } as const;

type Props = {
  role: string;
  language: string;
  subtitle: string;
  disabled?: boolean;
  onPress: () => void;
  /** What the person works on now. */
  current?: string | null;
  /** How much the person still owes to others. */
  obligations?: number;
};

/** Leads to the work of one role. */
export function WorkRoleTile({ role, language, subtitle, disabled = false, onPress, current, obligations = -1 }: Props) {
  const { name, icon } = roles.get(role) ?? otherRole;
  // Each entry is a text or false, and false is skipped when drawn. The default of -1 stands for
  // no number given: it fails the test, while 0 is shown. Fractions and NaN drop out too, as does
  // an empty current.
  const facts = [
    Boolean(current) && `${workText(language, 'current')} · ${workLabel(current, language)}`,
    Number.isInteger(obligations) && obligations >= 0 && `${workText(language, 'obligations')} · ${obligations}`,
  ];
  return (
    <ListRow
      title={workText(language, name)}
      detail={subtitle}
      disabled={disabled}
      onPress={onPress}
      look={look}
      lead={
        <View style={w.roleIcon}>
          <ZunaIcon name={icon} size={25} />
        </View>
      }
      end={<ZunaIcon name={disabled ? 'lock-keyhole' : 'arrow-right'} size={22} color={disabled ? colors.muted : colors.text} />}
    >
      {facts.map(fact => fact && <ZunaText key={fact} style={w.secondary}>{fact}</ZunaText>)}
    </ListRow>
  );
}

const tile = { borderWidth: 0, borderBottomWidth: 1, borderRadius: 0, paddingHorizontal: 0, backgroundColor: colors.canvas };
/**
 * tile comes after w.roleCard, so its values win and the card becomes a flat row with a line
 * below. Standing outside the component, the object is the same at each render.
 */
const look = { row: [w.roleCard, tile], title: w.roleTitle, detail: w.secondary };
