import { expect, test } from 'vitest';
import { withTelevision } from '../../../../test/television';
import { openWebPlayer } from '../../../../test/webPlayer';

withTelevision();

test('a film in one file plays, and tells so in order', async () => {
  const { demo, load, seePlaying, types } = await openWebPlayer();
  expect(await load(`${demo.address}/media/clips/city.mp4`)).toBeUndefined();
  await seePlaying();
  const steps = [
    'HANDLER_CREATED',
    'HANDLER_ELEMENT_CREATED',
    'LOAD_START',
    'LOADED_DATA',
    'READY',
  ];
  expect((await types()).filter((type) => steps.includes(type))).toEqual(steps);
});

test('a source that is not there is told of once, and the next one plays', async () => {
  const { demo, load, seePlaying, toldOf } = await openWebPlayer();
  const message = await load(`${demo.address}/media/clips/none.mp4`);
  expect(await toldOf('ERROR')).toEqual([{ type: 'TOTAL_FAILURE', message }]);
  expect(await load(`${demo.address}/media/clips/city.mp4`)).toBeUndefined();
  await seePlaying();
  expect(await toldOf('ERROR')).toHaveLength(1);
});
