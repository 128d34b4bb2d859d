/*
 * Checks the texts, theme, buttons, favourite state and related videos that the controls receive.
 * `displayOf` builds them from a minimal film, and a test passes only the fields it changes.
 * Login, realm and translations are shared services that the tests set directly, so a case should
 * set the values it relies on.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import labels from '../../../../config/labels';
import { $realm } from '../../../foundation/realm/service';
import type { ContentItem } from '../../../lib/store/content/model';
import { $translation } from '../../../localisation/service';
import { $authentication } from '../../../session/authentication';
import { getPlayerDisplay, getPlayerTheme } from './playerDisplay';

type Shown = Parameters<typeof getPlayerDisplay>[0];
/**
 * The merge is shallow: a given `data` replaces the default one entirely and has to bring its own
 * type.
 */
const displayOf = (changes: Partial<Shown> = {}) =>
  getPlayerDisplay({
    data: { type: 'VOD' },
    upNext: [],
    hasAnnotations: false,
    hasEPG: false,
    hasSubEvents: false,
    ...changes,
  });

beforeEach(() => {
  vi.spyOn($authentication, 'isLoggedIn', 'get').mockReturnValue(true);
});

test('the controls use the language of the client, also after it has changed', async () => {
  await $translation.update(labels);
  const { translations } = displayOf();
  expect(translations).toMatchObject({ captions: 'Subtitle', player_stats_button: 'Fight card' });
  expect(Object.values(translations).filter((text) => text.startsWith('__##'))).toEqual([]);
  // `toBe` compares identity, so this fails if the texts are built again for unchanged labels.
  expect(displayOf().translations).toBe(translations);

  await $translation.update({
    default_locale: 'de_DE',
    selected_locale: 'de_DE',
    translations: { de_DE: { subtitle: 'Untertitel' } },
  });
  expect(displayOf().translations.captions).toBe('Untertitel');
});

test('the controls use the theme of the tenant', () => {
  const held = getPlayerTheme();
  expect(getPlayerTheme()).toBe(held);
  const { theme } = $realm.data;
  // Assign new objects instead of editing the old ones. The theme is memoized by their identity,
  // so an edit in place would return the held theme.
  theme.colors = { ...theme.colors, primary: '#123456' };
  theme.fonts = { ...theme.fonts, primaryName: 'Own' };
  expect(displayOf()).toMatchObject({
    theme: { colors: { primary: '#123456' }, fonts: { primary: 'Own' } },
    colorProgressBar: '#123456',
    labelFontName: 'Own',
  });
});

const viewer = true;
const guest = false;
test.each([
  ['a film', viewer, 'VOD', undefined, ['favourite']],
  ['a film of a tenant with watchlists', viewer, 'VOD_VIDEO', true, ['watchlist']],
  ['a film that a guest watches', guest, 'VOD', false, []],
  ['a live event', viewer, 'LIVE', false, []],
] as const)('the buttons to save %s', (_, isLoggedIn, type, watchlistsEnabled, expected) => {
  vi.spyOn($authentication, 'isLoggedIn', 'get').mockReturnValue(isLoggedIn);
  $realm.dataRaw.watchlistsEnabled = watchlistsEnabled;
  const { buttons = {} } = displayOf({ data: { type } });
  // Keeps the names of the buttons that are true. The other buttons are off by default, so only
  // those for saving can appear.
  expect(Object.entries(buttons).flatMap(([name, isThere]) => (isThere ? name : []))).toEqual(
    expected,
  );
});

// For live content `favourite` is ignored and `favouriteChannel` decides.
test.each([
  ['a film', { type: 'VOD', favourite: true }, true],
  ['a channel whose event is a favourite', { type: 'LIVE', favourite: true }, false],
  ['a favourite channel', { type: 'LIVE', favouriteChannel: true }, true],
] as const)('the favourite button of %s', (_, data, isFavourite) => {
  expect(displayOf({ data }).isFavourite).toBe(isFavourite);
});

test('the fight card has a button only if there is no guide', () => {
  expect(displayOf({ hasSubEvents: true }).hasStats).toBe(true);
  expect(displayOf({ hasSubEvents: true, hasEPG: true }).hasStats).toBe(false);
});

/**
 * With video 2 playing, the items are 1 and 3, but `headIndex` is 1, its position in the full
 * list.
 */
const upNext: ContentItem[] = [1, 2, 3].map((id) => ({ id, type: 'VOD' }));
test.each([
  [
    'the other videos of the list if it contains the current one',
    2,
    upNext,
    { ids: [1, 3], headIndex: 1 },
  ],
  [
    'all videos of the list if it does not contain the current one',
    9,
    upNext,
    { ids: [1, 2, 3], headIndex: -1 },
  ],
  ['left out if the list is empty', 2, [], undefined],
])('the related videos are %s', (_, id, list, expected) => {
  const { relatedVideos } = displayOf({ data: { id, type: 'VOD' }, upNext: list });
  const { items, headIndex } = relatedVideos ?? {};
  // For an empty list `items` is undefined, and `&&` passes that on as the expected result.
  expect(items && { ids: items.map((item) => item.id), headIndex }).toEqual(expected);
});
