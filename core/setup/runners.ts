import { demoPeople } from '../demo';
import { demoId } from '../market/goods';
import { current, page, put, read } from '../market/operation';

type Preference = { readonly preferred: boolean; readonly preference_revision: number };
const preferences = () => new Map<string, Preference>();

const others = ['Parviz Rasulov · DEMO', 'Komron Sattorov · DEMO', 'Shahlo Mirzoeva · DEMO'];
const runners = [
  { id: demoPeople.runner.id as string, public_name: demoPeople.runner.full_name as string, available: true },
  ...others.map((public_name, index) => ({ id: demoId(public_name), public_name, available: index !== 1 })),
];

const path = '/businesses/{business}/points/{point}/preferred-karvo' as const;

/** Whom a seller likes to see among the market's runners. It changes nobody's work. */
export const preferredRunners = [
  read(path, 'fulfillment_manage', ({ the, at, query }) => {
    const known = runners.map(runner => ({
      ...runner,
      current_revision: 0,
      preferred: false,
      preference_revision: 0,
      ...the(preferences).get(`${at.point} ${runner.id}`),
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
