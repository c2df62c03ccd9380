/*
 * Turns a typed or scanned code into the place it names in one market, and shows that place with a
 * notice of how current it is. The button and the camera both lead to `find`, which checks the
 * code, asks the server, holds the answer against what was asked and works out how long it counts
 * as current. The typed code and the camera switch are kept per scope, the result per scope and
 * foreground state.
 */
import { use } from 'react';
import { deviceTimeZone, monotonicNow } from '../../platform/clock';
import { type PublicLocationGuidance, publicLocationCode, publicLocationResponse } from '../../runtime/publicLocation';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Field } from '../../ui/controls/Field';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { BuyerShoppingContext } from '../../ui/look/preview';
import { useLanguage } from '../../ui/words/language';
import { useForeground } from '../../ui/hooks/useForeground';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useOwnedMutation } from '../../ui/hooks/useOwnedMutation';
import { useOwner } from '../../ui/hooks/useOwner';
import { CodeCamera } from '../../ui/media/CodeCamera';
import { buyerPlaceText, publicLocationText } from '../../ui/words/publicLocation';
import { currentUntil, useIsPast } from './freshness';

/**
 * `until` is a moment on the monotonic clock, so it can be compared with monotonicNow() but not
 * with a date.
 */
type Found = { readonly place: PublicLocationGuidance; readonly until: number };

const longestCode = 256;
/**
 * OPEN and OPEN_VERIFIED read the same to the person. A place without a state is looked up as ''
 * and becomes 'unknown'.
 */
const access: Readonly<Record<string, string>> = { CLOSED: 'closed', OPEN: 'open', OPEN_VERIFIED: 'open' };

/** A buyer reads some of it in words of their own. */
function useSay(): (word: string) => string {
  const { language } = useLanguage();
  const isShopping = use(BuyerShoppingContext) !== undefined;
  // A word that has no buyer text falls through to the public one, so the buyer's list may be
  // partial.
  return word => (isShopping && buyerPlaceText(language, word)) || publicLocationText(language, word);
}

function LocationFound({ found: { place, until } }: { found: Found }) {
  const say = useSay();
  // Once the moment has passed, 'stale' takes the place of open or closed, without a new read.
  const isPast = useIsPast(until);
  const { name, market_name, address_text, server_as_of, availability } = place;
  return (
    <>
      <Value userText title={name} value={address_text || market_name} />
      <Value date timeZone={deviceTimeZone()} title={say('asof')} value={server_as_of} />
      <Notice text={say(isPast ? 'stale' : (access[availability?.state ?? ''] ?? 'unknown'))} />
    </>
  );
}

type Props = {
  market: string;
  /** Who reads, and where. */
  scope: string;
};

/** Tells which place of a market a printed label names. */
export function PublicLocationReader({ market, scope }: Props) {
  const { api } = useOwner();
  const say = useSay();
  const inFront = useForeground();
  const [code, setCode] = useKeyed(scope, '');
  // The system's question whether the camera may be used takes the app out of front.
  const [scanning, scan] = useKeyed(scope, false);
  // What was read counts while the app stays in front.
  const key = `${scope} ${inFront}`;
  const [found, show] = useKeyed<Found | 'failed' | undefined>(key, undefined);
  const { busy, run } = useOwnedMutation(key);

  const find = (typed: string) =>
    void run(async stillCounts => {
      // The camera closes and the former result goes before the request, so no old place stands
      // beside a read under way.
      scan(false);
      show(undefined);
      // Taken before the request, so that time on the way counts against the answer: without a
      // boundary, one that took 4 seconds is current for 26 more.
      const began = monotonicNow();
      try {
        const raw_code = typed.trim();
        // Inside the try, so a code refused here ends as 'failed', like a refused request.
        const asked = publicLocationCode(raw_code, market);
        const place = publicLocationResponse(await api.publicLocationRead(market, { raw_code }), asked);
        const until = currentUntil(began, place.server_as_of, place.availability?.next_validity_boundary);
        if (stillCounts()) show({ place, until });
      } catch {
        if (stillCounts()) show('failed');
      }
    });

  // Stands after all the hooks, which must run in the same order on every draw. The component
  // stays mounted, so the typed code and the camera switch outlast the background.
  if (!inFront) return null;
  return (
    <Card title={say('title')}>
      <Notice text={say('guidance')} />
      <Field title={say('code')} value={code} onChange={text => setCode(text.slice(0, longestCode))} />
      <Button title={say('read')} disabled={busy || !code.trim()} onPress={() => find(code)} />
      <Button secondary title={say(scanning ? 'close' : 'camera')} disabled={busy} onPress={() => scan(!scanning)} />
      {scanning && <CodeCamera formats={['qr']} onCode={find} />}
      {found === 'failed' && <Notice tone="problem" text={say('error')} />}
      {found && found !== 'failed' && <LocationFound found={found} />}
    </Card>
  );
}
