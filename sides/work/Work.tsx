/*
 * Lets somebody pick what to work as, then keeps them on the pages of that role until they go
 * back. Work holds the chosen role: while there is none it lists the roles and the way to sign
 * out, and once there is one it puts AtWork inside a Presence for that role. AtWork looks up the
 * current tab by name and gives it the shared presence, command and courier terms. Papers, once
 * opened, stand in the place of the tab, while the inbox for offers stays below either of them.
 */
import { type ComponentType, useState } from 'react';
import { identity } from '../../src/base/ids';
import { WorkOfferInbox } from '../../src/offers';
import { ExecutorOffer } from '../../src/offers/executor/ExecutorOffer';
import { CourierProfile, RunnerApplication, WorkProfile } from '../../src/onboarding/work';
import { Button } from '../../src/ui/controls/Button';
import { LanguagePicker } from '../../src/ui/controls/LanguagePicker';
import { useOwner } from '../../src/ui/hooks/useOwner';
import { Frame } from '../../src/ui/page/Frame';
import { Presence, usePresence } from '../../src/ui/page/Presence';
import { useCommand } from '../../src/ui/page/useCommand';
import { useRead } from '../../src/ui/page/useRead';
import { languages, useLanguage } from '../../src/ui/words/language';
import { type WorkKey, workText } from '../../src/ui/words/workText';
import { WorkSection } from '../../src/ui/work/parts';
import { WorkRoleTile } from '../../src/ui/work/WorkRoleTile';
import { WorkVisualProvider } from '../../src/ui/work/WorkVisual';
import { Finds } from './Finds';
import { Profile, Settings } from './Profile';
import type { Role, TabProps } from './tab';
import { History, Income } from './Taken';
import { Today } from './Today';

/** What somebody can work as, and what they do then. */
const roles: readonly { readonly role: Role; readonly work: WorkKey }[] = [
  { role: 'COURIER', work: 'transport' },
  { role: 'KARVO', work: 'collection' },
];

/**
 * The keys are the names that onSelect hands over, and 'work' has to be among them because AtWork
 * starts there. Since the type allows any string, the compiler doesn't notice a name without a
 * page: the lookup would give undefined, and React can't render that.
 */
const tabs: Readonly<Record<string, ComponentType<TabProps>>> = { work: Today, observations: Finds, history: History, account: Income, settings: Profile, terms: Settings };

/** How somebody comes to work as this, or goes on to, and who they are. */
const papers = { COURIER: CourierProfile, KARVO: RunnerApplication, PERSON: WorkProfile };

/**
 * Stands in the toolbar of the role choice and of the pages alike, so the language can be changed
 * before a role is chosen.
 */
const Languages = () => {
  const { language, setLanguage } = useLanguage();
  return <LanguagePicker iconOnly language={language} languages={languages} onChange={setLanguage} />;
};

function AtWork({ role, back }: { role: Role; back: () => void }) {
  const owner = useOwner();
  const present = usePresence();
  const { key, t, language, refresh, active } = present;
  // Tab and inbox hang on this one command: while it is busy or pending, the inbox is disabled
  // too.
  const command = useCommand(identity(key, role), present, refresh);
  // For a KARVO the condition is false, so no reader is passed and the context stays undefined. It
  // is undefined for a courier as well until their terms have been read, so whoever uses it can't
  // take undefined to mean "not a courier".
  const context = useRead(identity(key, 'terms'), present, role === 'COURIER' && (api => api.courier())).value?.context_generation;
  // Kept here and not in the tab, because opening papers unmounts the tab. Closing them leads back
  // to the same tab, though whatever that tab held in its own state has begun anew.
  const [tab, turn] = useState('work');
  const [shown, show] = useState<keyof typeof papers>();
  // The names are capitalised because JSX takes a lower-case tag for an HTML element. Papers stays
  // undefined as long as nothing is shown, and then the tab is rendered.
  const [Tab, Papers] = [tabs[tab]!, shown && papers[shown]];
  const page = { language, role, selected: tab, onSelect: turn, toolbar: <Languages /> };
  return (
    <>
      {Papers ? (
        <Papers back={() => show(undefined)} />
      ) : (
        <Tab present={present} command={command} role={role} page={page} context={context} onPapers={show} leave={back} />
      )}
      <WorkOfferInbox
        owner={owner}
        session={present.session}
        role={role}
        Content={ExecutorOffer}
        courierContext={context}
        scope={role}
        enabled={active}
        disabled={command.busy || command.pending || !active}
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
  const [role, choose] = useState<Role>();
  // Undefined means that the choice is on the screen. One role is never swapped directly for
  // another: going back sets undefined first, which unmounts AtWork, so the next role starts at
  // its 'work' tab.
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
