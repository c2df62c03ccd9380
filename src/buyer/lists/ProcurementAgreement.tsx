/*
 * Shows the terms of a purchase in a card and, where onConsent is given, a toggle to agree to
 * them. The consent itself is held by the caller, who passes it in and is told of changes.
 * Blockers in the projection bring up a problem notice and switch the toggle off.
 */
import { spoken } from '../../base/texts';
import { deviceTimeZone } from '../../platform/clock';
import type { ProcurementProjection, ProcurementTerms } from '../../runtime/records/baskets';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Toggle } from '../../ui/controls/Toggle';
import { Value } from '../../ui/controls/Value';
import { businessDate } from '../../ui/words/dates';
import { buyerAmount } from '../../ui/words/money';
import { procurementCopy } from '../words';

type Props = {
  language: string;
  /** Terms to agree to. */
  projection?: ProcurementProjection | null | undefined;
  /** Those that were agreed to. */
  accepted?: ProcurementTerms | null | undefined;
  consent?: boolean;
  /** Without it, the terms are only shown. */
  onConsent?: (given: boolean) => void;
  disabled?: boolean;
};

/** How the goods of a list are to be, and what they may cost. */
export function ProcurementAgreement({ language, projection, accepted, consent = false, onConsent, disabled = false }: Props) {
  // Accepted terms win over projected ones, so an agreement keeps showing what was agreed to even
  // if both are passed. With neither, there is no card at all.
  const terms = accepted ?? projection?.terms;
  if (!terms) return null;
  const say = spoken(procurementCopy, language);
  // Missing preferences become an empty object, so their rows are simply left out. The window
  // hinges on delivery_from alone, in line with SaveList, which lets both times through or none.
  const { quality, packaging, delivery_from, delivery_until } = terms.preferences ?? {};
  const zone = deviceTimeZone();
  // No projection, no blockers and an empty list of them all count as not blocked.
  const isBlocked = Boolean(projection?.blockers?.length);
  return (
    <Card title={say('title')}>
      <Value userText title={say('budget')} value={buyerAmount(terms.goods_budget, terms.currency, language)} />
      {quality && <Value userText title={say('quality')} value={quality} />}
      {packaging && <Value userText title={say('packaging')} value={packaging} />}
      {terms.receipt_method !== 'BUYER_PICKUP' && delivery_from && (
        <>
          <Value userText title={say('window')} value={`${businessDate(delivery_from, language, zone)} — ${businessDate(delivery_until, language, zone)}`} />
          <Notice text={say('windowHelp')} />
        </>
      )}
      {(['servicesApart', 'ownName', 'substitutions', 'payer'] as const).map(each => (
        <Notice key={each} text={say(each)} />
      ))}
      {isBlocked && <Notice tone="problem" text={say('refresh')} />}
      {onConsent && <Toggle title={say('accept')} value={consent} onChange={onConsent} disabled={disabled || isBlocked} />}
    </Card>
  );
}
