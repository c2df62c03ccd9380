import NotoSansBold from '../../../assets/zuna/fonts/NotoSans-Bold.woff2';
import NotoSansMedium from '../../../assets/zuna/fonts/NotoSans-Medium.woff2';
import NotoSansRegular from '../../../assets/zuna/fonts/NotoSans-Regular.woff2';
import NotoSansSemiBold from '../../../assets/zuna/fonts/NotoSans-SemiBold.woff2';
import type { Face } from './font';

/** The file of each face, for the platform's font loader. */
export const zunaFonts: Record<Face, string | number> = {
  NotoSansRegular,
  NotoSansMedium,
  NotoSansSemiBold,
  NotoSansBold,
};
