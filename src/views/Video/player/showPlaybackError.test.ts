import { expect, test, vi } from 'vitest';
import { showAlert } from '../../../alerts/showAlert';
import { BEACON_ERRORS } from './playbackAlerts';
import { showPlaybackError } from './showPlaybackError';

vi.mock('../../../alerts/showAlert');

test('a refusal is explained, and whoever asked for it says where its button leads', () => {
  const [refusal] = Object.values(BEACON_ERRORS);
  if (!refusal) throw new Error('Nothing is ever refused');
  const leave = vi.fn();
  showPlaybackError(refusal, leave);
  showPlaybackError(refusal);

  const [[first], [second]] = vi.mocked(showAlert).mock.calls as [[never], [never]];
  const texts = { title: refusal.title, subtitle: refusal.message, errorCode: refusal.code };
  expect(first).toMatchObject({ ...texts, buttons: [{ text: 'ok', onPress: leave }] });
  // Otherwise the client's own alert would stay for good.
  expect(second).toMatchObject({ ...texts, buttons: [{ text: 'ok', dismissAlert: true }] });
});
