/*
 * Lets a buyer agree to the terms and send somebody for the goods of one place, and leaves only
 * notices once a search or a job is running. The chosen runner, the permission to ask anybody and
 * the consent share one key, made of the buyer, the order and the group. The buttons all go
 * through send and differ only in the wish that dispatchBinding receives.
 */
import { View } from 'react-native';
import { identity } from '../../base/ids';
import type { Order, VenueGroup } from '../../runtime/records/orders';
import type { RunnerDispatchPreview } from '../../runtime/records/runners';
import { Button } from '../../ui/controls/Button';
import { Notice } from '../../ui/controls/Notice';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useReveal } from '../../ui/page/Viewport';
import { type BuyerDesk, useConsent } from '../desk';
import { ConsentBox } from '../kit';
import { consolidatedText, multiKarvoText, type RunnerWord } from '../words';
import { dispatchBinding, isFor, type Wish } from './bindings';
import { Part } from './Part';
import { DispatchTerms } from './Terms';
import { TrustedRunners } from './Trusted';

/**
 * In these states the form disappears, so nobody can be sent out a second time from here.
 */
const running = ['OFFERED', 'SEARCHING', 'PERSONAL_WAITING', 'ASSIGNED'];
/**
 * A state found neither here nor among the running ones gets no notice, but the form is still
 * shown.
 */
const headings: Readonly<Record<string, RunnerWord>> = { WAITING_TRUSTED_CHOICE: 'waiting', NO_EXECUTOR: 'none' };

type Dispatched = { readonly preview: RunnerDispatchPreview; readonly state: string };

type Props = { desk: BuyerDesk; order: Order; group: VenueGroup; now: Dispatched; isUnread: boolean };

/** A buyer sends somebody out: a runner whom they trust, whoever is next, or whoever is first. */
export function Dispatch({ desk, order, group, now: { preview, state }, isUnread }: Props) {
  const { present, command } = desk;
  const { language, key } = present;
  const thing = identity(key, order.id, group.id);
  const [runner, choose] = useKeyed<string | undefined>(thing, undefined);
  // This matters only to the personal button, which passes it on with the runner. The other two
  // set orAnybody to true themselves.
  const [orAnybody, allow] = useKeyed(thing, false);
  // To these limits for these goods. Whatever else the server tells says nothing to agree to, and the newest token goes out.
  const { goods_revision, compensation_terms, legacy_fee, maximum_find_reward_exposure } = preview;
  // The runner is among the things agreed to, so the consent is tied to that choice as well as to
  // the limits.
  const consent = useConsent(thing, goods_revision, compensation_terms, legacy_fee, maximum_find_reward_exposure, runner);
  const say = (word: RunnerWord) => consolidatedText(language, word);

  const isRunning = running.includes(state);
  const notice = isRunning ? 'search' : headings[state];
  // Closes the whole form, also when the preview does not belong to this order and group. A
  // missing consent closes only the buttons that send.
  const isClosed = desk.disabled || isUnread || !isFor(preview, order, group);
  const isAsking = isClosed || !consent.given;
  // While a trusted runner is still to be chosen, only the personal button can send.
  const isWaiting = state === 'WAITING_TRUSTED_CHOICE';
  const { piece, show } = useReveal();
  const send = (wish: Wish) => () => {
    // All that stands above the button goes, and what is left is the answer.
    show();
    void command.run(api => api.startKarvoDispatch(order.id, group.id, dispatchBinding(order, group, preview, consent.given, wish)));
  };
  return (
    <View ref={piece}>
      <Part title={say('dispatch')}>
        {notice && <Notice text={say(notice)} />}
        {isUnread && <Notice tone="problem" text={say('unavailable')} />}
        {!isRunning && (
          <>
            <TrustedRunners present={present} venue={group.venue_id} disabled={isClosed} command={command} onSelect={choose} selected={runner} />
            <DispatchTerms order={order} preview={preview} />
            <ConsentBox text={say('fallback')} given={orAnybody} disabled={isClosed} onChange={allow} />
            <ConsentBox text={say('consent')} given={consent.given} disabled={isClosed} onChange={consent.give} />
            {runner !== undefined && <Button title={say('personal')} disabled={isAsking} onPress={send({ runner, orAnybody })} />}
            <Button title={say('general')} secondary={runner !== undefined} disabled={isAsking || isWaiting} onPress={send({ orAnybody: true })} />
            <Button secondary title={multiKarvoText(language, 'first')} disabled={isAsking || isWaiting} onPress={send({ orAnybody: true, isFirst: true })} />
          </>
        )}
      </Part>
    </View>
  );
}
