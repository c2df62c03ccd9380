import { identity } from '../../src/base/ids';
import { textIn } from '../../src/base/texts';
import { PhysicalRecoveryWorkspace } from '../../src/handover';
import type { Meeting } from '../../src/runtime/records/handoff';
import { Notice } from '../../src/ui/controls/Notice';
import { useKeyed } from '../../src/ui/hooks/useKeyed';
import { useRead } from '../../src/ui/page/useRead';
import { workText } from '../../src/ui/words/workText';
import { WorkListRow } from '../../src/ui/work/rows';
import { WorkPage } from '../../src/ui/work/WorkPage';
import { meetings } from './meetings';
import { Offers } from './Offers';
import type { TabProps } from './tab';
import { Tasks, whereToGo } from './Tasks';

/** Whom a courier or a runner has to meet now, and the meeting that they have opened. */
export function Today({ present, command, role, page, context, onPapers, leave }: TabProps) {
  const { key, t, language } = present;
  const read = useRead(key, present, api => api.meetings());
  const person = useRead(identity(key, 'person'), present, api => api.personOnboarding());
  const isLetIn = person.value && person.value.applications?.some(({ role_kind, state }) => role_kind === role && state === 'APPROVED') === true;
  const [opened, open] = useKeyed<Meeting | undefined>(key, undefined);
  const desk = { work: present, command, disabled: command.busy || command.pending || !present.active };
  const names = { SELLER: t('tolvar.seller'), COURIER: t('tolvar.courier'), KARVO: 'Tolvar Boy', BUYER: t('tolvar.buyer') };
  const Content = opened && meetings[role][opened.counterpart];
  if (Content)
    return (
      <WorkPage {...present.frame(command, read)} {...page} onSelect={undefined} title={names[opened.counterpart]} subtitle={opened.place ?? undefined} back={() => open(undefined)}>
        <Content desk={desk} meeting={opened} role={role} />
      </WorkPage>
    );
  const own = read.value?.items.filter(meeting => meeting.role === role);
  return (
    <WorkPage {...present.frame(command, read, person)} {...page} title={workText(language, 'work')} back={leave}>
      {isLetIn === false && <WorkListRow icon="file-text" title={t(`qel.${role}`)} onPress={() => onPapers(role)} />}
      <Offers present={present} command={command} role={role} context={context} />
      {role === 'KARVO' && <Tasks present={present} command={command} />}
      {role === 'COURIER' && own?.length === 0 && <Notice text={textIn(whereToGo, language)} />}
      {own?.map(meeting => (
        <WorkListRow
          key={identity(meeting.counterpart, meeting.work_id, meeting.task_id, meeting.portion_id)}
          icon="package"
          title={names[meeting.counterpart]}
          detail={[meeting.place, `#${meeting.order_id.slice(-8).toUpperCase()}`].filter(Boolean).join(' · ')}
          onPress={() => open(meeting)}
        />
      ))}
      <PhysicalRecoveryWorkspace desk={desk} carries />
    </WorkPage>
  );
}
