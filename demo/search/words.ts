/** The words of a text, without case, accents and apostrophes, and with "ss" for "ß". */
export const wordsOf = (text: string): string[] =>
  text
    .normalize('NFD')
    .replace(/[\p{M}'’]/gu, '')
    .toLowerCase()
    .replaceAll('ß', 'ss')
    .match(/[\p{L}\p{N}]+/gu) ?? [];

const LONG = 5;

/** Whether a long word begins as typed but for one letter: a wrong, missing, doubled or swapped one. */
function beginsAlmost(word: string, typed: string): boolean {
  if (typed.length < LONG) return false;
  let same = 0;
  while (same < typed.length && typed[same] === word[same]) same++;
  const rest = word.slice(same);
  const swapped = `${typed[same + 1]}${typed[same]}${typed.slice(same + 2)}`;
  return (
    rest.slice(1).startsWith(typed.slice(same + 1)) ||
    rest.slice(1).startsWith(typed.slice(same)) ||
    rest.startsWith(typed.slice(same + 1)) ||
    rest.startsWith(swapped)
  );
}

/** What a search reads of a title, the most telling words first. */
export interface Searchable {
  title: string[];
  about: string[];
  description: string[];
}

/** A kanji or two kana, which are enough to search for. */
const japanese = /\p{Script=Han}|[\p{Script=Hiragana}\p{Script=Katakana}]{2}/u;

/** Japanese has no spaces, so a word of a Japanese description is a whole phrase. */
const isInDescription = (word: string, typed: string) =>
  word === typed || (japanese.test(typed) && word.includes(typed));

/**
 * Where a typed word is looked for, with the distance of such a title. In descriptions, the beginning
 * of a word isn't enough: a single letter would find them all.
 */
const findings: [part: keyof Searchable, cost: number, fits: typeof beginsAlmost][] = [
  ['title', 0, (word, typed) => word === typed],
  ['title', 1, (word, typed) => word.startsWith(typed)],
  ['about', 2, (word, typed) => word === typed],
  ['about', 3, (word, typed) => word.startsWith(typed)],
  ['description', 4, isInDescription],
  ['title', 5, beginsAlmost],
  ['about', 6, beginsAlmost],
];

/**
 * Of two titles that have the word, the one that begins with it is nearer. Both sides of a match
 * are beginnings.
 */
function distanceOf(text: Searchable, typed: string): number {
  for (const [part, cost, fits] of findings) {
    const position = text[part].findIndex((word) => fits(word, typed));
    if (position < 0) continue;
    const start = text[part].lastIndexOf('v', position) + 1;
    return part === 'title' ? cost + (position - start) / 100 : cost;
  }
  return Number.POSITIVE_INFINITY;
}

/** How far a title is from what was typed; infinitely far when one of the words is not there. */
export const distanceTo = (text: Searchable, typed: string[]): number =>
  typed.reduce((sum, word) => sum + distanceOf(text, word), 0);
