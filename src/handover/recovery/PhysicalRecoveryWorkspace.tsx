/*
 * Lists a person's recovery cases, the duties for which a case can be opened and the transfers
 * coming in, and shows the packages of one case. Two reads depend on each other: the first brings
 * the lists, and the handle picked from them decides which case the second one reads. Both use
 * session, which is inactive while a photo is taken. What the person types is held in said, shared
 * by the buttons here and the steps of each package, and every command goes through act to the
 * desk.
 */
import { identity } from '../../base/ids';
import type { JsonObject } from '../../base/json';
import { deviceTimeZone } from '../../platform/clock';
import type { TolvarAPI } from '../../runtime/api';
import { captureOf, type PhotoPayload } from '../../runtime/photo';
import type { DutyPackage } from '../../runtime/records/recovery';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Field } from '../../ui/controls/Field';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { CameraCapture } from '../../ui/media/CameraCapture';
import { useUnfinished } from '../../ui/page/useUnfinished';
import { useRead } from '../../ui/page/useRead';
import { businessDate } from '../../ui/words/dates';
import { useLanguage } from '../../ui/words/language';
import { recoveryKind, recoveryMessage } from '../../ui/words/recovery';
import { type Act, type HandoffDesk, isShut, run } from '../desk';
import { isClosed, readCase, tell } from './duty';
import { type DutyText, physicalRecoveryText } from './dutyTexts';
import { isLong, nothingSaid, PackageSteps, type Said } from './PackageSteps';

/** A duty that can be opened: a runner's task, or else a courier's assignment. */
type DutyTarget = { readonly kind: 'KARVO' | 'COURIER'; readonly id: string; readonly revision: number; readonly assignment_generation?: number };

type Props = {
  desk: HandoffDesk;
  /** Only what belongs to this order. */
  order?: string;
  /** The person carries goods for others, and takes over theirs. */
  carries?: boolean;
  /**
   * The duty at hand, if there is one. Its case is preferred over the first in the list, and while
   * no case has been read, Opening offers to open one.
   */
  target?: DutyTarget;
};

/**
 * A plan mode that isn't listed here is shown as 'transfer', and a package without a mode gets no
 * notice at all.
 */
const plans: Readonly<Record<string, DutyText>> = { RETURN_EXTERNAL: 'external', RETURN_SELLER: 'return', INCIDENT: 'incident' };

/** Brings goods that somebody holds to a safe end, each step as a fact of the person who sees it. */
export function PhysicalRecoveryWorkspace({ desk, order, carries = false, target }: Props) {
  const { language } = useLanguage();
  const { work } = desk;
  const text = (name: DutyText) => physicalRecoveryText(language, name);
  // The choice, the photo and both reads hang on this key, so another actor, order or target
  // starts them afresh.
  const key = identity(work.actor, order, target?.kind, target?.id);
  const [chosen, choose] = useKeyed<string | undefined>(key, undefined);
  // Setting a package here does two things at once: it pauses session and gives CameraCapture its
  // request. Closing the camera undoes both.
  const [photographed, photograph] = useKeyed<DutyPackage | undefined>(key, undefined);
  // While somebody takes a photo, nothing changes under their hands.
  const session = { ...work, active: work.active && !photographed };
  const own = useRead(key, session, async api => {
    // Both requests run side by side, and if one fails the whole read fails. Somebody who doesn't
    // carry for others has no incoming transfers, so nothing is asked for.
    const [{ candidates, items }, incoming] = await Promise.all([api.physicalRecoveryOwn(), carries ? api.acceptedDutyIncoming() : { items: [] }]);
    const isHere = (row: { order_id: string }) => !order || row.order_id === order;
    return { candidates: candidates?.filter(isHere) ?? [], handles: items?.filter(isHere) ?? [], incoming: incoming.items ?? [] };
  });
  const { candidates = [], handles = [], incoming = [] } = own.value ?? {};
  // The case chosen before comes first, then that of the target, then the first listed. With cases
  // for tasks t1 and t2, nothing chosen and a KARVO target t2, the second is taken, and its
  // case_id is stored as the choice below. Without a target the middle search finds nothing.
  const handle =
    handles.find(({ case_id }) => case_id === chosen) ??
    handles.find(({ task_id, assignment_id }) => target && (target.kind === 'KARVO' ? task_id : assignment_id) === target.id) ??
    handles[0];
  // It stays on screen wherever the next list has it.
  if (handle && handle.case_id !== chosen) choose(handle.case_id);
  // What is said of the goods of one order is said of no others.
  const [said, setSaid] = useUnfinished(work, identity('duty case', order ?? (handle ?? candidates[0])?.order_id, target?.id), nothingSaid);
  // It merges into the latest value instead of the one from this render, so two changes in quick
  // succession don't undo each other.
  const say = (next: Partial<Said>) => setSaid(latest => ({ ...latest, ...next }));
  // The case id is part of the key, so choosing another case reads that one. Without a handle
  // there is nothing to load.
  const read = useRead(identity(key, handle?.case_id), session, handle && (api => readCase(api, handle)));
  const known = read.value;
  // The case depends on the list, so a failure of the list is the one reported when both have
  // failed.
  const failure = own.failure ?? read.failure;
  // Candidates or incoming transfers alone are enough to keep the card. For a courier's target it
  // stays even when all three lists are empty, because Opening is then the way to a first case.
  const isEmpty = !handles.length && !incoming.length && !candidates.length;
  // What was empty when it was last read is no trouble of anybody's.
  if (target?.kind !== 'COURIER' && isEmpty && (own.value || failure === undefined)) return null;

  const { reason } = said;
  // Besides what isShut looks at, the lists must have been read once and the reason must satisfy
  // isLong, as it goes into each command sent from here.
  const disabled = isShut(desk, own, read) || !own.value || !isLong(reason);
  const act = (step: Act) => run(desk, step);
  // A press has no use for the promise and drops it, while act returns it for the camera.
  const press = (step: Act) => () => void act(step);
  const isOver = known !== undefined && isClosed(known);
  // The check of the length matters: every is true for an empty list, and a case without packages
  // would count as done. With two packages and one receipt this is false, so the release isn't
  // offered yet.
  const isDone = known?.packages.length && known.packages.every(({ package_id }) => known.data?.dispositions?.[package_id]?.receipt_id);

  return (
    <Card title={text('title')}>
      <Notice text={text('history')} />
      {failure !== undefined && <Notice tone="problem" text={recoveryMessage(recoveryKind(failure), language)} />}
      {handles.length > 1 &&
        handles.map(({ case_id, party }, index) => (
          <Button
            key={case_id}
            secondary
            title={`${text('choose')} · ${index + 1} · ${text(party === 'RECEIVER' ? 'accept' : 'title')}`}
            disabled={desk.command.busy}
            onPress={() => choose(case_id)}
          />
        ))}
      {(!isOver || incoming.length > 0 || candidates.length > 0) && (
        <Field needed multiline title={text('reason')} value={reason} onChange={next => say({ reason: next })} />
      )}
      {candidates.map(({ task_id, trigger, venue_name, accepted_at, task_revision, assignment_generation }) => (
        <Button
          key={identity(task_id, trigger)}
          secondary
          title={[text(trigger === 'AUTHORITY' ? trigger : 'DEADLINE'), venue_name, accepted_at && businessDate(accepted_at, language, deviceTimeZone())].filter(Boolean).join(' · ')}
          disabled={disabled}
          onPress={press(api => api.openAcceptedDutyRecovery(task_id, { reason, task_revision, assignment_generation, trigger }))}
        />
      ))}
      {incoming.map(({ transfer_id, task_id, assignment_id }) => (
        <Button
          key={transfer_id}
          secondary
          title={text('choose')}
          disabled={disabled}
          onPress={press(api =>
            task_id ? api.openAcceptedIncoming(task_id, { reason, transfer_id }) : api.openLastMileIncoming(assignment_id ?? '', transfer_id, { reason }),
          )}
        />
      ))}
      {!known && target && <Opening target={target} disabled={disabled} onOpen={(facts, open) => void act(api => open(api, { reason, ...facts }))} />}
      {known && <Notice text={text(isOver ? 'closed' : 'review')} />}
      {known &&
        handle &&
        !isOver &&
        known.packages.map(parcel => {
          const { package_id: id, product_name, package_label } = parcel;
          // The plan and the dispositions are both looked up by package id. A package with a
          // disposition shows just a tick in place of its steps, even if the receipt that isDone
          // asks for isn't there yet.
          const mode = known.data?.plan?.[id]?.mode;
          return (
            <Card key={id}>
              <Value userText title={text('package')} value={[product_name, package_label].filter(Boolean).join(' · ') || text('package')} />
              {mode && <Notice text={text(plans[mode] ?? 'transfer')} />}
              {known.data?.dispositions?.[id] ? (
                <Notice text={`${text('package')} ✓`} />
              ) : (
                <PackageSteps
                  {...{ handle, known, parcel, said, say, disabled }}
                  actor={work.actor}
                  act={step => void act(step)}
                  onPhoto={() => photograph(parcel)}
                />
              )}
            </Card>
          );
        })}
      {known && handle?.assignment_id && !isOver && handle.party === 'CUSTODIAN' && isDone && (
        <Button title={text('release')} disabled={disabled} onPress={press(api => tell(api, handle, known, 'release', { reason }))} />
      )}
      {known?.financial_reviews?.map(({ case_id, next_action }) => (
        <Notice key={case_id} text={text(next_action?.startsWith('READ_') ? 'financialReceipt' : 'financialPending')} />
      ))}
      <CameraCapture
        request={
          photographed &&
          known &&
          handle && {
            purpose: 'GENERAL_PICKUP',
            // The photo becomes evidence on the package for which the camera was opened, together
            // with the condition and location said so far. For a runner's task, tell also sends
            // the revision that this package had at that moment.
            send(photo: PhotoPayload) {
              const facts = { reason, ...captureOf(photo), condition: said.condition, location_description: said.location };
              // The promise is returned, so CameraCapture gets hold of the outcome of the command.
              return act(api => tell(api, handle, known, 'evidence', facts, photographed));
            },
          }
        }
        onClose={() => photograph(undefined)}
      />
    </Card>
  );
}

type OpeningProps = {
  target: DutyTarget;
  disabled: boolean;
  /**
   * Opening picks the facts and the request, and the workspace adds the reason, which is typed
   * outside this component.
   */
  onOpen: (facts: JsonObject, open: (api: TolvarAPI, body: JsonObject) => Promise<unknown>) => void;
};

/** Opens a case for the duty that the person has. */
function Opening({ target: { kind, id, revision, assignment_generation }, disabled, onOpen }: OpeningProps) {
  const { language } = useLanguage();
  // A courier's assignment has a single trigger and sends no revision, unlike the task below.
  if (kind === 'COURIER')
    return (
      <Button
        title={physicalRecoveryText(language, 'open')}
        disabled={disabled}
        onPress={() => onOpen({ trigger: 'FAILED_DELIVERY_REVIEW' }, (api, body) => api.openLastMileRecovery(id, body))}
      />
    );
  // The request for a task has to name its assignment generation. Without one, or with 0, no
  // button is drawn.
  if (!assignment_generation) return null;
  // Each trigger gets its own button. Both send the revision and generation that came with the
  // target, not ones read from a case.
  return (['AUTHORITY', 'DEADLINE'] as const).map(trigger => (
    <Button
      key={trigger}
      title={physicalRecoveryText(language, trigger)}
      disabled={disabled}
      onPress={() =>
        onOpen({ task_revision: revision, assignment_generation, trigger }, (api, body) => api.openAcceptedDutyRecovery(id, body))
      }
    />
  ));
}
