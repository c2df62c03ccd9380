/*
 * Turns a value of unknown shape into a context that the rest of the code can rely on, or into
 * null. The country is settled first, because currency, phone and units fall back on it and are
 * then checked against it. A fault in what has to fit together rejects the whole context, while a
 * fault in a descriptive field only makes that field null. The type is taken from what the
 * function returns, so a change to the returned object changes `MobileAppContext` everywhere.
 */
import { type Fields, fieldsOf, isObject } from '../../base/json';
import { numberOf, rowsOf, textOf } from '../../base/lenient';
import { SUPPORTED_MOBILE_COUNTRIES } from '../../session/release';
import { normalizeCurrencyCode } from '../../ui/words/money';
import { normalizeBrandCode, normalizeCountryCode, normalizeDialCode } from './codes';

/** Where a device is, and what the apps of the family are like there. */
export type MobileAppContext = NonNullable<ReturnType<typeof normalizeMobileAppContext>>;

/**
 * `||` and not `??`, so that an empty text becomes null too. The locale check below relies on
 * this: ' ' counts as no locale.
 */
const text = (value: unknown): string | null => textOf(value) || null;
const capitals = (value: unknown): string | null => text(value)?.toUpperCase() ?? null;
const small = (value: unknown): string | null => text(value)?.toLowerCase() ?? null;
const texts = (value: unknown): readonly string[] => rowsOf(value).map(String);
/**
 * Knows small letters only, so an id has to be lowered before it is tested.
 */
const uuid = /^[\da-f]{8}-[\da-f]{4}-[1-5][\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/;

function currencyOf(currency: Fields, country: string) {
  // Tested for being finite and not for being truthy, because 0 is a valid minor unit. Without a
  // usable number the field is null and the context still stands.
  const unit = numberOf(currency['minor_unit']);
  return {
    country_code: capitals(currency['country_code']) ?? country,
    currency_code: normalizeCurrencyCode(currency['currency_code']),
    currency_symbol: text(currency['currency_symbol']),
    currency_display_name: text(currency['currency_display_name']),
    minor_unit: Number.isFinite(unit) ? unit : null,
    locale: text(currency['locale']),
    ticker_display_mode: text(currency['ticker_display_mode']),
  };
}

/**
 * Each unit is chosen alone, and an unknown one falls back to the country's. For TJ with only 'mi'
 * given, this yields 'mi' with 'km/h', a mixed pair that the caller rejects.
 */
function measurementOf({ distance_unit, speed_unit }: Fields, country: string) {
  const [distance, speed] = country === 'US' ? (['mi', 'mph'] as const) : (['km', 'km/h'] as const);
  return {
    distance_unit: distance_unit === 'mi' || distance_unit === 'km' ? distance_unit : distance,
    speed_unit: speed_unit === 'mph' || speed_unit === 'km/h' ? speed_unit : speed,
  };
}

const phoneOf = (phone: Fields, country: string) => ({
  country_code: capitals(phone['country_code']) ?? country,
  dial_code: normalizeDialCode(phone['dial_code']),
  national_number_hint: text(phone['national_number_hint']),
});

/** How the country was found. */
const resolutionOf = (found: Fields) => ({
  country_code: capitals(found['country_code']),
  supported: found['supported'] === true,
  source: text(found['source']),
  confidence: text(found['confidence']),
  resolved_at: text(found['resolved_at']),
  resolution_id: text(found['resolution_id']),
  gps_country_code: capitals(found['gps_country_code']),
  ip_country_code: capitals(found['ip_country_code']),
  explicit_country_code: capitals(found['explicit_country_code']),
  last_country_code: capitals(found['last_country_code']),
  signals_disagree: found['signals_disagree'] === true,
  reason: text(found['reason']),
});

/** A context with each field as it has to be; null where its country, brand, money, phone or units don't go together. */
export function normalizeMobileAppContext(value: unknown) {
  const given = fieldsOf(value);
  // `find` returns the code with the narrow type of the list, where a mere check would leave a
  // plain string. A country that isn't listed gives undefined.
  const country = SUPPORTED_MOBILE_COUNTRIES.find(code => code === normalizeCountryCode(given['country_code']));
  const [brand_code, locale] = [normalizeBrandCode(given['brand_code']), text(given['locale'])];
  if (!country || brand_code !== 'ZUNA' || !locale) return null;

  const currency = currencyOf(fieldsOf(given['currency']), country);
  // Taken out into a constant so that the check below narrows it. The returned object writes it
  // back over the nullable one, and readers get a currency code that can't be null.
  const { currency_code } = currency;
  // A currency that names no country has taken over the context's and passes; one that names UZ in
  // a context for TJ doesn't.
  if (!currency_code || currency.country_code !== country) return null;

  // A missing phone is allowed, but an incomplete one isn't: '+992' is no object and gives null
  // here, while {} has no dial code and rejects the context.
  const phone = isObject(given['phone']) ? phoneOf(given['phone'], country) : null;
  if (phone && (!phone.dial_code || phone.country_code !== country)) return null;

  const measurement = measurementOf(fieldsOf(given['measurement']), country);
  // Miles go with mph and kilometres with km/h. The country doesn't matter here: TJ with both 'mi'
  // and 'mph' passes.
  if ((measurement.distance_unit === 'mi') !== (measurement.speed_unit === 'mph')) return null;

  const { policy_versions, country_resolution } = given;
  // The flags lean different ways: `supported` is true unless it is exactly false, so 0 gives
  // true, while `fallback_used` is false unless it is exactly true. A `city_id` that is no UUID
  // becomes null.
  return {
    country_code: country,
    country_name: text(given['country_name']),
    city_id: uuid.exec(textOf(given['city_id']).toLowerCase())?.[0] ?? null,
    city_code: small(given['city_code']),
    city_name: text(given['city_name']),
    city_context_resolution: text(given['city_context_resolution']),
    city_context_status: text(given['city_context_status']),
    observed_city_name: text(given['observed_city_name']),
    observed_region_name: text(given['observed_region_name']),
    locality_resolution: text(given['locality_resolution']),
    brand_code,
    timezone: text(given['timezone']),
    locale,
    default_languages: texts(given['default_languages']),
    supported_app_languages: texts(given['supported_app_languages']),
    currency: { ...currency, currency_code },
    measurement,
    phone,
    policy_versions: isObject(policy_versions) ? policy_versions : undefined,
    pricing_policy_version: text(given['pricing_policy_version']),
    launch_status: text(given['launch_status']),
    app_download_channel: text(given['app_download_channel']),
    context_resolution: text(given['context_resolution']),
    resolution_id: text(given['resolution_id']),
    supported: given['supported'] !== false,
    country_resolution: isObject(country_resolution) ? resolutionOf(country_resolution) : null,
    fallback_used: given['fallback_used'] === true,
  };
}
