/*
 * Previews a replenishment task and then confirms or cancels it. The confirm button appears once a
 * preview has come back with a hash. Confirming sends the values that were previewed, not those on
 * screen by then, together with a hash that fits the version being written against. Cancelling
 * needs no preview.
 */
import { ensure } from '../../../base/failure';
import { identity } from '../../../base/ids';
import type { TolvarAPI } from '../../../runtime/api';
import { Button } from '../../../ui/controls/Button';
import { Value } from '../../../ui/controls/Value';
import { BusinessPrimaryAction } from '../../../ui/page/BusinessFrame';
import { useChecked } from '../../../ui/page/useChecked';
import { useLanguage } from '../../../ui/words/language';
import type { StepProps } from './task';

/** What a shelf lacks: looked at first, then brought exactly so. */
export function ReplenishmentSteps({ desk, task, quantity }: StepProps) {
  const { t } = useLanguage();
  const { work, command, write, mayWrite, manualReview, reason } = desk;
  const { business, context } = work;
  const plan = { expected_revision: task.current_revision, quantity, manual_review_reason: manualReview || null };
  // The version is kept beside the preview, so that confirm can tell whether the preview still
  // fits the version it is about to write with.
  const look = async (api: TolvarAPI, expected_version: number, asked: typeof plan) => {
    const seen = await api.previewReplenishment(business, task.id, { expected_version, reason, ...asked });
    return { ...seen, expected_version };
  };
  const check = useChecked(identity(work.key, task.id), command, plan, (api, asked) => look(api, context?.version ?? 0, asked));
  const { answer, sent } = check.current ?? {};
  const confirm = () =>
    void write(async (api, decided) => {
      // With nothing previewed there is nothing to confirm, and no request is made.
      if (!answer || !sent) return undefined;
      // Whatever was sold since has made another version, and perhaps nothing else: that is looked at again silently.
      const newest = answer.expected_version === decided.expected_version ? answer : await look(api, decided.expected_version, sent);
      // Say the preview was made at version 7 and the write is decided at 9: the same values are
      // previewed again at 9. If the source is still the address the user saw, the new hash is
      // used; if it is another, the confirmation stops here, since the user never agreed to that
      // place.
      ensure(newest.source_address === answer.source_address, 'STORAGE_PREVIEW_STALE');
      // Sent is spread after decided, so the previewed values win where both name the same field.
      return api.confirmReplenishment(business, task.id, { ...decided, ...sent, preview_hash: newest.preview_hash ?? null });
    }, desk.record);
  // Guarded by the task's current revision, as the plan is.
  const cancel = () =>
    void write((api, decided) => api.cancelReplenishment(business, task.id, { ...decided, expected_revision: task.current_revision }), desk.record);
  return (
    <>
      <Button secondary title={t('wh.reviewActual')} disabled={!mayWrite} onPress={() => void check.ask()} />
      {answer?.preview_hash && (
        <>
          <Value userText title={t('wh.source')} value={answer.source_address ?? '—'} />
          <Value userText title={t('wh.destination')} value={answer.destination_address ?? '—'} />
          <BusinessPrimaryAction intent={identity(sent)}>
            <Button title={t('wh.confirmActual')} disabled={!mayWrite} onPress={confirm} />
          </BusinessPrimaryAction>
        </>
      )}
      <Button secondary title={t('wh.cancelPlan')} disabled={!mayWrite} onPress={cancel} />
    </>
  );
}
