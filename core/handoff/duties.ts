import { isObject } from '../../src/base/json';
import { isCapture } from '../../src/runtime/photo';
import type { DutyCandidate, DutyCase, DutyPackage } from '../../src/runtime/records/recovery';
import { demoPeople } from '../demo';
import { sha256 } from '../digest';
import { languageOf } from '../language';
import { pointAt } from '../market/businesses';
import { demoId } from '../market/goods';
import { photos } from '../market/photos';
import { current, type Operation, post, postDocument, postPhoto, read, reasonOf } from '../operation';
import type { Portion } from '../orders/order';
import { portions, told } from '../orders/portions';
import { type Asker, ownAtWork } from '../own';
import { type Deed, named, refuse } from '../router';
import { inMinutes } from '../time';
import type { World } from '../world';
import { photo } from './picture';
import { troubled } from './trouble';

type Part = 'RECEIVER' | 'CUSTODIAN';
type Evidence = { readonly id: string; readonly condition: string; readonly by: Part };
type Disposed = { readonly receipt_id: string };

/** Goods that somebody holds and has to bring to a safe end. Nobody named, the seller's people are the party. */
type Duty = {
  readonly id: string;
  /** A runner's task, or else a courier's assignment. */
  readonly work: string;
  readonly isTask: boolean;
  readonly portion: Portion;
  readonly custodian?: string;
  readonly mode: string;
  revision: number;
  evidence: readonly (Evidence & { readonly parcel: string })[];
  given: readonly string[];
  acknowledged: readonly string[];
  disposed: Readonly<Record<string, Disposed>>;
  released?: string;
};

const dutyOf = (portion: Portion, name: string, facts: Pick<Duty, 'isTask' | 'mode' | 'custodian'>): Duty => ({
  id: demoId(`duty ${name} ${portion.id}`),
  work: demoId(`duty work ${name} ${portion.id}`),
  portion,
  revision: 1,
  evidence: [],
  given: [],
  acknowledged: [],
  disposed: {},
  ...facts,
});

/** At first a courier brings goods back to their seller, and the seller has goods of somebody outside. */
const duties = ({ the }: World): Duty[] => [
  dutyOf(troubled(the), 'returned', { isTask: false, mode: 'RETURN_SELLER', custodian: demoPeople.courier.id }),
  dutyOf(troubled(the), 'outside', { isTask: false, mode: 'RETURN_EXTERNAL' }),
];

/** A runner hasn't brought something on in time. */
const candidates = ({ the }: World): DutyCandidate[] => {
  const { id, order } = troubled(the);
  const accepted_at = inMinutes(-5 * 60);
  return [
    {
      task_id: demoId(`duty work late ${id}`),
      trigger: 'DEADLINE',
      accepted_at,
      task_revision: 1,
      assignment_generation: 1,
      order_id: order.id,
    },
  ];
};

const ownPortions = (request: Asker): readonly Portion[] => ownAtWork(request, portions, 'fulfillment_manage');

/** The actor's part in a duty, or none. */
function partOf(request: Asker, { custodian, portion }: Duty): Part | undefined {
  if (custodian === request.actor.id) return 'CUSTODIAN';
  if (!ownPortions(request).includes(portion)) return undefined;
  return custodian ? 'RECEIVER' : 'CUSTODIAN';
}

const isClosed = ({ isTask, released, disposed, portion }: Duty): boolean =>
  isTask ? portion.packages.every(({ id }) => id in disposed) : released !== undefined;

const marks = (ids: readonly string[]) => Object.fromEntries(ids.map(each => [each, { recorded: true }]));

function shown(request: Asker & Partial<Pick<Operation, 'headers'>>, duty: Duty): DutyCase {
  const { id, revision, portion, mode, evidence, disposed, given, acknowledged, released } = duty;
  const part = partOf(request, duty) ?? refuse(404, 'duty_unknown');
  const language = languageOf(request);
  const packages = portion.packages.map((parcel, index): DutyPackage => {
    const snapshot = portion.lines[index]?.snapshot;
    const own = evidence.findLast(({ parcel: about, by }) => about === parcel.id && by === part);
    return {
      package_id: parcel.id,
      revision: parcel.revision,
      product_name: snapshot?.names?.[language] ?? snapshot?.name,
      package_label: parcel.label,
      required_equipment: [],
      own_evidence: own && { id: own.id, current: true, condition: own.condition },
    };
  });
  return {
    case_id: id,
    case_revision: revision,
    state: isClosed(duty) ? 'REMAINING_PHYSICAL_DUTY_CLOSED' : 'PLAN_APPROVED',
    packages,
    data: {
      plan: Object.fromEntries(packages.map(({ package_id }) => [package_id, { mode }])),
      dispositions: disposed,
      handover: marks(given),
      external_ack: marks(acknowledged),
      release_receipt_id: released,
    },
    financial_reviews: isClosed(duty) ? [{ case_id: demoId(`money ${id}`), next_action: 'AWAIT_REVIEW' }] : [],
  };
}

type Step = {
  readonly by: readonly Part[];
  /** Changes the duty, or refuses to. */
  act(duty: Duty, parcel: string, facts: { request: Operation; part: Part; proof: Evidence | undefined }): void;
};

const proven = (proof: Evidence | undefined, isPresent: boolean): void => {
  if (!proof || (proof.condition === 'PRESENT') !== isPresent) refuse(409, 'CURRENT_EVIDENCE_REQUIRED');
};
const dispose = (duty: Duty, parcel: string) =>
  void (duty.disposed = { ...duty.disposed, [parcel]: { receipt_id: demoId(`receipt ${duty.id} ${parcel}`) } });

const handOver: Step = {
  by: ['CUSTODIAN'],
  act(duty, parcel, { proof }) {
    proven(proof, true);
    duty.given = [...duty.given, parcel];
  },
};

const steps: Readonly<Record<string, Step>> = {
  evidence: {
    by: ['RECEIVER', 'CUSTODIAN'],
    act(duty, parcel, { request, part }) {
      const { the, body } = request;
      const { condition, location_description } = body;
      if (!isCapture(body) || String(location_description).trim().length < 3) return refuse(422, 'duty_evidence_invalid');
      const id = the(photos).add(request, ['image/jpeg']);
      duty.evidence = [...duty.evidence, { id, parcel, condition: String(condition), by: part }];
    },
  },
  'hand-over': handOver,
  handover: handOver,
  accept: {
    by: ['RECEIVER'],
    act(duty, parcel, { request: { body }, proof }) {
      proven(proof, true);
      const { inspection } = body;
      const isGood = isObject(inspection) && inspection['package_count_match'] === true && inspection['visible_damage'] === false;
      if (!duty.given.includes(parcel) || !isGood) refuse(409, 'DUTY_INSPECTION_REQUIRED');
      dispose(duty, parcel);
    },
  },
  'external-ack': {
    by: ['CUSTODIAN'],
    act(duty, parcel, { request: { body }, proof }) {
      proven(proof, true);
      const bytes = Buffer.from(String(body['acknowledgement_content_base64']), 'base64');
      if (sha256(bytes) !== body['acknowledgement_sha256']) refuse(422, 'acknowledgement_digest_mismatch');
      duty.acknowledged = [...duty.acknowledged, parcel];
    },
  },
  'report-incident': {
    by: ['CUSTODIAN'],
    act(duty, parcel, { proof }) {
      proven(proof, false);
      dispose(duty, parcel);
    },
  },
  release: {
    by: ['CUSTODIAN'],
    act(duty) {
      if (!duty.portion.packages.every(({ id }) => id in duty.disposed)) refuse(409, 'DUTY_DISPOSITION_REQUIRED');
      duty.released = demoId(`released ${duty.id}`);
    },
  },
};

function act(request: Operation<'{case}/{action}'>, work: string): DutyCase {
  const { the, at, body, actor } = request;
  const duty = the(duties).find(({ id, work: own }) => id === at.case && own === work) ?? refuse(404, 'duty_unknown');
  const part = partOf(request, duty) ?? refuse(404, 'duty_unknown');
  const step = named(steps, at.action) ?? refuse(404, 'duty_action_unknown');
  if (!step.by.includes(part)) refuse(403, 'DUTY_PARTY_REQUIRED');
  reasonOf(body, 3);
  current(body['expected_case_revision'] ?? body['case_revision'], duty.revision);
  const parcel = String(body['package_id'] ?? '');
  const isOpen = at.action === 'release' || (duty.portion.packages.some(({ id }) => id === parcel) && !(parcel in duty.disposed));
  if (!isOpen || isClosed(duty)) refuse(409, 'duty_package_closed');
  step.act(duty, parcel, { request, part, proof: duty.evidence.findLast(({ id }) => id === body['evidence_id']) });
  duty.revision += 1;
  told(request, duty.portion, actor.id);
  return shown(request, duty);
}

const find = (request: Asker, id: string): DutyCase =>
  shown(request, request.the(duties).find(each => each.id === id) ?? refuse(404, 'duty_unknown'));

const task = '/karvo/accepted-duty-recovery/tasks/{task}' as const;
const assignment = '/assignments/{assignment}/last-mile-recovery' as const;

/** Goods that somebody still holds after their way was broken off. */
export const dutyRecovery = [
  read('/physical-recovery/own', request => {
    const { the } = request;
    const isOwn = ({ order_id }: DutyCandidate) =>
      ownPortions(request).some(portion => portion.order.id === order_id);
    return {
      candidates: the(candidates)
        .filter(isOwn)
        .map(each => ({ ...each, venue_name: pointAt(request, troubled(the).trading_point_id)?.market_name })),
      items: the(duties).flatMap(duty => {
        const party = partOf(request, duty);
        const work = duty.isTask ? { task_id: duty.work } : { assignment_id: duty.work };
        return party ? [{ case_id: duty.id, ...work, order_id: duty.portion.order.id, party }] : [];
      }),
    };
  }),
  read('/karvo/accepted-duty-recovery/incoming', () => ({ items: [] })),
  read(`${task}/cases/{case}`, request => find(request, request.at.case)),
  read(`${assignment}/{case}`, request => find(request, request.at.case)),

  post(`${task}/open`, request => {
    const { the, at, body } = request;
    const index = the(candidates).findIndex(({ task_id }) => task_id === at.task);
    const { order_id, task_revision, trigger } = the(candidates)[index] ?? refuse(409, 'duty_candidate_changed');
    const portion = ownPortions(request).find(each => each.order.id === order_id) ?? refuse(404, 'order_unknown');
    current(body['task_revision'], task_revision);
    current(body['trigger'], trigger);
    the(candidates).splice(index, 1);
    const opened = { ...dutyOf(portion, 'late', { isTask: true, mode: 'RETURN_SELLER', custodian: demoPeople.runner.id }), work: at.task };
    the(duties).push(opened);
    return shown(request, opened);
  }),
  postPhoto(`${task}/cases/{case}/{action}`, request => act(request, request.at.task)),
  postPhoto(`${assignment}/{case}/{action}`, request => act(request, request.at.assignment)),

  postDocument('/office/returns/{case}/{package}/review', ({ the, at, actor }) => {
    const duty = the(duties).find(({ id }) => id === at.case) ?? refuse(404, 'duty_unknown');
    if (!duty.acknowledged.includes(at.package)) return refuse(404, 'duty_unknown');
    dispose(duty, at.package);
    duty.revision += 1;
    told({ the }, duty.portion, actor.id);
    return { case_id: duty.id };
  }),
];

/** Outside returns on which the market's office has to decide. */
export const acknowledged = (the: World['the']) =>
  the(duties).flatMap(({ id, acknowledged: reported, disposed }) =>
    reported.filter(parcel => !(parcel in disposed)).map(parcel => [`/office/returns/${id}/${parcel}/review`, {}] as const),
  );

/** What somebody who holds goods does to give them back, a step at a time. */
export const returning = (custodian: string) => (the: World['the']) =>
  the(duties)
    .filter(duty => duty.custodian === custodian && !isClosed(duty))
    .flatMap((duty): readonly Deed[] => {
      const { work, id, isTask, revision, portion, evidence, given, disposed } = duty;
      const path = isTask ? `/karvo/accepted-duty-recovery/tasks/${work}/cases/${id}` : `/assignments/${work}/last-mile-recovery/${id}`;
      const facts = { reason: 'BRINGING_GOODS_BACK', case_revision: revision };
      const parcel = portion.packages.find(each => !given.includes(each.id));
      if (!parcel) return !isTask && portion.packages.every(each => each.id in disposed) ? [[`${path}/release`, facts]] : [];
      const proof = evidence.findLast(each => each.parcel === parcel.id && each.by === 'CUSTODIAN');
      const about = { ...facts, package_id: parcel.id };
      if (proof) return [[`${path}/handover`, { ...about, evidence_id: proof.id }]];
      const picture = photo(the(photos).find(demoId('photo cumin')).bytes);
      return [[`${path}/evidence`, { ...about, ...picture, condition: 'PRESENT', location_description: 'At the counter' }]];
    });
