import { expect, test } from 'vitest';
import { formAfter } from './kana';
import { keysFor } from './keys';
import { capitalOf, lettersFor, type Page, signs } from './pages';

const keys = keysFor({ type: 'text', inputMode: '' });
const fixed = keys.flatMap(({ face }) => face ?? []);
const facesOn = (page: Page) => [...page.faces].slice(0, keys.length - fixed.length);

/** All that can be typed in a language, on whichever page. */
function typeable(language: string) {
  const letters = lettersFor(language).flatMap((page) =>
    facesOn(page).flatMap((face) => [face, capitalOf(face, page)]),
  );
  const forms = letters.flatMap((letter) => [formAfter(letter), formAfter(formAfter(letter))]);
  return new Set([...letters, ...forms, ...facesOn(signs), ...fixed]);
}

const missing = (text: string, keys: Set<string>) => [...text].filter((one) => !keys.has(one));

test.each(['en', 'de', 'fr', 'ar', 'ja'])(
  'a password can hold any plain sign in %s',
  (language) => {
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
])('names are whole in %s', (language, names) => {
  expect(missing(names, typeable(language))).toEqual([]);
});
