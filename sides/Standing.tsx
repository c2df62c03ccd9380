/*
 * Shows couriers and market runners their past work, their income, their profile and settings, and
 * for runners what they have seen in markets. Both roles go through the same page: their work is
 * brought into one shape when it is read, and the tab picks what is drawn from it. The settings
 * are edited in a draft over the last answer and saved through the page's shared command. The
 * latest work also feeds the profile and gives the settings their currency.
 */
import type { ReactNode } from 'react';
import { identity } from '../src/base/ids';
import { nameIn, rows } from '../src/runtime/answers';
import type { TolvarAPI } from '../src/runtime/api';
import type { CourierWork } from '../src/runtime/records/delivery';
import type { WorkSettings } from '../src/runtime/records/runners';
import { productName } from '../src/ui/business/goods';
import { Button } from '../src/ui/controls/Button';
import { Notice } from '../src/ui/controls/Notice';
import { useKeyed } from '../src/ui/hooks/useKeyed';
import { SourceThumbnail } from '../src/ui/media/SourceThumbnail';
import type { Present } from '../src/ui/page/Presence';
import { ReadingOf } from '../src/ui/page/RecordChoice';
import type { Command } from '../src/ui/page/useCommand';
import { Overtaken } from '../src/ui/page/unsaved';
import { useDraft } from '../src/ui/page/useDraft';
import { useRead } from '../src/ui/page/useRead';
import { stateText } from '../src/ui/words/labels';
import { buyerAmount, unitPrice } from '../src/ui/words/money';
import { workPresentationText as say, workSettingsText as settingsText, workTransportSettingsLabel } from '../src/ui/words/workProfile';
import { workText } from '../src/ui/words/workText';
import { WorkPreferenceField, WorkPreferenceToggle } from '../src/ui/work/preferences';
import { WorkInfoPanel, WorkListRow } from '../src/ui/work/rows';
import { WorkPage } from '../src/ui/work/WorkPage';
import { WorkProfilePresentation } from '../src/ui/work/WorkProfilePresentation';

type Role = 'COURIER' | 'KARVO';

/** What somebody has taken on as this, the latest first. */
const taken: Readonly<Record<Role, (api: TolvarAPI, language: string) => Promise<readonly CourierWork[]>>> = {
  // Already in the shape the page wants, so the language isn't needed here.
  COURIER: async api => rows(await api.courierHistory()),
  // Runner tasks are put into the shape of courier work, so the lists below needn't know the role.
  // The venue's name is picked in the language of the moment of reading; a missing revision
  // becomes 0 and a missing order an empty id.
  KARVO: async (api, language) =>
    rows(await api.karvoTasks()).map(({ id, revision, order_id, venue, state, physical }) => ({
      id,
      revision: revision ?? 0,
      order_id: order_id ?? '',
      venue_name: nameIn(venue ?? {}, language),
      state,
      physical,
    })),
};

/** What a runner has seen in their markets, and buyers can order. */
function Finds({ present }: { present: Present }) {
  const { key, t, language, actor } = present;
  const finds = useRead(identity(key, 'finds'), present, async api => {
    const { applications } = await api.personOnboarding();
    // A set, because two applications can name the same market: `a, b` and `b, c` lead to three
    // questions, not four. Without a runner application the set is empty, nothing more is asked
    // and the page says that there is nothing.
    const venues = new Set(applications?.flatMap(({ role_kind, data }) => (role_kind === 'KARVO' ? (data.market_ids ?? []) : [])));
    // All markets are asked at once, each for up to 20 finds of this person, so three markets can
    // give 60. If one question fails, the whole reading fails.
    const pages = await Promise.all([...venues].map(venue => api.karvoObservations(venue, { observer_id: actor, limit: 20 })));
    // The finds stay grouped by market, in the order of the set; they aren't sorted across
    // markets.
    return pages.flatMap(({ results }) => results);
  });
  // The notice compares with 0 exactly, so it doesn't show while the length is still undefined.
  return (
    <>
      <ReadingOf read={finds} />
      {finds.value?.length === 0 && <Notice text={t('tolvar.empty')} />}
      {finds.value?.map(find => (
        <WorkListRow
          key={find.id}
          media={<SourceThumbnail compact source={{ ...find, name: productName(find, language, t) }} kind="KARVO_OBSERVED" scopeKey={key} enabled />}
          title={productName(find, language, t)}
          detail={[unitPrice(find.observed_price, find, language), find.venue_name].filter(Boolean).join(' · ')}
        />
      ))}
    </>
  );
}

/** How somebody works of whom no more is said. */
const settingsOf = ({ revision, accepts_work, purchase_cash }: WorkSettings) => ({
  revision: revision ?? 0,
  accepts_work: accepts_work ?? true,
  purchase_cash: purchase_cash ?? '',
});

/**
 * The currency comes from the fee of the latest work, so it is undefined for somebody who has had
 * none.
 */
type SettingsProps = { present: Present; command: Command; role: Role; currency: string | undefined };

/** Whether somebody wants new work, and how much money they have for it. */
function Settings({ present, command, role, currency }: SettingsProps) {
  const { key, language, active } = present;
  const isCourier = role === 'COURIER';
  // The role is part of the identity, here and in the draft, so that the settings of a courier and
  // of a runner are kept apart for the same person.
  const read = useRead(identity(key, role, 'settings'), present, api => (isCourier ? api.courier() : api.karvoMe()));
  // Before the answer the draft stands on the defaults: revision 0, accepting work, no cash. They
  // aren't shown, because the form waits for the reading.
  const draft = useDraft(present, identity(role, 'settings'), settingsOf(read.value ?? {}));
  const { accepts_work, purchase_cash, revision } = draft.values;
  const save = () =>
    void command.run(async api => {
      // Both settings go out even if one was changed, with the revision that the draft holds.
      const next = { revision, accepts_work, purchase_cash };
      const result = await draft.sending(() => (isCourier ? api.courierContext(next) : api.karvoContext(next)));
      // Without a result the draft isn't marked as saved. With one, the answer becomes the new
      // base, and its revision goes out with the next save.
      if (result) draft.saved(settingsOf(result));
    });
  const accept = settingsText(language, isCourier ? 'deliveries' : 'acceptTasks');
  const cash = settingsText(language, 'cash');
  // Blocks the button and the choice about overtaken values, not the fields: somebody can go on
  // typing while a command runs. The button also needs an edit and a draft that isn't overtaken.
  const disabled = command.busy || command.pending || !active;
  // Has to stay below the hooks, which must run in the same number before and after the answer.
  if (!read.value) return <ReadingOf read={read} />;
  return (
    <>
      <Overtaken draft={draft} disabled={disabled} titles={{ accepts_work: accept, purchase_cash: cash }} />
      <WorkPreferenceToggle title={accept} label={accept} value={accepts_work} onChange={accepts => draft.change({ accepts_work: accepts })} />
      <WorkPreferenceField number title={cash} label={cash} currency={currency} value={purchase_cash} onChange={money => draft.change({ purchase_cash: money })} />
      <Button title={settingsText(language, 'save')} disabled={disabled || !draft.edited || draft.overtaken} onPress={save} />
    </>
  );
}

type Props = {
  present: Present;
  command: Command;
  role: Role;
  tab: string;
  onTab: (tab: string) => void;
  /** Opens what somebody has told to work as this, or of themselves. */
  onPapers: (whose: Role | 'PERSON') => void;
  toolbar: ReactNode;
};

/** What somebody has done, what they get for it, and how they stand. */
export function Standing({ present, command, role, tab, onTab, onPapers, toolbar }: Props) {
  const { key, t, language } = present;
  // Read on every tab and not just for the lists, since the profile and the currency of the
  // settings need the latest work.
  const work = useRead(identity(key, role, 'taken'), present, api => taken[role](api, language));
  // The flag is keyed by the tab. That matters because the settings block below asks for the flag
  // alone and not for the tab.
  const [isSetting, set] = useKeyed(tab, false);
  // The first row is the latest. It is undefined before the answer and for somebody without work.
  const [latest] = work.value ?? [];
  const titles: Readonly<Record<string, string>> = {
    observations: workText(language, 'observations'),
    history: say(language, 'history'),
    account: say(language, 'incomePage'),
    settings: say(language, isSetting ? 'settings' : 'profile'),
  };
  // Both tabs list the same work and differ only in what a row puts first.
  const isList = tab === 'history' || tab === 'account';
  return (
    <WorkPage
      {...present.frame(command, work)}
      language={language}
      role={role}
      selected={tab}
      onSelect={onTab}
      title={titles[tab]}
      back={isSetting ? () => set(false) : undefined}
      toolbar={toolbar}
    >
      {tab === 'observations' && <Finds present={present} />}
      {tab === 'settings' && !isSetting && (
        <WorkProfilePresentation
          language={language}
          task={latest}
          onIncome={() => onTab(role === 'COURIER' ? 'account' : 'history')}
          onSettings={() => set(true)}
          onSecurity={() => onPapers('PERSON')}
        />
      )}
      {isSetting && (
        <>
          <Settings present={present} command={command} role={role} currency={latest?.physical?.fee?.currency ?? undefined} />
          <WorkListRow
            icon="file-text"
            title={role === 'COURIER' ? workTransportSettingsLabel(language) : t('qel.KARVO')}
            onPress={() => onPapers(role)}
          />
        </>
      )}
      {isList && work.value?.length === 0 && <Notice text={workText(language, 'noWork')} />}
      {isList &&
        work.value?.map(({ id, order_id, venue_name, state, physical }) => {
          // The last eight characters name the order: an id ending in `9f3a1b2c` shows as
          // `#9F3A1B2C`. A runner task without an order leaves a bare `#`.
          const order = `${venue_name} · #${order_id.slice(-8).toUpperCase()}`;
          const fee = buyerAmount(physical?.fee?.fee, physical?.fee?.currency, language);
          // Income puts the fee first and the order beneath; history puts the order first, then
          // its state and the fee.
          return tab === 'account' ? (
            <WorkInfoPanel key={id} icon="wallet" title={fee} detail={order} />
          ) : (
            <WorkListRow key={id} icon="history" title={order} detail={`${stateText(state, language, t)} · ${fee}`} />
          );
        })}
    </WorkPage>
  );
}
