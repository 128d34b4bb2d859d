/*
 * Checks what happens between the press on a live channel and the response with its data. The
 * request is held open by a promise, so that each case can change something in the meantime: press
 * again, open another screen, go to standby or switch the session. Only then does the response
 * arrive, and the calls of the mocked player are counted.
 */
import { expect, test, vi } from 'vitest';
import { showNotice } from '../../alerts/showNotice';
import { $tokens } from '../../foundation/tokens';
import { ContentApi } from '../../lib/store/content/api';
import type { ContentItem } from '../../lib/store/content/model';
import { ERROR_DESCRIPTION_LABELS } from '../../localisation/labelKeys';
import { getActiveSceneId } from '../../navigation/navigator';
import { appState } from '../../platform/appState';
import { PendingPress } from '../PendingPress';
import { navigateToLiveChannel } from './navigateToLiveChannel';
import { playVideoHandler } from './playEntry';

vi.mock('../../alerts/showNotice');
vi.mock('../../navigation/navigator');
vi.mock('../../platform/appState');
vi.mock('../../platform/connectivity');
vi.mock('./playEntry');

test.each([
  ['plays after the response', () => {}, 1],
  ['plays only once after a second press', () => void press(), 1],
  [
    'does not play if another screen was opened',
    () => vi.mocked(getActiveSceneId).mockReturnValue('other'),
    0,
  ],
  ['does not play in standby', () => vi.mocked(appState).mockReturnValueOnce('background'), 0],
  ['does not play in the session of another viewer', () => void $tokens.session++, 0],
])('a channel that was pressed %s', async (_, change, times) => {
  let answer = (_: ContentItem) => {};
  // The promise runs its callback at once, so `answer` is already the real resolver when the
  // channel is pressed.
  vi.spyOn(ContentApi, 'getById').mockReturnValue(
    new Promise((resolve) => {
      answer = resolve;
    }),
  );
  // The cases share this mock, so calls from the previous case would be counted too.
  vi.mocked(playVideoHandler).mockClear();
  // Don't await the press yet: it can't finish before `answer` is called.
  const done = press();
  expect(PendingPress.isPending()).toBe(true);
  change();
  answer({ id: 9, type: 'LIVE' });
  await done;
  expect(playVideoHandler).toHaveBeenCalledTimes(times);
  // The press must be released even if nothing was played, or later presses on this channel would
  // be ignored.
  expect(PendingPress.isPending()).toBe(false);
});

test("a channel that can't be requested without a network shows that the device is offline", async () => {
  vi.spyOn(ContentApi, 'getById').mockRejectedValue(new Error('No answer'));
  await press();
  expect(showNotice).toHaveBeenCalledWith(ERROR_DESCRIPTION_LABELS.OFFLINE);
});

const press = () => navigateToLiveChannel({ content: { id: 9, type: 'LIVE' } });
