import { identity } from '../../../base/ids';
import { as } from '../../../base/schema';
import { aboutAsked } from '../../../runtime/asked';
import { Created } from '../../../runtime/records';
import { ConfiguredInstruction, PartnerApplication } from '../../../runtime/records/setup';
import { useDraft } from '../../../ui/page/useDraft';
import { useKeyed } from '../../../ui/hooks/useKeyed';
import { useNewest } from '../../../ui/hooks/useNewest';
import { chooseImage } from '../../../ui/media/chooseImage';
import type { Desk } from '../../desk/index';
import { useRecorded } from '../../../ui/page/useCommand';
import { useRead } from '../../../ui/page/useRead';
import { useSaid } from '../../../ui/page/useSaid';
import { apart, beginning, type Entries, type Step, steps, together } from './steps';

/** Where a step keeps the photos that prove it. */
export const proofs: Readonly<Partial<Record<Step, string>>> = { BUSINESS: 'document_ids', VENUE: 'location_document_ids' };
/** The kind of document that proves where a place is. All others prove the business. */
export const placeProof = 'location_evidence';

const mostCharacters = 14_000_000;

/** The application of a business to be a partner in the market of its point: one step is open, and saved before another is. */
export function usePartner({ work, command, point, leave }: Desk) {
  const { business } = work;
  const venue = point?.market_id ?? '';
  const at = identity(work.key, point?.id);
  const about = { business_id: business, venue_id: venue };

  const read = useRead(at, work, point && (async api => {
    const [application, market] = await Promise.all([api.onboarding(business, venue), api.market(venue)]);
    return { application: aboutAsked(application, about), market: aboutAsked(market, { id: venue }) };
  }));
  const market = read.value?.market;
  const [application, keep] = useNewest(at, read.value?.application);
  const revision = application?.revision ?? 0;

  const [step, show] = useKeyed<Step>(at, 'BUSINESS');
  const begun: Entries = application && point && market ? beginning(step, application, point, market) : {};
  const draft = useDraft<Entries & { readonly revision: number }>(work, identity('partner', point?.id, step), { ...begun, revision });
  const { revision: base, ...entries } = draft.values;
  const held = application?.draft?.[step];
  /** What isn't saved yet: at first the whole step, with what the person found filled in, and then what they change. */
  const fields = together(entries, apart(held ?? {}));
  const [saved, tell] = useKeyed(identity(at, step), false);

  const [photo, report] = useKeyed<'photoSending' | 'photosClosed' | 'photoUnfit' | undefined>(identity(at, step), undefined);

  /** Somebody who isn't invited yet: typed on one step, and still there after another. */
  const [invitee, typeInvitee, inviting] = useSaid(work, identity('invitee', point?.id), '');

  /** Whoever else works at the point may read it. */
  const mayFill = work.can('business_manage');
  const waits = command.busy || command.pending;
  const disabled = waits || !mayFill;
  const take = (typed: Entries) => {
    tell(false);
    draft.change(typed);
  };
  /** The step is being saved, and left. A photo may take minutes, in which nothing typed is lost. */
  const change = (typed: Entries) => void ((!command.busy || photo === 'photoSending') && take(typed));
  const taken = (next: PartnerApplication | undefined) => {
    keep(next && aboutAsked(next, about));
    if (next && point && market) draft.saved({ ...beginning(step, next, point, market), revision: next.revision });
    else draft.reset();
    tell(true);
  };
  const include = (document: { readonly id: string }) => take({ [`${proofs[step]}.${document.id}`]: true });
  const payTo = ({ instruction_id, revision: instruction_revision }: ConfiguredInstruction) => take({ instruction_id, instruction_revision });
  const path = `/businesses/${business}/venues/${venue}/onboarding`;
  useRecorded((result, write) => {
    const [document, recipient] = [as(Created, result), as(ConfiguredInstruction, result)];
    // Its person may be on another step by now: there it would prove something else.
    const proven = Object(write.body).document_kind === placeProof ? 'VENUE' : 'BUSINESS';
    if (write.path === `/businesses/${business}/points/${point?.id}/receiving-instructions`) void (recipient && step === 'PAYMENT' && payTo(recipient));
    else if (write.path === `${path}/documents`) void (document && step === proven && include(document));
    else if (write.path.startsWith(path)) taken(as(PartnerApplication, result));
  });
  async function save(): Promise<boolean> {
    if (!mayFill || step === 'REVIEW' || (held && !Object.keys(fields).length)) return true;
    if (disabled || !application) return false;
    const body = { expected_revision: base, fields, reason: 'PARTNER_EXPLICIT_SAVE_STEP' };
    return command.run(api => draft.sending(() => api.onboardingStep(business, venue, step, body)), taken);
  }

  return {
    at,
    read,
    application,
    market,
    revision,
    step,
    draft,
    entries,
    saved,
    mayFill,
    /** No other step can be opened for now. */
    waits,
    /** Nothing can be changed. */
    disabled,
    change,
    payTo,
    invitee,
    typeInvitee,
    inviting,
    save,
    async go(next: Step) {
      if (await save()) show(next);
    },
    /** To the step before. What this one begins with can wait, and for what was typed its person is asked. */
    back: (before: Step) => (draft.edited ? leave(() => show(before)) : void save().then(() => show(before))),
    next: () => steps[steps.indexOf(step) + 1] ?? 'REVIEW',
    submit: () =>
      void command.run(
        api => api.onboardingSubmit(business, venue, { expected_revision: revision, reason: 'PARTNER_EXPLICIT_SUBMIT_CURRENT_FACTS' }),
        taken,
      ),
    /** What there is to say of the photo that is being added. */
    photo,
    /** Adds a photo of a document, and takes it into the open step. */
    async attach(document_kind: string) {
      report(undefined);
      const refused = () => void report('photosClosed');
      const image = await chooseImage(0.8, 'DOCUMENT_PERMISSION_REQUIRED').catch(refused);
      if (!image) return;
      const { base64, type } = image;
      if (!base64 || base64.length > mostCharacters) return report('photoUnfit');
      const media_type = type === 'image/png' ? type : 'image/jpeg';
      const body = { document_kind, media_type, content_base64: base64, reason: 'PARTNER_SUBMITTED_PRIVATE_DOCUMENT' };
      report('photoSending');
      await command.run(api => api.onboardingDocument(business, venue, body), document => document && include(document));
      report(undefined);
    },
  };
}

export type Partner = ReturnType<typeof usePartner>;
