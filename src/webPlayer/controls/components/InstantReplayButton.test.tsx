/*
 * Checks when the replay button is rendered, by comparing its static markup with an empty string.
 */
import { renderToStaticMarkup } from 'react-dom/server';
import { expect, test } from 'vitest';
import type { Player } from '../../engine/core/Player';
import { InstantReplayButton } from './InstantReplayButton';

test.each([
  ['is displayed if two videos can be played at once', 'hls', true, true],
  ['is hidden on a device that plays one video at a time', 'tizen', true, false],
  ['is hidden without the plugin', 'hls', false, false],
])('the replay button %s', (_, handlerId, hasPlugin, isDisplayed) => {
  // The stub has just the two methods that the button calls while rendering. Rendering to a string
  // runs no effects, so nothing else is needed.
  const player = {
    findPlugin: () => (hasPlugin ? {} : undefined),
    getHandler: () => ({ getId: () => handlerId }),
  } as unknown as Player;
  expect(renderToStaticMarkup(<InstantReplayButton player={player} />) !== '').toBe(isDisplayed);
});
