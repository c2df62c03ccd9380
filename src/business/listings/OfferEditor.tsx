/*
 * Puts together the page for one offer, new or saved. The desk holds the state and carries out
 * saving, discarding and actions; this component hands it, the editor, the form and the rights
 * down to the parts. A new offer begins with the catalogue, and its fields appear once a rule is
 * known. The parts that need a saved record, such as today's facts, the preview, the actions and
 * the camera, wait until there is an offer.
 */
import { useState } from 'react';
import type { TradingPoint } from '../../runtime/records';
import { offerName } from '../../ui/business/goods';
import { Blockers } from '../../ui/controls/Blockers';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Hidden } from '../../ui/controls/Hidden';
import { CameraCapture, type CameraRequest } from '../../ui/media/CameraCapture';
import { Overtaken } from '../../ui/page/unsaved';
import { businessFormCopy } from '../../ui/words/formCopy';
import { useLanguage } from '../../ui/words/language';
import { observationDetailValue } from '../../ui/words/observation';
import { CatalogueChoice } from './CatalogueChoice';
import type { OfferDraft } from './draft';
import { type Editor, ruleOf } from './editor';
import { SellerPublicPreview } from './media/PublicReadback';
import type { SellerOffer } from '../../runtime/records/offers';
import { OfferActions } from './OfferActions';
import { OfferFields } from './OfferFields';
import { OfferToday } from './OfferToday';
import { PlaceCard } from './PlaceCard';
import { publicScope } from './place';
import { sellerEditorText } from './texts';
import type { OfferDesk } from './useOfferDesk';

export type Rights = { readonly assisted: boolean; readonly mayEdit: boolean; readonly mayPhoto: boolean };

type Props = {
  desk: OfferDesk;
  editor: Editor;
  form: OfferDraft;
  rights: Rights;
  /** What the seller looked for in the list. */
  sought: string;
  primaryActive: boolean;
  onPlaced: ((point: TradingPoint) => void) | undefined;
};

/** One offer: what it is made from, its facts, what is due today, how buyers see it, and what becomes of it. */
export function OfferEditor({ desk, editor, form, rights, sought, primaryActive, onPlaced }: Props) {
  const { t, language } = useLanguage();
  const { key, place, disabled, dirty, pending, standing, run, put, discard, saveForm, act } = desk;
  const { id, offer, choosing } = editor;
  // Only the wish to photograph is stored; the request is built from the offer at render, so the
  // camera has nothing to show before a save has produced one. A saved offer without edits opens
  // it directly, otherwise openCamera is handed to saveForm.
  const [camera, openCamera] = useState(false);

  /** The photo belongs to the offer as it is saved. */
  const takePhoto = () => (offer && !dirty ? openCamera(true) : saveForm(openCamera));
  // The title typed in the form comes first, then the saved name, then a general word. An empty
  // title falls through because || is used.
  const photo = (shown: SellerOffer): CameraRequest => ({
    purpose: 'SELLER_OFFER_PRIMARY',
    presentation: {
      layout: 'business',
      title: sellerEditorText(language, 'photo'),
      product: form.title || offerName(shown, language) || t('tolvar.product'),
      lines: [place.label],
    },
    send: taken => run(api => act(api, 'primaryPhoto', taken)),
  });
  // Puts a differing value into words for the seller. SOLD_OUT, for one, is looked up as
  // tolvar.state.SOLD_OUT, packaging goes through its own word list, and null or undefined becomes
  // empty text.
  const tell = (value: unknown, name: string) => {
    const text = String(value ?? '');
    if (name === 'availability') return t(`tolvar.state.${text}`);
    return name === 'pack_description' ? observationDetailValue(language, 'packaging_observation', text) : text;
  };
  // Putting undefined leaves the editor. It goes through run like the other actions, which take an
  // async function.
  const close = () => void run(async () => put(undefined));

  // The rights are spread into single props, so a part can name just those it uses.
  const shared = { desk, editor, form, ...rights };
  // The catalogue is left out once the offer has an id. When the record was overtaken, rebasing
  // marks the standing record as seen and keeps the rest of the latest editor, edits included.
  // Going back to the list is replaced by discarding while there are edits, so they can't be left
  // behind by one press. The card for choosing a place appears only when the desk has no point,
  // and the public preview is off while something is pending.
  return (
    <>
      <Blockers values={offer?.policy_blockers ?? []} t={t} />
      {!id && <CatalogueChoice desk={desk} editor={editor} sought={sought} />}
      {standing && (
        <Overtaken
          draft={{ ...standing, rebase: () => desk.change(latest => ({ ...latest, seen: standing.record })) }}
          disabled={disabled}
          tell={tell}
          titles={{ title: t('tolvar.store.name'), unit_price: t('tolvar.price'), stock_quantity: t('tolvar.store.stock'), availability: businessFormCopy(language, 'availability'), description: t('tolvar.store.description'), variant: t('tolvar.store.variant'), pack_description: t('tolvar.store.pack') }}
        />
      )}
      <Hidden when={choosing === true || !ruleOf(editor)}>
        <OfferFields
          {...shared}
          primaryActive={primaryActive && !choosing}
          onSave={() => saveForm()}
          onPhoto={takePhoto}
        />
      </Hidden>
      {dirty ? (
        <Button secondary title={t('tolvar.store.discard')} disabled={disabled} onPress={() => void run(async () => discard())} />
      ) : (
        <Button secondary title={t('tolvar.store.backListings')} disabled={disabled} onPress={close} />
      )}
      {offer && (
        <>
          {!place.point && <PlaceCard desk={desk} offer={offer} assisted={rights.assisted} onPlaced={onPlaced} />}
          <OfferToday {...shared} offer={offer} />
          <Card>
            <SellerPublicPreview offer={offer} scope={publicScope(place)} identity={key} enabled={!pending} />
          </Card>
          <OfferActions {...shared} offer={offer} />
          <CameraCapture request={camera ? photo(offer) : undefined} onClose={() => openCamera(false)} />
        </>
      )}
    </>
  );
}
