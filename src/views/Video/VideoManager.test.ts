/*
 * Runs the same three commands before a player is registered, while it is, and after `clear`, with
 * one mock recording what arrives.
 */
import { expect, test, vi } from 'vitest';
import { VideoManager } from './VideoManager';

test('commands reach the player while it is on the screen', () => {
  const calls = vi.fn();
  const setNativeProps = (props: object) => calls(props);
  const seekTo = (seconds: number) => calls(seconds);
  const command = () => {
    VideoManager.seekToBeginning();
    VideoManager.setControlsVisibility(false);
    VideoManager.setPaused(true);
  };
  command();
  VideoManager.setPlayerRef({
    ...{ setNativeProps, seekTo },
    seekToResume: calls,
    replaceAdTagParameters: calls,
  });
  command();
  VideoManager.clear();
  command();
  // Only the middle run leaves a trace, so three values remain from nine commands; seeking to the
  // beginning arrives as 0.
  expect(calls.mock.calls.flat()).toEqual([0, { controls: false }, { paused: true }]);
});
