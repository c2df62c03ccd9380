import { Image, StyleSheet } from 'react-native';
import { at } from '../../runtime/operations/row';
import { Blockers } from '../../ui/controls/Blockers';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Value } from '../../ui/controls/Value';
import { useOwner } from '../../ui/hooks/useOwner';
import { colors } from '../../ui/tokens/colors';
import { discoveryText } from '../../ui/words/discovery';
import { type Translate, useLanguage } from '../../ui/words/language';
import { listingFacts } from './draft';
import { type Editor, formOf, todayOf } from './editor';
import { chooseOfferPhoto } from './media/offerPhoto';
import type { SellerOffer } from '../../runtime/records/offers';
import { sellerActionText } from './texts';
import type { OfferDesk } from './useOfferDesk';

const confirmations: Readonly<Record<string, Parameters<typeof sellerActionText>[1]>> = {
  BATCH: 'confirmBatch',
  PRICE: 'confirmPrice',
  AVAILABILITY: 'confirmAvailability',
  EXPIRY_SAFETY: 'confirmExpiry',
};

const confirmationText = (dimension: string, language: string, t: Translate): string =>
  sellerActionText(language, confirmations[dimension] ?? '') ?? `${t('tolvar.refresh')} · ${t(`tolvar.dimension.${dimension}`)}`;

/** A page can show the photos of an offer that buyers can see. */
const arePublic = ({ status, data }: SellerOffer): boolean =>
  ['PUBLISHED', 'PAUSED'].includes(status) && (data.moderation?.state ?? 'ACTIVE') === 'ACTIVE';

type PhotoProps = {
  number: number;
  /** None while a page can't show it. */
  address: string | undefined;
  disabled: boolean;
  onRemove: () => void;
};

function FurtherPhoto({ number, address, disabled, onRemove }: PhotoProps) {
  const { t } = useLanguage();
  const title = t('tolvar.store.additionalPhoto');
  return (
    <>
      <Value title={title} value={number} />
      {address && (
        <Image
          source={{ uri: address }}
          resizeMode="contain"
          accessible
          role="img"
          aria-label={`${title} ${number}`}
          style={styles.photo}
        />
      )}
      <Button secondary title={`${t('tolvar.store.removePhoto')} ${number}`} disabled={disabled} onPress={onRemove} />
    </>
  );
}

type Props = {
  desk: OfferDesk;
  editor: Editor;
  offer: SellerOffer;
  assisted: boolean;
  mayEdit: boolean;
  mayPhoto: boolean;
};

/** What has to be confirmed about the goods today, and the photos that go along. */
export function OfferToday({ desk, editor, offer, assisted, mayEdit, mayPhoto }: Props) {
  const { t, language } = useLanguage();
  const { businessApiBaseUrl } = useOwner();
  const { run, act } = desk;
  const still = desk.disabled || desk.dirty;
  const { id, data, current_policy: rule } = offer;
  const { freshness, blockers = [] } = todayOf(editor);
  const isRequired = (dimension: string) => rule?.freshness?.[dimension]?.requirement === 'REQUIRED';
  const isCurrent = (dimension: string) => freshness?.[dimension] === 'CURRENT';
  const due = Object.keys(rule?.freshness ?? {}).filter(
    dimension => dimension !== 'PHOTO' && isRequired(dimension) && !isCurrent(dimension),
  );
  const confirm = (dimension: string, facts = {}) =>
    void run(api => act(api, 'freshness', { dimension, evidence: 'SELLER_CONFIRMATION', ...facts }));

  const photos = data.supplemental_photo_ids ?? [];
  const addPhoto = () =>
    run(async (api, ready) => {
      const photo = await chooseOfferPhoto();
      if (!photo) return;
      // The window in which it was chosen may have sent the app to the background.
      await ready();
      await act(api, 'supplementalPhoto', photo);
    });
  const removePhoto = (photo: string) =>
    run(async api => {
      const supplemental_photo_ids = photos.filter(each => each !== photo);
      await act(api, 'updateOffer', { ...listingFacts(formOf(editor)), supplemental_photo_ids });
    });

  return (
    <Card title={t('tolvar.store.today')}>
      <Blockers values={blockers ?? []} t={t} />
      {due.map(dimension => (
        <Button
          key={dimension}
          title={confirmationText(dimension, language, t)}
          disabled={still || assisted}
          onPress={() => confirm(dimension)}
        />
      ))}
      {isRequired('BATCH') && !assisted && (
        <Button
          secondary
          title={discoveryText(language, 'claim')}
          disabled={still || !data.batch_reference || !isCurrent('PHOTO')}
          onPress={() => confirm('BATCH', { confirm_new_arrival: true })}
        />
      )}
      {mayPhoto && photos.length < (rule?.supplemental_photo_limit ?? 0) && (
        <Button
          secondary
          title={sellerActionText(language, 'extraPhoto')}
          disabled={still}
          onPress={() => void addPhoto()}
        />
      )}
      {photos.map((photo, index) => (
        <FurtherPhoto
          key={photo}
          number={index + 1}
          address={arePublic(offer) ? `${businessApiBaseUrl()}/tolvar${at`/offers/${id}/supplemental-photos/${photo}`}` : undefined}
          disabled={still || !mayEdit}
          onRemove={() => void removePhoto(photo)}
        />
      ))}
    </Card>
  );
}

const styles = StyleSheet.create({ photo: { width: '100%', height: 140, borderRadius: 10, backgroundColor: colors.pale } });
