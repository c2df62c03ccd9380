import { nameIn } from '../../src/runtime/answers';
import type { RunnerProfile } from '../../src/runtime/records/runners';
import { people } from '../accounts';
import { runners } from '../discovery/runners';
import { languageOf } from '../language';
import { approvedAs } from '../person/facts';
import type { Request } from '../router';
import type { Reach } from '../world';

/** Whoever may go through a place for others: its office has let them. */
export const runnersAt = (reach: Reach, venue: string): readonly string[] =>
  approvedAs(reach, 'KARVO').flatMap(({ user, data }) => ((data['market_ids'] as readonly string[]).includes(venue) ? [user] : []));

const known = (id: string) => runners.find(runner => runner.id === id);

export const nameOf = ({ the }: Reach, id: string): string | undefined => the(people).byId(id)?.full_name ?? known(id)?.public_name;

/** The runners of a place as buyers see them. Some of them are known there, and rest. */
export function profilesAt(reader: Reach & Pick<Request, 'headers'>, venue_id: string): readonly RunnerProfile[] {
  const here = runnersAt(reader, venue_id);
  const resting = runners.filter(({ id }) => !here.includes(id)).map(({ id }) => id);
  return [...here, ...(here.length ? resting : [])].map(id => {
    const { specialization, completed_collection_count = 0 } = known(id) ?? {};
    return {
      id,
      venue_id,
      public_name: nameOf(reader, id),
      specialization: specialization && nameIn(specialization, languageOf(reader)),
      completed_collection_count,
      available: here.includes(id),
    };
  });
}
