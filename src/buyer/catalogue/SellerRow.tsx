/*
 * Renders one seller as a pressable row with name, trading point and a hint that it opens the
 * storefront. It keeps no state and leaves the navigation to onOpen.
 */
import type { CatalogueSeller } from '../../runtime/records/catalogue';
import { ZunaText } from '../../ui/tokens/ZunaText';
import type { Translate } from '../../ui/words/language';
import { shoppingLabel } from '../../ui/words/shoppingLabel';
import { bs, ListRow } from '../kit';
import { cataloguePresentationText, catalogueUnknownText } from '../words';

/**
 * A missing point label drops out of the detail line together with its separator. A seller without
 * a position can still be opened; a small note says the location is unknown.
 */
type Props = { seller: CatalogueSeller; language: string; t: Translate; disabled: boolean; onOpen: () => void };

/** One of those who sell at a place, and the way to what they have. */
export const SellerRow = ({ seller: { seller_name, point_label, position }, language, t, disabled, onOpen }: Props) => (
  <ListRow
    icon="store"
    title={shoppingLabel(seller_name, language, undefined, 'seller')}
    detail={[cataloguePresentationText(language, 'separateSeller'), point_label].filter(Boolean).join(' · ')}
    hint={t('tolvar.scope.openStorefront')}
    disabled={disabled}
    onPress={onOpen}
  >
    {!position && <ZunaText style={bs.small}>{catalogueUnknownText(language, 'geometry')}</ZunaText>}
  </ListRow>
);
