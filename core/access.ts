import { people, type Session, shortText, validPhone } from './accounts';
import { demoPeople } from './demo';
import { type Body, refuse, type Request, route } from './router';
import { spokenCode } from './secrets';
import type { World } from './world';

type State = 'PENDING' | 'APPROVED' | 'CONSUMED' | 'CANCELLED' | 'REJECTED' | 'EXPIRED';

type AccessRequest = {
  /** What every later call must prove: who asked, and the secret that only that installation knows. */
  readonly proof: Body;
  readonly phone: string;
  readonly support_code: string;
  readonly requestedAt: number;
  state: State;
  revision: number;
  session?: Session;
};

const proofFields = ['request_id', 'resume_token', 'installation_id', 'app_package', 'identity_role'] as const;
const longestLife = 60 * 60 * 1000;

/** Requests for access without a password. Support approves those for an account that has none. */
class AccessDesk {
  private readonly requests = new Map<unknown, AccessRequest>();

  constructor(private readonly world: World) {}

  ask(body: Body): AccessRequest {
    const known = this.requests.get(body['request_id']);
    if (known) return this.proved(body);
    const proof = Object.fromEntries(proofFields.map(field => [field, shortText(body[field])]));
    for (const [id, { requestedAt }] of this.requests) if (performance.now() - requestedAt > 2 * longestLife) this.requests.delete(id);
    const request: AccessRequest = {
      proof,
      phone: validPhone(body['phone']),
      support_code: spokenCode(),
      requestedAt: performance.now(),
      state: 'PENDING',
      revision: 1,
    };
    this.requests.set(body['request_id'], request);
    return request;
  }

  /** The request that a body proves, as it stands now. */
  proved(body: Body): AccessRequest {
    const request = this.requests.get(body['request_id']);
    if (!request || proofFields.some(field => request.proof[field] !== body[field])) return refuse(401, 'access_request_unknown');
    const age = performance.now() - request.requestedAt;
    if (request.state === 'PENDING' && age >= this.world.settings.approveAfter)
      this.move(request, this.account(request) ? 'APPROVED' : 'REJECTED');
    if (request.state === 'APPROVED' && age >= longestLife) this.move(request, 'EXPIRED');
    return request;
  }

  cancel(body: Body): AccessRequest {
    const request = this.proved(body);
    if (request.state === 'PENDING' || request.state === 'APPROVED') this.move(request, 'CANCELLED');
    return request;
  }

  /** Signs in once. When the answer was lost, the same session is given again for as long as it lasts. */
  finish(body: Body): Session {
    const { the } = this.world;
    const request = this.proved(body);
    const user = this.account(request);
    if (request.state === 'APPROVED' && user) {
      request.session = the(people).open(user, body);
      this.move(request, 'CONSUMED');
    }
    return the(people).holder(request.session?.answer.access_token) ?? refuse(409, 'access_not_approved');
  }

  /** The account that support would open: it has no password, and the request comes from where it was made. */
  private account({ phone, proof }: AccessRequest) {
    const user = this.world.the(people).find(phone, proof['identity_role']);
    const isKnown = user?.id === demoPeople.newcomer.id || user?.madeBy === proof['installation_id'];
    return isKnown && !user?.password ? user : undefined;
  }

  private move(request: AccessRequest, state: State): void {
    request.state = state;
    request.revision += 1;
  }
}

const accessDesk = (world: World) => new AccessDesk(world);

const status = ({ proof, support_code, state, revision }: AccessRequest) => ({
  request_id: proof['request_id'],
  support_code,
  state,
  revision,
});

const answering = (act: (desk: AccessDesk, body: Body) => AccessRequest) => (request: Request) =>
  status(act(request.the(accessDesk), request.body));

export const access = [
  route('POST', '/auth/mobile/access/request', answering((desk, body) => desk.ask(body))),
  route('POST', '/auth/mobile/access/status', answering((desk, body) => desk.proved(body))),
  route('POST', '/auth/mobile/access/cancel', answering((desk, body) => desk.cancel(body))),
  route('POST', '/auth/mobile/access/finish', ({ the, body }) => the(accessDesk).finish(body).answer),
];
