import type { OnboardingPerson } from '../../runtime/records/person';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import type { TextKey, Translate } from '../../ui/words/language';
import { type DeliveryDestination, deliveryAddressLabel, savedAddressDestination, savedAddresses } from './destination';

type Props = {
  profile: OnboardingPerson | undefined;
  value: DeliveryDestination;
  set: (next: DeliveryDestination) => void;
  t: Translate;
  /** Leads to where addresses are saved. */
  onAdd?: (() => void) | undefined;
};

/** The addresses that a buyer has saved: an order goes to one of them. */
export function BuyerAddressChoice({ profile, value, set, t, onAdd }: Props) {
  const saved = savedAddresses(profile);
  return (
    <Card title={t('qel.addresses')}>
      {profile?.phone?.verified !== true && <Notice text={t('qel.phoneVerification')} />}
      {saved.map(address => (
        <Button
          literal
          key={address.id}
          chosen={address.id === value.saved_address_id}
          title={`${t(`qel.${address.label || 'OTHER'}` as TextKey)}: ${deliveryAddressLabel(address)}`}
          onPress={() => set(savedAddressDestination(address, value))}
        />
      ))}
      {saved.length === 0 && <Notice text={t('qel.chooseAddressHelp')} />}
      {onAdd && <Button secondary title={t('qel.addAddress')} onPress={onAdd} />}
    </Card>
  );
}
