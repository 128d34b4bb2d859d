import { expect, test } from 'vitest';
import { type SearchHit, SearchTransformer } from './transformer';

const hit = (fields: Partial<SearchHit>): SearchHit => ({ id: 1, type: 'VOD_VIDEO', ...fields });
const textsIn = (...locales: string[]) =>
  Object.fromEntries(locales.map((locale) => [locale, { title: locale }]));
const answerOf = (...hits: SearchHit[]) => ({ hits, page: 0, nbPages: 3 });

test.each([
  ['in their locale', 'en-US', { localisations: textsIn('fr_FR', 'en_GB', 'en_US') }, 'en_US'],
  ['in their language', 'en-US', { localisations: textsIn('fr_FR', 'en_GB') }, 'en_GB'],
  [
    'in English if their language is missing',
    'ja-JP',
    { localisations: textsIn('fr', 'en_US') },
    'en_US',
  ],
  [
    'from the item if there are no matching translations',
    'en-US',
    { localisations: textsIn('fr_FR'), title: 'own', name: 'name' },
    'own',
  ],
  ['from its name', 'en-US', { name: 'name' }, 'name'],
])('viewers get the text of a title %s', (_, locale, fields, title) => {
  const data = SearchTransformer.normalizeData(answerOf(hit(fields)), locale);
  expect(data['VOD_VIDEO.1']?.title).toBe(title);
});

test('a title in two responses is in both lists, with the data of the later response', () => {
  const { data, results } = SearchTransformer.normalizeResponses(
    [answerOf(hit({ title: 'first' })), { ...answerOf(hit({ title: 'second' })), page: 2 }],
    ['VOD', 'series'],
    'query',
  );
  expect(data).toMatchObject({ 'VOD_VIDEO.1': { title: 'second', favourite: false } });
  expect(results).toMatchObject([
    { label: 'VOD', data: { ids: ['VOD_VIDEO.1'], paging: { page: 0, moreDataAvailable: true } } },
    { label: 'series', data: { ids: ['VOD_VIDEO.1'], paging: { moreDataAvailable: false } } },
  ]);
});
