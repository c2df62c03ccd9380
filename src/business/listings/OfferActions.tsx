/*
 * Offers the steps that change what becomes of a saved offer, and shows its past revisions on
 * request. The offer's status, its moderation state and whether the desk has a point decide which
 * buttons appear. Changes of state go through the desk's run and act, and unsaved edits hold them
 * back; history is a separate read that starts when it is asked for.
 */
import { identity } from '../../base/ids';
import { rows } from '../../runtime/answers';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Status } from '../../ui/controls/Status';
import { Value } from '../../ui/controls/Value';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useRead } from '../../ui/page/useRead';
import { useLanguage } from '../../ui/words/language';
import { buyerAmount } from '../../ui/words/money';
import type { OfferRevision, SellerOffer } from '../../runtime/records/offers';
import { isAhead } from './media/exactPublicOffer';
import { sellerActionText } from './texts';
import { Trouble } from './Trouble';
import type { OfferDesk } from './useOfferDesk';

/**
 * The order here is the order of the buttons. Those marked placed need a trading point: an offer
 * without one can be archived or made a draft, but not published or paused.
 */
const states = [
  { status: 'PUBLISHED', text: 'publish', placed: true },
  { status: 'PAUSED', text: 'pause', placed: true },
  { status: 'ARCHIVED', text: 'archive', placed: false },
  { status: 'UNPUBLISHED', text: 'draft', placed: false },
] as const;

/**
 * Moderation states from which another review can be asked for. The loose element type lets
 * includes take any state without a cast.
 */
const underReview: readonly unknown[] = ['UNDER_REVIEW', 'BLOCKED_BY_ADMIN', 'BLOCKED_BY_POLICY'];

function Revision({ data, status }: OfferRevision) {
  const { t, language } = useLanguage();
  return (
    <Card title={t('tolvar.history')}>
      <Value userText title={t('tolvar.store.name')} value={data.listing.title} />
      <Value title={t('tolvar.price')} value={buyerAmount(data.unit_price, data.currency_code, language)} />
      <Value userText title={t('tolvar.store.description')} value={data.listing.description} />
      <Status t={t} value={status} />
    </Card>
  );
}

type Props = { desk: OfferDesk; offer: SellerOffer; /** A helper prepares drafts; what becomes of them others decide. */ assisted: boolean; mayEdit: boolean };

/** What becomes of an offer: whether buyers see it, a copy of it, another review, and its history. */
export function OfferActions({ desk, offer, assisted, mayEdit }: Props) {
  const { t, language } = useLanguage();
  const { key, session, place, disabled, dirty, run, act } = desk;
  // Actions work on the saved offer, so they wait until edits are saved or discarded. Reading the
  // history changes nothing and checks disabled alone.
  const still = disabled || dirty;
  const revision = identity(key, offer.id, offer.current_revision);
  // An offer without moderation data counts as ACTIVE, which hides both the review status and the
  // button for another review.
  const review = offer.data.moderation?.state ?? 'ACTIVE';
  // The current status isn't offered again, except that a published offer can be published anew
  // when it is ahead. At a point, a published offer gets pause, archive and draft; if it is ahead,
  // publish as well.
  const mayBecome = (status: string) => status !== offer.status || (status === 'PUBLISHED' && isAhead(offer));
  const offered = states.filter(({ status, placed }) => mayBecome(status) && (place.point || !placed));

  const [opened, open] = useKeyed(revision, false);
  // Nothing is read while the history is closed. The key holds the current revision, so a change
  // to the offer doesn't leave the old history standing as the new one.
  const history = useRead(revision, session, opened && (api => api.sellerOfferHistory(place.business.id, offer.id)));
  // Opening alone would do nothing on a second press, as the history is open already; the reload
  // makes that press fetch it afresh.
  const showHistory = () => {
    open(true);
    history.reload();
  };
  return (
    <Card title={t('tolvar.offerForm')}>
      {review !== 'ACTIVE' && <Status t={t} value={review} />}
      {!assisted &&
        offered.map(({ status, text }) => (
          <Button
            key={status}
            secondary={status !== 'PUBLISHED'}
            title={sellerActionText(language, text)}
            disabled={still || offer.status === 'DELETED'}
            onPress={() => void run(api => act(api, 'offerState', { status }))}
          />
        ))}
      <Button secondary title={sellerActionText(language, 'duplicate')} disabled={still || !mayEdit} onPress={desk.copy} />
      {!assisted && underReview.includes(review) && (
        <Button
          secondary
          title={t('tolvar.store.resubmit')}
          disabled={still}
          onPress={() => void run(api => act(api, 'resubmitOffer'))}
        />
      )}
      <Button secondary title={sellerActionText(language, 'history')} disabled={disabled} onPress={showHistory} />
      {history.loading && <Notice text={t('tolvar.loading')} />}
      <Trouble failure={history.failure} />
      {rows(history.value).map(each => (
        <Revision key={each.revision} {...each} />
      ))}
    </Card>
  );
}
