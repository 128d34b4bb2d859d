/*
 * Checks the text that `cardLabelOf` joins from an item's title and marks, first by kind of item
 * in English, then by language. The cases share one translation service, so each sets its own
 * locale and waits for the update before it builds a label.
 */
import { expect, test } from 'vitest';
import { labels } from '../../demo/labels/labels';
import { $translation, translate } from '../localisation/service';
import { cardLabelOf } from './cardLabel';

const title = 'Tide';
const film = { type: 'VOD', title, duration: 5400 } as const;
/**
 * Leaves 5400 - 4650 = 750 seconds, or 12.5 minutes. The labels expect 12, so the half minute is
 * dropped.
 */
const begun = { ...film, watchProgress: 4650 };
const event = { type: 'LIVE_EVENT', title } as const;
/**
 * A date and time without an offset is read as local time, so the expected 5:10 PM is local too.
 */
const startDate = new Date('2027-11-13T17:10:00').getTime();
const locked = { accessLevel: 'DENIED' } as const;

// A progress of 5400 leaves 0 seconds and 5341 leaves 59, one short of the 60 from which the label
// mentions the time.
test.each([
  ['a film', film, 'Tide'],
  ['a film that was started', begun, 'Tide, 12 minutes remaining'],
  ['a film watched to its end', { ...film, watchProgress: 5400 }, 'Tide'],
  ['a film watched to its credits', { ...film, watchProgress: 5341 }, 'Tide'],
  // The label leaves out the remaining time, because the card of a locked film shows no progress
  // either.
  ['a film that needs a plan', { ...begun, ...locked }, 'Tide, Choose a plan to watch this video'],
  ['an event on air', { ...event, live: true }, 'Tide, Live'],
  ['an event to come', { ...event, startDate }, 'Tide, 5:10 PM 11/13/2027'],
  ['an event that is over', { ...event, startDate, hasEnded: true }, 'Tide'],
  ['a series, which is open to everybody', { ...locked, type: 'VOD_SERIES', title }, 'Tide'],
  ['a link', { ...locked, type: 'SECTION_LINK', title, sectionName: 'Films' }, 'Films'],
  ['an entry that is no content', { title }, 'Tide'],
  ['an entry without a title', {}, undefined],
])('the label of %s says what its card shows', async (_, item, label) => {
  await $translation.update({ selected_locale: 'en_US', translations: labels });
  expect(cardLabelOf(item, translate)).toBe(label);
});

test.each([
  ['de_DE', 'Tide, Noch 12 Minuten', 'Tide, Live'],
  ['fr-FR', 'Tide, Encore 12 minutes', 'Tide, Direct'],
  ['ar_AE', 'Tide, يتبقى 12 دقيقة', 'Tide, مباشر'],
  ['ja_JP', 'Tide, 残り12 分', 'Tide, ライブ'],
])('the whole label is translated to %s', async (selected_locale, film, onAir) => {
  await $translation.update({ selected_locale, translations: labels });
  const label = [begun, { ...event, live: true }].map((item) => cardLabelOf(item, translate));
  expect(label).toEqual([film, onAir]);
});
