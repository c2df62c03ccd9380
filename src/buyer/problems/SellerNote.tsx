import { View } from 'react-native';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { os } from '../kit';
import { turnedDownText } from './texts';

/** What a seller wrote who turned goods down, if anything. */
export const SellerNote = ({ language, note }: { language: string; note: string | null | undefined }) =>
  note && (
    <View>
      <ZunaText style={os.muted}>{turnedDownText(language, 'note')}</ZunaText>
      <ZunaText selectable style={os.body}>
        {note}
      </ZunaText>
    </View>
  );
