/** The brand's faces; which file each comes from is told in zunaFonts. */
export type Face = 'NotoSansRegular' | 'NotoSansMedium' | 'NotoSansSemiBold' | 'NotoSansBold';

/** The face that carries a weight: the texts never ask the system to make a bold of its own. */
export function zunaFont(weight: string | number = 400): Face {
  const value = weight === 'bold' ? 700 : Number(weight);
  if (value >= 700) return 'NotoSansBold';
  if (value >= 600) return 'NotoSansSemiBold';
  return value >= 500 ? 'NotoSansMedium' : 'NotoSansRegular';
}
