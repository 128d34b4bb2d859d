import { expect, test, vi } from 'vitest';
import { VideoManager } from './VideoManager';

test('commands reach the player while it is on the screen', () => {
  const told = vi.fn();
  const setNativeProps = (props: object) => told(props);
  const seekTo = (seconds: number) => told(seconds);
  const command = () => {
    VideoManager.seekToBeginning();
    VideoManager.setControlsVisibility(false);
    VideoManager.setPaused(true);
  };
  command();
  VideoManager.setPlayerRef({
    ...{ setNativeProps, seekTo },
    seekToResume: told,
    replaceAdTagParameters: told,
  });
  command();
  VideoManager.clear();
  command();
  expect(told.mock.calls.flat()).toEqual([0, { controls: false }, { paused: true }]);
});
