/*
 * Shows where an order goes and who receives it, and opens the choice of either. What is open
 * belongs to the caller, who can therefore open the address list or the recipient window from
 * elsewhere on the page; what is chosen goes into the shared checkout through choose. Pickup
 * replaces the address with instructions and fixes the recipient as the buyer.
 */
import { View } from 'react-native';
import { basketLines } from '../../runtime/answers';
import type { Basket } from '../../runtime/records/baskets';
import { Button } from '../../ui/controls/Button';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { BuyerAddressChoice, selectedAddressCurrent } from '../delivery';
import type { BuyerDesk } from '../desk';
import { CheckoutAction, os } from '../kit';
import { checkoutText, orderCopy, pickupText } from '../words';
import { isWide } from './agreement';
import { BuyerRecipientWindow } from './BuyerRecipientWindow';
import { pickupHelp } from './families';
import { checkoutCopy } from './texts';
import type { CheckoutChoice } from './useCheckout';

/**
 * A single value, so the address list and the recipient window can't be open together. Undefined
 * closes both.
 */
export type ReceivingChoice = 'address' | 'recipient' | undefined;

type Props = {
  desk: BuyerDesk;
  basket: Basket;
  checkout: CheckoutChoice;
  /** What is being chosen. */
  open: ReceivingChoice;
  show: (choice: ReceivingChoice) => void;
};

/** Where the goods go, and to whom. */
export function Receiving({ desk, basket, checkout, open, show }: Props) {
  const { present, person, openProfile } = desk;
  const { t, language } = present;
  const { method, family, destination, recipient, gap, choose } = checkout;
  const isPickup = method === 'BUYER_PICKUP';
  // Pickup counts as receiving in person whatever the draft says, just as in the confirmation. The
  // draft is kept, so a return to delivery brings back whoever was named.
  const isSelf = isPickup || recipient.kind === 'SELF';
  // One that was changed elsewhere is chosen again.
  const isKnown = !person.value || selectedAddressCurrent(person.value, destination);
  // An empty profile name falls back like a missing one, and so does a person who is still
  // loading. Somebody else without a name shows as a request to review the recipient.
  const name = isSelf ? person.value?.profile?.data?.full_name || t('tolvar.recipient.self') : recipient.name || orderCopy(language, 'reviewRecipient');
  // Pressing the address row again folds its list, while the recipient row only opens, as the
  // window closes itself. For pickup that row can't be pressed. Somebody else may be named only in
  // a basket composed as MULTI_VENUE_V2, which is what successor passes on.
  return (
    <>
      {isPickup ? (
        <View style={os.message}>
          <ZunaText style={os.body}>{`${pickupHelp(family === 'C', basketLines(basket), language)} ${pickupText(language, 'allGroups')}`}</ZunaText>
        </View>
      ) : (
        <CheckoutAction
          icon="map-pin"
          title={orderCopy(language, 'address')}
          detail={(isKnown && destination.address) || orderCopy(language, 'chooseAddress')}
          onPress={() => show(open === 'address' ? undefined : 'address')}
        >
          {open === 'address' && (
            <BuyerAddressChoice
              person={person}
              value={destination}
              set={next => {
                // One pick completes the address, so the list closes right after it. The recipient
                // window calls choose with every edit and has to stay open.
                choose({ destination: next });
                show(undefined);
              }}
              onAdd={openProfile && (() => openProfile({ section: 'addresses' }))}
            />
          )}
          {gap === 'point' && openProfile && (
            <Button literal compact secondary title={checkoutCopy(language, gap)} onPress={() => openProfile({ section: 'addresses', address: destination.saved_address_id! })} />
          )}
        </CheckoutAction>
      )}
      <CheckoutAction
        icon="user-round"
        title={orderCopy(language, 'recipient')}
        detail={[name, isSelf ? checkoutText(language, 'fromProfile') : recipient.phone || '—'].join(' · ')}
        onPress={isPickup ? undefined : () => show('recipient')}
      />
      {open === 'recipient' && (
        <BuyerRecipientWindow
          value={recipient}
          set={next => choose({ recipient: next })}
          successor={isWide(basket)}
          onClose={() => show(undefined)}
        />
      )}
    </>
  );
}
