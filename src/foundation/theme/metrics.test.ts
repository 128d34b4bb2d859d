import { beforeEach, expect, test, vi } from 'vitest';
import { environmentOf } from '../../../config/environment';

beforeEach(() => vi.resetModules());

/** Imports the metrics in a client that was started in a window of this size. */
async function importInWindow(width: number, height = 1080, PLATFORM = 'androidtv') {
  vi.doMock('../../../config/build', () => environmentOf({ PLATFORM }));
  const size = { width, height, scale: 1, fontScale: 1 };
  const { Dimensions } = await import('react-native');
  vi.spyOn(Dimensions, 'get').mockReturnValue(size);
  return { ...(await import('./metrics')), ...(await import('./cards')) };
}

test.each([
  [960, 17.5, 262.5, 175],
  [1440, 17.5, 262.5, 175],
  [1441, 25, 375, 250],
  [1920, 25, 375, 250],
])('in a window with a width of %i, one em is %d', async (width, unit, card, sectionCard) => {
  const { em, Styles } = await importInWindow(width);
  expect(em(1)).toBe(unit);
  expect(Styles.CARD_WIDTH).toBe(card);
  expect(Styles.SECTION_CARD_WIDTH).toBe(sectionCard);
});

test('in a browser, one em has another size', async () => {
  const { em, ANDROID_EM_MULTIPLIER, getWindowSize } = await importInWindow(1920, 1080, 'tizen');
  expect([em(1), ANDROID_EM_MULTIPLIER, getWindowSize()]).toEqual([23, 1, 10]);
});

test.each([
  [960, 540, [3, 2, 2, 6, 8, 3]],
  [1920, 1080, [4, 3, 4, 8, 12, 4]],
])('numbers of cards in a window of %i by %i', async (width, height, counts) => {
  const metrics = await importInWindow(width, height);
  expect([
    metrics.CARDS_PER_ROW,
    metrics.ACCOUNT_PAGE_CARDS_PER_ROW,
    metrics.PARTITIONS_PAGE_CARDS_PER_ROW,
    metrics.SECTION_CARDS_PER_ROW,
    metrics.ACCOUNT_CARDS_PER_PAGE,
    metrics.Styles.BUCKETS_PER_PAGE,
  ]).toEqual(counts);
});

test('cards of the guest schedule are wider in windows from 1920 on', async () => {
  expect((await importInWindow(1919)).Styles.GUEST_SCHEDULE_CARD_WIDTH).toBe(35 * 25);
  vi.resetModules();
  expect((await importInWindow(1920)).Styles.GUEST_SCHEDULE_CARD_WIDTH).toBe(40 * 25);
});

test.each([
  ['a video', {}, { width: 375, height: 210 }],
  ['a playlist', { isPlaylist: true }, { width: 375, height: 412 }],
  ['a playlist of videos', { isPlaylist: true, isVODPlaylist: true }, { width: 375, height: 317 }],
  ['a programme', { isEPG: true }, { width: 625, height: 210 }],
  ['a poster', { isPoster: true, isPlaylist: true }, { width: 250, height: 350 }],
  ['a section', { isSection: true, isPoster: true }, { width: 250, height: 250 }],
])('card size of %s', async (_, kind, size) => {
  expect((await importInWindow(1920)).getCardDimensions(kind)).toEqual(size);
});

test('the setting of the tenant enlarges card titles', async () => {
  const { getRealmFontScale, getRealmFontSize } = await importInWindow(1920);
  const scale = getRealmFontScale({ customizations: { fonts: { cardTitle: { scale: 1.5 } } } });
  expect(getRealmFontSize(10, scale)).toBe(15);
  expect(getRealmFontSize(10, getRealmFontScale({ customizations: {} }))).toBe(10);
  expect(getRealmFontSize(10, 0)).toBe(10);
});
