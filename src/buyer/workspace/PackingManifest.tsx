/*
 * Shows the lines of a packing manifest as cards within a card, each with its product, its origin,
 * two quantities and its packages. Whatever is absent is left out or replaced on the way, so a
 * manifest without lines gives just the titled outer card.
 */
import type { PackingManifest as OrderPackingManifest } from '../../runtime/records/orders';
import { Card } from '../../ui/controls/Card';
import { Value } from '../../ui/controls/Value';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { stateText } from '../../ui/words/labels';
import type { Translate } from '../../ui/words/language';
import { compactBuyerLabel } from '../../ui/words/shoppingLabel';
import { quantityText } from '../../ui/words/units';
import { bs } from '../kit';
import { consolidatedText } from '../words';

type Props = { manifest: OrderPackingManifest; language: string; t: Translate };

/** What an order holds, kind by kind: as agreed, as prepared, and in which packages. */
export function PackingManifest({ manifest, language, t }: Props) {
  // `||` passes over empty names as well as absent ones. For `es-MX` the product is looked up
  // under `es-MX`, then `es`, then as `product_name`; the market's name is tried only under the
  // full tag before `market_name`. A prepared quantity that is absent reads "Not known yet", so
  // nobody takes it for zero.
  return (
    <Card title={consolidatedText(language, 'manifest')}>
      {manifest.lines?.map(({ line_id, product_names, product_name, market_name, market_names, seller_name, agreed_quantity, prepared_quantity, unit, packages }) => (
        <Card key={line_id} title={product_names?.[language] || product_names?.[language.split('-')[0]!] || product_name || ''}>
          <ZunaText style={bs.muted}>
            {[compactBuyerLabel(market_names?.[language] || market_name, language, 'market'), seller_name && compactBuyerLabel(seller_name, language, 'seller')]
              .filter(Boolean)
              .join(' · ')}
          </ZunaText>
          <Value title={t('tolvar.agreedQuantity')} value={agreed_quantity && quantityText(agreed_quantity, unit, language)} />
          <Value
            title={consolidatedText(language, 'source')}
            value={prepared_quantity ? quantityText(prepared_quantity, unit, language) : consolidatedText(language, 'unknown')}
          />
          {packages?.map(({ package_id, label, state }) => (
            <ZunaText key={package_id} style={bs.body}>
              {[label, state && stateText(state, language, t)].filter(Boolean).join(' · ')}
            </ZunaText>
          ))}
        </Card>
      ))}
    </Card>
  );
}
