/*
 * Edits the saved addresses of a person as one draft list. Addresses keeps the list through
 * useDraft and gives each entry to an AddressEditor, which answers with a whole new address or
 * asks for its removal; the list is replaced each time and not changed in place. saveAddresses
 * gets the complete list when save is pressed, and that button is off while a command is busy or
 * pending or the draft is overtaken.
 */
import { identity } from '../../base/ids';
import { randomUuid } from '../../platform/crypto';
import { mostAddresses } from '../../runtime/profileDraft';
import type { SavedAddress } from '../../runtime/records/person';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Field } from '../../ui/controls/Field';
import { Notice } from '../../ui/controls/Notice';
import { Toggle } from '../../ui/controls/Toggle';
import { Discard, Overtaken } from '../../ui/page/unsaved';
import { useDraft } from '../../ui/page/useDraft';
import { type TextKey, useLanguage } from '../../ui/words/language';
import { newAddress } from '../address';
import { CityChoice } from '../CityChoice';
import type { Person } from '../usePerson';

const labels = ['HOME', 'WORK', 'OTHER'] as const;
/**
 * The fields appear in the order of these keys, and each key is also the property of the address
 * that is read and written. A key added here becomes a field at once. Label, country, city and the
 * confirmation have controls of their own above and below.
 */
const titles = {
  street_or_area: 'qel.street',
  house_or_building: 'qel.house',
  landmark: 'qel.landmark',
  apartment: 'qel.apartment',
  entrance: 'qel.entrance',
  floor: 'qel.floor',
  intercom: 'qel.intercom',
  instructions: 'qel.instructions',
  lat: 'qel.lat',
  lon: 'qel.lon',
} as const;
type Name = keyof typeof titles;
/**
 * This only sets how the field is typed into. Of the three, floor is stored as a number, while lat
 * and lon stay text.
 */
const numbers: readonly Name[] = ['floor', 'lat', 'lon'];

type Props = { of: Person; value: SavedAddress; set: (next: SavedAddress) => void; remove: () => void };

/** An address with every fact of it. Whoever moves it looks at its point again. */
export function AddressEditor({ of, value, set, remove }: Props) {
  const { t } = useLanguage();
  const { label, country_code, city_id, map_confirmed } = value;
  const change = (next: Partial<SavedAddress>) => set({ ...value, ...next });
  // map_confirmed comes last so that nothing in next can keep the old confirmation. Country, city,
  // lat and lon go through here; street, floor and label don't.
  const move = (next: Partial<SavedAddress>) => change({ ...next, map_confirmed: false });
  // An empty or unreadable floor becomes 0: '' gives 0, 'abc' gives NaN and then 0, '3' gives 3.
  // The text of lat and lon is kept as typed, so a half-typed '38.' isn't lost.
  const type = (name: Name, text: string) =>
    name === 'floor' ? change({ floor: Number(text) || 0 }) : name === 'lat' || name === 'lon' ? move({ [name]: text }) : change({ [name]: text });
  return (
    <Card title={t(`qel.${label || 'OTHER'}` as TextKey)}>
      {labels.map(each => (
        <Button key={each} chosen={each === label} title={t(`qel.${each}`)} onPress={() => change({ label: each })} />
      ))}
      <CityChoice of={of} country={country_code ?? ''} city={city_id ?? ''} onCountry={code => move({ country_code: code, city_id: '' })} onCity={city => move({ city_id: city })} />
      {(Object.keys(titles) as Name[]).map(name => (
        <Field key={name} number={numbers.includes(name)} title={t(titles[name])} value={value[name]} onChange={text => type(name, text)} />
      ))}
      <Toggle title={t('qel.mapConfirmed')} value={map_confirmed === true} onChange={isRight => change({ map_confirmed: isRight })} />
      <Button secondary title={t('qel.remove')} onPress={remove} />
    </Card>
  );
}

/** Somebody may have added one elsewhere, while another was changed here. */
const revised = (list: readonly SavedAddress[]) => ({ list, revision: identity(list) });

/** Where somebody has things brought, all of it on one page. */
export function Addresses({ of }: { of: Person }) {
  const { t } = useLanguage();
  const { session, addresses, fields, command, saveAddresses } = of;
  // The list is its own revision, by way of identity. The callback of the save wraps the saved
  // list in the same way, so the draft is held against the same kind of value before and after.
  const draft = useDraft(session, 'addresses', revised(addresses));
  const { values, edited, overtaken, change, saved } = draft;
  const { list } = values;
  const disabled = command.busy || command.pending;
  // Revisions are worked out for the stored and the saved list, not for each edit. The editors
  // below find their entry by reference and not by id, so an entry has to stay the same object
  // between drawing and changing.
  const set = (next: readonly SavedAddress[]) => change({ list: next });
  return (
    <Card title={t('qel.addresses')}>
      <Notice text={t('qel.addressHelp')} />
      <Overtaken draft={draft} disabled={disabled} />
      {overtaken && <Discard draft={draft} disabled={disabled} />}
      {list.map(address => (
        <AddressEditor
          key={address.id}
          of={of}
          value={address}
          set={next => set(list.map(each => (each === address ? next : each)))}
          remove={() => set(list.filter(each => each !== address))}
        />
      ))}
      <Button
        secondary
        title={t('qel.addAddress')}
        disabled={list.length >= mostAddresses}
        onPress={() => set([...list, newAddress(randomUuid(), { country_code: fields.person_country_code, city_id: '' })])}
      />
      {edited && <Button title={t('qel.save')} disabled={disabled || overtaken} onPress={() => saveAddresses(list, () => saved(revised(list)))} />}
    </Card>
  );
}
