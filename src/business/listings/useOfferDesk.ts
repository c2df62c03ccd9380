import { use, useEffect, useLayoutEffect, useState } from 'react';
import { identity } from '../../base/ids';
import type { Json } from '../../base/json';
import { isPaused } from '../../runtime/failure';
import type { PendingIntent } from '../../runtime/intent';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useOwner } from '../../ui/hooks/useOwner';
import { type Command, useCommand, waysOut } from '../../ui/page/useCommand';
import { type Session, useRead } from '../../ui/page/useRead';
import { FrameScrollContext } from '../../ui/page/Viewport';
import { useLanguage } from '../../ui/words/language';
import { accessLost } from '../../ui/words/recovery';
import { writeName } from '../../ui/words/writes';
import { offerDesk } from './desk';
import { type Editor, formOf, isUnsaved, standing } from './editor';
import type { OfferPlace } from './place';
import { begun, type CatalogueScan, recordOf, resume, type ScanCatalogueDraft } from './scan';
import { sellerActionText } from './texts';

type Start = {
  readonly actor: string;
  /** Begins with a new offer. */
  readonly create: boolean;
  /** Begins with a scanned row, as it was left. */
  readonly scan: CatalogueScan | undefined;
  /** The seller's rights have changed since they came: what they came for isn't taken up again. */
  readonly changed: boolean;
  /** The core service no longer lets this person in. */
  readonly onDenied: () => void;
};

/** The desk at which a seller works on one offer at a time. */
export function useOfferDesk(key: string, place: OfferPlace, session: Session, { actor, create, scan, changed, onDenied }: Start) {
  const { api, unfinished } = useOwner();
  const { t, language } = useLanguage();
  const command = useCommand(key, session);
  const { busy, pending } = command;
  const toTop = use(FrameScrollContext);

  /** What was left of an offer, or of a new one. */
  const nameOf = (id?: string) => identity(actor, place.business.id, 'offer', place.point ?? place.draftMarket, id);
  const left = (id?: string) => unfinished.get(nameOf(id)) as ScanCatalogueDraft | undefined;
  const keep = (editor: Editor, recorded?: boolean) => {
    const { id, create_body } = editor;
    const sent = !id && create_body && { body: create_body };
    unfinished.set(actor, nameOf(id), isUnsaved(editor) ? { ...recordOf(editor, place), ...(sent && { sent }) } : undefined);
    if (recorded && create_body) unfinished.set(actor, nameOf(), undefined);
  };

  const first = create && !changed ? begun(left()) : undefined;
  const [shown, show] = useState<{ editor: Editor | undefined } | undefined>(scan && !changed ? undefined : { editor: first });
  const [desk] = useState(() => offerDesk(place, first, editor => show({ editor }), id => ({ typed: left(id)?.draft ?? {}, seen: left(id)?.seen })));
  useLayoutEffect(() => {
    desk.keepWith(async (editor, recorded) => (scan ? scan.onDraft(recordOf(editor, place, scan), recorded) : keep(editor, recorded)));
  });
  const resumed = useRead(key, session, scan && !shown && (api => resume(api, place, scan)));
  useEffect(() => {
    if (resumed.value) desk.put(resumed.value);
  }, [desk, resumed.value]);

  const deny = (failure: unknown) => {
    if (accessLost(failure)) onDenied();
    throw failure;
  };
  /** What was recorded last: the form, or a write whose answer was lost, by its name. */
  const [recorded, setRecorded] = useKeyed<'form' | { readonly name: string } | undefined>(key, undefined);
  /** What went wrong is said at the top of the page, wherever the seller pressed. */
  const run: Command['run'] = async (act, done) => {
    setRecorded(undefined);
    const effective = await command.run((api, ready) => act(api, ready).catch(deny), done);
    if (!effective) toTop();
    return effective;
  };
  const editor = shown?.editor;
  const dirty = editor !== undefined && isUnsaved(editor);
  const form = editor && formOf(editor, language);
  const savedForm = dirty ? undefined : form?.title || t('tolvar.product');
  return {
    key,
    session,
    place,
    scan,
    editor,
    /** What the form shows. */
    form,
    dirty,
    /** How that stands to the offer as it is now. */
    standing: editor && standing(editor),
    /** Begins a new offer, or goes on with the one that was left. */
    begin: () => desk.put(begun(scan ? undefined : left())),
    busy,
    pending,
    failure: command.failure ?? (isPaused(editor?.failure) ? undefined : editor?.failure) ?? resumed.failure,
    /** Whether the scanned row that the seller came with has been taken up. */
    ready: shown !== undefined,
    /** Nothing may be pressed: something is under way, or has to be settled first. */
    disabled: busy || pending || !shown,
    ...desk,
    run,
    takeUp: (result: Json, write: PendingIntent, done: () => void) =>
      void run(
        at => desk.recorded(at, result, write),
        hasSaved => {
          setRecorded(hasSaved ? 'form' : { name: writeName(write, result, language) });
          done();
        },
      ),
    /** The name of what was recorded, while nothing was done since. */
    recordedName: recorded === 'form' ? savedForm : recorded?.name,
    saveForm: (done?: (isThere: boolean) => void) =>
      void run(desk.save, isThere => {
        setRecorded('form');
        done?.(isThere);
      }),
    /** Goes on with a copy of the offer, which looks just like it. */
    copy: () => void run(at => desk.act(at, 'duplicateOffer'), () => setRecorded({ name: sellerActionText(language, 'copy') })),
    toTop,
    /** The ways out of an open write. */
    ways: waysOut(command),
    giveUp: command.giveUp,
    /** Reads the open offer anew, in silence, or the scanned row that couldn't be taken up yet. */
    reread: () => (shown ? void desk.refresh(api).catch(deny).catch(() => undefined) : resumed.reload()),
  };
}

export type OfferDesk = ReturnType<typeof useOfferDesk>;
