import { randomUUID } from 'node:crypto';
import type { Texts } from '../../src/base/texts';
import { MarketPlaceRequest } from '../../src/runtime/records/setup';
import { points, pointOf } from '../market/businesses';
import { allowDraft, demand, isHelper } from '../market/members';
import type { Body } from '../router';
import { refuse } from '../router';
import type { World } from '../world';
import type { Kind } from './paper';
import { freeStalls, marketOf, stallFor } from './stalls';

type Addressing = Readonly<Record<string, string | null>>;

const addressOf = ({ data }: { data: Body }) => data['addressing'] as Addressing;
/** The stall that was chosen, while nobody has it. */
const stallOf = (the: World['the'], { market_id, existing_point_id: chosen }: Body) =>
  freeStalls(the, marketOf(market_id)).find(({ id }) => id === chosen);

const taken: Texts = [
  'This place was given to somebody else. Choose another one.',
  'Это место уже отдано. Выберите другое.',
  'Ин ҷой ба каси дигар дода шуд. Ҷойи дигарро интихоб кунед.',
  'Este lugar ya se asignó a otra persona. Elige otro.',
  'Bu joy boshqaga berildi. Boshqasini tanlang.',
];

const nowhere: Texts = [
  'Which place is it? Add the row and the stall, or a landmark.',
  'Какое это место? Укажите ряд и номер места или ориентир.',
  'Ин кадом ҷой аст? Қатор ва рақами ҷой ё нишонаеро нависед.',
  '¿Qué lugar es? Agrega la fila y el puesto, o un punto de referencia.',
  'Bu qaysi joy? Qator va joy raqamini yoki mo‘ljalni yozing.',
];

/** A business asks for its place in a market. */
export const placeRequests: Kind = {
  subject: 'request_id',
  record: MarketPlaceRequest,
  closed: ['SUBMITTED', 'APPROVED', 'WITHDRAWN'],
  permit(request, act) {
    if (!isHelper(request)) demand(request, 'business_manage');
    else if (act === 'draft') allowDraft(request, 'PLACE_DRAFT');
    else refuse(403, 'business_permission_denied');
  },
  dataOf(request) {
    const { the, body } = request;
    const { market_id, addressing = {}, evidence, existing_point_id } = body;
    const stall = stallOf(the, body);
    if (existing_point_id && !stall) return refuse(409, 'place_taken');
    return { market_id, addressing, evidence, existing_point_id, point_snapshot: stall && stallFor(request, stall) };
  },
  shown: (_reader, { data }) => ({ market_id: data['market_id'] }),
  acts: {
    submit: { from: ['DRAFT'], to: 'SUBMITTED' },
    withdraw: { from: ['DRAFT', 'SUBMITTED', 'REJECTED'], to: 'WITHDRAWN' },
  },
  fault(the, paper) {
    const { row, stall, landmark } = addressOf(paper);
    if (paper.data['existing_point_id']) return stallOf(the, paper.data) ? undefined : taken;
    return landmark || (row && stall) ? undefined : nowhere;
  },
  approved: {
    state: 'APPROVED',
    effect(the, paper) {
      const { row, stall, landmark } = addressOf(paper);
      const chosen = stallOf(the, paper.data);
      const place = chosen
        ? { ...chosen, label: chosen.said.labels[0], place: chosen.said.places[0] }
        : { id: randomUUID(), label: [row, stall].filter(Boolean).join(' · ') || landmark!, place: landmark ?? '' };
      the(points).push(pointOf(place, { id: paper.business_id }, marketOf(paper.data['market_id'])));
    },
  },
};
