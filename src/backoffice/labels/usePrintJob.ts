/*
 * Gathers what a page needs to follow one print job: the job as read, the file kept on this
 * device, a page picture, and the notes of earlier prints. State is keyed by scope and job id, so
 * another job starts with no file, picture or states. Actions go through command.run, and those
 * that can outlast the page also receive a check that this job is still on screen. Files are
 * removed from the device when they are replaced or the page goes away.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import { identity } from '../../base/ids';
import type { JsonObject } from '../../base/json';
import type { TolvarAPI } from '../../runtime/api';
import type { LabelFile, PrintPointer } from '../../runtime/printing';
import type { LabelJob } from '../../runtime/records/labels';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useOwner } from '../../ui/hooks/useOwner';
import type { Command } from '../../ui/page/useCommand';
import { useRead } from '../../ui/page/useRead';
import type { Work } from '../../ui/page/Workplace';
import { createPrints, nextPart, scopeOf } from './prints';

/** The print job on screen, its file on this device, and the notes of its prints. */
export function usePrintJob(scope: string, work: Work, command: Command, id: string | undefined) {
  const { printing } = useOwner();
  const { files, pointers } = printing;
  const { actor, business } = work;
  const key = identity(scope, id);
  const read = useRead(key, work, id && (api => api.labelJob(business, id)));
  const job = read.value;

  /** Whether somebody still looks at this job. */
  const shown = useRef<string>(undefined);
  // The cleanup runs before the effect of the next key, so moving from job A to job B first clears
  // A and then sets B. In the other order the cleanup would wipe the new key.
  useEffect(() => {
    shown.current = key;
    return () => void (shown.current = undefined);
  }, [key]);
  // Closes over the key of its own render: work begun for job A gets false once B is shown, even
  // though the ref is shared.
  const alive = () => shown.current === key;

  // Waits until the job is read, because the scope of the notes is made from it. The pointers are
  // told which actor to retain before the list is asked for.
  const notes = useRead(identity(key, 'prints'), work, job && (async () => {
    await pointers.retainActor(actor, alive);
    return pointers.list(scopeOf(actor, business, job), alive);
  }));
  const [states, setStates] = useKeyed<Readonly<Record<string, string>>>(key, {});
  // Builds on the latest states, since several prints can report in between two renders. The notes
  // are then read again.
  const seen = (reference: string, state: string) => {
    setStates(latest => ({ ...latest, [reference]: state }));
    notes.reload();
  };

  const [file, keep] = useKeyed<LabelFile | undefined>(key, undefined);
  const [picture, show] = useKeyed<{ uri: string; page: number } | undefined>(key, undefined);
  const drop = useEffectEvent((old?: LabelFile) => void files.remove(old).catch(() => undefined));
  // The cleanup holds the file of its own render, so a new file or leaving the page removes the
  // old one. A failed removal is ignored.
  useEffect(() => () => drop(file), [file]);
  const dropPicture = useEffectEvent((uri?: string) => void files.removePreview(uri).catch(() => undefined));
  useEffect(() => () => dropPicture(picture?.uri), [picture?.uri]);

  const printsOf = (api: TolvarAPI) => createPrints(api, printing, actor, business, id ?? '');
  // Does nothing until the job is read. The job handed on is that of the current render, so its
  // revision is the one the user saw.
  const change = (act: (api: TolvarAPI, current: LabelJob) => Promise<unknown>) =>
    void (job && command.run(api => act(api, job)));
  const control = (action: 'pause' | 'resume' | 'cancel') =>
    change((api, { id, current_revision }) =>
      api.controlLabels(business, id, action, {
        expected_revision: current_revision,
        reason: `EXPLICIT_LABEL_${action.toUpperCase()}`,
      }),
    );
  return {
    read,
    job,
    file,
    picture,
    /** Prints of this job that may still be under way; none are known where their notes can't be read. */
    notes: notes.value,
    states,
    canFollow: files.canFollow(),

    render: () =>
      change((api, current) => {
        // The revision says which state of the job this request was based on, and nextPart picks
        // the page where rendering goes on.
        const body = { expected_revision: current.current_revision, first_page: nextPart(current) };
        return api.renderLabels(business, current.id, { ...body, reason: 'EXPLICIT_EIGHT_PAGE_RENDER' });
      }),
    control,
    save: () => void command.run(api => printsOf(api).save(keep, alive)),
    share: () => void (file && command.run(api => printsOf(api).share(file))),
    print: () => void (file && command.run((api, ready) => printsOf(api).print(file, ready, alive, seen))),
    // The new picture replaces the old one in state, and the effect above then removes the old
    // preview by its uri.
    look: (page: number) => void (file && command.run(() => files.preview(file, page, alive), uri => show({ uri, page }))),
    check: (note: PrintPointer) => void command.run(api => printsOf(api).check(note, seen)),
    cancel: ({ reference }: PrintPointer) => void command.run(() => files.cancel(reference)),
    forget: ({ reference }: PrintPointer) =>
      void (job && command.run(() => pointers.forget(scopeOf(actor, business, job), reference), notes.reload)),
    // Repeats this job with its own template, template revision and point. The counts are spread
    // after those fields, so a same-named key in them would win, but the reason comes last and
    // stays.
    reprint: (mode: 'SNAPSHOT' | 'CURRENT', counts: JsonObject, open: (id: string) => void) =>
      void (
        job &&
        command.run(
          api =>
            api.createLabelJob(business, {
              template_id: job.template_id,
              template_revision: job.template_revision,
              trading_point_id: job.data.trading_point_id ?? null,
              reprint_job_id: job.id,
              reprint_mode: mode,
              ...counts,
              reason: `EXPLICIT_LABEL_REPRINT_${mode}`,
            }),
          made => made && open(made.id),
        )
      ),
  };
}

export type PrintJob = ReturnType<typeof usePrintJob>;
