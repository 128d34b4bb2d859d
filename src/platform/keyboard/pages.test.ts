import { expect, test } from 'vitest';
import { keysFor } from './keys';
import { capitalOf, lettersFor, signs } from './pages';

/** All that can be typed in a language, on whichever page. */
function typeable(language: string, isForLatin: boolean) {
  const letters = lettersFor(language, isForLatin).flatMap((page) =>
    [...page.faces].flatMap((face) => [face, capitalOf(face, page)]),
  );
  const fixed = keysFor({ type: 'text', inputMode: '' }).flatMap(({ face }) => face ?? []);
  return new Set([...letters, ...signs.faces, ...fixed]);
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
