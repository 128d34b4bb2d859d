/*
 * Runs `mountToWindow` for two overlapping players against an empty object as the window.
 */
import { expect, test, vi } from 'vitest';
import type { Player } from '../Player';
import { mountToWindow } from './mountToWindow';

const lsr = {};
const mockPlayer = (config: object) =>
  ({
    getConfig: () => ({ plugins: [{ name: 'lsr' }], ...config }),
    getPluginByName: () => lsr,
  }) as unknown as Player;

test('the window contains the player and its plugins until the player is destroyed', () => {
  vi.stubGlobal('window', {});
  const dispose = mountToWindow(mockPlayer({ mountPluginsToWindow: true }));
  expect(window).toEqual({ tavikPlugins: { lsr } });
  const next = mockPlayer({ mountToWindow: true, mountPluginsToWindow: true });
  const disposeNext = mountToWindow(next);
  // Both `tavikPlugins` objects have equal content but are not identical, so this cleanup leaves
  // the one of the second player in place.
  dispose();
  expect(window).toEqual({ tavik: next, tavikPlugins: { lsr } });
  disposeNext();
  expect(window).toEqual({});
});
