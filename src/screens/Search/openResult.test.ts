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
  ['a refused title is explained', 403, 'page', ['ATV-003']],
  ['so is one that is gone', 404, 'page', ['ATV-003']],
  ['a service in trouble refuses nothing', 500, 'page', []],
  ['nor does a network that is gone', undefined, 'page', []],
  ['who has left the page is told nothing', 403, 'Search', []],
])('%s', async (_, status, scene, codes) => {
  vi.spyOn(ContentApi, 'getById').mockRejectedValue(
    status ? { response: { status } } : new Error(),
  );
  const pressed = openResult(film);
  // The page does not wait for the answer.
  expect(openCard).toHaveBeenCalledExactlyOnceWith(film, { iuLevelFour: 'Search' });
  vi.mocked(getActiveSceneId).mockReturnValue(scene);
  await pressed;
  expect(vi.mocked(showAlert).mock.calls.map(([{ errorCode }]) => errorCode)).toEqual(codes);
});
