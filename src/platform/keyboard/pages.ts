/** What stands on the keys of letters and signs: two rows of twelve and one of ten. */
export interface Page {
  /** On the key that leads to it. */
  name: string;
  faces: string;
  /** What shift makes of letters that have no capitals. */
  otherForms?: Record<string, string>;
}

const english: Page = { name: 'abc', faces: `qwertyuiop-_asdfghjkl'&!⇧zxcvbnm,.` };

/** The letters of languages that customarily have others, or have them elsewhere. */
const ofLanguages: Record<string, Page> = {
  ar: {
    name: 'أبج',
    faces: 'ضصثقفغعهخحجدشسيبلاتنمكطذ⇧ئءأرىةوزظ',
    otherForms: { أ: 'إ', ا: 'آ', و: 'ؤ' },
  },
  de: { name: 'abc', faces: 'qwertzuiopüßasdfghjklöä-⇧yxcvbnm,.' },
  fr: { name: 'abc', faces: `azertyuiopéèqsdfghjklmà-⇧wxcvbnç'.` },
};

/** For names from elsewhere. */
const accents: Page = { name: 'áñö', faces: 'áàâäãåæçéèêëíìîïñóòôöõøœ⇧úùûüýÿßšž' };

/** With the letters of the other pages, all that a password may hold. */
export const signs: Page = { name: '#+=', faces: `@#$%&*+=/\\|~()[]{}<>^\`"'!?:;,.-_€£` };

/** The letters that the viewer begins with, and those that one key leads to. */
export function lettersFor(language: string, isForLatin: boolean): [Page, Page] {
  const own = ofLanguages[language] ?? english;
  if (language !== 'ar') return [own, accents];
  return isForLatin ? [english, own] : [own, english];
}

export function capitalOf(letter: string, { otherForms }: Page): string {
  const capital = otherForms?.[letter] ?? letter.toUpperCase();
  // Some letters have none of their own.
  return capital.length === letter.length ? capital : letter;
}
