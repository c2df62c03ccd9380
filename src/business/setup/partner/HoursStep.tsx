/*
 * Collects the pickup point, the weekly hours, the directions and the floor for handing out
 * orders. Everything lives in `partner.entries`, and `Day` reads and writes one entry for each day
 * of the week. A day without an entry is a day off, so switching it off removes its hours instead
 * of blanking them.
 */
import { Card } from '../../../ui/controls/Card';
import { Notice } from '../../../ui/controls/Notice';
import { Toggle } from '../../../ui/controls/Toggle';
import { Value } from '../../../ui/controls/Value';
import type { TextKey } from '../../../ui/words/language';
import { Entry, type StepProps, Switch, Texts, written } from './fields';
import type { Hours } from './steps';

/** Where and when orders are handed out. */
export function HoursStep(props: StepProps) {
  const { desk, partner } = props;
  const { t } = desk.work;
  const { entries, change } = partner;
  const pickup = desk.point?.pickup;
  // May be a number, a text or null: "3" is kept as 3, a blank field as null, and an unfinished
  // "-" as the text itself, so that it doesn't vanish while somebody is typing.
  const floor = entries['floor'];
  // The days are hidden only when `use_venue_hours` is exactly true, so an answer not given yet
  // counts as no.
  return (
    <>
      <Value userText title={t('tolvar.point')} value={desk.point?.label} />
      {pickup ? (
        <>
          <Value userText title={t('tolvar.partner.pickup')} value={pickup.label} />
          <Switch partner={partner} title={t('tolvar.partner.usePickup')} name={`pickup_point_ids.${pickup.id}`} />
        </>
      ) : (
        <Notice tone="problem" text={t('tolvar.partner.pickupMissing')} />
      )}
      <Switch partner={partner} title={t('tolvar.partner.sameHours')} name="use_venue_hours" />
      {entries['use_venue_hours'] !== true && [1, 2, 3, 4, 5, 6, 7].map(day => <Day key={day} {...props} day={day} />)}
      <Texts {...props} names={['handoff_instructions', 'entrance', 'access_instructions']} />
      <Entry partner={partner} number title={t('tolvar.floor')} value={written(floor)} onChange={text => change({ floor: text.trim() === '' ? null : asNumber(text) })} />
    </>
  );
}

/** What isn't a number yet, like "-", stays as it is typed. */
const asNumber = (text: string): number | string => (Number.isFinite(Number(text)) ? Number(text) : text);

/** When orders are prepared on a day of the week, if at all. */
function Day({ desk, partner, day }: StepProps & { day: number }) {
  const { t } = desk.work;
  const { entries, change, disabled } = partner;
  const name = `fulfillment_hours.${day}`;
  const hours = entries[name] as Hours | undefined;
  // Later spreads win: blanks first, then what is known, then the change. Switching on day 3 gives
  // opens "" and closes "", and typing "09:00" as its opening leaves the closing as it was. A
  // change replaces the whole entry, so the known hours have to be in it.
  const write = (next: Partial<Hours>) => change({ [name]: { day, opens: '', closes: '', ...hours, ...next } });
  return (
    <Card title={t(`tolvar.map.day.${day}` as TextKey)}>
      <Toggle
        title={t('tolvar.partner.worksThisDay')}
        value={hours !== undefined}
        disabled={disabled}
        onChange={on => (on ? write({}) : change({ [name]: undefined }))}
      />
      {hours && (
        <>
          <Entry partner={partner} title={t('tolvar.partner.opens')} value={hours.opens} onChange={opens => write({ opens })} />
          <Entry partner={partner} title={t('tolvar.partner.closes')} value={hours.closes} onChange={closes => write({ closes })} />
        </>
      )}
    </Card>
  );
}
