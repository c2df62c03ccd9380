/*
 * Takes a rating and a review from a qualified buyer, and offers to add the runner to those they
 * trust. Nothing appears until the feedback read names a runner and says that the buyer is
 * qualified. Saving and adding are separate commands: the first sends the draft, the second sends
 * neither stars nor text. Each carries the revision that the feedback gave for it.
 */
import { View } from 'react-native';
import { identity } from '../../base/ids';
import type { Order, VenueGroup } from '../../runtime/records/orders';
import type { TrustedRunner } from '../../runtime/records/runners';
import { Button } from '../../ui/controls/Button';
import { Field } from '../../ui/controls/Field';
import { Notice } from '../../ui/controls/Notice';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useDraft } from '../../ui/page/useDraft';
import type { BuyerDesk } from '../desk';
import { CheckoutPill, os } from '../kit';
import { consolidatedText, type RunnerWord } from '../words';
import { Part } from './Part';
import { runnerText } from './texts';
import { runnerName, useTrusted } from './Trusted';
import { useOrderRead } from './useOrderRead';

const mostTrusted = 3;
const longest = 500;
/**
 * A rating of 0 means that no stars are chosen, and it keeps the save button disabled. The review
 * may stay empty.
 */
const blank = { rating: 0, review: '' };

type Props = { desk: BuyerDesk; order: Order; group: VenueGroup };

/** What a buyer thinks of a collection, and whether they would ask the same runner again. */
export function Feedback({ desk, order, group }: Props) {
  const { present, command, disabled } = desk;
  const { language, key } = present;
  const thing = identity('review', order.id, group.id);
  const draft = useDraft(present, thing, blank);
  const [replaced, replace] = useKeyed<TrustedRunner | undefined>(identity(key, thing), undefined);
  const trusted = useTrusted(present, group.venue_id);
  const feedback = useOrderRead(present, order, group, 'feedback', api => api.karvoFeedback(order.id, group.id)).value;
  // The hooks all run above this return, so that their order is the same in each render. A new
  // hook has to go above it too.
  if (!feedback?.qualified || !feedback.driver_id) return null;

  const { driver_id: runner, review_revision, trust_revision, trust_active } = feedback;
  const { rating, review } = draft.values;
  // The length counts UTF-16 units, so many emoji use up two of the 500.
  const isTooLong = review.length > longest;
  const say = (word: RunnerWord) => consolidatedText(language, word);
  const about = { order_id: order.id };
  // A list that is not there yet counts as 0 and so as not full, which is why the button for
  // adding also asks for trusted.value.
  const isFull = (trusted.value?.length ?? 0) >= mostTrusted;
  // The choice is looked up again in the current list. A runner who has left it is no longer
  // chosen, and the revision sent is the listed one, not the one remembered from the press. While
  // there is room, an earlier choice is ignored.
  const chosen = isFull ? trusted.value?.find(({ relation_id }) => relation_id === replaced?.relation_id) : undefined;
  const save = () =>
    void command.run(api =>
      draft.sending(() =>
        api.reviewKarvo(group.venue_id, runner, { expected_revision: review_revision, ...about, rating, review, reason: 'QUALIFIED_BUYER_REVIEW' }),
      ),
    );
  // With two trusted runners chosen is undefined, and spreading it adds no fields. With three, the
  // request names whom to replace and at which revision.
  const add = () =>
    void command.run(api =>
      api.trustKarvo(group.venue_id, runner, {
        operation: 'ADD',
        expected_revision: trust_revision,
        ...about,
        reason: 'BUYER_VOLUNTARY_QUALIFIED_TRUST',
        ...(chosen && { replace_driver_id: chosen.driver_id, replace_revision: chosen.revision }),
      }),
    );
  return (
    <Part title={say('feedback')}>
      <Notice text={say('trustSeparate')} />
      {Boolean(review_revision) && <Notice tone="success" text={runnerText(language, 'reviewed')} />}
      <View style={os.row}>
        {[1, 2, 3, 4, 5].map(stars => (
          <CheckoutPill even key={stars} label={`★ ${stars}`} selected={stars === rating} onPress={() => draft.change({ rating: stars })} />
        ))}
      </View>
      <Field
        multiline
        title={say('comment')}
        value={review}
        onChange={text => draft.change({ review: text })}
        issue={isTooLong ? runnerText(language, 'tooLong').replace('{most}', String(longest)) : undefined}
      />
      <Button title={say('save')} disabled={disabled || !rating || isTooLong} onPress={save} />
      {!trust_active && (
        <>
          {isFull &&
            trusted.value?.map(other => (
              <Button
                key={other.relation_id}
                chosen={other === chosen}
                title={`${say('replace')} · ${runnerName(other)}`}
                disabled={disabled}
                onPress={() => replace(other)}
              />
            ))}
          <Button secondary title={say('add')} disabled={disabled || !trusted.value || (isFull && !chosen)} onPress={add} />
        </>
      )}
    </Part>
  );
}
