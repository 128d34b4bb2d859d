import { expect, test } from 'vitest';
import { withTelevision } from '../../../../test/television';
import { openWebPlayer } from '../../../../test/webPlayer';

withTelevision();

const open = () => openWebPlayer([['dash/addDashHandlerAsync', 'addDashHandlerAsync']]);

test('a film plays', async () => {
  const { address, load, seePlaying, types, player, toldOf } = await open();
  const t = Date.now();
  expect(await load(address('film', 'dash'))).toBeUndefined();
  console.log('load', Date.now() - t);
  await seePlaying();
  console.log(await types(), JSON.stringify(await toldOf('LEVEL_CHANGE')), JSON.stringify(await toldOf('AUDIO_TRACK_CHANGE')), JSON.stringify(await toldOf('DURATION_CHANGE')));
  await player.evaluate((p) => p.seekTo(300));
  console.log(await player.evaluate((p) => [p.getCurrentTime(), p.getSourceUrl(), p.getTextTracks(), p.getDuration()]));
});

test('live plays', async () => {
  const { address, load, seePlaying, types, player, toldOf } = await open();
  expect(await load(address('live', 'dash'))).toBeUndefined();
  await seePlaying();
  console.log(await types(), JSON.stringify(await toldOf('DURATION_CHANGE')), JSON.stringify(await toldOf('TEXT_TRACK_CHANGE')));
  console.log(await player.evaluate((p) => [p.getCurrentTime(), p.getSeekableRange(), p.getIsLive(), p.getStartDate(), p.getTextTracks(), p.getDuration()]));
});
