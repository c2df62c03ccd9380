/**
 * Declares a narrow slice of Jimp: bytes are read, scaled to fit, given a quality and encoded.
 */
declare module 'jimp-compact' {
  type Picture = {
    readonly bitmap: { readonly width: number; readonly height: number };
    scaleToFit(width: number, height: number): Picture;
    quality(percent: number): Picture;
    getBufferAsync(type: string): Promise<Buffer>;
  };
  const Jimp: { read(bytes: Buffer): Promise<Picture> };
  export default Jimp;
}
