import type { Blocker } from '../../runtime/records';
import { discoveryText } from './discovery';
import { freshnessText } from './freshness';
import { languageFromT, type TextKey, type Translate } from './language';
import { buyerAmount } from './money';
import { isPaymentConfigurationCode, paymentText, recoveryText, usedPhotoCode } from './recovery';
import { shoppingUnit } from './units';

export type { Blocker } from '../../runtime/records';
type Blockers = readonly (Blocker | null | undefined)[];

export type Audience = 'BUYER' | 'SELLER';

/** A code may name a unit after a ":", or an amount as ".12.50-TJS". */
const bare = (code: string): string => code.split(/[:.]/, 1)[0]!;

const distinct = (texts: readonly string[]): string[] => [...new Set(texts)];

/** The codes of all blockers, with those inside them, in the order in which they stand. */
export function blockerCodes(values: Blockers): string[] {
  return values.flatMap(value => {
    if (typeof value === 'string') return [bare(value)];
    return [...(value?.code ? [value.code] : []), ...blockerCodes(value?.detail?.blockers ?? [])];
  });
}

/** The text for a code, if there is one: the marketplace's own, or what to do about goods that are out of date. */
export function blockerText(code: string, t: Translate): string | undefined {
  const key: TextKey = `tolvar.blocker.${code}`;
  const text = t(key);
  return text === key ? freshnessText(languageFromT(t), code) : text;
}

/** The same, with the unit or the amount that the code names where the text has a place for it. */
function told(code: string, t: Translate): string | undefined {
  const language = languageFromT(t);
  const named = code.slice(bare(code).length + 1);
  const [amount, currency] = named.split('-');
  return blockerText(bare(code), t)
    ?.replace('{unit}', () => shoppingUnit(named, language))
    .replace('{amount}', () => buyerAmount(amount, currency, language));
}

function eligibilityMessage(code: string, language: string, audience: Audience, t?: Translate): string {
  if (code === usedPhotoCode) return discoveryText(language, 'photoReuse');
  if (code.includes('PHONE_REQUIRED')) return recoveryText(language, audience === 'SELLER' ? 'verifyPhone' : 'sellerClosed');
  if (code === 'PRODUCT_EXPIRED') return recoveryText(language, 'expired');
  if (code === 'INVENTORY_SOLD_OUT') return recoveryText(language, 'soldOut');
  return paymentText(language, code) ?? (t && blockerText(code, t)) ?? recoveryText(language, 'unmet');
}

/** Why an offer can't be bought. "Not eligible" is said only where no code says more. */
export function eligibilityMessages(values: Blockers, language: string, audience: Audience, t?: Translate): string[] {
  const codes = blockerCodes(values);
  const telling = codes.filter(code => code !== 'OFFER_NOT_ELIGIBLE');
  return distinct((telling.length ? telling : codes).map(code => eligibilityMessage(code, language, audience, t)));
}

const aboutEligibility = /PHONE_REQUIRED|OFFER_NOT_ELIGIBLE|PRODUCT_EXPIRED|INVENTORY_SOLD_OUT|PHOTO_ALREADY_USED/;

type Reader = {
  readonly audience?: Audience;
  readonly language?: string;
  /** The language of the preview for buyers in which the blockers are shown. */
  readonly preview?: string;
};

/** What a screen says about the blockers of an action: one line for each reason. */
export function blockerMessages(values: Blockers, t: Translate, { audience, language, preview }: Reader = {}): string[] {
  const codes = values.flatMap(value =>
    value ? [typeof value === 'string' ? value : value.code || 'RECONCILIATION_REQUIRED'] : [],
  );
  const asked = audience && language;
  if (asked || codes.some(code => isPaymentConfigurationCode(code) || aboutEligibility.test(code))) {
    const reader = audience ?? (preview ? 'BUYER' : 'SELLER');
    return eligibilityMessages(values, language ?? preview ?? languageFromT(t), reader, t);
  }
  return distinct(codes.map(code => told(code, t) ?? t('tolvar.blockerReview')));
}
