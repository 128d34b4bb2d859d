import { expect, test, vi } from 'vitest';
import { builtInRealmSettings } from '../../../config/builtInRealmSettings';
import { createClientStore } from '../../../test/clientStore';
import { $realm } from '../../foundation/realm/service';
import { getState } from './core/holder';
import { dispatchInitialisationActions } from './initialisation';
import { serviceForTest } from './testing';

async function begin(session: { isGuest: boolean; hasLive?: boolean }) {
  const { hasLive = true } = session;
  await $realm.processRawData({ ...structuredClone(builtInRealmSettings), hasLive });
  const { demo } = await serviceForTest();
  createClientStore();
  const start = () => dispatchInitialisationActions(session);
  await start();
  const settled = () =>
    vi.waitFor(() => {
      const { account, content, liveEvent, menu, profile } = getState();
      const slices = [content?.sections.home, account.userPreferences, menu, liveEvent];
      expect(slices.some((slice) => slice?.isFetching)).toBe(false);
      expect(profile.fetching).toBe(false);
    });
  await settled();
  const times = (path: string) => demo.world.log.requestsTo(path).length;
  return { start, settled, times };
}

test('the start of a session requests Home once, and a sign-in requests it again', async () => {
  const { start, settled, times } = await begin({ isGuest: false });
  expect(times('/api/v4/content/home')).toBe(1);
  expect(times('/api/v2/user/profile')).toBe(1);
  expect(times('/api/v2/event/live')).toBe(1);
  expect(getState().content?.sections.home?.bucketIds).not.toHaveLength(0);

  await start();
  expect(getState().content?.sections.home?.bucketIds).toHaveLength(0);
  await settled();
  expect(times('/api/v4/content/home')).toBe(2);
});

test('no profile is requested for guests, and no live events if the service has none', async () => {
  const { times } = await begin({ isGuest: true, hasLive: false });
  expect(times('/api/v2/user/profile')).toBe(0);
  expect(times('/api/v2/event/live')).toBe(0);
  expect(getState().liveEvent).toBeUndefined();
});
