import type { Place } from '../../runtime/records/places';

const weekdays = ['Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat', 'Sun'];

/** The day of the week at a moment, from 1 on, where the clocks go by this zone. */
function dayIn(timeZone: string, moment: string): number {
  try {
    return weekdays.indexOf(new Intl.DateTimeFormat('en-US', { timeZone, weekday: 'short' }).format(new Date(moment))) + 1;
  } catch {
    return 0;
  }
}

/** When a place is open today, by its own calendar. */
export function hoursToday(place: Place): readonly string[] {
  const { operating_hours, operating_timezone } = place.venue_facts?.operating_hours ? place.venue_facts : place;
  const now = place.availability?.server_time ?? place.server_time;
  const today = now && operating_timezone ? dayIn(operating_timezone, now) : 0;
  return (operating_hours ?? []).flatMap(({ day, opens, closes }) => (day === today ? [`${opens}–${closes}`] : []));
}

/** A place of which only saved information is left: whether it is open now isn't in it. */
export const unsure = <Saved extends Place>(place: Saved): Saved => ({ ...place, availability: { state: 'UNKNOWN' }, server_time: null });
