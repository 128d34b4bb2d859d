/*
 * Checks that printable ASCII and typical names can be typed with the keys of a plain text field.
 * For a language, the reachable characters are collected in one set, and a text passes if none of
 * its characters is missing there.
 */
import { expect, test } from 'vitest';
import { getNextForm } from './kana';
import { keysFor } from './keys';
import { capitalOf, getLetterPages, type Page, symbols } from './pages';

const keys = keysFor({ type: 'text', inputMode: '' });
const fixed = keys.flatMap(({ face }) => face ?? []);
/**
 * Cuts a page to the number of keys without a face of their own, here 52 - 18 = 34, because a
 * character beyond them would have no key.
 */
const facesOn = (page: Page) => [...page.faces].slice(0, keys.length - fixed.length);

/** Returns all characters that can be typed in a language, on all pages of the keyboard. */
function typeable(language: string) {
  const letters = getLetterPages(language).flatMap((page) =>
    facesOn(page).flatMap((face) => [face, capitalOf(face, page)]),
  );
  // Two steps reach the rest of even the longest groups, which have three forms: は, then ば, then
  // ぱ.
  const forms = letters.flatMap((letter) => [
    getNextForm(letter),
    getNextForm(getNextForm(letter)),
  ]);
  return new Set([...letters, ...forms, ...facesOn(symbols), ...fixed]);
}

const missing = (text: string, keys: Set<string>) => [...text].filter((one) => !keys.has(one));

test.each(['en', 'de', 'fr', 'ar', 'ja'])(
  'every printable ASCII character can be typed in %s',
  (language) => {
    // Codes 32 to 126, from the space to the tilde.
    const plain = Array.from({ length: 95 }, (_, index) => String.fromCharCode(32 + index)).join(
      '',
    );
    expect(missing(plain, typeable(language))).toEqual([]);
  },
);

test.each([
  ['de', 'Jörg Weiß-Ärmel, Übersee, Öttingen'],
  ['fr', 'Zoé Lefèvre, Noël Château, François, Œuvre'],
  ['en', 'Łukasz Dąbrowski, Şükrü Yıldız, İpek Çağlar, Jiří Růžička, Gergő, Ștefan Brânză, Þór'],
  ['ja', 'たなか じゅんいち、しょうた、ぱっぷ、ジョン・スミス、ヴィヴィアン、ルーシー'],
  [
    'ar',
    'أحمد إبراهيم آمال مؤمن هانئ ليلى فاطمة ضياء ثابت غسان ظافر قيس شذى خضر صادق طارق وجدان جميل زكي',
  ],
])('names can be typed completely in %s', (language, names) => {
  expect(missing(names, typeable(language))).toEqual([]);
});
