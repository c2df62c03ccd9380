/*
 * Brings together everything open about the goods of an order: refusals by a source, cases, and
 * goods that a seller can report. One read supplies all three, and one draft holds the reason,
 * location, cause and agreements that the steps draw on. Buttons turn a step into a request
 * through press and act. Steps that need a photo go round by the camera: they store a function
 * that waits for the photo, and the result then goes through the same act. A buyer and a seller
 * see different parts, depending on whether a portion is given.
 */
import { ensure } from '../../base/failure';
import { identity } from '../../base/ids';
import { withOrWithout } from '../../base/withOrWithout';
import { captureOf, type PhotoPayload } from '../../runtime/photo';
import { PillTabs } from '../../ui/business/buttons';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Field } from '../../ui/controls/Field';
import { Notice } from '../../ui/controls/Notice';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { CameraCapture } from '../../ui/media/CameraCapture';
import { BusinessAdvanced } from '../../ui/page/BusinessFrame';
import { useRead } from '../../ui/page/useRead';
import { useSaid } from '../../ui/page/useSaid';
import { useLanguage } from '../../ui/words/language';
import { recoveryKind, recoveryMessage } from '../../ui/words/recovery';
import { type Act, type HandoffDesk, isShut, run } from '../desk';
import { CaseCard } from './CaseCard';
import { causes, type GoodsText, goodsRecoveryText } from './goodsTexts';

type Order = { readonly id: string; readonly revision: number | string; readonly context?: number; readonly delivered?: boolean };
type Props = {
  desk: HandoffDesk;
  order: Order;
  /** The part of the order that the person sells; without one they have bought it. */
  portion?: { readonly id: string; readonly product: string };
  /** It stands there though nothing is wrong: an order can be cancelled in it. */
  expanded?: boolean;
};

/**
 * The draft for the whole workspace. The reason and location are shared by all its cases, while
 * agreed lists the case_ids that were ticked one by one.
 */
type Typed = { readonly reason: string; readonly location: string; readonly cause: (typeof causes)[number]; readonly agreed: readonly string[] };
/** Sends the photo that somebody takes now. */
type Proof = { readonly send: (photo: PhotoPayload) => Act };
const nothing: Typed = { reason: '', location: '', cause: 'SPOILAGE', agreed: [] };

/** What went wrong with the goods of an order, and what this person can do about it. */
export function GoodsRecoveryWorkspace({ desk, order, portion, expanded = false }: Props) {
  const { language } = useLanguage();
  const { work } = desk;
  const text = (name: GoodsText) => goodsRecoveryText(language, name);
  const key = identity(work.key, order.id, portion?.id);
  // The draft is kept per order and portion. The third value, saying, wraps each step that act
  // sends.
  const [typed, setTyped, saying] = useSaid(work, identity('goods case', order.id, portion?.id), nothing);
  // Merges into the latest draft and not into the one last drawn, so changes to two fields in
  // quick succession both survive.
  const change = (next: Partial<Typed>) => setTyped(latest => ({ ...latest, ...next }));
  // Set while a photo is wanted: it opens the camera below and, through active, pauses the read.
  const [sending, photograph] = useKeyed<Proof | undefined>(key, undefined);
  // While somebody takes a photo, nothing changes under their hands.
  const read = useRead(key, { ...work, active: work.active && !sending }, async api => {
    const answer = await api.goodsRecoveryCases(order.id);
    ensure(answer.order_id === order.id, 'GOODS_RECOVERY_SCOPE_INVALID');
    return answer;
  });
  // The defaults stand in for undefined only. A list that arrives as null stays null, which is why
  // later uses have ?. on them.
  const { cases = [], source_refusals: refusals = [], ready_targets: targets = [], order_revision } = read.value ?? {};
  const target = targets?.find(({ subject_id }) => subject_id === portion?.id);
  const disabled = isShut(desk, read);
  const isOpen = Boolean(cases?.length || refusals?.length);
  // With no case, refusal or target, nothing is drawn during the first read, nor after it unless
  // expanded is set. A first read that failed is drawn, so that its message can be seen.
  if (!isOpen && !target && (read.value ? !expanded : read.failure === undefined)) return null;

  const reason = typed.reason.trim();
  // A missing or zero context adds no context_generation at all. The revision from the latest read
  // goes before the one passed in, which serves only until there is an answer. With no typed
  // reason, the label of the confirm button is sent as the reason.
  const decision = {
    ...(order.context && { context_generation: order.context }),
    order_revision: order_revision ?? order.revision,
    reason: reason || text('confirm'),
  };
  const act = (step: Act) => run(desk, saying(step));
  const press = (step: Act) => () => void act(step);
  // The same words are sent twice, as the reason and as the condition of the goods.
  const proof = { reason, condition: reason, location_description: typed.location.trim() };
  // Both texts must be more than blanks. Until then the report button is disabled, and CaseCard
  // gets no onPhoto, which disables its photo button too.
  const isDescribed = Boolean(reason && proof.location_description);
  // The description is spread last, so it wins over a captured field of the same name.
  const photo = (taken: PhotoPayload) => ({ ...captureOf(taken), ...proof });

  const isHeld = cases?.some(({ family, data }) => family === 'READY_EXCEPTION' && data?.protective_hold);
  // One case that still waits for a source to stop blocks cancelling for the whole order, as does
  // a finished delivery. The button also needs a typed reason, unlike the other decisions, which
  // fall back to a label.
  const mayCancel = expanded && !order.delivered && !cases?.some(({ state }) => state === 'SOURCE_CESSATION_REQUIRED');
  return (
    <BusinessAdvanced active={Boolean(portion) && !isOpen}>
      <Card title={text('title')}>
        {read.failure !== undefined && <Notice tone="problem" text={recoveryMessage(recoveryKind(read.failure), language)} />}
        {read.value && !isOpen && <Notice text={text('empty')} />}
        {refusals?.map(({ id, product_name, package_revision }) => (
          <Card key={id} userText title={product_name || text('source')}>
            <Notice text={text('source')} />
            {!portion &&
              (['rework', 'remove'] as const).map(way => (
                <Button
                  key={way}
                  secondary={way === 'remove'}
                  title={text(way === 'rework' ? 'correction' : way)}
                  disabled={disabled}
                  onPress={press(api => api.resolveSourceRecovery(order.id, id, way, { ...decision, package_revision }))}
                />
              ))}
          </Card>
        ))}
        {cases?.map(known => (
          <CaseCard
            key={known.case_id}
            known={known}
            order={order.id}
            portion={portion?.id}
            decision={decision}
            reason={reason}
            isAgreed={typed.agreed.includes(known.case_id)}
            agree={isAgreed => change({ agreed: withOrWithout(typed.agreed, known.case_id, isAgreed) })}
            disabled={disabled}
            press={press}
            onPhoto={isDescribed ? send => photograph({ send: taken => send(photo(taken)) }) : undefined}
          />
        ))}
        {(portion || mayCancel || Boolean(refusals?.length)) && (
          <Field multiline title={text('reason')} value={typed.reason} onChange={next => change({ reason: next })} />
        )}
        {mayCancel && (
          <>
            <Notice text={text('cancelHelp')} />
            <Button secondary title={text('cancel')} disabled={disabled || !reason} onPress={press(api => api.requestRecoveryCancellation(order.id, { ...decision, reason }))} />
          </>
        )}
        {portion && (target || isHeld) && <Field title={text('location')} value={typed.location} onChange={next => change({ location: next })} />}
        {portion && target && (
          <>
            <Notice text={text('report')} />
            <PillTabs tabs={causes.map(cause => [cause, text(cause)] as const)} selected={typed.cause} onSelect={cause => change({ cause })} />
            <Button
              title={text('photo')}
              disabled={disabled || !isDescribed}
              onPress={() => {
                // subject_id goes as an argument of its own, and the rest of the target goes into
                // the body, after the photo and its description. The function keeps the reason,
                // location and cause as they were when the button was pressed.
                const { subject_id, ...subject } = target;
                photograph({ send: taken => api => api.reportReadyRecovery(order.id, subject_id, { ...photo(taken), ...subject, cause: typed.cause }) });
              }}
            />
          </>
        )}
      </Card>
      <CameraCapture
        request={
          sending && {
            purpose: 'GENERAL_PICKUP',
            presentation: { title: text('photo'), product: portion?.product ?? text('title'), lines: [reason, proof.location_description], layout: portion && 'business' },
            // The stored function turns the photo into a step, and act sends it like any button
            // press. Closing the camera clears the stored function, which lets the read become
            // active again.
            send: taken => act(sending.send(taken)),
          }
        }
        onClose={() => photograph(undefined)}
      />
    </BusinessAdvanced>
  );
}
