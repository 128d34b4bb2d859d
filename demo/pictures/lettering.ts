import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import opentype, { type Command, type Font } from 'opentype.js';

interface Face {
  file: string;
  /** The space between two characters, relative to the font size. */
  spacing: number;
  /** The distance between the baselines of two lines, relative to the font size. */
  leading: number;
  /** The height of a capital letter, relative to the font size. */
  capital: number;
  isUpperCase?: boolean;
}

const face = (
  file: string,
  spacing: number,
  leading: number,
  capital: number,
  isUpperCase = true,
): Face => ({ file, spacing, leading, capital, isUpperCase });

export const faces = {
  epic: face('cinzel/files/cinzel-latin-700-normal', 0.04, 0.98, 0.7),
  novel: face('playfair-display/files/playfair-display-latin-800-normal', -0.01, 0.92, 0.71, false),
  heavy: face('libre-franklin/files/libre-franklin-latin-900-normal', -0.025, 0.84, 0.74),
  airy: face('libre-franklin/files/libre-franklin-latin-500-normal', 0.2, 1.16, 0.74),
  plain: face('libre-franklin/files/libre-franklin-latin-700-normal', 0.14, 1.3, 0.74),
  tall: face('bebas-neue/files/bebas-neue-latin-400-normal', 0.015, 0.82, 0.7),
  wide: face('bebas-neue/files/bebas-neue-latin-400-normal', 0.16, 0.92, 0.7),
  hand: face('yellowtail/files/yellowtail-latin-400-normal', 0, 0.86, 0.72, false),
} satisfies Record<string, Face>;

export type FaceName = keyof typeof faces;

const fonts = new Map<string, Font>();

function fontOf({ file }: Face): Font {
  const known = fonts.get(file);
  if (known) return known;
  const { buffer, byteOffset, byteLength } = readFileSync(
    join('node_modules/@fontsource', `${file}.woff`),
  );
  const font = opentype.parse(buffer.slice(byteOffset, byteOffset + byteLength) as ArrayBuffer);
  fonts.set(file, font);
  return font;
}

/** Replaces characters that the font lacks with the same ones without accents, or removes them. */
function replaceMissingGlyphs(text: string, { isUpperCase }: Face, font: Font): string {
  const wanted = isUpperCase ? text.toUpperCase() : text;
  return [...wanted.normalize('NFC')]
    .map((letter) => {
      if (font.charToGlyph(letter).index > 0) return letter;
      const bare = letter.normalize('NFD').replace(/\p{M}/gu, '');
      return [...bare].every((part) => font.charToGlyph(part).index > 0) ? bare : '';
    })
    .join('');
}

/** Returns the SVG path of these drawing commands. Relative coordinates keep it short. */
function outline(commands: Command[]): string {
  let [atX, atY] = [0, 0];
  let path = '';
  let last = '';
  const pair = (x: number, y: number) => {
    const [dx, dy] = [Math.round(x) - atX, Math.round(y) - atY];
    return dy < 0 ? `${dx}${dy}` : `${dx} ${dy}`;
  };
  const join = (left: string, right: string) =>
    right.startsWith('-') ? left + right : `${left} ${right}`;
  for (const command of commands) {
    if (command.type === 'Z') {
      path += 'z';
      last = 'z';
      continue;
    }
    const { type, x, y } = command;
    if (command.type === 'M') {
      path += `M${Math.round(x)} ${Math.round(y)}`;
    } else {
      let step = pair(x, y);
      if (command.type !== 'L')
        step = join(
          pair(command.x1, command.y1),
          command.type === 'C' ? join(pair(command.x2, command.y2), step) : step,
        );
      const letter = type.toLowerCase();
      path += letter === last ? (step.startsWith('-') ? step : ` ${step}`) : letter + step;
    }
    last = type.toLowerCase();
    [atX, atY] = [Math.round(x), Math.round(y)];
  }
  return path;
}

interface Line {
  text: string;
  /** The width at a font size of 1. */
  width: number;
}

export interface TextOutline {
  path: string;
  x: number;
  y: number;
  width: number;
  height: number;
}

/** Splits a text into words and measures them at a font size of 1. */
function wordsOf(text: string, own: Face, font: Font): Line[] {
  return replaceMissingGlyphs(text, own, font)
    .split(/\s+/)
    .filter(Boolean)
    .map((word) => {
      const width = font.getAdvanceWidth(word, 100, { letterSpacing: own.spacing }) / 100;
      return { text: word, width };
    });
}

/** Returns all ways to break the words into this number of lines. */
function lineBreaks(words: Line[], lines: number, space: number): Line[][] {
  const joined = (part: Line[]): Line => ({
    text: part.map((word) => word.text).join(' '),
    width: part.reduce((sum, word) => sum + word.width + space, -space),
  });
  if (lines === 1) return [[joined(words)]];
  const ways: Line[][] = [];
  for (let index = 1; index <= words.length - lines + 1; index++) {
    for (const rest of lineBreaks(words.slice(index), lines - 1, space)) {
      ways.push([joined(words.slice(0, index)), ...rest]);
    }
  }
  return ways;
}

/** Words that a line shouldn't end with. */
const wordsNotAtLineEnd = /\b(the|a|an|of|to|in|for|and|at|on|my|is|from|with)$/i;

export interface TextArea {
  x: number;
  y: number;
  width: number;
  height: number;
  align: 'left' | 'middle' | 'right';
  /** The vertical alignment of a text that doesn't fill the height. */
  from?: 'top' | 'middle';
  /** The maximum font size. */
  largest?: number;
  /** Whether each line is enlarged to the full width, as on a film poster. */
  isJustified?: boolean;
  isOneLine?: boolean;
}

/**
 * Returns the outlines of a text at the largest font size that fits. The line breaks are chosen to fill
 * the space well.
 */
export function typeset(text: string, name: FaceName, space: TextArea): TextOutline {
  const own: Face = faces[name];
  const font = fontOf(own);
  const words = wordsOf(text, own, font);
  const { width, height, largest = 400, isJustified } = space;
  const blank = font.getAdvanceWidth(' ', 1, { letterSpacing: own.spacing });
  const riseOf = (size: number, index: number) => size * (index ? own.leading : own.capital);

  let best = { lines: [] as Line[], sizes: [] as number[], worth: 0 };
  for (let count = 1; count <= Math.min(words.length, space.isOneLine ? 1 : 4); count++) {
    for (const lines of lineBreaks(words, count, blank)) {
      const widest = Math.max(...lines.map((line) => line.width));
      const full = lines.map((line) =>
        isJustified ? Math.min(width / line.width, (width / widest) * 1.9) : width / widest,
      );
      const tall = full.reduce((sum, size, index) => sum + riseOf(size, index), 0);
      const scale = Math.min(1, height / tall, largest / Math.max(...full));
      const sizes = full.map((size) => size * scale);
      const area = lines.reduce(
        (sum, line, index) => sum + line.width * (sizes[index] ?? 0) ** 2,
        0,
      );
      const narrowest = Math.min(...lines.map((line, index) => line.width * (full[index] ?? 0)));
      const cut = lines.slice(0, -1).filter((line) => wordsNotAtLineEnd.test(line.text)).length;
      const worth = area * (0.55 + (0.45 * narrowest) / width) * 0.8 ** cut;
      if (worth > best.worth) best = { lines, sizes, worth };
    }
  }

  const { lines, sizes } = best;
  const tall = sizes.reduce((sum, size, index) => sum + riseOf(size, index), 0);
  const widest = Math.max(0, ...lines.map((line, index) => line.width * (sizes[index] ?? 0)));
  const aside = { left: 0, middle: 0.5, right: 1 }[space.align];
  const top = space.y + (height - tall) * { top: 0, middle: 0.5 }[space.from ?? 'middle'];
  let foot = top;
  let path = '';
  lines.forEach((line, index) => {
    const size = sizes[index] ?? 0;
    foot += riseOf(size, index);
    const x = space.x + (width - line.width * size) * aside;
    path += outline(
      font.getPath(line.text, x, foot, size, { letterSpacing: own.spacing }).commands,
    );
  });
  return { path, x: space.x + (width - widest) * aside, y: top, width: widest, height: tall };
}
