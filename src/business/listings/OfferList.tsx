import { StyleSheet, View } from 'react-native';
import { BusinessPill } from '../../ui/business/buttons';
import { BusinessSearch } from '../../ui/business/BusinessSearch';
import { PageTurner } from '../../ui/business/PageTurner';
import { offerName } from '../../ui/business/goods';
import { Button } from '../../ui/controls/Button';
import { Notice } from '../../ui/controls/Notice';
import { Press } from '../../ui/controls/Press';
import { b } from '../../ui/look/business';
import { PricedTitle } from '../../ui/media/PublicOfferCard';
import { BusinessAdvanced, BusinessPrimaryAction } from '../../ui/page/BusinessFrame';
import { colors } from '../../ui/tokens/colors';
import { s } from '../../ui/tokens/styles';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { stateText } from '../../ui/words/labels';
import { useLanguage } from '../../ui/words/language';
import { buyerAmount } from '../../ui/words/money';
import { shoppingUnit } from '../../ui/words/units';
import { businessRefinementText } from '../../ui/words/refinementText';
import { uxText } from '../../ui/words/uxText';
import { SellerPublicPreview } from './media/PublicReadback';
import type { SellerOffer } from '../../runtime/records/offers';
import { type OfferPlace, publicScope } from './place';
import { Trouble } from './Trouble';
import type { OfferDesk } from './useOfferDesk';
import type { OfferListing } from './useOfferList';

type RowProps = {
  offer: SellerOffer;
  place: OfferPlace;
  identity: string;
  disabled: boolean;
  previewed: boolean;
  onOpen: (id: string) => void;
};

function OfferRow({ offer, place, identity, disabled, previewed, onOpen }: RowProps) {
  const { t, language } = useLanguage();
  const { id, status, data, checklist, current_policy } = offer;
  const title = offerName(offer, language) || t('tolvar.offer');
  const unit = current_policy && shoppingUnit(current_policy.unit, language);
  const price = [buyerAmount(data.unit_price, data.currency_code, language), unit].filter(Boolean).join('/');
  return (
    <Press
      disabled={disabled}
      onPress={() => onOpen(id)}
      style={[s.card, b.card]}
    >
      <SellerPublicPreview
        offer={offer}
        scope={publicScope(place)}
        identity={identity}
        enabled={previewed}
        privateFallback={<PricedTitle title={title} price={price} />}
      />
      <View style={styles.state}>
        <ZunaText style={b.label}>{stateText(status, language, t)}</ZunaText>
        {Boolean(checklist?.blockers?.length) && <ZunaIcon name="circle-alert" size={18} color={colors.warning} />}
      </View>
    </Press>
  );
}

const filters = [
  [null, 'all'],
  ['PUBLISHED', 'published'],
  ['UNPUBLISHED', 'drafts'],
] as const;
const rarer = ['PAUSED', 'ARCHIVED'];

type Props = {
  /** Whose list it is. */
  identity: string;
  list: OfferListing;
  desk: OfferDesk;
  mayAdd: boolean;
  primaryActive: boolean;
};

/** What the business offers at a place, a page at a time. */
export function OfferList({ identity, list, desk, mayAdd, primaryActive }: Props) {
  const { t, language } = useLanguage();
  const { place, busy, disabled, pending, run, open, begin } = desk;
  const { value: offers, text, query, type } = list;
  /** Whoever looks on has read why something else failed before. */
  const lookOn = (way: (() => void) | undefined) => way && (() => void run(async () => way()));
  const look = (next: Partial<typeof query>) => void run(async () => list.look(next));
  const say = (key: 'search' | 'clearSearch' | 'all' | 'published' | 'drafts') => businessRefinementText(language, key);
  const filter = (status: string | null, title: string) => (
    <BusinessPill key={status}>
      <Button title={title} disabled={disabled} chosen={status === query.status} onPress={() => look({ status })} />
    </BusinessPill>
  );
  return (
    <>
      <BusinessSearch
        label={t('tolvar.search')}
        placeholder={say('search')}
        value={text}
        disabled={disabled}
        onChange={type}
        onSearch={() => look({ q: text.trim() })}
        clearLabel={say('clearSearch')}
        onClear={() => {
          type('');
          look({ q: '' });
        }}
      />
      <View style={s.row}>{filters.map(([status, key]) => filter(status, say(key)))}</View>
      <BusinessAdvanced>
        <View style={s.row}>{rarer.map(status => filter(status, t(`tolvar.state.${status}`)))}</View>
      </BusinessAdvanced>
      <BusinessPrimaryAction active={primaryActive} intent={identity}>
        <Button
          secondary={!primaryActive}
          title={busy ? t('tolvar.loading') : uxText(language, 'add')}
          disabled={disabled || !mayAdd}
          onPress={() => void run(async () => begin())}
        />
      </BusinessPrimaryAction>
      {list.loading && <Notice text={t('tolvar.loading')} />}
      <Trouble failure={list.stuck ? undefined : list.failure} />
      {offers?.length === 0 && <Notice text={t('tolvar.empty')} />}
      {offers?.map(offer => (
        <OfferRow
          key={offer.id}
          offer={offer}
          place={place}
          identity={identity}
          disabled={disabled}
          previewed={!pending}
          onOpen={id => void run(api => open(api, id))}
        />
      ))}
      <PageTurner disabled={disabled} page={{ ...list, previous: lookOn(list.previous), next: lookOn(list.next) }} />
    </>
  );
}

const styles = StyleSheet.create({
  state: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8, marginTop: 6 },
});
