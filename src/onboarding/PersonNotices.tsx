import { Button } from '../ui/controls/Button';
import { Notice } from '../ui/controls/Notice';
import { Discard, Overtaken } from '../ui/page/unsaved';
import { useLanguage } from '../ui/words/language';
import { formText } from './texts';
import type { Person } from './usePerson';

/** What the frame of a profile has to know. A lost save is looked for by itself: the main button tells of it. */
export const personFrame = ({ session, command, read, lost }: Person) => ({
  ...session.frame(command, read),
  busy: command.busy || read.loading,
  pending: command.pending && !lost,
  error: lost ? undefined : (command.failure ?? session.session.error ?? read.failure),
});

/** What became of a save, and what somebody else has changed meanwhile. */
export function PersonNotices({ of }: { of: Person }) {
  const { t, language } = useLanguage();
  const { command, notice, overtaken, fields, seen, record, rebase, discard, role } = of;
  const isOld = notice === 'saved' && (role.edited || command.failure !== undefined);
  const disabled = command.busy || command.pending;
  return (
    <>
      {overtaken && (
        <>
          <Overtaken
            draft={{ overtaken, seen, values: fields, record, rebase }}
            disabled={disabled}
            titles={{ full_name: t('qel.fullName'), phone: t('qel.phone'), person_country_code: t('qel.country'), phone_country_code: t('qel.phoneCountry'), birth_date: t('qel.birth') }}
          />
          <Button secondary title={t('qel.discardRefresh')} disabled={disabled} onPress={discard} />
        </>
      )}
      <Overtaken draft={role.draft} disabled={disabled} />
      {role.draft.overtaken && <Discard draft={role.draft} disabled={disabled} />}
      {notice && !isOld && <Notice tone={notice === 'saved' ? 'success' : 'problem'} text={formText(language, notice)} />}
    </>
  );
}
