/*
 * Checks the alert for a rejected heartbeat. `showAlert` is mocked, so the test inspects its
 * arguments.
 */
import { expect, test, vi } from 'vitest';
import { showAlert } from '../../../alerts/showAlert';
import { BEACON_ERRORS } from './playbackAlerts';
import { showPlaybackError } from './showPlaybackError';

vi.mock('../../../alerts/showAlert');

test('a rejection is explained, and the button calls the given function', () => {
  // Any message will do, so this takes the first. The check below also narrows its type, which
  // allows undefined.
  const [rejection] = Object.values(BEACON_ERRORS);
  if (!rejection) throw new Error('BEACON_ERRORS is empty');
  const leave = vi.fn();
  showPlaybackError(rejection, leave);
  showPlaybackError(rejection);

  // The cast states that there were two calls with one argument each.
  const [[first], [second]] = vi.mocked(showAlert).mock.calls as [[never], [never]];
  const texts = { title: rejection.title, subtitle: rejection.message, errorCode: rejection.code };
  expect(first).toMatchObject({ ...texts, buttons: [{ text: 'ok', onPress: leave }] });
  // Expect the button to close the alert even if `showPlaybackError` gets no function to call.
  expect(second).toMatchObject({ ...texts, buttons: [{ text: 'ok', dismissAlert: true }] });
});
