import type { PublicOffer, SourceKind } from '../../runtime/records/offers';
import { VisibleMedia } from '../page/mediaViewport';
import { useLanguage } from '../words/language';
import { type PhotoSource, thumbnailBinding } from './thumbnail';
import { ThumbnailImage, type ThumbnailLook } from './ThumbnailImage';

type Props = ThumbnailLook & {
  source: PhotoSource;
  kind: SourceKind;
  scopeKey: string;
  enabled: boolean;
  /** Whether it is on screen, for a caller who knows better than the page. */
  visible?: boolean;
};

/** The photo of an offer or an observation, read only while it is on screen. */
export function SourceThumbnail({ source, kind, enabled, visible, ...image }: Props) {
  const { t } = useLanguage();
  return (
    <VisibleMedia enabled={enabled}>
      {onScreen => (
        <ThumbnailImage
          {...image}
          binding={thumbnailBinding(kind, source)}
          enabled={enabled}
          visible={visible ?? onScreen}
          alt={source.name || source.product_name || t('tolvar.product')}
        />
      )}
    </VisibleMedia>
  );
}

/** Only what a registered seller has published has a photo for buyers. */
export const sellerOfferImageSource = (offer: PublicOffer): PublicOffer | undefined =>
  offer.source_type === 'REGISTERED_SELLER' &&
  ['PUBLISHED', 'PAUSED'].includes(offer.status) &&
  Number.isInteger(offer.revision) &&
  offer.revision >= 1
    ? offer
    : undefined;

type OfferImageProps = Pick<Props, 'scopeKey' | 'enabled' | 'thumbnailHeight' | 'tileFrame'> & { source: PublicOffer };

export function SellerOfferImage({ source, enabled, thumbnailHeight = 96, ...image }: OfferImageProps) {
  const published = sellerOfferImageSource(source);
  return (
    <SourceThumbnail
      {...image}
      compact
      helpTarget44
      kind="REGISTERED_SELLER"
      source={published ?? { name: source.name }}
      enabled={enabled && published !== undefined}
      thumbnailHeight={thumbnailHeight}
    />
  );
}
