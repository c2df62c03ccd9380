/*
 * Sets where and when the rights of an access hold: point, market, period, mode and facilities.
 * The choices aren't kept here; they go out through `change` and come back in `access`. What has
 * to be answered stands in the open and the rest behind a disclosure, so the period and the market
 * change places with the mode and the chosen actions.
 */
import { identity } from '../../../base/ids';
import { withOrWithout } from '../../../base/withOrWithout';
import { deviceTimeZone } from '../../../platform/clock';
import { nameIn } from '../../../runtime/answers';
import { DetailDisclosure } from '../../../ui/business/BusinessDetails';
import { ChoiceField } from '../../../ui/business/FormFields';
import { PageTurner } from '../../../ui/business/PageTurner';
import { Field } from '../../../ui/controls/Field';
import { Toggle } from '../../../ui/controls/Toggle';
import type { Desk } from '../../desk/index';
import { useCursorPages, usePages } from '../../../ui/page/usePages';
import { RecordSelect } from '../RecordSelect';
import { setupText } from '../texts';
import { type Access, atPoint, inMode } from './access';

/**
 * `change` is given only the fields that a choice touches, so its owner has to merge them into the
 * rest of the access.
 */
type Props = { desk: Desk; access: Access; disabled: boolean; change: (access: Partial<Access>) => void };

/**
 * Each mode also ends a text key under `tolvar.staffScope`, so a new one needs its text too.
 */
const modes = ['STAFF', 'ASSISTED_ONBOARDING'] as const;
/**
 * Once this many are chosen, the toggles of all others are disabled. Those chosen can still be
 * switched off, which makes room again.
 */
const mostFacilities = 50;

/** Where and when the rights hold. */
export function Limits({ desk: { work, business }, access, disabled, change }: Props) {
  const { t, language, key } = work;
  const points = usePages(identity(key, 'points'), work, (api, page) => api.points(work.business, page));
  const { country_code, city_id } = business ?? {};
  // Markets are asked for only when the country of the business is known, and just for its country
  // and city.
  const markets = usePages(identity(key, 'markets'), work, country_code && ((api, page) => api.markets({ country_code, city_id, ...page })));
  const { from, until, market, point, mode } = access;
  const isHelper = mode === 'ASSISTED_ONBOARDING';
  // Both ends of the period get the same zone, that of the device.
  const zone = deviceTimeZone();
  // Built once and shown at one of two spots below, never at both. Only for a helper are the two
  // ends marked as needed.
  const dates = (
    <>
      <Field date needed={isHelper} timeZone={zone} title={t('tolvar.location.from')} value={from} onChange={text => change({ from: text })} />
      <Field date needed={isHelper} timeZone={zone} title={t('tolvar.location.until')} value={until} onChange={text => change({ until: text })} />
    </>
  );
  // With PLACE_DRAFT the select asks for a market and gets no `none`; otherwise `none` offers any
  // market.
  const needsMarket = access.actions.includes('PLACE_DRAFT');
  const where = (
    <RecordSelect
      title={t('tolvar.staffScope.chooseMarket')}
      pages={markets}
      nameOf={row => nameIn(row, language)}
      {...(needsMarket ? { ask: t('tolvar.staffScope.chooseMarket') } : { none: setupText(language, 'anyMarket') })}
      value={market}
      disabled={disabled}
      onChange={id => change({ market: id })}
    />
  );
  // A point goes through `atPoint`, together with the whole access, and a mode through `inMode`.
  // What they return is passed on as it is, so one choice can change several fields; setting
  // `point` or `mode` directly would skip that.
  return (
    <>
      <RecordSelect
        title={t('tolvar.point')}
        pages={points}
        nameOf={({ label }) => label}
        none={t('tolvar.business.wholeBusiness')}
        value={point}
        disabled={disabled}
        onChange={id => change(atPoint(id, access))}
      />
      {/* A helper is there for a while: without an end nobody can be one. */}
      {isHelper && dates}
      {needsMarket && where}
      <DetailDisclosure title={setupText(language, 'limits')} identity="limits">
        <ChoiceField
          title={t('tolvar.membership')}
          options={modes}
          value={mode}
          say={name => t(`tolvar.staffScope.${name as Access['mode']}`)}
          disabled={disabled}
          onChange={name => change(inMode(name as Access['mode']))}
        />
        {!isHelper && dates}
        {!needsMarket && where}
        <Facilities work={work} chosen={access.facilities} disabled={disabled} onChange={facilities => change({ facilities })} />
      </DetailDisclosure>
    </>
  );
}

/**
 * Null stands for all facilities, a list for just those in it. An empty list is therefore not the
 * same as null: it is a choice in which nothing is chosen yet.
 */
type FacilityProps = { work: Desk['work']; chosen: readonly string[] | null; disabled: boolean; onChange: (ids: readonly string[] | null) => void };

/**
 * One toggle stands for all facilities, and the single ones appear once it is off. Switching it
 * off starts with an empty list; switching it on again gives null and drops what was chosen.
 */
function Facilities({ work, chosen, disabled, onChange }: FacilityProps) {
  const { t, key, business } = work;
  // The chosen ids come from `chosen` and not from the page shown, so a choice made on one page
  // stays when the page is turned.
  const pages = useCursorPages(identity(key, 'facilities'), work, (api, page) => api.grantFacilities(business, page));
  const ids = chosen ?? [];
  return (
    <>
      <Toggle title={t('tolvar.staffScope.allFacilities')} value={!chosen} disabled={disabled} onChange={on => onChange(on ? null : [])} />
      {chosen &&
        pages.value?.map(({ id, name }) => (
          <Toggle
            key={id}
            title={name || t('tolvar.unknown')}
            value={ids.includes(id)}
            disabled={disabled || (ids.length >= mostFacilities && !ids.includes(id))}
            onChange={on => onChange(withOrWithout(ids, id, on))}
          />
        ))}
      {chosen && <PageTurner page={pages} disabled={disabled} />}
    </>
  );
}
