/*
 * Checks which buttons `getRenderedButtons` keeps, by placing a button with a varying link before
 * one that has to remain in each case.
 */
import { expect, test } from 'vitest';
import type { CtaLink } from '../../lib/store/content/model';
import { EContentType } from '../../lib/store/content/vocabulary';
import { getRenderedButtons } from './layout';

const event = { id: 1, type: EContentType.VOD };

test.each<[string, CtaLink | undefined, number]>([
  ['a title', { event }, 1],
  ['a section', { type: 'SectionNameLink', name: 'film' }, 1],
  ['an external URL', { type: 'ExternalLink', url: 'https://ktx.test' }, 0],
  ['a title and an external URL', { event, url: 'https://ktx.test' }, 0],
  ['nothing', undefined, 0],
])('a hero has only buttons for titles and sections: one for %s', (_, link, shown) => {
  // The undefined entry in the middle must disappear too, so the expected length is 2 for a title
  // and 1 for an external URL.
  const last = { ctaText: 'Last', link: { event } };
  const buttons = getRenderedButtons([{ ctaText: 'First', link }, undefined, last]);
  expect(buttons).toHaveLength(shown + 1);
  expect(buttons.at(-1)).toBe(last);
});
