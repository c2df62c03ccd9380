/**
 * Types an imported .ttf file as a string or a number.
 */
declare module '*.ttf' {
  const source: string | number;
  export default source;
}
