/*
 * Lists a buyer's saved addresses and lets one of them be written. The list hands an id to `go`,
 * and the page of one address looks that id up through `useAddress`: an id that no saved address
 * has is a new address. Saving and removing both send a whole list through `saveAddresses`, and
 * what they do on success leads back to the list. The id of a new address is kept with the
 * session, so leaving half-way doesn't lose it.
 */
import { useState } from 'react';
import { confirmAlert } from '../../platform/alert';
import type { City } from '../../onboarding';
import { randomUuid } from '../../platform/crypto';
import { mostAddresses } from '../../runtime/profileDraft';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Discard, Overtaken } from '../../ui/page/unsaved';
import { useUnfinished } from '../../ui/page/useUnfinished';
import { type TextKey, useLanguage } from '../../ui/words/language';
import { deliveryAddressLabel } from '../delivery';
import { buyerAddressListTitle, buyerText, completionText } from '../words';
import { addressTitles, BuyerAddressEditor } from './BuyerAddressEditor';
import { ProfilePage, type SectionProps } from './ProfilePage';
import { buyerProfileProblem, sectionFor } from './rules';
import { BuyerAddressEmpty } from './Sections';
import { buyerFormText } from './texts';
import { useAddress } from './useAddress';

/** Where a buyer has things brought. */
export function Addresses({ of, back, go }: SectionProps) {
  const { t, language } = useLanguage();
  const { session, addresses, command } = of;
  // Only the id is held here. What is typed for it is in the draft that `useAddress` keys by the
  // same id.
  const [begun, begin] = useUnfinished<string | undefined>(session, 'new address', undefined);
  const open = (address: string) => go({ section: 'addresses', address });
  const add = () => {
    // One that was begun and not saved is gone on with.
    const id = begun && addresses.every(each => each.id !== begun) ? begun : randomUuid();
    // Kept before the page changes, so that the next press of the button finds the same id and
    // with it the same draft.
    begin(id);
    open(id);
  };
  // Counts saved addresses only: one that was begun and not saved doesn't fill the list.
  const isFull = addresses.length >= mostAddresses;
  return (
    <ProfilePage
      of={of}
      title={buyerAddressListTitle(language)}
      back={back}
      action={{ title: t('qel.addAddress'), disabled: isFull || command.busy, onPress: add }}
    >
      {addresses.length ? <Notice text={buyerText(language, 'addressHelp')} /> : <BuyerAddressEmpty language={language} />}
      {addresses.map(address => (
        <Card key={address.id} title={t(`qel.${address.label || 'OTHER'}` as TextKey)}>
          <Notice text={deliveryAddressLabel(address)} />
          <Button literal secondary title={completionText(language, 'addressEdit')} onPress={() => open(address.id)} />
        </Card>
      ))}
    </ProfilePage>
  );
}

/** One of them, as it is being written. */
export function Address({ of, back, go, id, near }: SectionProps & { id: string; near?: City | undefined }) {
  const { t, language } = useLanguage();
  const { command, profile, fields, saveAddresses } = of;
  const address = useAddress(of, id, near);
  const { own, isSaved, edited, overtaken, others, list, reset, saved } = address;
  const disabled = command.busy || command.pending;
  const [asked, ask] = useState(false);
  // The checked copy holds this address alone, so a gap in another saved one doesn't stop this
  // one. Name, phone and countries come from the saved profile once there is one, not from what is
  // typed on its other pages.
  const problem = buyerProfileProblem({ ...(profile?.data ?? fields), saved_addresses: [own] }, true);
  const leave = () => {
    reset();
    go({ section: 'addresses' });
  };
  // The draft is settled first, then the page changes. `go` does nothing once the buyer is
  // elsewhere, so a save that ends late still settles the draft without pulling them back.
  const goOn = () => {
    saved();
    go({ section: 'addresses' });
  };
  const save = () => {
    ask(true);
    if (!problem) saveAddresses(list, goOn);
    // What is missing isn't on this page.
    else if (problem === 'name' || problem === 'phone' || problem === 'country') go({ section: sectionFor(problem, !profile) });
  };
  const remove = () => {
    // An address that was never saved has nothing to remove from the list, so its draft is dropped
    // without asking.
    if (!isSaved) return leave();
    const words = { cancel: t('tolvar.cancel'), confirm: buyerFormText(language, 'remove') };
    return confirmAlert(words.confirm, deliveryAddressLabel(own), words, () => saveAddresses(others, leave));
  };
  return (
    <ProfilePage
      of={of}
      title={isSaved ? completionText(language, 'addressEdit') : buyerFormText(language, 'newAddress')}
      back={back}
      missing={asked && problem ? buyerFormText(language, problem) : undefined}
      action={{ title: buyerFormText(language, 'saveAddress'), disabled: disabled || !edited || overtaken, onPress: save }}
    >
      <Overtaken draft={address} disabled={disabled} titles={addressTitles(t, language)} />
      {overtaken && <Discard draft={address} disabled={disabled} />}
      <BuyerAddressEditor of={of} value={address.values} set={address.change} remove={remove} />
    </ProfilePage>
  );
}
