/*
 * Shows how somebody stands in their work, and lets them say whether they want new work and how
 * much cash they have for it. Both pages read the work already taken: Profile presents the first
 * of it, Settings borrows its currency. Settings keeps a draft over the server's answer, sends it
 * with a revision and takes the reply as the newly saved state. The role decides whether the
 * courier's or the runner's calls are used.
 */
import { identity } from '../../src/base/ids';
import type { WorkSettings } from '../../src/runtime/records/runners';
import { Button } from '../../src/ui/controls/Button';
import { Overtaken } from '../../src/ui/page/unsaved';
import { useDraft } from '../../src/ui/page/useDraft';
import { useRead } from '../../src/ui/page/useRead';
import { workPresentationText as say, workSettingsText as settingsText, workTransportSettingsLabel } from '../../src/ui/words/workProfile';
import { workText } from '../../src/ui/words/workText';
import { WorkPreferenceField, WorkPreferenceToggle } from '../../src/ui/work/preferences';
import { WorkListRow } from '../../src/ui/work/rows';
import { WorkPage } from '../../src/ui/work/WorkPage';
import { WorkProfilePresentation } from '../../src/ui/work/WorkProfilePresentation';
import type { TabProps } from './tab';
import { useTaken } from './Taken';

/** How somebody stands in their work. */
export function Profile({ present, command, role, page, onPapers }: TabProps) {
  const { language } = present;
  // The list comes latest first, so its first entry is the task presented; with nothing taken on,
  // that is undefined. From here a courier's income leads to the account page, a runner's to the
  // history.
  const work = useTaken({ present, role });
  return (
    <WorkPage {...present.frame(command, work)} {...page} title={say(language, 'profile')}>
      <WorkProfilePresentation
        language={language}
        task={work.value?.[0]}
        onIncome={() => page.onSelect(role === 'COURIER' ? 'account' : 'history')}
        onSettings={() => page.onSelect('terms')}
        onSecurity={() => onPapers('PERSON')}
      />
    </WorkPage>
  );
}

/** How somebody works of whom no more is said. */
const settingsOf = ({ revision, accepts_work, purchase_cash }: WorkSettings) => ({
  revision: revision ?? 0,
  accepts_work: accepts_work ?? true,
  purchase_cash: purchase_cash ?? '',
});

/** Whether somebody wants new work, and how much money they have for it. */
export function Settings({ present, command, role, page, onPapers }: TabProps) {
  const { key, language, active } = present;
  const isCourier = role === 'COURIER';
  // The currency is taken from the fee of the latest work. Somebody who has taken nothing yet, or
  // whose latest work has no fee, sees the cash field without a currency.
  const currency = useTaken({ present, role }).value?.[0]?.physical?.fee?.currency ?? undefined;
  const read = useRead(identity(key, role, 'settings'), present, api => (isCourier ? api.courier() : api.karvoMe()));
  // Until the read arrives, the draft rests on the defaults: revision 0, new work accepted, no
  // cash given. The form below waits for read.value, so nobody sees or saves these as their own
  // settings. A stored false for accepts_work stays false, since only a missing value is replaced.
  const draft = useDraft(present, identity(role, 'settings'), settingsOf(read.value ?? {}));
  const { accepts_work, purchase_cash, revision } = draft.values;
  const save = () =>
    void command.run(async api => {
      // The revision goes back with the values, so the server can tell which state of the settings
      // they belong to.
      const next = { revision, accepts_work, purchase_cash };
      const result = await draft.sending(() => (isCourier ? api.courierContext(next) : api.karvoContext(next)));
      // The reply becomes the new base of the draft, including its revision, which the next save
      // then sends. Without a result the draft is not marked as saved.
      if (result) draft.saved(settingsOf(result));
    });
  const accept = settingsText(language, isCourier ? 'deliveries' : 'acceptTasks');
  const cash = settingsText(language, 'cash');
  // Saving asks for more than this: the draft must also have been edited and must not have been
  // overtaken by newer settings.
  const disabled = command.busy || command.pending || !active;
  // What follows {...page} replaces what the page brings: the settings tab stays marked, and back
  // leads to the settings page.
  return (
    <WorkPage {...present.frame(command, read)} {...page} selected="settings" title={say(language, 'settings')} back={() => page.onSelect('settings')}>
      {read.value && (
        <>
          <Overtaken draft={draft} disabled={disabled} titles={{ accepts_work: accept, purchase_cash: cash }} />
          <WorkPreferenceToggle title={accept} label={accept} value={accepts_work} onChange={accepts => draft.change({ accepts_work: accepts })} />
          <WorkPreferenceField number title={cash} label={cash} currency={currency} value={purchase_cash} onChange={money => draft.change({ purchase_cash: money })} />
          <Button title={settingsText(language, 'save')} disabled={disabled || !draft.edited || draft.overtaken} onPress={save} />
        </>
      )}
      <WorkListRow
        icon="file-text"
        title={isCourier ? workTransportSettingsLabel(language) : workText(language, 'karvo')}
        onPress={() => onPapers(role)}
      />
    </WorkPage>
  );
}
