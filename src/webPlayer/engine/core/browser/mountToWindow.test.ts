import { expect, test, vi } from 'vitest';
import type { Player } from '../Player';
import { mountToWindow } from './mountToWindow';

const lsr = {};
const playerWith = (config: object) =>
  ({
    getConfig: () => ({ plugins: [{ name: 'lsr' }], ...config }),
    getPluginByName: () => lsr,
  }) as unknown as Player;

test('the window holds what it was asked to, until the player ends', () => {
  vi.stubGlobal('window', {});
  const end = mountToWindow(playerWith({ mountPluginsToWindow: true }));
  expect(window).toEqual({ tavikPlugins: { lsr } });
  const next = playerWith({ mountToWindow: true, mountPluginsToWindow: true });
  const endNext = mountToWindow(next);
  end();
  expect(window).toEqual({ tavik: next, tavikPlugins: { lsr } });
  endNext();
  expect(window).toEqual({});
});
