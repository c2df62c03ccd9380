import { CityChoice, type Person } from '../../onboarding';
import type { SavedAddress } from '../../runtime/records/person';
import { DetailDisclosure } from '../../ui/business/BusinessDetails';
import { Button } from '../../ui/controls/Button';
import { Field } from '../../ui/controls/Field';
import { useLanguage } from '../../ui/words/language';
import { AddressMap } from './AddressMap';
import { moved } from './rules';
import { buyerFormText } from './texts';

type Props = {
  of: Person;
  value: SavedAddress;
  set: (change: Partial<SavedAddress>) => void;
  remove: () => void;
};

/** The short form of an address: where it is, and how to find the door. */
export function BuyerAddressEditor({ of, value, set, remove }: Props) {
  const { t, language } = useLanguage();
  const { id, country_code: country, city_id: city, floor } = value;
  const say = (key: 'cities' | 'house' | 'details' | 'instructions' | 'remove') => buyerFormText(language, key);
  const field = (name: 'street_or_area' | 'house_or_building' | 'apartment' | 'entrance' | 'intercom' | 'instructions', title: string) => (
    <Field title={title} value={value[name]} multiline={name === 'instructions'} onChange={text => set({ [name]: text })} />
  );
  return (
    <>
      <CityChoice
        of={of}
        country={country ?? ''}
        city={city ?? ''}
        list={say('cities')}
        onCountry={code => code !== country && set(moved(value, { country_code: code, city_id: '' }))}
        onCity={next => next !== city && set(moved(value, { city_id: next }))}
      />
      {city && (
        <AddressMap
          key={[id, country, city].join(' ')}
          present={of.session}
          address={value}
          onPlace={point => set({ ...point, map_confirmed: false, point_source: 'USER_SELECTED_MAP' })}
        />
      )}
      {field('street_or_area', t('qel.street'))}
      {field('house_or_building', say('house'))}
      <DetailDisclosure title={say('details')} identity={id}>
        {field('apartment', t('qel.apartment'))}
        {field('entrance', t('qel.entrance'))}
        <Field number title={t('qel.floor')} value={floor} onChange={text => set({ floor: Number.isInteger(Number(text)) ? Number(text) : text })} />
        {field('intercom', t('qel.intercom'))}
        {field('instructions', say('instructions'))}
      </DetailDisclosure>
      <Button secondary title={say('remove')} onPress={remove} />
    </>
  );
}
