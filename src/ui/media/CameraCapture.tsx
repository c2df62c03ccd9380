/*
 * Takes one photo in a window and sends it once the person has confirmed it. Permission, a broken
 * camera and the state of the taking are reduced to one `scene`, and that scene picks both the
 * body of the window and its buttons. The usual path goes from `askable` to `aim`, then `check`,
 * and closes when `send` reports acceptance. `photographer` holds the steps between and publishes
 * its state through `show`, so this component draws that state and doesn't change it itself.
 */
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { camera, CameraPreview } from '../../platform/camera';
import type { PhotoPayload } from '../../runtime/photo';
import { Button } from '../controls/Button';
import { Window } from '../controls/Window';
import { usePermission } from '../hooks/usePermission';
import { s } from '../tokens/styles';
import { ZunaText } from '../tokens/ZunaText';
import { useLanguage } from '../words/language';
import { presentationText, sharedCopy } from '../words/presentation';
import { CameraNotice, type CameraPresentation, CameraSteps, ShotCheck } from './cameraParts';
import { firstTaking, photographer } from './photographer';

export type CameraRequest = {
  /** The code of what the photo proves. */
  readonly purpose: string;
  readonly presentation?: CameraPresentation | undefined;
  /** Sends the photo that the person confirmed, and gives whether it was accepted: otherwise it may have arrived. */
  readonly send: (photo: PhotoPayload) => Promise<boolean>;
};

type Props = {
  request: CameraRequest | null | undefined;
  /** Called when the photo was accepted, and when the person wants none. */
  onClose: () => void;
};

/** The app's one camera for photos: it is open while there is a request. */
export const CameraCapture = ({ request, onClose }: Props) =>
  request && <CameraWindow key={request.purpose} {...request} onClose={onClose} />;

/**
 * Mounted with the purpose as its key: a request for another purpose starts with fresh state,
 * while a new request for the same purpose keeps the photo and state at hand.
 */
function CameraWindow({ purpose, presentation, send, onClose }: CameraRequest & Pick<Props, 'onClose'>) {
  const { t, language } = useLanguage();
  const { permission, openSettings, allow } = usePermission(camera);
  // Kept apart from the permission, since a camera can fail although access was granted.
  const [broken, setBroken] = useState(false);
  const [{ shot, shutter, busy, failed, sent }, show] = useState(firstTaking);
  // Made in a state initialiser, so one photographer lives as long as the window; a new one on
  // each render would lose the taking under way.
  const [photos] = useState(() => photographer(show));
  // What `open` returns is handed to React as the cleanup of the effect.
  useEffect(() => photos.open(), [photos]);

  // `broken` counts only once access is granted. A permission that isn't known yet is treated as
  // `askable`.
  const access = permission === 'granted' ? (broken ? 'broken' : 'aim') : (permission ?? 'askable');
  // The order matters: a photo at hand stays up for checking even if the camera breaks or access
  // is withdrawn meanwhile.
  const scene = shot ? 'check' : sent ? 'sent' : access;
  const { title, product, lines = [], layout } = presentation ?? {};
  const business = layout === 'business';
  // In the business layout product "Rice" with lines "5 kg" and "" gives "Rice · 5 kg". If nothing
  // is left, the body falls back to the text for the purpose.
  const subject = business ? [product, ...lines].filter(Boolean).join(' · ') : product;
  const closeLabel = presentationText(language, 'closePresentation');

  // The window closes on acceptance alone; otherwise it stays and shows the state that the
  // photographer published.
  const confirm = async () => {
    if (await photos.confirm(send)) onClose();
  };
  const allowing = <Button title={sharedCopy(language, openSettings ? 'openSettings' : 'cameraAllow')} onPress={allow} />;
  // One entry for each scene, looked up by its name: a new scene needs its buttons here.
  const actions = {
    askable: allowing,
    blocked: allowing,
    broken: <Button title={presentationText(language, 'retryPresentation')} onPress={() => setBroken(false)} />,
    aim: <Button title={t(busy ? 'tolvar.pending' : 'tolvar.capture')} disabled={busy || !shutter} onPress={photos.capture} />,
    check: (
      <>
        <Button secondary title={t('tolvar.retakePhoto')} disabled={busy} onPress={photos.retake} />
        <Button title={t(busy ? 'tolvar.pending' : 'tolvar.confirmPhoto')} disabled={busy} onPress={confirm} />
      </>
    ),
    sent: <Button title={closeLabel} disabled={busy} onPress={onClose} />,
  };

  // While `busy`, closing is switched off along with the buttons. The failure text belongs to
  // `aim`, where the person can try again at once.
  return (
    <Window
      sheet
      title={title || presentationText(language, 'photoTitle')}
      closeLabel={sent ? closeLabel : t('tolvar.cancel')}
      closing={!busy}
      onClose={onClose}
      footer={
        <>
          {failed && scene === 'aim' && (
            <ZunaText role="alert" style={s.error}>
              {t('tolvar.cameraFailed')}
            </ZunaText>
          )}
          {actions[scene]}
        </>
      }
    >
      {presentation && !business && <CameraSteps />}
      {scene === 'aim' || scene === 'check' ? (
        <ZunaText style={styles.subject}>{subject || t(`tolvar.cameraPurpose.${purpose}`)}</ZunaText>
      ) : (
        <CameraNotice why={scene} />
      )}
      {scene === 'aim' && (
        <CameraPreview
          facing={purpose === 'WORKING_PORTRAIT' ? 'front' : 'back'}
          style={styles.preview}
          onReady={photos.ready}
          onFailed={() => {
            // Called without a shutter, so the one of the lost preview is gone: after a retry,
            // capture stays disabled until the new preview reports ready.
            photos.ready();
            setBroken(true);
          }}
        />
      )}
      {shot && <ShotCheck uri={shot.uri} presentation={presentation} />}
    </Window>
  );
}

const styles = StyleSheet.create({
  subject: { fontSize: 15, lineHeight: 22, marginBottom: 12 },
  preview: { flex: 1, minHeight: 180, borderRadius: 16, overflow: 'hidden' },
});
