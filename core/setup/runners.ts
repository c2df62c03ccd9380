import { runners } from '../discovery/runners';
import { current, page, put, read } from '../operation';

type Preference = { readonly preferred: boolean; readonly preference_revision: number };
const preferences = () => new Map<string, Preference>();

const path = '/businesses/{business}/points/{point}/preferred-karvo' as const;

/** Whom a seller likes to see among the market's runners. It changes nobody's work. */
export const preferredRunners = [
  read(path, 'fulfillment_manage', ({ the, at, query }) => {
    const known = runners.map(({ id, public_name, available }) => ({
      id,
      public_name,
      available,
      current_revision: 0,
      preferred: false,
      preference_revision: 0,
      ...the(preferences).get(`${at.point} ${id}`),
    }));
    const { items, has_more } = page(known, query);
    return {
      business_id: at.business,
      point_id: at.point,
      dispatch_effect: 'NONE',
      candidates: items,
      preferences: known.filter(({ preferred }) => preferred).map(({ id, ...rest }) => ({ driver_id: id, ...rest })),
      next_offset: has_more ? Number(query['offset'] ?? 0) + items.length : null,
    };
  }),

  put(`${path}/{runner}`, 'fulfillment_manage', ({ the, at, body }) => {
    const key = `${at.point} ${at.runner}`;
    const revision = the(preferences).get(key)?.preference_revision ?? 0;
    current(body['expected_revision'] ?? revision, revision);
    const next = { preferred: body['preferred'] === true, preference_revision: revision + 1 };
    the(preferences).set(key, next);
    return { driver_id: at.runner, ...next };
  }),
];
