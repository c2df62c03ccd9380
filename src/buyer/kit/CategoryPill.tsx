/*
 * Draws a pill button whose title is both its visible text and its label. It keeps no state: the
 * parent owns the selection, and a press only calls back.
 */
import { Press } from '../../ui/controls/Press';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { bs } from './styles';

type Props = { title: string; selected: boolean; disabled?: boolean; onPress: () => void };

export const BuyerCategoryPill = ({ title, selected, disabled = false, onPress }: Props) => (
  <Press
    label={title}
    aria-selected={selected}
    disabled={disabled}
    onPress={onPress}
    style={[bs.pill, selected && bs.pillSelected]}
    whenDisabled={{ opacity: 0.4 }}
  >
    <ZunaText style={[bs.pillText, selected && bs.pillSelectedText]}>{title}</ZunaText>
  </Press>
);
