/*
 * Lists the draft code proposals of a business and lets a member approve one by giving a reason.
 * Pages come through a cursor, and each answer is held against what was asked before it is shown.
 * An approval carries the revision of the proposal and the version of the loaded page, so it
 * depends on that page being there. One reason field serves the whole list, and one command runs
 * the approvals, so while it is busy or pending no other can be started.
 */
import { identity } from '../../base/ids';
import { aboutAsked } from '../../runtime/asked';
import { onNewestVersion } from '../../runtime/newestVersion';
import type { CodeProposal } from '../../runtime/records/scans';
import { PageTurner } from '../../ui/business/PageTurner';
import { Blockers } from '../../ui/controls/Blockers';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Field } from '../../ui/controls/Field';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { PageNotices } from '../../ui/page/PageNotices';
import { useCommand, waysOut } from '../../ui/page/useCommand';
import { useCursorPages } from '../../ui/page/usePages';
import { useUnfinished } from '../../ui/page/useUnfinished';
import type { Work } from '../../ui/page/Workplace';
import { useLanguage } from '../../ui/words/language';
import { shoppingUnit } from '../../ui/words/units';

/** Codes that a helper has prepared: somebody else looks at the goods, and lets the code count. */
export function CodeProposals({ work }: { work: Work }) {
  const { t, language } = useLanguage();
  const { business, actor, context, assisted } = work;
  // The membership revision is part of the key, so pages, command and notices belong to one state
  // of the membership.
  const key = identity(work.key, context?.membership_revision);
  const pages = useCursorPages(key, work, async (api, page) => {
    const answer = aboutAsked(await api.codeProposals(business, page), { membership_revision: context?.membership_revision });
    // Each item is checked for this business and for DRAFT before the page is handed on, so a
    // proposal that is no longer a draft is not meant to reach the list.
    for (const item of answer.items) aboutAsked(item, { business_id: business, status: 'DRAFT' });
    return answer;
  });
  const command = useCommand(key, work, work.refresh);
  const [reason, say] = useUnfinished(work, 'why a code counts', '');
  const still = command.busy || command.pending;
  const approve = ({ id, current_revision: expected_revision }: CodeProposal) => {
    // The version belongs to the loaded answer; with none there is nothing to approve against, and
    // the press does nothing.
    const version = pages.answer?.version;
    if (version === undefined) return;
    // The reason is sent trimmed, but compared untrimmed afterwards: the field is emptied if it
    // still holds the text that was sent, and words typed during the request stay.
    void command.run(
      api =>
        onNewestVersion(api, { business_id: business, version }, expected_version =>
          api.approveCode(business, id, { expected_revision, expected_version, reason: reason.trim() }),
        ),
      () => say(latest => (latest === reason ? '' : latest)),
    );
  };
  // The empty notice waits for a loaded page, as an undefined list has no length of 0. Assisted
  // work sees neither the reason field nor the approve button.
  return (
    <Card title={t('tolvar.codeProposals.title')}>
      <Notice text={t('tolvar.codeProposals.help')} />
      <PageNotices
        t={t}
        language={language}
        page={key}
        busy={command.busy}
        inactive={false}
        error={command.failure ?? pages.failure}
        {...waysOut(command)}
      />
      {pages.value?.length === 0 && <Notice text={t('tolvar.empty')} />}
      {!assisted && Boolean(pages.value?.length) && <Field needed title={t('tolvar.reason')} value={reason} onChange={say} />}
      {pages.value?.map(item => {
        // A proposal declared for revision 3 of its target while the target is now at 4 shows a
        // blocker and cannot be approved.
        const hasChanged = item.current_target_revision !== item.declared_target_revision;
        return (
          <Card key={item.id} title={item.name ?? item.raw_code}>
            <Value userText title={t('scan.code')} value={item.raw_code} />
            <Value title={t('tolvar.codeProposals.object')} value={item.object_type} />
            <Value userText title={t('tolvar.codeProposals.unit')} value={[item.unit && shoppingUnit(item.unit, language), item.base_quantity].filter(Boolean).join(' · ')} />
            {hasChanged && <Blockers values={['CODE_TARGET_REVISION_CHANGED_REVIEW_REQUIRED']} language={language} t={t} />}
            {!assisted && item.declared_by !== actor && (
              <Button title={t('tolvar.codeProposals.approve')} disabled={still || !reason.trim() || hasChanged} onPress={() => approve(item)} />
            )}
          </Card>
        );
      })}
      <PageTurner page={pages} disabled={still} />
    </Card>
  );
}
