/*
 * Checks which message wins when a request fails: being offline, the service's own reason, a
 * rejection or a general error. Connectivity and labels are replaced, so each row controls both.
 */
import { expect, test, vi } from 'vitest';
import { $translation } from '../localisation/service';
import { isConnected } from '../platform/connectivity';
import { getErrorLabel } from './getErrorLabel';

vi.mock('../platform/connectivity', () => ({ isConnected: vi.fn(() => true) }));

const failure = (status?: number, ...messages: string[]) => ({ status, messages });

test.each([
  ['a reason with a label', failure(403, 'wrongPin'), true, 'wrongPin'],
  ['a reason without a label', failure(403, 'Nope, not today'), true, 'refused'],
  ['an error of the service', failure(503), true, 'sorrySomethingWentWrong'],
  ['a missing response', failure(), true, 'sorrySomethingWentWrong'],
  ['a missing network', failure(), false, 'unfortunatelyYouAreOffline'],
])('the message for %s', (_, failed, isOnline, text) => {
  // Only `wrongPin` has a label here, so the other reason falls back to `refused`, the text passed
  // for rejections.
  vi.spyOn($translation, 'labels', 'get').mockReturnValue({ wrongPin: 'Wrong PIN' });
  vi.mocked(isConnected).mockReturnValue(isOnline);
  expect(getErrorLabel(failed, 'refused')).toBe(text);
});
