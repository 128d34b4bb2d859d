import { expect, test } from 'vitest';
import { keysFor } from './keys';
import { capitalOf, lettersFor, type Page, signs } from './pages';

const keys = keysFor({ type: 'text', inputMode: '' });
const fixed = keys.flatMap(({ face }) => face ?? []);
const facesOn = (page: Page) => [...page.faces].slice(0, keys.length - fixed.length);

/** All that can be typed in a language, on whichever page. */
function typeable(language: string, isForLatin: boolean) {
  const letters = lettersFor(language, isForLatin).flatMap((page) =>
    facesOn(page).flatMap((face) => [face, capitalOf(face, page)]),
  );
  return new Set([...letters, ...facesOn(signs), ...fixed]);
}

const missing = (text: string, keys: Set<string>) => [...text].filter((one) => !keys.has(one));

test.each(['en', 'de', 'fr', 'ar', 'ja'])(
  'a password can hold any plain sign in %s',
  (language) => {
    const plain = Array.from({ length: 95 }, (_, index) => String.fromCharCode(32 + index)).join(
      '',
    );
    expect(missing(plain, typeable(language, true))).toEqual([]);
  },
);

test.each([
  ['de', 'Jörg Weiß-Ärmel, Übersee, Öttingen'],
  ['fr', 'Zoé Lefèvre, Noël Château, François, Œuvre'],
  [
    'ar',
    'أحمد إبراهيم آمال مؤمن هانئ ليلى فاطمة ضياء ثابت غسان ظافر قيس شذى خضر صادق طارق وجدان جميل زكي',
  ],
])('names are whole in %s', (language, names) => {
  expect(missing(names, typeable(language, false))).toEqual([]);
});
