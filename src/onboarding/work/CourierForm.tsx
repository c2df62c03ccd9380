/*
 * Shows a courier's vehicle, licence and cargo facts in three folds and hands what is typed back
 * to the role form of the Person. Nothing typed is held here: values come in as facts, and an edit
 * goes through set or tell into fill. Once the application is no longer open, texts and countries
 * become plain values, and the buttons and toggles are disabled. While the form is open, a notice
 * stands at its end until isVehicle accepts the vehicle, the same check that holds back saving in
 * roleGates.
 */
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Field } from '../../ui/controls/Field';
import { Notice } from '../../ui/controls/Notice';
import { Toggle } from '../../ui/controls/Toggle';
import { Value } from '../../ui/controls/Value';
import { useLanguage } from '../../ui/words/language';
import { territoryCountryName } from '../../ui/words/territories';
import { CountryField } from '../CountryField';
import { isOpen, toggleId } from '../roleForm';
import type { Person } from '../usePerson';
import { Fold } from './Fold';
import { workPersonText } from './texts';
import { capabilities, type CourierFacts, grounds, isVehicle, type Vehicle } from './vehicle';

/** What is typed of a vehicle, and what that is called. */
const vehicleFields = {
  make: 'qel.make',
  model: 'qel.model',
  year: 'qel.year',
  color: 'qel.color',
  plate_original: 'qel.plate',
  plate_normalized: 'qel.normalizedPlate',
  registration_number: 'qel.registration',
  legal_owner_name: 'qel.legalOwner',
  use_right_reference: 'qel.useReference',
} as const;
const cargoFields = { load_capacity_kg: 'qel.capacity', capability_valid_until: 'qel.capabilityExpiry' } as const;
/**
 * These keys lie on the courier's facts beside the vehicle, so they are written with tell, not
 * set.
 */
const licenceFields = { license_number: 'qel.license', license_expiry: 'qel.licenseExpiry' } as const;
/**
 * Picks the number input by the key's name; the value itself stays text. A renamed key has to be
 * changed here too.
 */
const isNumber = (name: string) => name === 'year' || name === 'load_capacity_kg';

/** The vehicle and the licence of somebody who wants to bring goods. */
export function CourierForm({ of, facts }: { of: Person; facts: CourierFacts }) {
  const { t, language } = useLanguage();
  const { countries } = of;
  const { form, fill, application } = of.role;
  const { vehicle } = facts;
  // What was handed in can only be read.
  const closed = !isOpen(application);
  // Builds a whole new form from this render's form and facts. Two calls in one event would start
  // from the same old facts and the later would undo the earlier, so changes that belong together
  // go in one call.
  const tell = (change: Partial<CourierFacts>) => fill({ ...form, courier: { ...facts, ...change } });
  const set = (change: Partial<Vehicle>) => tell({ vehicle: { ...vehicle, ...change } });
  // Called as a plain function, not used as a component: a component declared in here would be a
  // new type on each render, and its input would be mounted anew and lose focus during typing.
  const field = (name: string, title: string, value: string, onChange: (text: string) => void) =>
    closed ? <Value key={name} userText title={title} value={value} /> : <Field key={name} number={isNumber(name)} title={title} value={value} onChange={onChange} />;
  // The key is both read from the vehicle and written back: '2015' typed for year becomes set({
  // year: '2015' }), and the other vehicle facts stay.
  const fields = (names: Readonly<Partial<Record<keyof Vehicle, Parameters<typeof t>[0]>>>) =>
    (Object.keys(names) as (keyof typeof vehicleFields | keyof typeof cargoFields)[]).map(name =>
      field(name, t(names[name]!), vehicle[name], text => set({ [name]: text })),
    );
  const country = (title: 'qel.plateCountry' | 'qel.licenseCountry', value: string, onChange: (code: string) => void) =>
    closed ? (
      <Value userText title={t(title)} value={territoryCountryName(value, language, countries.find(({ country_code }) => country_code === value)?.name)} />
    ) : (
      <CountryField title={t(title)} value={value} countries={countries} onChange={onChange} />
    );
  // Empty parts are dropped before the summary is joined, so make 'A' without a model gives 'A'
  // with no dot after it.
  return (
    <>
      <Fold icon="truck" title={workPersonText(language, 'vehicle')} summary={[vehicle.make, vehicle.model].filter(Boolean).join(' · ')}>
        <Notice text={t('qel.manualVehicle')} />
        {fields(vehicleFields)}
        {country('qel.plateCountry', vehicle.plate_country_code, plate_country_code => set({ plate_country_code }))}
        <Card title={t('qel.useBasis')}>
          {grounds.map(basis => (
            <Button key={basis} chosen={basis === vehicle.use_basis} disabled={closed} title={t(`qel.${basis}`)} onPress={() => set({ use_basis: basis })} />
          ))}
        </Card>
      </Fold>
      <Fold icon="file-text" title={workPersonText(language, 'licence')} summary={workPersonText(language, 'licenceHelp')}>
        {(Object.keys(licenceFields) as (keyof typeof licenceFields)[]).map(name => field(name, t(licenceFields[name]), facts[name], text => tell({ [name]: text })))}
        {country('qel.licenseCountry', facts.license_country, license_country => tell({ license_country }))}
      </Fold>
      <Fold icon="camera" title={workPersonText(language, 'cargo')} summary={workPersonText(language, 'cargoHelp')}>
        <Toggle title={t('qel.clean')} value={vehicle.clean_dry} disabled={closed} onChange={clean_dry => set({ clean_dry })} />
        <Toggle title={t('qel.foodSafe')} value={vehicle.food_safe} disabled={closed} onChange={food_safe => set({ food_safe })} />
        {capabilities.map(code => (
          <Toggle
            key={code}
            title={t(`qel.capability.${code}`)}
            value={vehicle.capabilities.includes(code)}
            disabled={closed}
            onChange={() => set({ capabilities: toggleId(vehicle.capabilities, code, capabilities.length) })}
          />
        ))}
        {fields(cargoFields)}
      </Fold>
      {!closed && !isVehicle(vehicle) && <Notice text={workPersonText(language, 'vehicleFacts')} />}
    </>
  );
}
