/*
 * Draws the photo of a source, or a placeholder of the same height while there is none. The scope
 * and the binding together form the key under which useTimedRead runs readThumbnail, whose answer
 * is checked against the binding and carries the server's own times. A photo that can't be drawn
 * is handed back through reject. After a failed or stale read the person can ask again, unless the
 * picture stands in something that is itself pressed; in the buyer preview AutomaticRead is given
 * the same operation, blocked unless the photo is missing and in sight.
 */
import { use } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { identity } from '../../base/ids';
import { type Texts, textIn } from '../../base/texts';
import type { TolvarAPI } from '../../runtime/api';
import { Button } from '../controls/Button';
import { Press, PressContext } from '../controls/Press';
import { useOwner } from '../hooks/useOwner';
import { useTimedRead } from '../hooks/useTimedRead';
import { BuyerShoppingContext } from '../look/preview';
import { AutomaticRead } from '../page/AutomaticRead';
import { colors } from '../tokens/colors';
import { ZunaIcon } from '../tokens/ZunaIcon';
import { ZunaText } from '../tokens/ZunaText';
import { useLanguage } from '../words/language';
import { shoppingCopy } from '../words/shoppingCopy';
import { IllustrationMark } from './IllustrationMark';
import { limitedRead, type ThumbnailBinding, validThumbnail } from './thumbnail';

const noPhoto: Texts = ['No photo', 'Нет фото', 'Акс нест', 'Sin foto', 'Foto yo‘q'];

export type ThumbnailLook = {
  /** The one large picture of a page. */
  hero?: boolean;
  /**
   * A wish, not a promise: heightOf keeps it within 56 and the largest height for the place.
   */
  thumbnailHeight?: number;
  /** Stands in a row of texts: no room around it, and symbols for words. */
  compact?: boolean;
  /** Gives the help symbol a touch target of its own. */
  helpTarget44?: boolean;
  /**
   * Draws a pale, rounded frame of at least 123 around the picture.
   */
  tileFrame?: boolean;
};

/** The height of a picture: what is asked for, within what suits the place. */
function heightOf({ hero, thumbnailHeight }: ThumbnailLook, preview: boolean): number {
  // A wish of 300 gives 164, or 248 for a hero; a wish of 20 gives 56. NaN and the infinities
  // would spoil the layout, so they are passed over and the defaults below apply.
  if (thumbnailHeight !== undefined && Number.isFinite(thumbnailHeight))
    return Math.min(Math.max(thumbnailHeight, 56), hero ? 248 : 164);
  // Without a wish the preview gets smaller pictures: 96 instead of 128, and 164 instead of 248
  // for a hero.
  if (preview) return hero ? 164 : 96;
  return hero ? 248 : 128;
}

async function readThumbnail(api: TolvarAPI, binding: ThumbnailBinding, stillWanted: () => boolean) {
  const { kind, id, revision, photo, purpose } = binding;
  const read = () => api.sourceThumbnail(kind, id, revision, photo, purpose);
  // An answer for another source, revision or photo makes this throw, so it ends as a failed read
  // and is never drawn.
  const value = validThumbnail(await limitedRead(read, stillWanted), binding);
  // Both ends of the period come from the server's answer, so the device's clock has no part in
  // setting them.
  return { value, from: value.server_time, until: value.valid_until };
}

type Props = ThumbnailLook & {
  /**
   * Undefined where the source has no photo to show: nothing is read then, and the placeholder
   * says so in words.
   */
  binding: ThumbnailBinding | undefined;
  /** Whose picture it is, to whom it shows. */
  scopeKey: string;
  /** While it isn't, nothing is read, and what is there stays as long as it counts. */
  enabled: boolean;
  /** The same, while it is out of sight. */
  visible?: boolean;
  /** What the picture shows. */
  alt: string;
};

/** A photo of a source, read when it is needed and kept only while it counts. */
export function ThumbnailImage({ binding, scopeKey, enabled, visible = true, alt, ...look }: Props) {
  const { t, language } = useLanguage();
  const { api } = useOwner();
  const preview = use(BuyerShoppingContext);
  // Without a binding the key is undefined; the `binding!` in the read relies on no read being
  // started in that case.
  const { state, value: photo, reading, again, reject } = useTimedRead(
    binding && identity(scopeKey, binding),
    stillWanted => readThumbnail(api, binding!, stillWanted),
    { paused: !enabled || !visible },
  );
  // A source without a binding is never missing its photo: it has none, so no failure is told and
  // no retry offered. While a read is running the failure is withdrawn too.
  const missing = enabled && binding && !reading && (state === 'failed' || state === 'stale');
  const { compact, helpTarget44, tileFrame } = look;
  const height = heightOf(look, preview !== undefined);
  // Later entries win: with tileFrame the minHeight of 123 replaces the computed one, while the
  // picture inside keeps its computed height.
  const box = [{ minHeight: height }, tileFrame && styles.frame, helpTarget44 && styles.touchable, !compact && styles.apart];
  // A button within a pressable row would be a button inside a button, so the retry is left out
  // there. Unlike useContext, `use` may stand behind a condition.
  const mayAsk = missing && !use(PressContext);
  const retry = t('tolvar.photo.retry');
  const failed = t(missing ? 'tolvar.photo.failed' : 'tolvar.photo.placeholder');

  return (
    <View style={box}>
      {photo ? (
        <Image
          key={photo.photo_evidence_id}
          source={{ uri: `data:image/jpeg;base64,${photo.content_base64}` }}
          resizeMode="contain"
          accessible
          role="img"
          aria-label={alt}
          onError={reject}
          style={[styles.picture, { height }]}
        />
      ) : (
        <View
          accessible
          role="img"
          aria-label={preview ? shoppingCopy(preview, 'photo') : failed}
          style={[styles.picture, styles.placeholder, { height }]}
        >
          <ZunaIcon name={binding ? 'image' : 'image-off'} size={compact ? 22 : 28} color={colors.muted} />
          {!binding && (
            <ZunaText maxFontSizeMultiplier={1.1} numberOfLines={1} style={styles.none}>
              {textIn(noPhoto, preview ?? language)}
            </ZunaText>
          )}
        </View>
      )}
      {binding?.purpose && (preview || photo) && <IllustrationMark compact={compact} target={helpTarget44} />}
      {mayAsk && preview && compact && (
        <Press label={retry} onPress={again} style={[styles.retry, { height }]}>
          <ZunaIcon name="refresh-cw" size={20} />
        </Press>
      )}
      {mayAsk && !(preview && compact) && <Button secondary title={retry} onPress={again} />}
      {preview && <AutomaticRead onRead={again} blocked={!missing || !visible} />}
    </View>
  );
}

/**
 * The retry symbol is placed absolutely across the full width, so its coming and going doesn't
 * move the texts beside a compact picture.
 */
const styles = StyleSheet.create({
  frame: { minHeight: 123, justifyContent: 'center', borderRadius: 12, backgroundColor: colors.pale },
  touchable: { minWidth: 44 },
  apart: { marginVertical: 6 },
  picture: { width: '100%', borderRadius: 10 },
  placeholder: { alignItems: 'center', justifyContent: 'center', gap: 2, backgroundColor: colors.pale },
  none: { fontSize: 11, lineHeight: 15 },
  retry: {
    position: 'absolute',
    left: 0,
    right: 0,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    backgroundColor: colors.pale,
  },
});
