/*
 * Lets a business ask for a place in a market and follow the request through its states. The kind
 * tells usePapers how to load requests and turn them into form values, and placeDraft turns those
 * values back into what the API takes. PlaceRequests draws the list or the open request and
 * decides by state which steps are offered, while Editor changes the market, place and address in
 * the same draft. Saving, submitting and withdrawing each send the draft's revision.
 */
import { ensure } from '../../../base/failure';
import { identity } from '../../../base/ids';
import { nameIn, rows } from '../../../runtime/answers';
import { aboutAsked } from '../../../runtime/asked';
import { isMarket } from '../../../runtime/records';
import { type AvailablePlace, MarketPlaceRequest } from '../../../runtime/records/setup';
import { type Form, sent } from '../../../ui/business/form';
import { FormFields } from '../../../ui/business/FormFields';
import { Button } from '../../../ui/controls/Button';
import { Field } from '../../../ui/controls/Field';
import { Notice } from '../../../ui/controls/Notice';
import { Value } from '../../../ui/controls/Value';
import type { TabProps } from '../../desk/index';
import { RecordChoice } from '../../../ui/page/RecordChoice';
import { useCursorPages, usePages } from '../../../ui/page/usePages';
import type { TextKey } from '../../../ui/words/language';
import { RecordSelect } from '../RecordSelect';
import { PaperList, PaperPage } from './Papers';
import { statementIn, statementOf } from './statement';
import { type Kind, type Papers, usePapers } from './usePapers';

/**
 * A part left blank is sent as null and not as an empty text.
 */
const address = {
  row: { input: 'text', send: 'null when blank' },
  stall: { input: 'text', send: 'null when blank' },
  landmark: { input: 'text', send: 'null when blank' },
  sector: { input: 'text', send: 'null when blank' },
  pavilion: { input: 'text', send: 'null when blank' },
} satisfies Form;
type Part = keyof typeof address;
/**
 * The order here is the order of the fields on the form.
 */
const parts = Object.keys(address) as Part[];

type Values = Readonly<Record<Part | 'market' | 'place' | 'accuracy' | 'statement', string>>;

const kind: Kind<MarketPlaceRequest, Values> = {
  name: 'place',
  record: MarketPlaceRequest,
  list: (api, business, page) => api.placeRequests(business, page),
  one: (api, business, id) => api.placeRequest(business, id),
  history: (api, business, id, page) => api.placeRequestHistory(business, id, page),
  // Missing parts become empty strings, which the form can hold and placeDraft turns back into
  // null. The cast is needed because fromEntries forgets which keys it was given.
  valuesOf: request => ({
    ...(Object.fromEntries(parts.map(part => [part, request?.data.addressing?.[part] ?? ''])) as Record<Part, string>),
    accuracy: request?.data.addressing?.accuracy ?? 'LANDMARK',
    market: request?.market_id ?? '',
    place: request?.data.existing_point_id ?? '',
    statement: statementIn(request?.data.evidence),
  }),
};

/**
 * Takes the form's strings apart into the shape of the request. With no place and only row "4"
 * filled in, existing_point_id is null, the row is "4" and the other parts are null. Accuracy has
 * no field on the form, so it passes through as it was read, or as LANDMARK for a new request.
 */
export const placeDraft = ({ market, place, accuracy, statement, ...typed }: Values, expected_revision: number) => ({
  market_id: market,
  existing_point_id: place || null,
  expected_revision,
  addressing: { ...sent(address, parts, typed), accuracy },
  evidence: statementOf(statement),
  reason: 'SELLER_MARKET_PLACE_DRAFT',
});

/**
 * An approved request is not among these, so no withdrawal is offered for it.
 */
const withdrawable = ['DRAFT', 'SUBMITTED', 'REJECTED'];

/** A business asks for its place in a market, and hears what the market's office says. */
export function PlaceRequests({ desk }: TabProps) {
  const { work } = desk;
  const { t, business, assisted } = work;
  const papers = usePapers(desk, kind);
  const { id, paper, draft, write } = papers;
  // The revision is taken out so that the rest is exactly what placeDraft expects.
  const { revision: expected_revision, ...values } = draft.values;
  // A request that was never saved counts as a draft here, which opens its form. Submitting asks
  // for the state of the paper itself, so it is offered only after the first save.
  const state = paper?.state ?? 'DRAFT';
  const say = (name: string | null | undefined) => t(`tolvar.place.state.${name}` as TextKey);
  // The label of the recorded point goes first. Otherwise row, stall and landmark are joined
  // without the blank ones: row "4" and landmark "Gate" give "4 · Gate", and nothing at all gives
  // the text for an unknown place.
  const placeOf = ({ data }: MarketPlaceRequest) =>
    data.point_snapshot?.label ?? ([data.addressing?.row, data.addressing?.stall, data.addressing?.landmark].filter(Boolean).join(' · ') || t('tolvar.place.unknownLocation'));

  if (!id)
    return (
      <PaperList
        desk={desk}
        papers={papers}
        help={t('tolvar.place.boundary')}
        create={t('tolvar.place.new')}
        show={row => ({ title: placeOf(row), detail: say(row.state) })}
      />
    );
  const revised = { expected_revision };
  // A rejected request can be changed and saved again, but it is submitted only once its state is
  // DRAFT. In other states the form is not drawn, and the place is shown as a plain value instead.
  const isOpen = ['DRAFT', 'REJECTED'].includes(state);
  return (
    <PaperPage
      desk={desk}
      papers={papers}
      say={say}
      titles={Object.fromEntries([...parts, 'statement' as const].map(name => [name, t(`tolvar.place.${name}`)]))}
      save={
        isOpen && {
          title: t('tolvar.place.save'),
          disabled: !values.market,
          // Only the market is required. The place and all parts of the address may stay empty.
          onPress: () => write((api, request) => api.savePlaceRequest(business, request, placeDraft(values, expected_revision))),
        }
      }
      next={
        paper?.state === 'DRAFT' &&
        !assisted && {
          title: t('tolvar.place.submit'),
          // Somebody who assists may save, but is offered neither this step nor the withdrawal.
          onPress: () => write((api, request) => api.submitPlaceRequest(business, request, { ...revised, reason: 'OWNER_MARKET_PLACE_SUBMISSION' })),
        }
      }
      withdraw={
        paper !== undefined &&
        !assisted &&
        withdrawable.includes(state) && {
          title: t('tolvar.place.withdraw'),
          onPress: () => write((api, request) => api.withdrawPlaceRequest(business, request, { ...revised, reason: 'OWNER_MARKET_PLACE_WITHDRAWAL' })),
        }
      }
      intro={
        <>
          {paper && (paper.data.point_snapshot || !isOpen) && <Value userText title={t('tolvar.point')} value={placeOf(paper)} />}
          {state === 'APPROVED' && <Notice text={t('tolvar.place.approvedBoundary')} />}
          {assisted && <Notice text={t('tolvar.staffScope.help')} />}
        </>
      }
    >
      <Editor desk={desk} papers={papers} />
    </PaperPage>
  );
}

/** Which market, and which place there: one of its list, or one that the person describes. */
function Editor({ desk: { work, business }, papers }: TabProps & { papers: Papers<MarketPlaceRequest, Values> }) {
  const { t, language, key, context } = work;
  const { draft, paper, disabled } = papers;
  const { revision: _revision, ...values } = draft.values;
  const { market, place, statement } = values;
  const { country_code } = business ?? {};
  const granted = context?.grant_scope?.market_id;
  // A grant for one market narrows the list to it: that market is read by its id, checked to be
  // the one asked for, and returned as a list of one. Otherwise the markets of the business's
  // country are read, and nothing is read while the country is unknown.
  const markets = usePages(identity(key, 'markets'), work, country_code && (async (api, page) => {
    if (!granted) return rows(await api.markets({ country_code, ...page }));
    const only = aboutAsked(await api.market(granted), { id: granted });
    ensure(isMarket(only), 'TOLVAR_CURRENT_BINDING_REQUIRED');
    return [only];
  }));
  // Nothing is searched before a market is chosen, and its id in the key keeps the places of
  // different markets apart.
  const places = useCursorPages(identity(key, market), work, market && ((api, page) => api.marketPlaces(work.business, market, page)), { q: '' });

  const seen = paper?.data.point_snapshot;
  // The place is looked for on the page shown, then among those picked before, then in the
  // snapshot saved with the request. The last keeps a saved place visible when the search does not
  // return it. An empty place finds nothing and gives undefined.
  const chosen: AvailablePlace | undefined =
    places.value?.find(({ id }) => id === place) ?? places.chosen.find(({ id }) => id === place) ?? (place && seen ? { id: place, ...seen } : undefined);
  // The search and the draft have to change together, or the list would show another place than
  // the one that is saved. Called without a row, as the button for a missing place does, it clears
  // both.
  const choose = (row?: AvailablePlace) => {
    places.choose(row);
    draft.change({ place: row?.id ?? '' });
  };
  // The market can be picked only until the request is first saved. Picking another one empties
  // the place, which belonged to the market before; the typed address stays.
  return (
    <>
      <RecordSelect
        title={t('tolvar.market')}
        pages={{ ...markets, value: markets.value?.filter(isMarket) }}
        nameOf={row => nameIn(row, language)}
        ask={t('tolvar.place.cityMarket')}
        value={market}
        disabled={disabled || paper !== undefined}
        onChange={id => draft.change({ market: id, place: '' })}
      />
      {market !== '' && (
        <>
          <RecordChoice
            optional
            title={t('tolvar.place.find')}
            pages={{ ...places, chosen: chosen ? [chosen] : [], choose }}
            show={({ label, location_description }) => ({ title: label, detail: location_description || t('tolvar.place.unknownLocation') })}
            disabled={disabled}
          />
          {place !== '' && <Button secondary title={t('tolvar.place.missing')} disabled={disabled} onPress={() => choose()} />}
          {place === '' && <Notice text={t('tolvar.place.landmarkAccuracy')} />}
          <FormFields
            form={address}
            names={parts}
            typed={values}
            say={name => t(`tolvar.place.${name as Part}`)}
            onChange={(name, text) => draft.change({ [name]: text })}
          />
          <Field multiline title={t('tolvar.place.statement')} value={statement} onChange={text => draft.change({ statement: text })} />
        </>
      )}
    </>
  );
}
