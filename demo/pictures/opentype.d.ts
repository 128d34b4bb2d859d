/** Types for the part of opentype.js that is used here. The package has none. */
declare module 'opentype.js' {
  // Narrow on `type` before reading coordinates, because `Z` has none. `x` and `y` are the end
  // point, the numbered pairs are control points.
  export type Command =
    | { type: 'M'; x: number; y: number }
    | { type: 'L'; x: number; y: number }
    | { type: 'Q'; x: number; y: number; x1: number; y1: number }
    | { type: 'C'; x: number; y: number; x1: number; y1: number; x2: number; y2: number }
    | { type: 'Z' };
  export interface Glyph {
    index: number;
    advanceWidth: number;
  }
  export interface Font {
    unitsPerEm: number;
    charToGlyph(character: string): Glyph;
    /**
     * The value is in font units: with 1000 `unitsPerEm`, -50 at size 20 moves the glyph by -1.
     */
    getKerningValue(left: Glyph, right: Glyph): number;
    /**
     * `y` is the baseline, so most letters lie above it.
     */
    getPath(
      text: string,
      x: number,
      y: number,
      size: number,
      options?: { letterSpacing?: number },
    ): { commands: Command[] };
    getAdvanceWidth(text: string, size: number, options?: { letterSpacing?: number }): number;
  }
  const opentype: { parse(file: ArrayBuffer): Font };
  export default opentype;
}
