import { beforeEach, expect, test, vi } from 'vitest';
import { environmentOf } from '../../config/environment';

beforeEach(() => vi.resetModules());

const noop = () => {};

test.each([
  ['androidtv', []],
  ['firetv', ['network']],
  ['webos', ['network', 'visibility', 'link']],
])('%s follows what its set reports, and lets go of it', async (PLATFORM, reported) => {
  vi.doMock('../../config/build', () => environmentOf({ PLATFORM }));
  const { usePlatformIntegrations } = await import('./platformIntegrations');
  const followed: unknown[] = [];
  const attach = (kind: string) => () => {
    followed.push(kind);
    return kind;
  };
  const detach = (handle: unknown) => void followed.splice(followed.indexOf(handle), 1);
  const integrations = usePlatformIntegrations({
    attachNetworkStatusEventListener: attach('network'),
    detachNetworkStatusEventListener: detach,
    attachVisibilityStatusEventListener: attach('visibility'),
    detachVisibilityStatusEventListener: detach,
    attachDeepLinkingListener: attach('link'),
    detachDeepLinkingListener: detach,
  });
  const endings = [
    integrations.setNetworkStatusEventListener(noop),
    integrations.setVisibilityStatusEventListener(noop),
    integrations.setDeepLinkEventListener(noop),
  ];
  expect(followed).toEqual(reported);
  expect(integrations.setNetworkStatusEventListener()).toBeUndefined();

  // Integrations that come later, and cannot do anything, do not keep the old ones from letting go.
  usePlatformIntegrations({});
  for (const end of endings) end?.();
  expect(followed).toEqual([]);
  expect(usePlatformIntegrations().setNetworkStatusEventListener(noop)).toBeTypeOf('function');
});
