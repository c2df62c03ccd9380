/*
 * Draws a switch for each entry of `methods` and binds it to the declaration draft held by
 * useVenue. Turning a switch passes a change with that one name to at.turn, and nothing leaves the
 * page until the primary button calls at.declare. Both buttons take their disabled state from
 * whether useVenue handed over a function, so the conditions for sending and discarding are
 * decided there and not here.
 */
import { identity } from '../../../base/ids';
import type { PaymentCapabilities } from '../../../runtime/records/venue';
import { BusinessFactRow } from '../../../ui/business/presentation';
import { Button } from '../../../ui/controls/Button';
import { Notice } from '../../../ui/controls/Notice';
import { Status } from '../../../ui/controls/Status';
import { Toggle } from '../../../ui/controls/Toggle';
import { BusinessAdvanced, BusinessPrimaryAction } from '../../../ui/page/BusinessFrame';
import { Overtaken } from '../../../ui/page/unsaved';
import { Appearing } from '../../../ui/page/Viewport';
import type { Desk } from '../../desk';
import { venueText } from './texts';
import { type AtVenue, methods } from './useVenue';

type Props = { desk: Desk; at: AtVenue; payment: PaymentCapabilities };

/** Says how buyers can pay at the point. */
export function Payment({ desk, at, payment: { current } }: Props) {
  const { t, language } = desk.work;
  // The review belongs to the declaration that the server holds, not to the switches as they stand
  // in the draft. Without a declaration, or without a review of it, the status line in the
  // advanced part is left out.
  const review = current?.data.review;
  return (
    <>
      <Overtaken
        draft={at.declaration}
        disabled={!at.discard}
        titles={Object.fromEntries(methods.map(name => [name, t(`tolvar.store.capability.${name}`)]))}
      />
      <Notice text={venueText(language, 'declare')} />
      {methods.map(name => (
        <Toggle
          key={name}
          title={t(`tolvar.store.capability.${name}`)}
          value={at.declaration.values[name]}
          onChange={value => at.turn({ [name]: value })}
        />
      ))}
      <BusinessFactRow icon="shield-check" title={venueText(language, 'forReview')} detail={venueText(language, 'onlyConfirmed')} />
      {at.submitted && (
        <Appearing>
          <Notice tone="success" text={t('tolvar.store.correctionPending')} />
        </Appearing>
      )}
      <BusinessAdvanced>
        <Notice text={t('tolvar.store.paymentReview')} />
        {review && <Status value={review.decision} t={t} />}
        <Button secondary title={t('tolvar.store.discard')} disabled={!at.discard} onPress={at.discard} />
      </BusinessAdvanced>
      <BusinessPrimaryAction intent={identity(at.key, at.declaration.values, at.edited, desk.command.pending)}>
        <Button title={t('tolvar.store.saveCapabilities')} disabled={!at.declare} onPress={at.declare} />
      </BusinessPrimaryAction>
    </>
  );
}
