/*
 * Shows both ends of a transfer and a button for each step that the task allows at the moment. A
 * press sends the step through desk.write together with the task revision on which the screen was
 * based. The answer goes to desk.record, and then the quantity owned by TaskCard is emptied.
 */
import { ChoiceField } from '../../../ui/business/FormFields';
import { Button } from '../../../ui/controls/Button';
import { Value } from '../../../ui/controls/Value';
import { useKeyed } from '../../../ui/hooks/useKeyed';
import { BusinessAdvanced } from '../../../ui/page/BusinessFrame';
import { useLanguage } from '../../../ui/words/language';
import type { State } from './movement';
import type { StepProps } from './task';

/** The steps of a transfer; some say how much. */
const steps = { PICK: true, RECEIVE: true, REPORT_DIFFERENCE: false, CANCEL: false, DECLARE_LOSS: true } as const;
/**
 * Keys like these keep the order in which they are written, so the buttons run from PICK to
 * DECLARE_LOSS.
 */
const stepNames = Object.keys(steps) as readonly (keyof typeof steps)[];

/** Goods on their way: each step is confirmed by whoever stands there. */
export function TransferSteps({ desk, task, quantity, type }: StepProps) {
  const { t } = useLanguage();
  const { work, write, disabled, mayWrite, manualReview } = desk;
  const [state, choose] = useKeyed<State>(work.key, 'AVAILABLE');
  const { source, destination } = task.data.location_descriptors ?? {};
  const isAlike = source?.address === destination?.address;
  // The house is named only where the addresses don't tell the ends apart: "A-1" twice becomes
  // "North · A-1" and "South · A-1", while "A-1" and "B-2" stay as they are.
  const placeOf = (end: typeof source) => [isAlike && end?.facility_name, end?.address].filter(Boolean).join(' · ') || '—';
  // Spreading `false` adds no key, so CANCEL and REPORT_DIFFERENCE carry no quantity at all.
  const act = (action: keyof typeof steps) =>
    void write(
      (api, decided) =>
        api.transferAction(work.business, task.id, action, {
          ...decided,
          expected_revision: task.current_revision,
          ...(steps[action] && { quantity }),
          manual_review_reason: manualReview || null,
          destination_state: state,
          destination_revision: destination?.revision ?? null,
        }),
      answer => {
        desk.record(answer);
        // Empties only what was sent: if "2" was sent and the field says "3" by now, the "3"
        // stays.
        type(latest => (latest === quantity ? '' : latest));
      },
    );
  // RECEIVE also needs a published destination. Without a descriptor the status is undefined, so
  // its button stays away.
  const isAllowed = (action: keyof typeof steps) =>
    task.allowed_actions?.includes(action) && (action !== 'RECEIVE' || destination?.status === 'PUBLISHED');
  // Steps without a quantity are secondary and don't wait for the field to be filled.
  return (
    <>
      <Value userText title={t('wh.source')} value={placeOf(source)} />
      <Value userText title={t('wh.destination')} value={placeOf(destination)} />
      <BusinessAdvanced active={state === 'AVAILABLE'}>
        <ChoiceField
          title={t('wh.destinationState')}
          options={['AVAILABLE', 'QUARANTINE', 'RETURNS']}
          value={state}
          say={each => t(`wh.${each as State}`)}
          disabled={disabled}
          onChange={each => choose(each as State)}
        />
      </BusinessAdvanced>
      {stepNames.map(action =>
        isAllowed(action) ? (
          <Button key={action} secondary={!steps[action]} title={t(`wh.${action}`)} disabled={!mayWrite || (steps[action] && !quantity.trim())} onPress={() => act(action)} />
        ) : null,
      )}
    </>
  );
}
