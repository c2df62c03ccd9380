/**
 * Types the part of this module that the program calls: parse turns the bytes of a font into a
 * Font, which gives each character's glyph and its outline as drawing commands.
 */
declare module 'opentype.js/dist/opentype.mjs' {
  type Command = {
    readonly type: 'M' | 'L' | 'Q' | 'C' | 'Z';
    readonly x: number;
    readonly y: number;
    readonly x1: number;
    readonly y1: number;
  };
  type Glyph = {
    readonly index: number;
    readonly advanceWidth: number;
    getPath(x: number, y: number, size: number): { readonly commands: readonly Command[] };
  };
  export type Font = { readonly unitsPerEm: number; readonly ascender: number; charToGlyph(character: string): Glyph };
  export const parse: (bytes: ArrayBuffer) => Font;
}
