/*
 * Holds the state of the label screen and hands it to four tabs, of which one is visible. The path
 * runs from a selection and a template to a check of both, from the checked choice to a prepared
 * job, and from there to the jobs tab, where that job is opened. The tabs share one command, so
 * while it is busy or pending their actions are disabled together. Most state is held under the
 * workplace and its point. Reads wait for the permission to print labels.
 */
import { Activity } from 'react';
import { identity } from '../../base/ids';
import { rows } from '../../runtime/answers';
import type { LabelTemplate } from '../../runtime/records/labels';
import { BusinessDetails } from '../../ui/business/BusinessDetails';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useOwner } from '../../ui/hooks/useOwner';
import { BusinessAdvanced, BusinessFrame } from '../../ui/page/BusinessFrame';
import type { ScreenProps } from '../../ui/page/place';
import { SyncNotice } from '../../ui/page/SyncNotice';
import { useAwaited } from '../../ui/page/useAwaited';
import { useChecked } from '../../ui/page/useChecked';
import { useCommand } from '../../ui/page/useCommand';
import { useCursorPages } from '../../ui/page/usePages';
import { useRead } from '../../ui/page/useRead';
import { sendBegun } from '../../ui/page/useUnfinished';
import { useWorkplace } from '../../ui/page/Workplace';
import { WorkplaceChoice } from '../../ui/page/WorkplaceChoice';
import { zunaBusinessMessage } from '../../ui/words/businessMessage';
import { JobsTab } from './JobsTab';
import { LabelsTab } from './LabelsTab';
import { PreviewTab } from './PreviewTab';
import type { Source } from './Registration';
import { TemplateTab, useTemplateForm } from './TemplateTab';
import { labelPresentationText } from './texts';
import { usePrintJob } from './usePrintJob';
import { useSelection } from './useSelection';

/**
 * The order of the buttons. Each name also serves as the key of its title, apart from `labels`,
 * which has a text of its own.
 */
const tabs = ['labels', 'template', 'preview', 'jobs'] as const;
type Tab = (typeof tabs)[number];

/** Labels for what has a code: chosen, checked on paper, prepared, and printed once. */
export function LabelCenter({ back }: ScreenProps) {
  const { printing, unfinished } = useOwner();
  const { files } = printing;
  const work = useWorkplace();
  const { t, language, business, context, point, can } = work;
  // Joins workplace and point, so that selections, reads and the open tab of one point are kept
  // apart from those of another.
  const scope = identity(work.key, point?.id);
  // One command for the form, the check, the print job, preparing and calibrating. A second one
  // would escape the shared `disabled` below.
  const command = useAwaited(useCommand(scope, work, work.refresh));
  // False as long as the context is not there. The reads below then get `false` in place of a
  // loader, and the tabs are not rendered.
  const allowed = context !== undefined && can('labels_print');
  const disabled = !allowed || command.busy || command.pending;

  const [tab, go] = useKeyed<Tab>(scope, 'labels');
  const toLabels = () => go('labels');
  // Held by person and not by scope, so the chosen kind of thing does not depend on the point.
  const [source, setSource] = useKeyed<Source>(work.actor, 'skus');
  const designs = useRead(scope, work, allowed && (async api => rows(await api.labelTemplates(business))));
  const templates = designs.value ?? [];
  // Only the id is remembered. The template itself is looked up in the latest list, so a new
  // revision is picked up without choosing again.
  const [wanted, choose] = useKeyed<Pick<LabelTemplate, 'id'> | undefined>(scope, undefined);
  // Falls back to the first template when none was chosen or the chosen one is gone: with `b`
  // wanted and only `a` and `c` listed, it is `a`. With an empty list it is undefined.
  const template = templates.find(({ id }) => id === wanted?.id) ?? templates[0];
  // The form reports an id through its callback, which makes that template the chosen one in the
  // other tabs as well.
  const form = useTemplateForm(scope, work, command, templates, id => choose({ id }));

  // Shared by the labels tab and the template tab, so both mark the same template.
  const saved = { templates, template, onChoose: choose, disabled };
  const beginTemplate = () => {
    form.begin();
    go('template');
  };

  const selection = useSelection(scope, work, template);
  // `check.current` holds the answer together with the body it was asked for. The preview shows
  // the first, and preparing sends the second.
  const check = useChecked(scope, command, selection.body, (api, body) => api.previewLabels(business, body));

  // Without a point the id is undefined, and the request names no point.
  const jobs = useCursorPages(
    scope,
    work,
    allowed && ((api, page) => api.labelJobs(business, { ...page, limit: 30, trading_point_id: point?.id })),
  );
  const [open, setOpen] = useKeyed<string | undefined>(scope, undefined);
  // Follows whichever id is in `open`, so opening a job means nothing more than setting that id.
  const job = usePrintJob(scope, work, command, open);
  // For jobs made outside the jobs tab. Within it `setOpen` alone is enough, as the tab is already
  // visible.
  const openJob = (id: string) => {
    setOpen(id);
    go('jobs');
  };

  const prepare = () => {
    // Nothing is prepared without a check. The job is made from `checked.sent` and not from the
    // present selection, so what is prepared is what was previewed.
    const checked = check.current;
    if (!checked) return;
    void command.run(
      api => sendBegun(unfinished, work.actor, selection.ends, () => api.createLabelJob(business, checked.sent)),
      made => {
        // Runs with the result of the command. The check is dropped so that it cannot be prepared
        // a second time, then the unfinished inputs behind the selection are ended, and only then
        // is the new job opened, if the answer holds one.
        check.forget();
        for (const end of selection.ends) end();
        if (made) openJob(made.id);
      },
    );
  };
  const calibrate = () =>
    void command.run(async api => {
      // The sheet has to be a file on the device before it can be shared.
      const sheet = await files.save(await api.labelCalibration(business), () => true);
      // The file is removed whether sharing succeeds or fails. A failure still reaches the
      // command, since `finally` passes it on.
      await files.share(sheet).finally(() => files.remove(sheet));
    });
  /** What was typed in a tab is still there when its person comes back to it. */
  const modeOf = (each: Tab) => (each === tab ? 'visible' : 'hidden');
  const titleOf = (each: Tab) => (each === 'labels' ? t('labels.title') : zunaBusinessMessage(language, each));
  // A point gives its market and label, such as `Market · Stall 4`. Without a point only the name
  // of the context is left, and missing parts leave no stray separator.
  const where = [point?.market_name, point?.label ?? context?.name].filter(Boolean).join(' · ');

  // The frame gets the command and the reads of all tabs, not only of the visible one. Tabs sit in
  // Activity, which hides them but keeps their state.
  return (
    <BusinessFrame
      {...work.frame(command, designs, selection.codes, jobs, job.read)}
      lost={
        <Card title={t('labels.pending')}>
          <Notice text={t('labels.originalRetry')} />
          <Button title={t('tolvar.reconcile')} disabled={command.busy} onPress={() => void command.settle()} />
        </Card>
      }
      title={titleOf(tab)}
      summary={tab === 'template' && form.isNew ? labelPresentationText(language, 'newTemplate') : where}
      pageKey={identity(scope, tab)}
      // Whatever was chosen is still chosen there.
      back={tab === 'labels' ? back : toLabels}
    >
      <SyncNotice state={work.sync} />
      <BusinessAdvanced>
        <BusinessDetails title={zunaBusinessMessage(language, 'help')} identity={work.key}>
          <Notice text={t('labels.actualSize')} />
          <Notice text={t('labels.boundary')} />
        </BusinessDetails>
        <WorkplaceChoice work={work} pointTitle={t('labels.point')} wide={t('labels.central')} disabled={command.busy} />
      </BusinessAdvanced>
      {context && !allowed && <Notice tone="problem" text={t('labels.permission')} />}
      {allowed && (
        <>
          <BusinessAdvanced>
            {tabs.map(each => (
              <Button
                key={each}
                literal
                title={titleOf(each)}
                chosen={each === tab}
                onPress={() => {
                  go(each);
                  // Someone who goes to the template tab by its button finds the form open.
                  if (each === 'template') form.show(true);
                }}
              />
            ))}
          </BusinessAdvanced>
          <Activity mode={modeOf('template')}>
            <TemplateTab {...saved} form={form} onBack={toLabels} />
          </Activity>
          <Activity mode={modeOf('labels')}>
            <LabelsTab
              work={work}
              command={command}
              selection={selection}
              templates={saved}
              source={source}
              onSource={setSource}
              disabled={disabled}
              onCheck={() => void check.ask(() => go('preview'))}
              onNewTemplate={designs.value?.length === 0 ? beginTemplate : undefined}
            />
          </Activity>
          <Activity mode={modeOf('preview')}>
            <PreviewTab
              check={check.current?.answer}
              template={template}
              disabled={disabled}
              onPrepare={prepare}
              onBack={toLabels}
            />
          </Activity>
          <Activity mode={modeOf('jobs')}>
            <JobsTab
              scope={scope}
              pages={jobs}
              open={open}
              job={job}
              disabled={disabled}
              onOpen={setOpen}
              onLabels={toLabels}
              onReprint={mode =>
                job.reprint(mode, { copies: Number(selection.copies), start_slot: Number(selection.start) }, setOpen)
              }
            />
          </Activity>
          <BusinessAdvanced>
            <Button secondary title={t('labels.calibration')} disabled={disabled} onPress={calibrate} />
          </BusinessAdvanced>
        </>
      )}
    </BusinessFrame>
  );
}
