/*
 * Lets somebody apply for work at one market. useApplication holds what was typed, the chosen
 * market and the photos, and its result is passed down whole, so the form and the market list
 * change one shared draft. Nothing is written to the server before the submit button is pressed.
 * Once the application for this very market is no longer open, a card with its state replaces both
 * form and button.
 */
import { useState } from 'react';
import { identity } from '../../base/ids';
import { nameIn } from '../../runtime/answers';
import type { PhotoPayload } from '../../runtime/photo';
import type { Market } from '../../runtime/records';
import { Section } from '../../ui/business/Section';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Field } from '../../ui/controls/Field';
import { Notice } from '../../ui/controls/Notice';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { CameraCapture } from '../../ui/media/CameraCapture';
import { usePresence } from '../../ui/page/Presence';
import { RecordOptions } from '../../ui/page/RecordChoice';
import { usePages } from '../../ui/page/usePages';
import { stateText } from '../../ui/words/labels';
import { territoryCityName } from '../../ui/words/territories';
import { w } from '../../ui/work/styles';
import { WorkPage } from '../../ui/work/WorkPage';
import { birthDateForApplication, type Purpose, purposes } from './apply';
import { applicationText, workPersonText } from './texts';
import { useApplication } from './useApplication';

type Of = { of: ReturnType<typeof useApplication> };

function MarketChoice({ of: { country, market, form, choose } }: Of) {
  const present = usePresence();
  const { t, language } = present;
  const [open, show] = useState(false);
  // The country is an empty string until the first read has brought it, and no loader is passed
  // before then. It is also part of the key, so two countries never share one.
  const pages = usePages(identity(present.key, country), present, country && ((api, page) => api.markets({ country_code: country, ...page })), { q: '' });
  const title = applicationText(language, 'market');
  const cityOf = ({ city_code, city_name, country_code }: Market) => territoryCityName({ city_code, city_name }, country_code, language);
  return (
    <Section
      title={title}
      summary={market ? `${nameIn(market, language)} · ${cityOf(market)}` : applicationText(language, 'choose')}
      open={open}
      onToggle={() => show(!open)}
      style={w.disclosureButton}
    >
      <RecordOptions
        title={title}
        search={t('qel.searchMarket')}
        pages={pages}
        show={row => ({ title: nameIn(row, language), detail: cityOf(row) })}
        many={false}
        isChosen={({ id }) => id === form?.market_id}
        disabled={false}
        onPress={({ id }) => {
          // Only market_id changes, so the typed facts and the photos stay. useApplication then
          // reads the market by the new id and looks for an application in its city.
          choose(id);
          show(false);
        }}
      />
    </Section>
  );
}

/** What is filled in, and what shows that it is so. */
function Form({ of }: Of) {
  const { key, language } = usePresence();
  const { form, application, isElsewhere, isComplete, isUnkept, has, fill, add } = of;
  // The purpose doubles as the camera's switch: undefined leaves it without a request, a value
  // opens it for that photo.
  const [purpose, take] = useKeyed<Purpose | undefined>(key, undefined);
  const say = (word: Parameters<typeof applicationText>[1]) => applicationText(language, word) ?? '';
  if (!form) return null;
  const { full_name, phone, birth_date } = form.profile;
  // Puts the photo into the draft, where it replaces an earlier one of the same purpose. The
  // upload waits for apply, which needs the revision of the saved profile.
  const send = async (photo: PhotoPayload) => {
    if (purpose) add(purpose, photo);
    return true;
  };
  // Typing in a field goes through fill, which empties the draft's photos, so a button can lose
  // its "added" mark. It keeps the mark if the facts still equal the saved ones and the server
  // holds a proof that wasn't rejected. An empty birth date raises no issue; 05.03.1990 is checked
  // as 1990-03-05.
  return (
    <>
      {application?.state === 'REJECTED' && <Notice tone="problem" text={application.data.review_reason || say('rejected')} />}
      <Field title={say('name')} value={full_name} onChange={text => fill({ full_name: text })} />
      <Field title={say('phone')} value={phone} onChange={text => fill({ phone: text })} />
      <Field
        title={say('birth')}
        value={birth_date}
        onChange={text => fill({ birth_date: text })}
        issue={birth_date && !birthDateForApplication(birth_date) ? say('noDay') : undefined}
      />
      <MarketChoice of={of} />
      {isElsewhere && <Notice tone="problem" text={say('otherMarket')} />}
      {purposes.map(each => (
        <Button key={each} secondary title={[say(each), has(each) && say('added')].filter(Boolean).join(' · ')} onPress={() => take(each)} />
      ))}
      {!isComplete && <Notice text={say('incomplete')} />}
      {isUnkept && <Notice tone="problem" text={say('storage')} />}
      <CameraCapture request={purpose && { purpose, send }} onClose={() => take(undefined)} />
    </>
  );
}

/** Somebody wants to become a runner at one market: all of it on one page. */
export function RunnerApplication({ back }: { back: () => void }) {
  const present = usePresence();
  const { t, language } = present;
  const of = useApplication(present);
  const { read, command, form, application, isLocked, isElsewhere, isComplete, submit } = of;
  const state = application && stateText(application.effective_state ?? application.state, language, t, 'qel.state');
  // This is also true without any application, which does no harm: it is read only in the locked
  // card, and isLocked requires an application that names the market.
  const isDecided = application?.state !== 'SUBMITTED' && application?.state !== 'PENDING_REVIEW';
  const subtitle = [workPersonText(language, 'runnerRole'), state].filter(Boolean).join(' · ');
  // An application elsewhere in the city must block the button: apply finds it by city, not by
  // market, and would return without writing anything.
  const disabled = !isComplete || isElsewhere || command.busy || command.pending || !present.active;
  return (
    <WorkPage
      {...present.frame(command, read, { loading: false, failure: of.unread })}
      busy={command.busy || read.loading}
      language={language}
      title={workPersonText(language, 'KARVO')}
      subtitle={subtitle}
      back={back}
      primary={form && !isLocked && <Button title={applicationText(language, 'submit')} disabled={disabled} onPress={submit} />}
    >
      {form && !isLocked && <Form of={of} />}
      {isLocked && (
        <Card title={isDecided ? state : applicationText(language, 'reviewed')}>
          {!isDecided && <Notice text={applicationText(language, 'reviewedHelp')} />}
          {application?.data.review_reason && <Notice text={application.data.review_reason} />}
          <Button secondary title={t('tolvar.back')} onPress={back} />
        </Card>
      )}
    </WorkPage>
  );
}
