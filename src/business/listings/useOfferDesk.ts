import { use, useEffect, useLayoutEffect, useState } from 'react';
import { isPaused } from '../../runtime/failure';
import { useOwner } from '../../ui/hooks/useOwner';
import { type Command, useCommand } from '../../ui/page/useCommand';
import { type Session, useRead } from '../../ui/page/useRead';
import { FrameScrollContext } from '../../ui/page/Viewport';
import { useLanguage } from '../../ui/words/language';
import { accessLost } from '../../ui/words/recovery';
import { offerDesk } from './desk';
import { type Editor, formOf, isUnsaved, newOffer } from './editor';
import type { OfferPlace } from './place';
import { type CatalogueScan, recordOf, resume } from './scan';

type Start = {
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
export function useOfferDesk(key: string, place: OfferPlace, session: Session, { create, scan, changed, onDenied }: Start) {
  const { api } = useOwner();
  const { language } = useLanguage();
  const command = useCommand(key, session);
  const { busy, pending } = command;
  const toTop = use(FrameScrollContext);

  const first = create && !changed ? newOffer : undefined;
  const [shown, show] = useState<{ editor: Editor | undefined } | undefined>(scan && !changed ? undefined : { editor: first });
  const [desk] = useState(() => offerDesk(place, first, editor => show({ editor })));
  useLayoutEffect(() => {
    desk.keepWith(async (editor, recorded) => scan?.onDraft(recordOf(editor, place, scan), recorded));
  }, [desk, place, scan]);
  const resumed = useRead(key, session, scan && !shown && (api => resume(api, place, scan)));
  useEffect(() => {
    if (resumed.value) desk.put(resumed.value);
  }, [desk, resumed.value]);

  const deny = (failure: unknown) => {
    if (accessLost(failure)) onDenied();
    throw failure;
  };
  /** What went wrong is said at the top of the page, wherever the seller pressed. */
  const run: Command['run'] = async (act, done) => {
    const effective = await command.run((api, ready) => act(api, ready).catch(deny), done);
    if (!effective) toTop();
    return effective;
  };
  const editor = shown?.editor;
  const dirty = editor !== undefined && isUnsaved(editor);
  return {
    key,
    session,
    place,
    scan,
    editor,
    /** What the form shows. */
    form: editor && formOf(editor, language),
    dirty,
    busy,
    pending,
    failure: command.failure ?? (isPaused(editor?.failure) ? undefined : editor?.failure) ?? resumed.failure,
    /** Whether the scanned row that the seller came with has been taken up. */
    ready: shown !== undefined,
    /** Nothing may be pressed: something is under way, or has to be settled first. */
    disabled: busy || pending || !shown,
    ...desk,
    run,
    toTop,
    settle: command.settle,
    retry: command.retry,
    /** Stops waiting for that write, and looks at what there is. */
    giveUp: (done: () => void) => void run(used => used.giveUp().then(() => desk.refresh(used)), done),
    /** Reads the open offer anew, in silence, or the scanned row that couldn't be taken up yet. */
    reread: () => (shown ? void desk.refresh(api).catch(deny).catch(() => undefined) : resumed.reload()),
  };
}

export type OfferDesk = ReturnType<typeof useOfferDesk>;
