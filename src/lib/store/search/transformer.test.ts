import { expect, test } from 'vitest';
import { type SearchHit, SearchTransformer } from './transformer';

const hit = (fields: Partial<SearchHit>): SearchHit => ({ id: 1, type: 'VOD_VIDEO', ...fields });
const textsIn = (...locales: string[]) =>
  Object.fromEntries(locales.map((locale) => [locale, { title: locale }]));
const answerOf = (...hits: SearchHit[]) => ({ hits, page: 0, nbPages: 3 });

test.each([
  ['in its locale', 'en-US', { localisations: textsIn('fr_FR', 'en_GB', 'en_US') }, 'en_US'],
  ['in its language', 'en-US', { localisations: textsIn('fr_FR', 'en_GB') }, 'en_GB'],
  ['in English for want of its own', 'ja-JP', { localisations: textsIn('fr', 'en_US') }, 'en_US'],
  ['as it is', 'en-US', { localisations: textsIn('fr_FR'), title: 'own', name: 'name' }, 'own'],
  ['by its name', 'en-US', { name: 'name' }, 'name'],
])('a viewer reads a title %s', (_, locale, fields, title) => {
  const data = SearchTransformer.normalizeData(answerOf(hit(fields)), locale);
  expect(data['VOD_VIDEO.1']?.title).toBe(title);
});

test('a title in two answers stands in both lists, as the later one has it', () => {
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
