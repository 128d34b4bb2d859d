import { renderToStaticMarkup } from 'react-dom/server';
import { expect, test } from 'vitest';
import type { Player } from '../../engine/core/Player';
import { InstantReplayButton } from './InstantReplayButton';

test.each([
  ['where pictures can be beside each other', 'hls', true, true],
  ['not on a set with one picture alone', 'tizen', true, false],
  ['not without the plugin', 'hls', false, false],
])('the button for a replay is there %s', (_, handlerId, hasPlugin, isThere) => {
  const player = {
    findPlugin: () => (hasPlugin ? {} : undefined),
    getHandler: () => ({ getId: () => handlerId }),
  } as unknown as Player;
  expect(renderToStaticMarkup(<InstantReplayButton player={player} />) !== '').toBe(isThere);
});
