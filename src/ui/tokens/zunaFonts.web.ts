import type { Face } from './font';

/** The page asks for these files too, before the app is there. */
export const zunaFonts: Record<Face, string> = {
  NotoSansRegular: '/fonts/NotoSans-Regular.woff2',
  NotoSansMedium: '/fonts/NotoSans-Medium.woff2',
  NotoSansSemiBold: '/fonts/NotoSans-SemiBold.woff2',
  NotoSansBold: '/fonts/NotoSans-Bold.woff2',
};
