/** Kinds of printed codes, as a phone's camera knows them. */
export const codeFormats = ['ean8', 'ean13', 'upc_a', 'upc_e', 'itf14', 'qr', 'code128'] as const;
export type CodeFormat = (typeof codeFormats)[number];

export type SeenCode = { readonly text: string; readonly format: CodeFormat };

/** What the reader of browsers calls the formats of a phone's camera. */
export const readerNames = {
  ean8: 'EAN8',
  ean13: 'EAN13',
  upc_a: 'UPCA',
  upc_e: 'UPCE',
  itf14: 'ITF',
  qr: 'QRCode',
  code128: 'Code128',
} as const satisfies Readonly<Record<CodeFormat, string>>;

/** The eight digits that are printed of a shortened code, from the twelve for which they stand. */
function shortened(whole: string): string {
  const [, system = '', maker = '', product = '', check = ''] = /^(\d)(\d{5})(\d{5})(\d)$/.exec(whole) ?? [];
  const last = product[4] ?? '';
  const six = /^\d\d[012]00/.test(maker)
    ? maker.slice(0, 2) + product.slice(2) + maker[2]
    : maker.endsWith('00')
      ? `${maker.slice(0, 3)}${product.slice(3)}3`
      : maker.endsWith('0')
        ? `${maker.slice(0, 4)}${last}4`
        : maker + last;
  return system + six + check;
}

/** A code as a phone's camera tells it, or none where a phone reads nothing. */
export function asPhonesTell(name: string, text: string): SeenCode | undefined {
  const retail = text.padStart(13, '0');
  if (name === 'UPCE') return { format: 'upc_e', text: text.length === 8 ? text : shortened(retail.slice(1)) };
  if (name === 'UPCA' || (name === 'EAN13' && text.startsWith('0'))) return { format: 'upc_a', text: retail.slice(1) };
  if (name === 'ITF' && text.length !== 14) return undefined;
  const [format] = Object.entries(readerNames).find(([, known]) => known === name) ?? [];
  return format ? { format: format as CodeFormat, text } : undefined;
}
