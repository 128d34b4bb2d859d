import { expect, test } from 'vitest';
import { withTelevision } from '../../../../test/television';
import { openControls } from '../../../../test/webControls';

withTelevision();

test('the arrows search through the video while no control has the focus', async () => {
  const { load, address, seePlaying, position, press, focus } = await openControls([
    ['components/PlayPause', 'ConnectedPlayPause'],
    ['components/SeekBar', 'ConnectedSeekBar'],
    ['components/Time', 'ConnectedTime'],
    ['components/Volume', 'ConnectedVolume'],
    ['components/Fullscreen', 'ConnectedFullscreen'],
  ]);
  await load(address('film'));
  await seePlaying();
  expect(await focus()).toBe('PLAYER_TIMELINE');
  await press('ArrowRight', 'ArrowRight');
  await expect.poll(position).toBeGreaterThan(20);
  await press('ArrowLeft');
});
