/*
 * Leads both sides through recognition, in an order kept by `hasSeen`. Each side first attests
 * that it has seen the other person; before that the seller gets no field for the code, and the
 * collector cannot issue one. After it the collector issues a code and shows it, and the seller
 * types it in, which goes out through `verify`. All state comes from `at`, so a step moves on when
 * the view changes and not because a button was pressed.
 */
import { identity } from '../../base/ids';
import { Button } from '../../ui/controls/Button';
import { Notice } from '../../ui/controls/Notice';
import { BusinessAdvanced, BusinessPrimaryAction } from '../../ui/page/BusinessFrame';
import { WorkPrimaryAction } from '../../ui/page/WorkPrimaryAction';
import { useLanguage } from '../../ui/words/language';
import { businessReviewText } from '../../ui/words/reviewText';
import { PurposeCodeEntry } from '../codes/PurposeCodeEntry';
import { handoffText, sellerPickupText } from '../codes/texts';
import { Folded } from './Folded';
import type { ReadPickup } from './usePickup';

type Props = { at: ReadPickup; ready: boolean; primary: boolean };

/** Makes sure that the goods go to the right person: first by their face, then by the code that only they have. */
export function Recognition({ at, ready, primary }: Props) {
  const { language } = useLanguage();
  const { view, isSeller, hasSeen, disabled, press, verify } = at;
  // The card of the person opposite, never one's own. While it is missing there is nobody to
  // attest, and the button stays disabled.
  const other = isSeller ? view.cards?.RECIPIENT : view.cards?.SELLER;
  // The attestation names the portrait revision that was on the card when it was pressed, or an
  // explicit null if the card has none.
  const attest = () => press('VISUAL_ATTEST', { person_seen: true, counterpart_portrait_revision: other?.portrait_revision ?? null });
  // While a challenge is `AWAITING`, showing the code becomes the main step and issuing steps back
  // to a secondary button that can still be pressed.
  const isAsked = view.challenge?.state === 'AWAITING';
  return (
    <>
      <Folded title={handoffText(language, 'visual')} identity={at.key} when={hasSeen}>
        <BusinessAdvanced active={hasSeen}>
          <BusinessPrimaryAction active={primary && !hasSeen} intent={identity(other?.user_id, other?.portrait_revision)}>
            <Button title={sellerPickupText(language, 'person')} disabled={disabled || hasSeen || !other} onPress={attest} />
          </BusinessPrimaryAction>
        </BusinessAdvanced>
      </Folded>
      {isSeller && hasSeen && (
        <>
          {ready && <Notice text={businessReviewText(language, 'askCode')} />}
          <PurposeCodeEntry
            business={ready}
            primary={primary}
            purpose="PICKUP_AUTHORIZATION"
            challenge={view.challenge}
            disabled={disabled}
            onVerify={verify('VERIFY')}
          />
        </>
      )}
      {!isSeller && (
        <>
          <Button secondary={isAsked} title={sellerPickupText(language, 'issue')} disabled={disabled || !hasSeen} onPress={() => press('ISSUE')} />
          <WorkPrimaryAction active={isAsked && !at.shown.code} intent={identity(at.key, view.challenge?.challenge_id)}>
            <Button title={sellerPickupText(language, 'show')} disabled={disabled || !isAsked} onPress={() => at.show('PICKUP_AUTHORIZATION')} />
          </WorkPrimaryAction>
        </>
      )}
    </>
  );
}
