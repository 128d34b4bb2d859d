import { beforeEach, expect, test, vi } from 'vitest';
import { showAlert } from '../../alerts/showAlert';
import { ContentApi } from '../../lib/store/content/api';
import type { ContentItem } from '../../lib/store/content/model';
import { getActiveSceneName } from '../../navigation/navigator';
import { playVideoHandler } from '../../views/Video/playEntry';
import { openResult } from './openResult';

vi.mock('../../alerts/showAlert');
vi.mock('../../navigation/navigator');
vi.mock('../../platform/connectivity', () => ({ isConnected: () => true }));
vi.mock('../../views/Video/playEntry');

const film: ContentItem = { id: 7, type: 'VOD_VIDEO' };

beforeEach(() => {
  vi.clearAllMocks();
  vi.mocked(getActiveSceneName).mockReturnValue('Search');
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});

const answer = (fields: Partial<ContentItem>) =>
  vi.spyOn(ContentApi, 'getById').mockResolvedValue({ ...film, ...fields });

test('whether a film may be watched is what the platform says, not the index', async () => {
  answer({ type: 'VOD', accessLevel: 'DENIED' });
  await openResult({ ...film, accessLevel: 'GRANTED' });
  expect(playVideoHandler).toHaveBeenCalledExactlyOnceWith({
    adConfig: { iuLevelFour: 'Search' },
    content: { id: 7, type: 'VOD', subEvents: [], state: 'locked' },
    isLoggedIn: expect.any(Boolean),
  });
});

test('a film that cannot be looked up is refused', async () => {
  vi.spyOn(ContentApi, 'getById').mockRejectedValue(new Error('Forbidden'));
  await openResult(film);
  expect(showAlert).toHaveBeenCalledExactlyOnceWith(
    expect.objectContaining({ errorCode: 'ATV-003' }),
  );
});

test('only the last press counts, and none once the viewer has left', async () => {
  answer({});
  const other = { ...film, id: 8 };
  await Promise.all([openResult(film), openResult(other)]);
  expect(playVideoHandler).toHaveBeenCalledOnce();
  vi.mocked(getActiveSceneName).mockReturnValue('Home');
  await openResult(film);
  expect(playVideoHandler).toHaveBeenCalledOnce();
  expect(showAlert).not.toHaveBeenCalled();
});
