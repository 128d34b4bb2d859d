/*
 * Checks that slugs keep underscores, join words with one hyphen and are never empty.
 */
import { expect, test } from 'vitest';
import { slugify } from './slugify';

test.each([
  ['The Night  Desk - Live!', 'the-night-desk-live'],
  ['Plot_12', 'plot_12'],
  ['', undefined],
  ['?!…', undefined],
])('"%s" becomes %s', (text, slug) => expect(slugify(text)).toBe(slug));
