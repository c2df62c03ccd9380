import { useEffect, useEffectEvent, useRef } from 'react';
import { View } from 'react-native';
import { rounds } from '../base/rounds';
import { codeReader } from './browserCodes';
import type { CameraPreviewProps, Picture, Shutter } from './camera';
import type { Guarded, Permission } from './permission';
import type { CodeFormat, SeenCode } from './seenCode';

const states: Readonly<Record<PermissionState, Permission>> = { granted: 'granted', prompt: 'askable', denied: 'blocked' };

const stop = (stream: MediaStream) => stream.getTracks().forEach(track => track.stop());

export const camera: Guarded = {
  async permission() {
    try {
      return states[(await navigator.permissions.query({ name: 'camera' })).state];
    } catch {
      // This browser only tells when it is asked for the camera itself.
      return 'askable';
    }
  },
  async askPermission() {
    try {
      stop(await navigator.mediaDevices.getUserMedia({ video: true }));
    } catch (failure) {
      // Any other failure says that there is no camera to be had; the preview tells so.
      if (failure instanceof DOMException && failure.name === 'NotAllowedError') return camera.permission();
    }
    return 'granted';
  },
};

/** Milliseconds: a code held before the camera is read at once, and the phone stays cool. */
const betweenLooks = 200;

/** What a video shows at this moment. */
function still(video: HTMLVideoElement): Picture {
  const canvas = document.createElement('canvas');
  canvas.width = video.videoWidth;
  canvas.height = video.videoHeight;
  canvas.getContext('2d')?.drawImage(video, 0, 0);
  const uri = canvas.toDataURL('image/jpeg', 0.5);
  return { uri, base64: uri.split(',')[1] };
}

export function CameraPreview({ facing, style, onReady, onFailed, codes }: CameraPreviewProps) {
  const video = useRef<HTMLVideoElement>(null);
  const ready = useEffectEvent((shutter: Shutter) => onReady(shutter));
  const failed = useEffectEvent(() => onFailed());
  const seen = useEffectEvent(({ text, format }: SeenCode) => codes?.onCode(text, format));
  const formats = codes?.formats.join(' ');

  useEffect(() => {
    let stream: MediaStream | undefined;
    let drawn = true;
    async function start(element: HTMLVideoElement) {
      const facingMode = facing === 'front' ? 'user' : 'environment';
      stream = await navigator.mediaDevices.getUserMedia({ video: { facingMode, width: { ideal: 1920 } } });
      if (!drawn) return stop(stream);
      // Another app took the camera: what the preview still shows is old.
      stream.getTracks().forEach(track => track.addEventListener('ended', failed));
      element.srcObject = stream;
      await element.play();
      if (drawn) ready(async () => still(element));
    }
    start(video.current!).catch(() => drawn && failed());
    return () => {
      drawn = false;
      if (stream) stop(stream);
    };
  }, [facing]);

  useEffect(() => {
    if (!formats) return undefined;
    const read = codeReader(formats.split(' ') as CodeFormat[]);
    const looking = rounds(betweenLooks, async () => (await read(video.current!)).forEach(seen));
    return looking.end;
  }, [formats]);

  const mirror = facing === 'front' ? 'scaleX(-1)' : 'none';
  return (
    <View style={style}>
      <video ref={video} muted playsInline style={{ width: '100%', height: '100%', objectFit: 'cover', transform: mirror }} />
    </View>
  );
}

/** A picture in a browser lies in memory only. */
export const forgetPicture = (_picture: Picture): void => undefined;
