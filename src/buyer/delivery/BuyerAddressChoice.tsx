import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { type TextKey, useLanguage } from '../../ui/words/language';
import type { BuyerDesk } from '../desk';
import { ListState } from '../kit';
import { type DeliveryDestination, deliveryAddressLabel, savedAddressDestination, savedAddresses } from './destination';

type Props = {
  person: BuyerDesk['person'];
  value: DeliveryDestination;
  set: (next: DeliveryDestination) => void;
  /** Leads to where addresses are saved. */
  onAdd?: (() => void) | undefined;
};

/** The addresses that a buyer has saved: an order goes to one of them. */
export function BuyerAddressChoice({ person, value, set, onAdd }: Props) {
  const { t, language } = useLanguage();
  // Who isn't known yet may well have confirmed a phone, and have addresses.
  if (!person.value)
    return (
      <Card title={t('qel.addresses')}>
        <ListState language={language} list={{ ...person, value: undefined }} />
      </Card>
    );
  const saved = savedAddresses(person.value);
  return (
    <Card title={t('qel.addresses')}>
      {person.value.phone?.verified !== true && <Notice text={t('qel.phoneVerification')} />}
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
