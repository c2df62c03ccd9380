import { identity } from '../../base/ids';
import type { PurposeChallenge } from '../../runtime/records/handoff';
import { Button } from '../../ui/controls/Button';
import { Field } from '../../ui/controls/Field';
import { Notice } from '../../ui/controls/Notice';
import { useForeground } from '../../ui/hooks/useForeground';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useOwnedMutation } from '../../ui/hooks/useOwnedMutation';
import { useWorkVisual } from '../../ui/look/work';
import { CodeCamera } from '../../ui/media/CodeCamera';
import { BusinessPrimaryAction } from '../../ui/page/BusinessFrame';
import { WorkPrimaryAction } from '../../ui/page/WorkPrimaryAction';
import { useLanguage } from '../../ui/words/language';
import { businessReviewText } from '../../ui/words/reviewText';
import { type CodeFailure, type CodePurpose, handoffCode, mostCharacters, type ReadCode, sixDigits } from './handoffCode';
import { codeEntryFailureText, handoffText, sellerPickupText } from './texts';

type Props = {
  purpose: CodePurpose;
  challenge: PurposeChallenge | null | undefined;
  disabled: boolean;
  /** Has the code checked; gives why it doesn't count, if so. */
  onVerify: (code: ReadCode) => Promise<CodeFailure | undefined>;
  /** It is the next thing to do on the page. */
  primary?: boolean;
  /** A seller asks whoever collects the goods for it. */
  business?: boolean;
  /** It has digits only, nothing to scan: what the entry says then. */
  digits?: { readonly title: string; readonly action: string; readonly invalid: string };
};

const verifyTitle = (language: string, purpose: CodePurpose): string =>
  ({
    PICKUP_AUTHORIZATION: sellerPickupText(language, 'verifyPickup'),
    MONEY_RECEIPT: handoffText(language, 'verifyMoney'),
    GOODS_RECEIPT: handoffText(language, 'verifyGoods'),
    PAIR_MEETING: handoffText(language, 'verify'),
    FINAL_DELIVERY_RECEIPT: businessReviewText(language, 'verifyPickup'),
  })[purpose];

/**
 * Takes the code that the other person shows, typed or scanned. It belongs to one question, and to the app in front: before
 * there is one, what is typed would be lost.
 */
export function PurposeCodeEntry({ purpose, challenge, disabled, onVerify, primary = false, business = false, digits }: Props) {
  const { language } = useLanguage();
  const isAtWork = useWorkVisual() !== undefined;
  const PrimaryAction = isAtWork ? WorkPrimaryAction : BusinessPrimaryAction;
  const question = identity(purpose, challenge?.challenge_id);
  const isAsked = challenge?.state === 'AWAITING';
  const inFront = useForeground();
  const [typed, type] = useKeyed(identity(question, isAsked, inFront), '');
  // The system's question whether the camera may be used takes the app out of front.
  const [scanning, scan] = useKeyed(identity(question, isAsked), false);
  const [failure, fail] = useKeyed<CodeFailure | undefined>(question, undefined);
  const closed = disabled || !isAsked;

  // The camera tells a code again and again.
  const { run } = useOwnedMutation(question);
  const verify = (text: string) =>
    run(async () => {
      if (closed || !challenge) return;
      scan(false);
      let outcome: CodeFailure | undefined = 'invalid';
      try {
        outcome = await onVerify(handoffCode(text, purpose, challenge.challenge_id));
      } catch {
        // It was none of ours.
      }
      type('');
      fail(outcome);
    });

  if (!isAsked) return challenge ? <Notice text={handoffText(language, 'expired')} /> : null;
  const camera = scanning ? handoffText(language, 'close') : purpose === 'PICKUP_AUTHORIZATION' ? sellerPickupText(language, 'scanPickup') : handoffText(language, 'scan');
  return (
    <>
      {!business && !digits && !(isAtWork && purpose === 'FINAL_DELIVERY_RECEIPT') && <Notice text={handoffText(language, 'manual')} />}
      <Field
        secret
        number
        title={digits?.title ?? (business ? businessReviewText(language, 'recipientCode') : handoffText(language, 'code'))}
        placeholder={business ? businessReviewText(language, 'enterCode') : undefined}
        value={typed}
        onChange={text => type(text.slice(0, mostCharacters))}
      />
      {business && <Notice text={businessReviewText(language, 'afterCode')} />}
      {failure && <Notice tone="problem" text={failure === 'invalid' ? (digits?.invalid ?? handoffText(language, failure)) : codeEntryFailureText(language, failure)} />}
      <PrimaryAction active={primary} intent={identity(question, challenge?.state, typed)}>
        <Button
          title={digits?.action ?? (business ? businessReviewText(language, 'verifyPickup') : verifyTitle(language, purpose))}
          disabled={closed || (digits ? !sixDigits.test(typed) : !typed)}
          onPress={() => void verify(typed)}
        />
      </PrimaryAction>
      {!digits && <Button secondary title={camera} disabled={closed} onPress={() => scan(!scanning)} />}
      {scanning && !closed && inFront && <CodeCamera formats={['qr']} onCode={text => void verify(text)} />}
    </>
  );
}
