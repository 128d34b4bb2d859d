import { katakanaOf } from './kana';

/** What stands on the keys of letters and signs: two rows of twelve and one of ten. */
export interface Page {
  /** On the key that leads to it. */
  name: string;
  faces: string;
  /** What shift makes of letters that have no capitals. */
  otherForms?: Record<string, string>;
}

/** Shift leads to the other alphabet, as the capitals do elsewhere. */
const kana = (name: string, faces: string): Page => ({
  name,
  faces,
  otherForms: Object.fromEntries([...faces].map((face) => [face, katakanaOf(face)])),
});

const english: Page = { name: 'abc', faces: `qwertyuiop-_asdfghjkl'&!⇧zxcvbnm,.` };

/** For names from elsewhere: from the west of Europe, and from the east. */
const accents: [Page, Page] = [
  { name: 'áñö', faces: 'áàâäãåæçéèêëíìîïñóòôöõøœ⇧úùûüýÿßðþ' },
  { name: 'čłş', faces: 'ąăćčďđėęěğıİįľłńňőřŕśšşș⇧ťțůűūųźżž' },
];

/** One key leads round and round them. */
type Pages = [Page, Page, ...Page[]];

/** The letters of languages that customarily have others, or have them elsewhere. */
const ofLanguages: Record<string, Pages> = {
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

export const lettersFor = (language: string): Pages =>
  ofLanguages[language] ?? [english, ...accents];

/** With the letters of the other pages, all that a password may hold. */
export const signs: Page = { name: '#+=', faces: `@#$%&*+=/\\|~()[]{}<>^\`"'!?:;,.-_€£` };

export function capitalOf(letter: string, { otherForms }: Page): string {
  const capital = otherForms?.[letter] ?? letter.toUpperCase();
  // Some letters have none of their own.
  return capital.length === letter.length ? capital : letter;
}
