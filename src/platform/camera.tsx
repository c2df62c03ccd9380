import { Camera, CameraView } from 'expo-camera';
import { useRef } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { guarded } from './permission';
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
};

export const camera = guarded(Camera.getCameraPermissionsAsync, Camera.requestCameraPermissionsAsync);

/** Eight megapixels: at half the quality such a picture stays below the 2 MiB that a photo may have. */
const largest = '3264x2448';

export function CameraPreview({ facing, style, onReady, onFailed }: CameraPreviewProps) {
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
    />
  );
}

/** Lets go of a picture that isn't needed any more. */
export const forgetPicture = ({ uri }: Picture): void => forgetFile(uri);
