import NotoSansBold from '../../../assets/zuna/fonts/NotoSans-Bold.ttf';
import NotoSansMedium from '../../../assets/zuna/fonts/NotoSans-Medium.ttf';
import NotoSansRegular from '../../../assets/zuna/fonts/NotoSans-Regular.ttf';
import NotoSansSemiBold from '../../../assets/zuna/fonts/NotoSans-SemiBold.ttf';
import type { Face } from './font';

/** The file of each face, for the platform's font loader. */
export const zunaFonts: Record<Face, string | number> = {
  NotoSansRegular,
  NotoSansMedium,
  NotoSansSemiBold,
  NotoSansBold,
};
