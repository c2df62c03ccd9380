/*
 * Lets somebody with a work account choose to work as a courier or a runner, then shows them the
 * meetings, offers and papers of that role. Work holds the chosen role; once it is set, AtWork
 * reads the meetings, keeps those of that role and lets one be opened. The counterpart of the
 * opened meeting picks a component from the meetings table, and that component acts through a desk
 * made of the session, one command and a disabled flag. Pages replace one another through local
 * state, while the offer inbox stays beside whichever page is showing.
 */
import { type ComponentType, useState } from 'react';
import { BuyerPickupWorkspace } from '../src/buyer/pickup';
import { WorkOfferInbox } from '../src/offers';
import { ExecutorOffer } from '../src/offers/executor/ExecutorOffer';
import { CourierProfile, RunnerApplication, WorkProfile } from '../src/onboarding/work';
import { identity } from '../src/base/ids';
import { textIn } from '../src/base/texts';
import { FinalReceiptWorkspace, type HandoffDesk, HandoffProtocolWorkspace, handoffText, PhysicalRecoveryWorkspace, SellerPickupWorkspace } from '../src/handover';
import { deliveryBinding, required } from '../src/runtime/bindings';
import type { Meeting } from '../src/runtime/records/handoff';
import { Button } from '../src/ui/controls/Button';
import { LanguagePicker } from '../src/ui/controls/LanguagePicker';
import { Notice } from '../src/ui/controls/Notice';
import { useKeyed } from '../src/ui/hooks/useKeyed';
import { useOwner } from '../src/ui/hooks/useOwner';
import { Frame } from '../src/ui/page/Frame';
import { Presence, usePresence } from '../src/ui/page/Presence';
import { useCommand } from '../src/ui/page/useCommand';
import { useRead } from '../src/ui/page/useRead';
import { languages, useLanguage } from '../src/ui/words/language';
import { type WorkKey, workText } from '../src/ui/words/workText';
import { WorkSection } from '../src/ui/work/parts';
import { WorkListRow } from '../src/ui/work/rows';
import { WorkPackingOverview } from '../src/ui/work/WorkPackingOverview';
import { WorkPage } from '../src/ui/work/WorkPage';
import { WorkRoleTile } from '../src/ui/work/WorkRoleTile';
import { WorkVisualProvider } from '../src/ui/work/WorkVisual';
import { RunnerOffers } from './RunnerOffers';
import { RunnerTasks, whereToGo } from './RunnerTasks';
import { Standing } from './Standing';

/**
 * These values are also the keys of the meetings and papers tables and go to the server in calls
 * such as sellerPickup. A new role needs an entry in both tables, and a row in roles before
 * anybody can choose it.
 */
type Role = 'COURIER' | 'KARVO';
type MeetingProps = { desk: HandoffDesk; meeting: Meeting; role: Role };

/** The courier at a door has the recipient's code checked, for the delivery as it stands there. */
function AtTheDoor({ desk, meeting: { work_id: assignment, context_generation: context } }: MeetingProps) {
  // The meeting's context generation goes into the read, the receipt and the verify command, so
  // the three speak of the same stage of the delivery. The desk is disabled until the delivery has
  // arrived, and again while the command outdates this read, because onVerify builds its binding
  // from that delivery.
  const read = useRead(identity(desk.work.key, assignment), desk.work, api => api.delivery(assignment, { context_generation: context }));
  const { value: delivery } = read;
  return (
    <FinalReceiptWorkspace
      desk={{ ...desk, disabled: desk.disabled || !delivery || desk.command.outdates(read) }}
      receipt={{ assignment, context, participant: 'COURIER' }}
      onVerify={code => async api => api.deliver(assignment, 'verify-receipt', { ...deliveryBinding(required(delivery), context), ...code })}
    />
  );
}

/** Whoever comes to a stall sees below the steps what to take there, and how much of it they have. */
function AtCounter({ desk, meeting: { portion_id: portion, work_id: collection }, role }: MeetingProps) {
  const { language } = useLanguage();
  // A meeting with a seller has to carry a portion_id: the assertion only satisfies the type
  // checker and tests nothing at run time. The role goes along because couriers and runners both
  // collect at stalls through this component.
  const { value: view } = useRead(identity(desk.work.key, portion, collection), desk.work, api => api.sellerPickup(portion!, role, collection, {}));
  // Stays undefined until the view arrives, so no packing overview is drawn before then. Quantity
  // and unit come from the product of each package, the outcome of the item check is the package's
  // own state, and the seller name is the one point label of the view.
  const packages = view?.packages.map(({ package_id, product, state }) => ({
    package_id,
    // What a package says of its goods is about all of their packages.
    line_id: product && identity(product),
    seller_name: view.point_label,
    product_names: product?.names,
    product_name: product?.name,
    quantity: product?.actual_quantity,
    unit: product?.unit,
    item_check_required: true,
    item_check: { outcome: state },
  }));
  return (
    <>
      <SellerPickupWorkspace desk={desk} pickup={{ portion: portion!, role, collection }} />
      {packages && <WorkPackingOverview packages={packages} language={language} />}
    </>
  );
}

/**
 * Here the meeting's work_id is the task itself, unlike in BetweenThem, where work_id is the
 * assignment and the task has a field of its own.
 */
const WithRunner = ({ desk, meeting: { order_id: order, work_id: task } }: MeetingProps) => <BuyerPickupWorkspace desk={desk} pickup={{ order, task, generation: 0 }} />;

/**
 * Serves both ends of the same handover: a courier meeting a runner and a runner meeting a courier
 * differ only in the participant passed on. The meeting must have a task_id, which the type leaves
 * optional.
 */
const BetweenThem = ({ desk, meeting: { work_id: assignment, task_id, context_generation: context }, role: participant }: MeetingProps) => (
  <HandoffProtocolWorkspace desk={desk} meeting={{ assignment, task: task_id!, participant, context }} />
);

/** How goods change hands, by who the two are. */
const meetings: Readonly<Record<Role, Partial<Record<Meeting['counterpart'], ComponentType<MeetingProps>>>>> = {
  COURIER: { SELLER: AtCounter, KARVO: BetweenThem, BUYER: AtTheDoor },
  KARVO: { SELLER: AtCounter, COURIER: BetweenThem, BUYER: WithRunner },
};

/** What somebody can work as, and what they do then. */
const roles: readonly { readonly role: Role; readonly work: WorkKey }[] = [
  { role: 'COURIER', work: 'transport' },
  { role: 'KARVO', work: 'collection' },
];

const Languages = () => {
  const { language, setLanguage } = useLanguage();
  return <LanguagePicker iconOnly language={language} languages={languages} onChange={setLanguage} />;
};

/** How somebody comes to work as this, or goes on to, and who they are. */
const papers = { COURIER: CourierProfile, KARVO: RunnerApplication, PERSON: WorkProfile };

/** Whom a courier or a runner has to meet now, and the meeting that they have opened. */
function AtWork({ role, back }: { role: Role; back: () => void }) {
  const owner = useOwner();
  const present = usePresence();
  const { key, t, language, refresh } = present;
  // The role is part of the key, so the commands of a courier and of a runner are told apart for
  // the same person.
  const command = useCommand(identity(key, role), present, refresh);
  const read = useRead(key, present, api => api.meetings());
  // Holds the meeting as it was when it was tapped, not its id, so a later reading of the list
  // does not change what the opened component receives.
  const [opened, open] = useKeyed<Meeting | undefined>(key, undefined);
  // The handover screens share this desk and its command: while one action is busy or pending, or
  // the presence is inactive, they are disabled together.
  const desk = { work: present, command, disabled: command.busy || command.pending || !present.active };
  const nameOf = ({ counterpart }: Meeting) => ({ SELLER: t('tolvar.seller'), COURIER: t('tolvar.courier'), KARVO: 'Tolvar Boy', BUYER: t('tolvar.buyer') })[counterpart];
  // Undefined when no meeting is open, and also when the table has no entry for the pair, as for a
  // courier whose counterpart is a courier. The page then shows the list.
  const Content = opened && meetings[role][opened.counterpart];
  // The answer can hold meetings of both roles, so the other role's are left out. Before the
  // answer arrives this is undefined, not empty, which keeps the courier's notice from appearing
  // while the read is still under way.
  const own = read.value?.items.filter(meeting => meeting.role === role);
  const [shown, show] = useState<keyof typeof papers>();
  const Papers = shown && papers[shown];
  const [tab, turn] = useState('work');
  // Only couriers have these terms. For a runner, false stands in place of the request, and the
  // inbox below gets an undefined courierContext.
  const terms = useRead(identity(key, 'terms'), present, role === 'COURIER' && (api => api.courier()));
  // Papers come before the tab, and the tab before the work page. Opening papers leaves the tab as
  // it was, so going back from papers opened in Standing leads to the same tab. On the work page,
  // back first closes an opened meeting and only then returns to the choice of role; the tabs
  // cannot be changed while a meeting is open.
  const page = Papers ? (
    <Papers back={() => show(undefined)} />
  ) : tab !== 'work' ? (
    <Standing present={present} command={command} role={role} tab={tab} onTab={turn} onPapers={show} toolbar={<Languages />} />
  ) : (
    <WorkPage
      {...present.frame(command, read)}
      language={language}
      role={role}
      title={opened ? nameOf(opened) : handoffText(language, 'title')}
      subtitle={opened?.place ?? undefined}
      back={opened ? () => open(undefined) : back}
      toolbar={<Languages />}
      onSelect={opened ? undefined : turn}
    >
      {Content ? (
        <Content desk={desk} meeting={opened} role={role} />
      ) : (
        <>
          <WorkListRow icon="user-round" title={t('qel.profile')} onPress={() => show('PERSON')} />
          <WorkListRow icon="file-text" title={t(`qel.${role}`)} onPress={() => show(role)} />
          {role === 'KARVO' && <RunnerOffers present={present} command={command} />}
          {role === 'KARVO' && <RunnerTasks present={present} command={command} />}
          {role === 'COURIER' && own?.length === 0 && <Notice text={textIn(whereToGo, language)} />}
          {own?.map(meeting => (
            <WorkListRow
              key={identity(meeting.counterpart, meeting.work_id, meeting.task_id, meeting.portion_id)}
              icon="package"
              title={nameOf(meeting)}
              detail={[meeting.place, `#${meeting.order_id.slice(-8).toUpperCase()}`].filter(Boolean).join(' · ')}
              onPress={() => open(meeting)}
            />
          ))}
          <PhysicalRecoveryWorkspace desk={desk} carries />
        </>
      )}
    </WorkPage>
  );
  // The inbox is a sibling of the page, not a child, so it stays mounted while papers, tabs and
  // meetings take each other's place, and an offer can be answered from any of them.
  return (
    <>
      {page}
      <WorkOfferInbox
        owner={owner}
        session={present.session}
        role={role}
        Content={ExecutorOffer}
        courierContext={terms.value?.context_generation}
        scope={role}
        enabled={present.active}
        disabled={desk.disabled}
        language={language}
        t={t}
        onChanged={refresh}
      />
    </>
  );
}

/** Whoever has a work account chooses what they work as. */
export function Work({ isPlain, signOut }: { isPlain: boolean; signOut: () => void }) {
  const { t, language } = useLanguage();
  // Undefined means that nobody has chosen yet, and shows the tiles. Going back from AtWork sets
  // it to undefined again, which unmounts AtWork and drops its tab and opened papers.
  const [role, choose] = useState<Role>();
  return (
    <WorkVisualProvider enabled={!isPlain} role={role} language={language}>
      {role ? (
        <Presence part={role}>
          <AtWork role={role} back={() => choose(undefined)} />
        </Presence>
      ) : (
        <Frame t={t} title="ZUNA Work" toolbar={<Languages />}>
          <WorkSection title={workText(language, 'roles')}>
            {roles.map(({ role: each, work }) => (
              <WorkRoleTile key={each} role={each} language={language} subtitle={workText(language, work)} onPress={() => choose(each)} />
            ))}
          </WorkSection>
          <Button secondary title={t('tolvar.business.logout')} onPress={signOut} />
        </Frame>
      )}
    </WorkVisualProvider>
  );
}
