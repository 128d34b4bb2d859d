import { beforeEach, expect, test, vi } from 'vitest';

beforeEach(() => vi.resetModules());

test.each([
  ['production', 'prod'],
  ['staging', 'prod'],
  ['qa', 'prod'],
  ['development', 'dev'],
])('a %s build subscribes to the channels of "%s"', async (env, word) => {
  vi.doMock('../../config/builtInRealmSettings', async (original) => {
    const { builtInRealmSettings } =
      await original<typeof import('../../config/builtInRealmSettings')>();
    return { builtInRealmSettings: { ...builtInRealmSettings, env } };
  });
  const { pubnubChannels } = await import('./pubnubChannels');
  expect(pubnubChannels.epg()).toBe(`ktx.corvane_${word}_epg_now_playing`);
  expect(Object.keys(pubnubChannels.liveWithHandlers())).toEqual([
    `ktx.corvane_${word}_events_live`,
    `ktx.corvane_${word}_events_not_live`,
  ]);
});
