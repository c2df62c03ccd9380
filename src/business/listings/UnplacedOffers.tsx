import { type ComponentProps, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { identity } from '../../base/ids';
import { nameIn } from '../../runtime/answers';
import { type Business, isMarket, type Market } from '../../runtime/records';
import { PageTurner } from '../../ui/business/PageTurner';
import { BusinessForm } from '../../ui/business/presentation';
import { Button } from '../../ui/controls/Button';
import { Notice } from '../../ui/controls/Notice';
import { AutomaticRead } from '../../ui/page/AutomaticRead';
import { BusinessAdvanced, BusinessPrimaryAction } from '../../ui/page/BusinessFrame';
import { usePages } from '../../ui/page/usePages';
import { colors } from '../../ui/tokens/colors';
import { s } from '../../ui/tokens/styles';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { useLanguage } from '../../ui/words/language';
import { inMarket } from './place';
import { readMarkets } from './reads';
import { SellerStorefront } from './SellerStorefront';
import { unplacedText } from './texts';
import { Trouble } from './Trouble';

type Seller = Omit<ComponentProps<typeof SellerStorefront>, 'place' | 'initialCreate' | 'primaryActive'>;
type Props = Seller & { business: Business };

/** Lets a business prepare its offers for a market before it has an approved place there. */
export function UnplacedOffers(props: Props) {
  const { business, actor, grantScope } = props;
  return <Unplaced key={identity(actor, business.id, grantScope)} {...props} />;
}

function Unplaced({ business, ...seller }: Props) {
  const { t, language } = useLanguage();
  const { actor, grantScope, session, scan } = seller;
  const [chosen, choose] = useState<Market>();
  const only = grantScope?.market_id;
  const markets = usePages(
    identity(actor, business.id),
    session,
    !chosen && ((api, page) => readMarkets(api, business, only, page)),
  );
  const { value, loading, failure, reload } = markets;
  const [opened, open] = useState(false);
  const scanned = value?.find(({ id }) => id === scan?.initial?.market_id);
  if (scanned && !chosen) choose(scanned);
  if (chosen)
    return (
      <>
        {!opened && <ChosenMarket market={chosen} onOpen={() => open(true)} />}
        <SellerStorefront {...seller} place={inMarket(business, chosen)} primaryActive={opened} />
      </>
    );

  const offered = value?.filter(isMarket);
  return (
    <BusinessForm title={t('tolvar.unplaced.title')}>
      <BusinessAdvanced>
        <Notice text={t('tolvar.unplaced.help')} />
      </BusinessAdvanced>
      {/* Beside the choice of a point, a market has to say what it is for. */}
      {scan && (
        <ZunaText role="heading" style={s.heading}>
          {t('tolvar.unplaced.title')}
        </ZunaText>
      )}
      {loading && <Notice text={t('tolvar.loading')} />}
      <Trouble failure={failure} />
      <AutomaticRead onRead={reload} />
      {offered?.map(each => (
        <Button key={each.id} userText secondary title={nameIn(each, language)} onPress={() => choose(each)} />
      ))}
      {offered?.length === 0 && <Notice text={t('tolvar.empty')} />}
      <PageTurner page={markets} />
    </BusinessForm>
  );
}

/** Says for which market offers are prepared, before its catalogue is opened. */
function ChosenMarket({ market, onOpen }: { market: Market; onOpen: () => void }) {
  const { language } = useLanguage();
  return (
    <>
      <View style={[s.card, styles.banner]}>
        <ZunaIcon name="store" size={23} />
        <ZunaText style={styles.name}>{nameIn(market, language)}</ZunaText>
        <ZunaIcon name="check" size={22} />
      </View>
      <ZunaText role="heading" style={s.heading}>
        {unplacedText(language, 'without')}
      </ZunaText>
      <BusinessPrimaryAction intent={market.id}>
        <Button title={unplacedText(language, 'open')} onPress={onOpen} />
      </BusinessPrimaryAction>
    </>
  );
}

const styles = StyleSheet.create({
  banner: { flexDirection: 'row', alignItems: 'center', gap: 12, borderColor: colors.accent, backgroundColor: colors.soft },
  name: { flex: 1, fontSize: 16, lineHeight: 23, fontWeight: '600' },
});
