/*
 * Shows the last step of a delivery, in one of two layouts that share the state from
 * useFinalReceipt. A buyer asks for a code and, unless a third party receives the goods, can look
 * at it here; a courier enters the code. The courier gets the page of panels when useWorkVisual
 * returns a visual, and otherwise the same plain card as the buyer. The code entry is built once
 * and handed down as children, and the layout decides whether it appears. A confirmation_id on the
 * receipt ends these steps in both layouts and puts the outcome in their place.
 */
import type { ReactNode } from 'react';
import { deviceTimeZone } from '../../platform/clock';
import type { TolvarAPI } from '../../runtime/api';
import type { FinalReceipt } from '../../runtime/records/handoff';
import { DetailDisclosure } from '../../ui/business/BusinessDetails';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { useWorkVisual, type WorkVisual } from '../../ui/look/work';
import { useLanguage } from '../../ui/words/language';
import { type Answer, checkCode, type ReadCode } from '../codes/handoffCode';
import { PrivateCodeWindow } from '../codes/PrivateCode';
import { PurposeCodeEntry } from '../codes/PurposeCodeEntry';
import { handoffExtraText, handoffText } from '../codes/texts';
import { type HandoffDesk, run } from '../desk';
import { Unready } from '../Unready';
import { RecipientsCode } from './RecipientsCode';
import { type Receipt, type ReceiptAtHand, useFinalReceipt } from './useFinalReceipt';

/**
 * The code is bound first and the API comes later, when run carries out the attempt.
 */
type Verify = (code: ReadCode) => (api: TolvarAPI) => Promise<Answer>;

type Props = {
  desk: HandoffDesk;
  receipt: Receipt;
  /** How the courier has the recipient's code checked. */
  onVerify?: Verify;
};

/** What closes a delivery, for its recipient and for the courier. */
export function FinalReceiptWorkspace({ desk, receipt, onVerify }: Props) {
  const at = useFinalReceipt(desk, receipt);
  const visual = useWorkVisual();
  // The hook above runs for both participants, since hooks can't be called conditionally; its
  // result is dropped here for a buyer.
  const work = receipt.participant === 'COURIER' ? visual : undefined;
  // Without onVerify there is nothing to type a code into, though the rest of the page stays the
  // same. The entry is the primary control only in the layout with panels.
  const entry = onVerify && (
    <PurposeCodeEntry
      purpose="FINAL_DELIVERY_RECEIPT"
      challenge={at.receipt?.challenge}
      disabled={at.disabled}
      primary={work !== undefined}
      onVerify={code => checkCode(attempt => run(desk, attempt), onVerify(code))}
    />
  );
  // The entry goes to Plain for a buyer as well, but Plain leaves its children out unless the
  // participant is COURIER.
  return work ? <AtTheDoor at={at} work={work}>{entry}</AtTheDoor> : <Plain at={at} participant={receipt.participant}>{entry}</Plain>;
}

/**
 * A receipt without a list of packages counts as 0. No receipt at all is another matter, which
 * AtTheDoor shows as a dash.
 */
const countOf = ({ packages }: FinalReceipt) => packages?.length ?? 0;

/**
 * A confirmation isn't enough to read as complete: with a confirmation_id but a state other than
 * DELIVERED, the text is still the pending one.
 */
const outcomeOf = ({ state }: FinalReceipt, language: string): string =>
  state === 'DELIVERED' ? handoffText(language, 'complete') : handoffExtraText(language, 'pendingFinal');

type PartProps = { at: ReceiptAtHand; children: ReactNode };

/** The courier's page: how many packages, and the code for them. */
function AtTheDoor({ at, work: { Panel }, children }: PartProps & { work: WorkVisual }) {
  const { t, language } = useLanguage();
  const { receipt, read, shown } = at;
  // With two packages the title starts "2 · "; until a receipt has been read it starts "— · ".
  const title = [receipt ? countOf(receipt) : '—', handoffText(language, 'packages')].join(' · ');
  return (
    <>
      <Panel icon="package" title={title} detail={receipt?.confirmation_id ? undefined : handoffExtraText(language, 'askFinal')} />
      <Unready failure={read.failure} code={shown.failure} />
      {receipt?.confirmation_id ? (
        <Panel accent icon="package-check" title={outcomeOf(receipt, language)} detail={handoffText(language, 'separate')} />
      ) : (
        <>
          {receipt && children}
          <Panel accent icon="scan-line" title={handoffText(language, 'final')} detail={handoffText(language, 'separate')} />
        </>
      )}
      <DetailDisclosure title={t('tolvar.details')} identity={receipt?.assignment_id}>
        <Notice text={handoffText(language, 'noPhoto')} />
        <Value date timeZone={deviceTimeZone()} title={handoffText(language, 'asof')} value={receipt?.server_as_of} />
        <Value userText title={t('tolvar.courier')} value={receipt?.courier?.display_name} />
      </DetailDisclosure>
    </>
  );
}

/**
 * The card for the buyer, and for a courier without a work visual. The outcome, the buyer's
 * buttons and the courier's entry all depend on confirmation_id, so a confirmed receipt can't be
 * asked for a code again from here.
 */
function Plain({ at, participant, children }: PartProps & Pick<Receipt, 'participant'>) {
  const { t, language } = useLanguage();
  // isDue and canShow answer different questions. In HANDOFF_PENDING with no challenge yet, a code
  // can be issued but not shown; showing needs a challenge that is AWAITING. For a THIRD_PARTY
  // recipient the show button isn't drawn at all, and RecipientsCode explains why.
  const { receipt, read, disabled, isDue, canShow, issue, show, shown } = at;
  return (
    <Card title={handoffText(language, 'final')}>
      {(['finalWarn', 'noPhoto', 'separate'] as const).map(text => <Notice key={text} text={handoffText(language, text)} />)}
      <Unready failure={read.failure} code={shown.failure} />
      {receipt && (
        <>
          <Value date timeZone={deviceTimeZone()} title={handoffText(language, 'asof')} value={receipt.server_as_of} />
          <Value userText title={t('tolvar.courier')} value={receipt.courier?.display_name} />
          <Value title={handoffText(language, 'packages')} value={countOf(receipt)} />
          {receipt.confirmation_id && <Notice tone="success" text={outcomeOf(receipt, language)} />}
          {!receipt.confirmation_id && participant === 'BUYER' && (
            <>
              {!isDue && <Notice text={handoffExtraText(language, 'notYetFinal')} />}
              <Button title={handoffText(language, 'issueFinal')} disabled={disabled || !isDue} onPress={issue} />
              <RecipientsCode receipt={receipt} />
              {receipt.recipient_kind !== 'THIRD_PARTY' && (
                <Button secondary title={handoffText(language, 'show')} disabled={disabled || !canShow} onPress={show} />
              )}
            </>
          )}
          {!receipt.confirmation_id && participant === 'COURIER' && children}
        </>
      )}
      <PrivateCodeWindow value={shown.code} onClose={shown.hide} />
    </Card>
  );
}
