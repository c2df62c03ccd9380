/*
 * Draws the form in which a seller proposes other facts about a venue. The opening and handover
 * hours come from venue_facts and are only shown, while the typed fields take their values from
 * at.facts and report changes through at.write, so the component keeps no state of its own.
 * Submitting and discarding are functions of at too, and a button is disabled while its function
 * is absent.
 */
import { identity } from '../../../base/ids';
import { nameIn } from '../../../runtime/answers';
import type { Hours } from '../../../runtime/records';
import type { VenueWorkspace } from '../../../runtime/records/venue';
import { BusinessFactRow } from '../../../ui/business/presentation';
import { Button } from '../../../ui/controls/Button';
import { Field } from '../../../ui/controls/Field';
import { Notice } from '../../../ui/controls/Notice';
import { b } from '../../../ui/look/business';
import { BusinessAdvanced, BusinessPrimaryAction } from '../../../ui/page/BusinessFrame';
import { Appearing } from '../../../ui/page/Viewport';
import { ZunaText } from '../../../ui/tokens/ZunaText';
import type { Desk } from '../../desk';
import { type VenueText, venueText } from './texts';
import type { AtVenue } from './useVenue';

/** Days that follow each other and have the same hours are told as one. */
function runsOf(hours: Hours) {
  const runs: { readonly from: number; to: number; readonly opens: string; readonly closes: string }[] = [];
  // Without hours there are no runs, so week gives an empty string and the row falls back to its
  // text for missing hours.
  for (const { day, opens, closes } of hours ?? []) {
    const last = runs.at(-1);
    // Days 1, 2 and 3 with equal hours become one run from 1 to 3; day 5 with the same hours
    // starts another, since 5 - 1 isn't 3. This relies on ascending days. A day listed twice, as
    // with a break, stays two runs.
    if (last && last.to === day - 1 && last.opens === opens && last.closes === closes) last.to = day;
    else runs.push({ from: day, to: day, opens, closes });
  }
  return runs;
}

type Props = { desk: Desk; at: AtVenue; venue: VenueWorkspace };

/** Tells the market's reviewers what buyers should read instead. */
export function Correction({ desk, at, venue: { venue, pickup } }: Props) {
  const { t, language } = desk.work;
  const { facts, write, missing } = at;
  const { operating_hours, fulfillment_hours } = venue.venue_facts ?? {};
  const say = (key: VenueText) => venueText(language, key);
  const dayOf = (day: number) => t(`tolvar.map.day.${day}`);
  const week = (hours: Hours) =>
    runsOf(hours)
      .map(({ from, to, opens, closes }) => `${dayOf(from)}${from === to ? '' : ` – ${dayOf(to)}`} ${opens}–${closes}`)
      .join(', ');
  // One name serves as the end of the text key, as the key in facts and as the key handed to
  // write, so the three have to agree. Coordinates are passed on as text too; nothing is parsed
  // here.
  const field = (name: 'address' | 'latitude' | 'longitude' | 'access_facts' | 'pickup_instructions') => ({
    title: t(`tolvar.store.correction.${name}`),
    value: facts[name],
    onChange: (text: string) => write({ [name]: text }),
  });
  return (
    <>
      <ZunaText style={b.status}>{operating_hours?.length ? t('tolvar.map.hours') : say('hoursMissing')}</ZunaText>
      <BusinessFactRow icon="store" title={say('market')} detail={nameIn(venue, language) || '—'} />
      <BusinessFactRow icon="clock" title={say('hours')} detail={week(operating_hours) || say('noHours')} />
      <BusinessFactRow icon="package" title={say('handover')} detail={week(fulfillment_hours) || say('noHandover')} />
      <Field multiline {...field('access_facts')} placeholder={say('access_facts')} />
      <Field multiline {...field('pickup_instructions')} placeholder={say('pickup_instructions')} />
      <Notice text={say('reviewed')} />
      <BusinessAdvanced>
        <Notice text={t('tolvar.store.correctionHelp')} />
        <Field {...field('address')} />
        <Field number {...field('latitude')} />
        <Field number {...field('longitude')} />
        <Button secondary title={t('tolvar.store.discard')} disabled={!at.discard} onPress={at.discard} />
      </BusinessAdvanced>
      {missing && (
        <Appearing>
          <Notice tone="problem" text={say(missing)} />
        </Appearing>
      )}
      {at.submitted && (
        <Appearing>
          <Notice tone="success" text={t('tolvar.store.correctionPending')} />
        </Appearing>
      )}
      <BusinessPrimaryAction intent={identity(at.key, venue.revision, pickup?.current_revision, facts, at.edited, desk.command.pending)}>
        <Button title={t('tolvar.store.submitCorrection')} disabled={!at.propose} onPress={at.propose} />
      </BusinessPrimaryAction>
    </>
  );
}
