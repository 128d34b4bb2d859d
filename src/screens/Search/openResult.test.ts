/*
 * Checks when a failed lookup of a title leads to an alert after the title's page has opened. The
 * alert, the navigator and the card press are mocks, and `ContentApi.getById` always rejects, so
 * the status and the active scene decide the outcome.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { showAlert } from '../../alerts/showAlert';
import { ContentApi } from '../../lib/store/content/api';
import type { ContentItem } from '../../lib/store/content/model';
import { getActiveSceneId } from '../../navigation/navigator';
import { openCard } from '../../views/ContentRow/cardPress';
import { openResult } from './openResult';

vi.mock('../../alerts/showAlert');
vi.mock('../../navigation/navigator');
vi.mock('../../views/ContentRow/cardPress');

const film: ContentItem = { id: 7, type: 'VOD_VIDEO' };

beforeEach(() => {
  vi.clearAllMocks();
  vi.mocked(getActiveSceneId).mockReturnValue('page');
});

test.each([
  ['a title that the viewer may not watch shows a message', 403, 'page', ['ATV-003']],
  ['a title that no longer exists shows a message', 404, 'page', ['ATV-003']],
  ['an error of the service shows no message', 500, 'page', []],
  ['a lost connection shows no message', undefined, 'page', []],
  ['a viewer who has left the page sees no message', 403, 'Search', []],
])('%s', async (_, status, scene, codes) => {
  // Without a status, the rejection is a plain Error with no response, so neither 403 nor 404 is
  // found.
  vi.spyOn(ContentApi, 'getById').mockRejectedValue(
    status ? { response: { status } } : new Error(),
  );
  const pressed = openResult(film);
  // Expect the title's page to open before the service has responded.
  expect(openCard).toHaveBeenCalledExactlyOnceWith(film, { iuLevelFour: 'Search' });
  // Change the scene only now: `openResult` has already read 'page' before its first await and
  // compares again after the lookup.
  vi.mocked(getActiveSceneId).mockReturnValue(scene);
  await pressed;
  expect(vi.mocked(showAlert).mock.calls.map(([{ errorCode }]) => errorCode)).toEqual(codes);
});
