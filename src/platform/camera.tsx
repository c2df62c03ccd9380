import { Camera, CameraView } from 'expo-camera';
import { useRef } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { guarded } from './permission';
import type { CodeFormat } from './seenCode';
import { forgetFile } from './temporary';

/** A picture just taken: where it can be seen, and the JPEG itself. */
export type Picture = { readonly uri: string; readonly base64?: string | undefined };
export type Shutter = () => Promise<Picture | undefined>;

export type CameraPreviewProps = {
  facing: 'front' | 'back';
  style: StyleProp<ViewStyle>;
  /** Called when the preview shows what the camera sees; the shutter works as long as the preview is drawn. */
  onReady: (shutter: Shutter) => void;
  /** Called when there is no camera to be had: none at all, or another app holds it. */
  onFailed: () => void;
  /** Looks for codes of these formats, and tells each that it sees, again and again. */
  codes?: { readonly formats: readonly CodeFormat[]; readonly onCode: (text: string, format: CodeFormat) => void };
};

export const camera = guarded(Camera.getCameraPermissionsAsync, Camera.requestCameraPermissionsAsync);

/** Eight megapixels: at half the quality such a picture stays below the 2 MiB that a photo may have. */
const largest = '3264x2448';

export function CameraPreview({ facing, style, onReady, onFailed, codes }: CameraPreviewProps) {
  const view = useRef<CameraView>(null);
  const shutter: Shutter = async () => view.current?.takePictureAsync({ quality: 0.5, base64: true });
  return (
    <CameraView
      ref={view}
      facing={facing}
      pictureSize={largest}
      style={style}
      onCameraReady={() => onReady(shutter)}
      onMountError={onFailed}
      barcodeScannerSettings={codes && { barcodeTypes: [...codes.formats] }}
      // What stands in the code itself: `data` is made for the eye.
      onBarcodeScanned={codes && (({ raw, data, type }) => codes.onCode(raw ?? data, type as CodeFormat))}
    />
  );
}

/** Lets go of a picture that isn't needed any more. */
export const forgetPicture = ({ uri }: Picture): void => forgetFile(uri);
