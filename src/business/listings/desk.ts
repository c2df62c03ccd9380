import { fail } from '../../base/failure';
import type { Json, JsonObject } from '../../base/json';
import { as } from '../../base/schema';
import type { TolvarAPI } from '../../runtime/api';
import { refusalStatus } from '../../runtime/failure';
import type { PendingIntent } from '../../runtime/intent';
import { Created } from '../../runtime/records';
import { SellerOffer } from '../../runtime/records/offers';
import { listingFacts } from './draft';
import { contentIn, createBody, type Editor, formOf, keepSaved, show } from './editor';
import type { OfferPlace } from './place';
import { lookAt } from './reads';

/** What can be done to an offer. All take the same: the offer, the revision that the seller saw, and facts of their own. */
type OfferWrite =
  | 'updateOffer'
  | 'offerState'
  | 'freshness'
  | 'primaryPhoto'
  | 'supplementalPhoto'
  | 'duplicateOffer'
  | 'resubmitOffer'
  | 'bindInitialOfferPlace';

/** Keeps an editor beyond its screen. `recorded` says that the core service has the offer. */
type Keep = (editor: Editor, recorded?: boolean) => Promise<void>;

const reason = 'SELLER_EXPLICIT_CURRENT_LISTING';
const nothing = 'TOLVAR_CURRENT_BINDING_REQUIRED';
const idOf = (answer: unknown) => as(Created, answer)?.id;

/** One offer in the hands of its seller, and what becomes of it. What is written meanwhile stays. */
export function offerDesk(place: OfferPlace, first: Editor | undefined, present: (editor: Editor | undefined) => void, begun: (id: string) => Partial<Editor> = () => ({})) {
  const business = place.business.id;
  let editor = first;
  let keep: Keep | undefined;

  function put(next: Editor | undefined) {
    editor = next;
    present(next);
    if (next) keep?.(next).catch((failure: unknown) => editor && present((editor = { ...editor, failure })));
  }

  const change = (step: (latest: Editor) => Editor) => editor && put(step(editor));

  /** Reads an offer, and shows it under what was written over it. Tells whether it is there to be worked on. */
  async function look(api: TolvarAPI, id: string): Promise<boolean> {
    const found = await lookAt(api, place, id);
    change(latest => show(latest, found));
    return found.offer !== undefined;
  }

  /** Drops what was written. Of an offer that isn't there yet nothing is left. */
  function discard() {
    change(latest => ({ ...latest, typed: {} }));
    if (!editor?.offer) put(undefined);
  }

  /** What a write answers is the open offer as it is now: the next write is based on it, even if it can't be read yet. */
  function answered(answer: unknown) {
    const offer = as(SellerOffer, answer);
    const open = editor?.offer;
    if (offer && offer.id === open?.id && offer.current_revision > open.current_revision) change(latest => show(latest, { offer }));
  }

  /** From here on it counts as saved, whatever happens next: no second offer is made of it. */
  async function saved(api: TolvarAPI, id: string | undefined, body: JsonObject, answer?: unknown): Promise<boolean> {
    // It is there, but the answer didn't name it: the seller finds it in the list.
    if (!id) {
      discard();
      return false;
    }
    change(latest => keepSaved(latest, id, body));
    answered(answer);
    if (editor) await keep?.(editor, true);
    return look(api, id);
  }

  /** What others changed comes in under what the seller wrote, who then decides anew. */
  async function decided<Answer>(api: TolvarAPI, write: Promise<Answer>): Promise<Answer> {
    try {
      return await write;
    } catch (failure) {
      if (refusalStatus(failure) === 409 && editor?.id) await look(api, editor.id).catch(() => undefined);
      throw failure;
    }
  }

  return {
    put,
    change,
    discard,
    keepWith: (next: Keep) => void (keep = next),

    async open(api: TolvarAPI, id: string) {
      const found = await lookAt(api, place, id);
      if (!found.offer) throw found.failure;
      put(show({ typed: {}, ...begun(id) }, found));
    },

    /** Reads the offer again; what happened to it meanwhile counts more. */
    async refresh(api: TolvarAPI) {
      const before = editor;
      if (!before?.id) return;
      const found = await lookAt(api, place, before.id);
      if (editor === before) put(show(before, found));
    },

    /** Sends the form: as a new offer, or as a new revision. Tells whether the offer is there to be worked on. */
    async save(api: TolvarAPI): Promise<boolean> {
      const current = editor ?? fail(nothing);
      const { id, offer } = current;
      const form = formOf(current);
      if (offer) {
        const body = { ...listingFacts(form), expected_revision: offer.current_revision };
        const answer = await decided(api, api.updateOffer(business, offer.id, body));
        return saved(api, offer.id, body, answer);
      }
      // Created, but not read since.
      if (id) return look(api, id);
      const body = createBody(current, place, form);
      editor = { ...current, create_body: body };
      await keep?.(editor);
      const created = await api.createOffer(business, body);
      return saved(api, created?.id, body);
    },

    /** Does something to the offer in the revision on screen, and shows what became of it. */
    async act(api: TolvarAPI, write: OfferWrite, facts: JsonObject = {}) {
      const { id, current_revision } = editor?.offer ?? fail(nothing);
      const body = { ...facts, expected_revision: current_revision, reason };
      const answer = await decided(api, api[write](business, id, body));
      answered(answer);
      const shown = write === 'duplicateOffer' ? idOf(answer) : id;
      if (write === 'bindInitialOfferPlace' || !shown) return put(undefined);
      if (shown !== id) put({ id: shown, typed: {} });
      await look(api, shown);
    },

    /** Goes on from a write whose answer was lost, which may come from another offer or page. Tells whether it saved the form. */
    async recorded(api: TolvarAPI, result: Json, write: PendingIntent): Promise<boolean> {
      // With its place, the offer has left this desk.
      if (!editor || write.path.endsWith('/initial-place')) {
        put(undefined);
        return false;
      }
      const content = contentIn(write, editor, place);
      if (content) await saved(api, editor.id ?? idOf(result), content, result);
      else if (editor.id) {
        answered(result);
        await look(api, editor.id);
      }
      return content !== undefined;
    },
  };
}
