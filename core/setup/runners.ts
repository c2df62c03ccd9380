import { demoPeople } from '../demo';
import { pointsSeen } from '../market/businesses';
import { demoId } from '../market/goods';
import { current, type Operation, page, put, read } from '../market/operation';
import { refuse } from '../router';

type Preference = { readonly preferred: boolean; readonly preference_revision: number };
const preferences = () => new Map<string, Preference>();

const others = ['Parviz Rasulov · DEMO', 'Komron Sattorov · DEMO', 'Shahlo Mirzoeva · DEMO'];
const runners = [
  { id: demoPeople.runner.id as string, public_name: demoPeople.runner.full_name as string, available: true },
  ...others.map((public_name, index) => ({ id: demoId(public_name), public_name, available: index !== 1 })),
];

const path = '/businesses/{business}/points/{point}/preferred-karvo' as const;

function pointOf(request: Operation<'{business}/{point}'>): string {
  return pointsSeen(request).some(({ id }) => id === request.at.point) ? request.at.point : refuse(404, 'point_unknown');
}

/** Whom a seller likes to see among the market's runners. It changes nobody's work. */
export const preferredRunners = [
  read(path, 'fulfillment_manage', request => {
    const { the, at, query } = request;
    const point = pointOf(request);
    const known = runners.map(runner => ({
      ...runner,
      current_revision: 0,
      preferred: false,
      preference_revision: 0,
      ...the(preferences).get(`${point} ${runner.id}`),
    }));
    const { items, has_more } = page(known, query);
    return {
      business_id: at.business,
      point_id: point,
      dispatch_effect: 'NONE',
      candidates: items,
      preferences: known.filter(({ preferred }) => preferred).map(({ id, ...rest }) => ({ driver_id: id, ...rest })),
      next_offset: has_more ? Number(query['offset'] ?? 0) + items.length : null,
    };
  }),

  put(`${path}/{runner}`, 'fulfillment_manage', request => {
    const { the, at, body } = request;
    const key = `${pointOf(request)} ${at.runner}`;
    const revision = the(preferences).get(key)?.preference_revision ?? 0;
    current(body['expected_revision'] ?? revision, revision);
    const next = { preferred: body['preferred'] === true, preference_revision: revision + 1 };
    the(preferences).set(key, next);
    return { driver_id: at.runner, ...next };
  }),
];
