import { expect, test } from 'vitest';
import { withTelevision } from '../../../../test/television';
import { openWebPlayer } from '../../../../test/webPlayer';

withTelevision();

const open = () => openWebPlayer([['shaka/addShakaHandler', 'addShakaHandler']]);

test('a film plays', async () => {
  const { address, load, seePlaying, types, toldOf, page, player } = await open();
  page.on('console', (m) => console.log(m.text()));
  expect(await load(address('film', 'dash'))).toBeUndefined();
  await seePlaying();
  console.log(await types());
  console.log(JSON.stringify([await toldOf('LEVEL_CHANGE'), await toldOf('AUDIO_TRACK_CHANGE'), await toldOf('TEXT_TRACK_CHANGE'), await toldOf('DURATION_CHANGE')], null, 1));
  expect(await load(address('live', 'dash'))).toBeUndefined();
  await seePlaying();
  console.log((await types()).slice(-60));
  console.log(JSON.stringify([await toldOf('LEVEL_CHANGE'), await toldOf('AUDIO_TRACK_CHANGE'), await toldOf('TEXT_TRACK_CHANGE'), await toldOf('DURATION_CHANGE')], null, 1));
});
