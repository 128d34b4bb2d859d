import { expect, test } from 'vitest';
import { withTelevision } from '../../../../../../test/television';
import { openWebPlayer } from '../../../../../../test/webPlayer';

withTelevision();

test('a film in one file shows no other picture before the one where it begins', async () => {
  const { demo, load, position, types } = await openWebPlayer();
  const request = { startFrom: 5, autoplay: 'NO' };
  expect(await load(`${demo.address}/media/clips/city.mp4`, request)).toBeUndefined();
  await expect.poll(types).toContain('READY');
  expect(await position()).toBe(5);
  const order = (await types()).filter((type) => type === 'SEEKED' || type === 'LOADED_DATA');
  expect(order).toEqual(['SEEKED', 'LOADED_DATA']);
});
