/*
 * The daily page of a courier or a runner: whom to meet, which offers are open, and what is left
 * to recover from handovers and payments. It reads the meetings and the person's applications side
 * by side and gives both to the page frame. Tapping a meeting replaces the list with the component
 * that the meetings table holds for the two roles, and back returns to the list.
 */
import { identity } from '../../src/base/ids';
import { textIn, type Texts } from '../../src/base/texts';
import { ParticipantPaymentRecoveryWorkspace, PhysicalRecoveryWorkspace } from '../../src/handover';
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
import { Tasks } from './Tasks';

const whomToMeet: Texts = [
  'You see here whom to meet: a seller once the goods are ready, a buyer once you have arrived.',
  'Здесь появится, с кем встретиться: с продавцом, когда товар готов, с покупателем, когда вы на месте.',
  'Дар ин ҷо мебинед, ки бо кӣ вомехӯред: бо фурӯшанда, вақте мол тайёр аст, бо харидор, вақте расидед.',
  'Aquí verás con quién reunirte: con el vendedor cuando los productos estén listos y con el comprador cuando llegues.',
  'Kim bilan uchrashishingiz shu yerda ko‘rinadi: mahsulot tayyor bo‘lganda sotuvchi, yetib borganingizda xaridor.',
];

/** Whom a courier or a runner has to meet now, and the meeting that they have opened. */
export function Today({ present, command, role, page, context, onPapers, leave }: TabProps) {
  const { key, t, language } = present;
  const read = useRead(key, present, api => api.meetings());
  const person = useRead(identity(key, 'person'), present, api => api.personOnboarding());
  // Has three outcomes: undefined while the applications are being read, true with an approved one
  // for this role, false otherwise. An approved runner application does not let somebody in as a
  // courier. The row that leads to the papers appears only on false, so it does not flash up
  // during loading.
  const isLetIn = person.value && person.value.applications?.some(({ role_kind, state }) => role_kind === role && state === 'APPROVED') === true;
  // Keeps the whole meeting, so the opened page can still name its counterpart and place when a
  // new reading no longer lists it.
  const [opened, open] = useKeyed<Meeting | undefined>(key, undefined);
  // Meetings and both recovery workspaces share this desk, so a command started in one disables
  // the others until it is done.
  const desk = { work: present, command, disabled: command.busy || command.pending || !present.active };
  const names = { SELLER: t('tolvar.seller'), COURIER: t('tolvar.courier'), KARVO: 'Tolvar Boy', BUYER: t('tolvar.buyer') };
  const Content = opened && meetings[role][opened.counterpart];
  // This return must stay below the hooks above, since React needs them to run in the same order
  // at each render. onSelect comes after {...page} to take the tabs away while a meeting is open,
  // so it is left only through back.
  if (Content)
    return (
      <WorkPage {...present.frame(command, read)} {...page} onSelect={undefined} title={names[opened.counterpart]} subtitle={opened.place ?? undefined} back={() => open(undefined)}>
        <Content desk={desk} meeting={opened} role={role} />
      </WorkPage>
    );
  // Undefined until the meetings are read, and empty when there are none for this role. Only the
  // empty list brings up the courier's notice; a runner sees their tasks instead.
  const own = read.value?.items.filter(meeting => meeting.role === role);
  return (
    <WorkPage {...present.frame(command, read, person)} {...page} title={workText(language, 'work')} back={leave}>
      {isLetIn === false && <WorkListRow icon="file-text" title={t(`qel.${role}`)} onPress={() => onPapers(role)} />}
      {role === 'KARVO' && <Tasks present={present} command={command} />}
      {role === 'COURIER' && own?.length === 0 && <Notice text={textIn(whomToMeet, language)} />}
      {own?.map(meeting => (
        <WorkListRow
          key={identity(meeting.counterpart, meeting.work_id, meeting.task_id, meeting.portion_id)}
          icon="package"
          title={names[meeting.counterpart]}
          detail={[meeting.place, `#${meeting.order_id.slice(-8).toUpperCase()}`].filter(Boolean).join(' · ')}
          onPress={() => open(meeting)}
        />
      ))}
      <Offers present={present} command={command} role={role} context={context} />
      <PhysicalRecoveryWorkspace desk={desk} carries />
      <ParticipantPaymentRecoveryWorkspace desk={desk} />
    </WorkPage>
  );
}
