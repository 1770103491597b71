/**
 * Gives the compiler types for subset-font: an asynchronous function from font bytes to font
 * bytes.
 */
declare module 'subset-font' {
  interface Options {
    keepAllGlyphs: boolean;
    targetFormat: 'truetype' | 'woff2';
    variationAxes?: Record<string, { min: number; max: number }>;
  }
  export default function subsetFont(font: Buffer, characters: string, options: Options): Promise<Buffer>;
}
