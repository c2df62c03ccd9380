/*
 * Shows the fields of one address and reports each change as a partial address through `set`,
 * keeping nothing itself. Country and city go through `moved`, which also empties the street and
 * the point when a city had been chosen before; that is why choosing the same one again is
 * ignored. The map appears once there is a city, and its key joins id, country and city, so that
 * another place gets a fresh map. A new point arrives unconfirmed and is confirmed by the `change`
 * of `useAddress`, if that is what `set` leads to.
 */
import { CityChoice, type Person } from '../../onboarding';
import type { SavedAddress } from '../../runtime/records/person';
import { DetailDisclosure } from '../../ui/business/BusinessDetails';
import { Button } from '../../ui/controls/Button';
import { Field } from '../../ui/controls/Field';
import { type Translate, useLanguage } from '../../ui/words/language';
import { AddressMap } from './AddressMap';
import { moved } from './rules';
import { buyerFormText } from './texts';

/** What is typed of an address, and what that is called. */
export const addressTitles = (t: Translate, language: string) => ({
  street_or_area: t('qel.street'),
  house_or_building: buyerFormText(language, 'house'),
  apartment: t('qel.apartment'),
  entrance: t('qel.entrance'),
  floor: t('qel.floor'),
  intercom: t('qel.intercom'),
  instructions: buyerFormText(language, 'instructions'),
});

type Props = {
  of: Person;
  value: SavedAddress;
  /**
   * Gets only the fields that change; the owner of the address merges them into the rest.
   */
  set: (change: Partial<SavedAddress>) => void;
  remove: () => void;
};

/** The short form of an address: where it is, and how to find the door. */
export function BuyerAddressEditor({ of, value, set, remove }: Props) {
  const { t, language } = useLanguage();
  const { id, country_code: country, city_id: city, floor } = value;
  const titles = addressTitles(t, language);
  // Floor is left out because its field takes numbers and converts the text before it is set.
  const field = (name: Exclude<keyof typeof titles, 'floor'>) => (
    <Field title={titles[name]} value={value[name]} multiline={name === 'instructions'} onChange={text => set({ [name]: text })} />
  );
  return (
    <>
      <CityChoice
        of={of}
        country={country ?? ''}
        city={city ?? ''}
        list={buyerFormText(language, 'cities')}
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
      {field('street_or_area')}
      {field('house_or_building')}
      <DetailDisclosure title={buyerFormText(language, 'details')} identity={id}>
        {field('apartment')}
        {field('entrance')}
        <Field number title={titles.floor} value={floor} onChange={text => set({ floor: Number.isInteger(Number(text)) ? Number(text) : text })} />
        {field('intercom')}
        {field('instructions')}
      </DetailDisclosure>
      <Button secondary title={buyerFormText(language, 'remove')} onPress={remove} />
    </>
  );
}
