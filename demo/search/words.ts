/**
 * Returns the words of a text in a form that can be compared: in lower case, without accents and
 * apostrophes, and with "ss" for "ß".
 */
export const wordsOf = (text: string): string[] =>
  text
    .normalize('NFD')
    .replace(/[\p{M}'’]/gu, '')
    .toLowerCase()
    .replaceAll('ß', 'ss')
    .match(/[\p{L}\p{N}]+/gu) ?? [];

const MIN_TYPO_LENGTH = 5;

/**
 * Whether a word begins with the typed text, apart from one wrong, missing, extra or swapped letter.
 * False for texts with fewer than five letters, which would match too many words.
 */
function startsWithTypo(word: string, typed: string): boolean {
  if (typed.length < MIN_TYPO_LENGTH) return false;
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

/** The words by which viewers can find a title. `about` has details such as genres and the year. */
export interface SearchableText {
  title: string[];
  about: string[];
  description: string[];
}

/** Matches Japanese texts that are long enough to search for: one kanji or two kana. */
const japanese = /\p{Script=Han}|[\p{Script=Hiragana}\p{Script=Katakana}]{2}/u;

/**
 * Whether a word of a description matches the typed text. Japanese has no spaces, so the "word" is a
 * whole phrase there, which only has to contain the text.
 */
const isInDescription = (word: string, typed: string) =>
  word === typed || (japanese.test(typed) && word.includes(typed));

/**
 * Rules by which a typed word finds a title, the most relevant first. `cost` is the distance of the
 * title if a rule matches. In descriptions, only whole words match, because a single letter would find
 * all descriptions.
 */
const matchRules: [part: keyof SearchableText, cost: number, fits: typeof startsWithTypo][] = [
  ['title', 0, (word, typed) => word === typed],
  ['title', 1, (word, typed) => word.startsWith(typed)],
  ['about', 2, (word, typed) => word === typed],
  ['about', 3, (word, typed) => word.startsWith(typed)],
  ['description', 4, isInDescription],
  ['title', 5, startsWithTypo],
  ['about', 6, startsWithTypo],
];

/**
 * Returns the distance between a title and a typed word, or infinity if the title doesn't have the
 * word. Titles that begin with the word are nearer. In a match such as "Dockers v Wings", both teams
 * count as a beginning.
 */
function wordDistance(text: SearchableText, typed: string): number {
  for (const [part, cost, matches] of matchRules) {
    const position = text[part].findIndex((word) => matches(word, typed));
    if (position < 0) continue;
    const start = text[part].lastIndexOf('v', position) + 1;
    return part === 'title' ? cost + (position - start) / 100 : cost;
  }
  return Number.POSITIVE_INFINITY;
}

/** Distance of a title that lacks an optional word. It is larger than the distance of any match. */
const MISSING_WORD_DISTANCE = 10;

/**
 * Returns how far a title is from the typed words. 0 is the best match, and infinity means that one of
 * the words is missing. Words in `optional` may be missing, unless nothing else was typed.
 */
export function searchDistance(
  text: SearchableText,
  typed: string[],
  optional: ReadonlySet<string> = new Set(),
): number {
  const hasRequired = typed.some((word) => !optional.has(word));
  return typed.reduce((sum, word) => {
    const limit = hasRequired && optional.has(word) ? MISSING_WORD_DISTANCE : Infinity;
    return sum + Math.min(wordDistance(text, word), limit);
  }, 0);
}
