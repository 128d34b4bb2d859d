import { toKatakana } from './kana';

/**
 * A page of the on-screen keyboard: the characters of the letter keys, which form two rows of twelve
 * and one of ten.
 */
export interface Page {
  /** Text on the key that displays this page of the keyboard. */
  name: string;
  faces: string;
  /** For scripts without capitals: the character that the Shift key types for each letter. */
  otherForms?: Record<string, string>;
}

/** Returns a page of hiragana, on which the Shift key types katakana instead of capitals. */
const kana = (name: string, faces: string): Page => ({
  name,
  faces,
  otherForms: Object.fromEntries([...faces].map((face) => [face, toKatakana(face)])),
});

const english: Page = { name: 'abc', faces: `qwertyuiop-_asdfghjkl'&!⇧zxcvbnm,.` };

/**
 * Keyboard pages with accented letters for names from other countries: first Western, then Eastern
 * Europe.
 */
const accents: [Page, Page] = [
  { name: 'áñö', faces: 'áàâäãåæçéèêëíìîïñóòôöõøœ⇧úùûüýÿßðþ' },
  { name: 'čłş', faces: 'ąăćčďđėęěğıİįľłńňőřŕśšşș⇧ťțůűūųźżž' },
];

/**
 * The keyboard pages with the letters of a language. The viewer switches between the pages with one
 * key.
 */
type Pages = [Page, Page, ...Page[]];

/** The keyboard pages with letters, by language code. Other languages use the English letters. */
const pagesByLanguage: Record<string, Pages> = {
  ar: [
    {
      name: 'أبج',
      faces: 'ضصثقفغعهخحجدشسيبلاتنمكطذ⇧ئءأرىةوزظ',
      otherForms: { أ: 'إ', ا: 'آ', و: 'ؤ' },
    },
    english,
  ],
  de: [{ name: 'abc', faces: 'qwertzuiopüßasdfghjklöä-⇧yxcvbnm,.' }, ...accents],
  fr: [{ name: 'abc', faces: `azertyuiopéèqsdfghjklmà-⇧wxcvbnç'.` }, ...accents],
  ja: [
    kana('あかさ', 'あいうえおかきくけこ・〜さしすせそたちつてと！？なにぬねの⇧゛ー、。'),
    kana('はまや', 'はひふへほまみむめも・〜らりるれろやゆよわを！？んっゃゅょ⇧゛ー、。'),
    english,
  ],
};

export const getLetterPages = (language: string): Pages =>
  pagesByLanguage[language] ?? [english, ...accents];

/**
 * The keyboard page with symbols. Together with the letters, it contains all characters that passwords
 * may need.
 */
export const symbols: Page = { name: '#+=', faces: `@#$%&*+=/\\|~()[]{}<>^\`"'!?:;,.-_€£` };

export function capitalOf(letter: string, { otherForms }: Page): string {
  const capital = otherForms?.[letter] ?? letter.toUpperCase();
  // Keep a letter whose capital consists of several characters, such as ß.
  return capital.length === letter.length ? capital : letter;
}
