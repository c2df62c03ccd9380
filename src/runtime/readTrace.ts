/*
 * Turns the steps of a read into events for a sink. A ReadTrace follows a read made of several
 * steps: each runs through read or guard, and the latest stage is kept so that a failure can be
 * placed. traceRead follows a single request, taking the stage from its path and watching the
 * promise that the caller waits for too. Both report through ReadTrace.event, which reduces
 * failures and answers to a few facts and swallows what the sink throws. boundedReadDiagnosticSink
 * wraps a sink to limit what gets through.
 */
import { fail } from '../base/failure';
import type { HttpAnswer } from '../platform/http';
import { answerFacts, type ReadFailure, safeReadFailure } from './failure';
import { type Moment, staleAnswer } from './presence';

/** The reads that a trace tells apart, each with the address that it reports. */
const endpoints = {
  selection: '/api/tolvar/basket/context',
  profile: '/api/tolvar/onboarding/me',
  basket: '/api/tolvar/basket-or-baskets/:basket',
  order: '/api/tolvar/orders/:order',
  recipient: '/api/tolvar/orders/:order/recipient',
  map: '/api/tolvar/orders/:order/commerce-map',
  expenses: '/api/tolvar/orders/:order/expenses',
  quotes: '/api/tolvar/orders/:order/service-quotes',
  plan: '/api/tolvar/orders/:order/payment-plan',
  pending: 'LOCAL_ORIGINAL_INTENT',
  history: '/api/tolvar/orders',
  participant: '/api/tolvar/assignments/:assignment/participant-payments',
  pickup: '/api/tolvar/assignments/:assignment/pickup',
  refusal: '/api/tolvar/orders/:order/refusal-resolution',
  delivery: '/api/tolvar/assignments/:assignment/delivery',
  other: 'BOUNDED_SUPPORTING_READ',
} as const;

type ReadStage = keyof typeof endpoints;
type ReadOutcome =
  | 'START'
  | 'READ_OK'
  | 'FAILED'
  | 'GUARD_ACCEPTED'
  | 'GUARD_REJECTED'
  | 'HTTP_RECEIVED'
  | 'HTTP_REJECTED';
type RevisionCheck = 'NOT_CHECKED' | 'ACCEPTED' | 'REJECTED';

/** One step of a read, without anything that the server said. */
export type ReadTraceEvent = {
  readonly timestamp: string;
  readonly stage: ReadStage;
  readonly endpoint: string;
  readonly outcome: ReadOutcome;
  readonly context: string;
  readonly auth_generation: number;
  readonly read_generation: number;
  readonly code: string | null;
  readonly status: number | null;
  readonly request_id: string | null;
  readonly revision_check: RevisionCheck;
};

export type ReadSink = (event: ReadTraceEvent) => void;

const contexts = ['BUYER', 'SELLER', 'COURIER', 'KARVO', 'PASSENGER', 'TAXI'];
/**
 * Spread into an event without a failure, so that these keys are present as null.
 */
const nothing = { code: null, status: null, request_id: null };

/** Remembers which of several reads is running, and tells each step to a sink, if there is one. */
export class ReadTrace {
  /**
   * Set by read and guard but not by event, and not put back when a step ends: after a failure it
   * still names the step that failed.
   */
  private stage: ReadStage = 'other';

  constructor(
    private readonly sink: ReadSink | undefined,
    private readonly context: string,
    private readonly authGeneration: number,
    private readonly readGeneration: number,
  ) {}

  readonly currentStage = (): ReadStage => this.stage;

  event(
    stage: ReadStage,
    outcome: ReadOutcome,
    failure?: unknown,
    revision_check: RevisionCheck = 'NOT_CHECKED',
    answer?: object,
  ): void {
    if (!this.sink) return;
    // An event may have both a failure and an answer. The answer's facts are spread later and win,
    // so a stale answer that came with status 200 is told with status 200 and the failure's code.
    const facts: ReadFailure | typeof nothing = failure === undefined ? nothing : safeReadFailure(failure);
    try {
      this.sink({
        timestamp: new Date().toISOString(),
        stage,
        endpoint: endpoints[stage],
        outcome,
        context: contexts.includes(this.context) ? this.context : 'UNKNOWN',
        auth_generation: this.authGeneration,
        read_generation: this.readGeneration,
        ...facts,
        ...(answer && answerFacts(answer)),
        revision_check,
      });
    } catch {
      // A trace never changes what the read gives.
    }
  }

  /**
   * The stage is set before the step starts, and without a sink too. The step's result or failure
   * goes on to the caller unchanged.
   */
  async read<Result>(stage: ReadStage, step: () => Promise<Result>): Promise<Result> {
    this.stage = stage;
    this.event(stage, 'START');
    try {
      const result = await step();
      this.event(stage, 'READ_OK');
      return result;
    } catch (failure) {
      this.event(stage, 'FAILED', failure);
      throw failure;
    }
  }

  /** Fails with the code when what was read doesn't belong together. */
  guard(stage: ReadStage, ok: boolean, code: string): void {
    this.stage = stage;
    // The Error is made only to carry the code into the event; the one that the caller gets comes
    // from fail, after the event is out.
    this.event(stage, ok ? 'GUARD_ACCEPTED' : 'GUARD_REJECTED', ok ? undefined : new Error(code), ok ? 'ACCEPTED' : 'REJECTED');
    if (!ok) fail(code);
  }
}

const ofOrder: Readonly<Record<string, ReadStage>> = {
  recipient: 'recipient',
  'commerce-map': 'map',
  expenses: 'expenses',
  'service-quotes': 'quotes',
  'payment-plan': 'plan',
};

/** The stage that a path reads, if traces tell it apart. */
export function stageForReadPath(path: string): ReadStage | undefined {
  if (path === '/onboarding/me') return 'profile';
  if (/^\/basket$|^\/baskets\/[^/]+$/.test(path)) return 'basket';
  if (path === '/orders') return 'history';
  if (/^\/orders\/[^/]+$/.test(path)) return 'order';
  // Takes the last segment after the order: /orders/1/commerce-map gives the map stage, while
  // /orders/1/recipient/consent ends in consent and has none. Object.hasOwn keeps a segment such
  // as "constructor" from finding an inherited property.
  const last = /^\/orders\/[^/]+\/(?:.*\/)?([^/]*)$/.exec(path)?.[1] ?? '';
  return Object.hasOwn(ofOrder, last) ? ofOrder[last] : undefined;
}

/** Tells what becomes of a read, if its path has a stage. */
export async function traceRead(sink: ReadSink, path: string, moment: Moment, asked: Promise<HttpAnswer>) {
  const stage = stageForReadPath(path);
  if (!stage) return;
  const trace = new ReadTrace(sink, moment.scope.context, moment.scope.authGeneration, moment.epoch);
  try {
    const answer = await asked;
    trace.event(stage, 'HTTP_RECEIVED', undefined, 'NOT_CHECKED', answer);
    // The answer did arrive, so a stale one gives two events: received, then rejected.
    if (moment.isOver()) trace.event(stage, 'GUARD_REJECTED', new Error(staleAnswer), 'REJECTED', answer);
  } catch (failure) {
    // The failure ends here, since the caller gets it from the same promise; thrown again, it
    // would be an unhandled rejection of this one.
    trace.event(stage, 'HTTP_REJECTED', failure);
  }
}

/** Passes on at most 80 events a minute, and at most 3 that say the same. */
export function boundedReadDiagnosticSink(
  enabled: boolean,
  sink: ReadSink,
  now: () => number = Date.now,
): ReadSink | undefined {
  if (!enabled) return undefined;
  let began = now();
  let passed = 0;
  let alike = new Map<string, number>();
  return event => {
    // The minute is checked only when an event comes: if it began at 0, an event at 59999 still
    // counts towards it, and one at 60000 opens the next with empty counts.
    if (now() - began >= 60000) [began, passed, alike] = [now(), 0, new Map()];
    // Leaves out the time, request id and generations, so repeats that differ only in those count
    // as the same.
    const key = JSON.stringify([event.stage, event.outcome, event.status, event.code, event.revision_check]);
    const same = alike.get(key) ?? 0;
    if (passed >= 80 || same >= 3) return;
    // Counted before the sink runs, so an event on which the sink throws uses up its place too.
    passed += 1;
    alike.set(key, same + 1);
    try {
      sink(event);
    } catch {
      // The reads go on without the sink.
    }
  };
}
