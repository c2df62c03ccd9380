/*
 * Finds codes in the current frame of a video with a WebAssembly reader that is loaded once and
 * shared. Each call first looks at the plain frame, and only if that shows nothing at a sharpened
 * one. Each `codeReader` remembers its last sharpened result, so one scanner should keep using the
 * same function.
 */
import { Asset } from 'expo-asset';
import wasm from 'zxing-wasm/reader/zxing_reader.wasm';
import { asPhonesTell, type CodeFormat, readerNames, type SeenCode } from './seenCode';

type Reader = typeof import('zxing-wasm/reader');

let reader: Promise<Reader> | undefined;

/** The reader, loaded when somebody first scans. */
async function load(): Promise<Reader> {
  const loaded = await import('zxing-wasm/reader');
  await loaded.prepareZXingModule({ overrides: { locateFile: () => Asset.fromModule(wasm).uri }, fireImmediately: true });
  return loaded;
}

/** A picture with harder edges: cheap cameras blur what is held close. */
function sharpened({ data, width, height }: ImageData): ImageData {
  const sharp = new ImageData(width, height);
  const row = width * 4;
  // Starts one pixel into the second row and stops before the last row, so that each neighbour
  // exists.
  for (let at = row + 4; at < data.length - row - 4; at += 4) {
    const around = data[at - 4]! + data[at + 4]! + data[at - row]! + data[at + row]!;
    // An even area keeps its value: 5 × 100 - 400 = 100. Beside darker neighbours of 80 it rises
    // to 180. The pixel array clamps results to 0–255.
    const edge = 5 * data[at]! - around;
    sharp.data[at] = edge;
    sharp.data[at + 1] = edge;
    sharp.data[at + 2] = edge;
    sharp.data[at + 3] = 255;
  }
  return sharp;
}

/** Reads the codes that a video shows now. What only a sharpened picture shows counts when it is read twice. */
export function codeReader(formats: readonly CodeFormat[]) {
  const options = { formats: formats.map(format => readerNames[format]) };
  let doubtful = '';

  return async (video: HTMLVideoElement): Promise<readonly SeenCode[]> => {
    reader ??= load();
    // A failed load is forgotten, so the next call tries again.
    reader.catch(() => (reader = undefined));
    const { readBarcodes } = await reader;
    const { videoWidth: width, videoHeight: height } = video;
    // A video has no width until its first data arrives.
    if (!width) return [];
    const canvas = new OffscreenCanvas(width, height);
    const context = canvas.getContext('2d', { willReadFrequently: true })!;
    context.drawImage(video, 0, 0);
    const picture = context.getImageData(0, 0, width, height);
    const look = async (image: ImageData) =>
      (await readBarcodes(image, options)).flatMap(({ isValid, format, text }) => (isValid ? (asPhonesTell(format, text) ?? []) : []));
    const seen = await look(picture);
    if (seen.length) return seen;
    const guessed = await look(sharpened(picture));
    const again = JSON.stringify(guessed);
    // The first guess never matches the initial '', so it is held back until the next sharpened
    // look agrees.
    const isSure = again === doubtful;
    doubtful = again;
    return isSure ? guessed : [];
  };
}
