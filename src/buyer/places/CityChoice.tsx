/*
 * Lets a buyer choose the country and city to shop in, either on the first visit or later from the
 * page's location. Each tap is written to the desk's view at once through `look`, and the page
 * draws itself from that view, so the confirming button only closes the choice. A country must
 * come before a city, because the list of cities is loaded for the country in the view. Turning
 * back from a later visit restores the pair that was there when the page opened.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { identity } from '../../base/ids';
import { says } from '../../base/spelling';
import { copy } from '../../base/texts';
import { PageTurner } from '../../ui/business/PageTurner';
import { Button } from '../../ui/controls/Button';
import { CompactSelect } from '../../ui/controls/CompactSelect';
import { Notice } from '../../ui/controls/Notice';
import { Press } from '../../ui/controls/Press';
import { SearchBox } from '../../ui/controls/SearchBox';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useCursorPages } from '../../ui/page/usePages';
import { buyerColors as colors } from '../../ui/tokens/colors';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import type { IconName } from '../../ui/tokens/zunaIcons';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { buyerCityName, buyerCountryName, serviceCountryChoices } from '../../ui/words/territories';
import { BuyerPage, type BuyerTabProps, type City } from '../desk';
import { bs, ListState } from '../kit';
import { buyerCitySelectionAction, buyerHomeText, buyerLocationText } from '../words';

/**
 * Each entry holds the same words in one fixed order of languages: English, Russian, Tajik,
 * Spanish, Uzbek. A new entry has to keep that order.
 */
const say = copy({
  where: ['Where are you?', 'Где вы?', 'Шумо дар куҷоед?', '¿Dónde estás?', 'Qayerdasiz?'],
  help: [
    'Choose a country and city to see available places.',
    'Выберите страну и город, чтобы увидеть, где можно купить.',
    'Кишвар ва шаҳрро интихоб кунед, то ҷойҳои дастрасро бинед.',
    'Elige un país y una ciudad para ver los lugares disponibles.',
    'Mavjud joylarni ko‘rish uchun mamlakat va shaharni tanlang.',
  ],
  location: ['Use location', 'Определить место', 'Истифодаи ҷойи ҳозира', 'Usar ubicación', 'Joylashuvdan foydalanish'],
  useLocation: ['Use the current location', 'Взять текущее место', 'Гирифтани ҷойи ҳозира', 'Usar la ubicación actual', 'Hozirgi joylashuvni olish'],
  noLocation: [
    'Current location is not confirmed yet. Choose a country and city manually.',
    'Текущее место пока не подтверждено. Выберите страну и город сами.',
    'Ҷойи ҳозира ҳанӯз тасдиқ нашудааст. Кишвар ва шаҳрро худатон интихоб кунед.',
    'La ubicación actual aún no está confirmada. Elige tú el país y la ciudad.',
    'Hozirgi joylashuv hali tasdiqlanmagan. Mamlakat va shaharni o‘zingiz tanlang.',
  ],
  country: ['Country', 'Страна', 'Кишвар', 'País', 'Mamlakat'],
  city: ['City', 'Город', 'Шаҳр', 'Ciudad', 'Shahar'],
  find: ['Find a city', 'Найти город', 'Ҷустуҷӯи шаҳр', 'Buscar ciudad', 'Shaharni topish'],
  selected: ['Selected', 'Выбрано', 'Интихоб шуд', 'Elegido', 'Tanlangan'],
  none: ['No cities found', 'Города не найдены', 'Шаҳр ёфт нашуд', 'No se encontraron ciudades', 'Shahar topilmadi'],
});

/**
 * `aside` is drawn only on the chosen row. The countries pass one; the cities don't, so a chosen
 * city is marked by its background alone.
 */
type RowProps = { icon: IconName; title: string; detail?: string | undefined; chosen: boolean; aside?: string; disabled: boolean; onPress: () => void };

/**
 * A row is one radio button, so it belongs inside a `radiogroup` that carries the name of the
 * whole choice.
 */
const ChoiceRow = ({ icon, title, detail, chosen, aside, disabled, onPress }: RowProps) => (
  <Press role="radio" label={title} aria-checked={chosen} disabled={disabled} onPress={onPress} style={[styles.row, chosen && styles.chosen]}>
    <ZunaIcon name={icon} size={22} />
    <View style={styles.texts}>
      <ZunaText style={styles.title}>{title}</ZunaText>
      {detail && <ZunaText style={bs.muted}>{detail}</ZunaText>}
    </View>
    {chosen && aside && <ZunaText style={bs.muted}>{aside}</ZunaText>}
  </Press>
);

const Heading = ({ text }: { text: string }) => (
  <ZunaText role="heading" style={bs.heading}>
    {text}
  </ZunaText>
);

/** The cities of a country, by name. */
function Cities({ desk }: BuyerTabProps) {
  const { present, view, disabled } = desk;
  const { language } = present;
  // Both the list and the typed search hang on this key, so another country doesn't go on with the
  // pages or the words of the one before.
  const key = identity(present.key, view.country);
  // Without a signed-in actor or a country the third argument is falsy instead of a loader, and
  // there is nothing to ask the server for.
  const cities = useCursorPages(
    key,
    present,
    present.actor && view.country && ((api, query) => api.onboardingCities({ ...query, country_code: view.country })),
    { q: '', limit: 30 },
  );
  const [typed, type] = useKeyed(key, '');
  const { value: found, next, previous, query } = cities;
  // Pairs each city with its name in the buyer's language, so that searching and drawing use the
  // same words. It stays undefined while no list is there.
  const named = found?.map((city): readonly [City, string] => [city, buyerCityName(city, view.country, language)]);
  // A list that is there as a whole is searched here, in the words that stand on it.
  const isWhole = !next && !previous && !query.q;
  // With 12 cities on one page, typing filters them at once and the search button does nothing.
  // With more than the 30 of a page there is a next page, so typing changes nothing until the
  // search is sent as `q`. The answer to such a search isn't filtered again here, even if it fits
  // on one page, since the server may have matched a city by another name than the one shown.
  const shown = isWhole ? named?.filter(([, name]) => says(typed, [name])) : named;
  // `ListState` is told that the list isn't empty because the notice below says so itself, and
  // that notice also covers a local filter that leaves nothing. It waits for a real empty list:
  // while `shown` is undefined, nothing is claimed. Choosing a city also drops `selected`.
  return (
    <>
      <Heading text={say(language, 'city')} />
      <SearchBox label={say(language, 'find')} value={typed} onChange={type} onSearch={() => isWhole || cities.look({ q: typed })} />
      <ListState language={language} list={cities} isEmpty={false} />
      <View role="radiogroup" aria-label={say(language, 'city')}>
        {shown?.map(([city, name]) => (
          <ChoiceRow
            key={city.id}
            icon="building2"
            title={name}
            detail={buyerCountryName(view.country, language)}
            chosen={city.id === view.city?.id}
            disabled={disabled}
            onPress={() => desk.look({ city, selected: null })}
          />
        ))}
      </View>
      {shown?.length === 0 && <Notice text={say(language, 'none')} />}
      <PageTurner page={cities} />
    </>
  );
}

/** Takes the place where the phone is, if its host knows it. */
function HereChoice({ desk }: BuyerTabProps) {
  const { language } = desk.present;
  const here = desk.host.shoppingLocation;
  // The location counts only with a known city in a country that is served. A country without a
  // city, for example, leaves the button disabled and brings up the advice to choose by hand.
  const place = here?.city_id && serviceCountryChoices.includes(here.country_code) ? here : undefined;
  return (
    <View style={styles.here}>
      <View style={bs.row}>
        <ZunaIcon name="map-pin" size={22} />
        <Heading text={say(language, 'location')} />
      </View>
      <Button
        secondary
        title={say(language, 'useLocation')}
        disabled={!place}
        onPress={() => place && desk.look({ country: place.country_code, city: { id: place.city_id, city_name: place.city_name }, selected: null })}
      />
      {!place && <Notice text={say(language, 'noLocation')} />}
    </View>
  );
}

/** In which country and city a buyer shops. */
export function CityChoice({ desk }: BuyerTabProps) {
  const { present, view, disabled, look } = desk;
  const { language, t } = present;
  const { country, city, choosing } = view;
  // The first choice uses a compact country list, offers the phone's location and goes on to the
  // places. Later choices show the countries as rows and return to where the buyer was.
  const isFirst = choosing === 'first';
  const name = city && buyerCityName(city, country, language);
  // A city belongs to its country, so a change of country clears it, and with it `selected`. The
  // confirming button is then disabled until a city is chosen again.
  const toCountry = (code: string) => look({ country: code, city: null, selected: null });
  const countries = serviceCountryChoices.map(value => ({ value, label: buyerCountryName(value, language) }));
  // Whoever turns back stays where they were.
  const [before] = useState({ country, city });
  // Nothing about the city is saved here, since the tap on its row already did that.
  const goOn = () => {
    look({ choosing: null });
    if (isFirst) desk.openPlaces();
  };
  // Turning back on the first choice only closes it: `!isFirst && before` is then false, and
  // spreading false adds nothing. Later it writes the earlier country and city over whatever was
  // tapped. In the country rows the sort gives 1 to the chosen one and 0 to the others, which puts
  // it on top; the others keep their order because the sort is stable.
  return (
    <BuyerPage
      desk={desk}
      title={isFirst ? undefined : buyerHomeText(language, 'location')}
      header={{ titleFirst: true, hideLocation: true, countryCityPicker: !isFirst }}
      back={() => look({ choosing: null, ...(!isFirst && before) })}
      action={{ title: buyerCitySelectionAction(language, isFirst ? undefined : name), disabled: disabled || !city, onPress: goOn }}
      places={false}
      pageKey={choosing ?? ''}
    >
      {isFirst ? (
        <>
          <Heading text={say(language, 'where')} />
          <ZunaText style={bs.muted}>{say(language, 'help')}</ZunaText>
          <CompactSelect
            title={t('tolvar.destinationCountry')}
            value={country}
            options={countries}
            placeholder={buyerLocationText(language, 'chooseCountry')}
            identity={present.key}
            enabled={!disabled}
            onChange={toCountry}
          />
        </>
      ) : (
        <>
          <Heading text={say(language, 'country')} />
          <View role="radiogroup" aria-label={say(language, 'country')}>
            {countries
              .toSorted((one, other) => Number(other.value === country) - Number(one.value === country))
              .map(({ value, label }) => (
                <ChoiceRow
                  key={value}
                  icon="map-pin"
                  title={label}
                  chosen={value === country}
                  aside={say(language, 'selected')}
                  disabled={disabled}
                  onPress={() => toCountry(value)}
                />
              ))}
          </View>
        </>
      )}
      <Cities desk={desk} />
      {isFirst && <HereChoice desk={desk} />}
    </BuyerPage>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 60, paddingHorizontal: 12, borderBottomWidth: 1, borderColor: colors.border },
  chosen: { backgroundColor: colors.soft, borderRadius: 12 },
  texts: { flex: 1 },
  here: { gap: 10, padding: 14, borderWidth: 1, borderRadius: 14, borderColor: colors.border },
  title: { fontSize: 16, lineHeight: 22, fontWeight: '600' },
});
