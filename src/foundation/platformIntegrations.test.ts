import { beforeEach, expect, test, vi } from 'vitest';
import { environmentOf } from '../../config/environment';

beforeEach(() => vi.resetModules());

const noop = () => {};

test.each([
  ['androidtv', []],
  ['firetv', ['network']],
  ['webos', ['network', 'visibility', 'link']],
])(
  'on %s, listeners are attached for the events that the device reports, and detached again',
  async (PLATFORM, reported) => {
    vi.doMock('../../config/build', () => environmentOf({ PLATFORM }));
    const { usePlatformIntegrations } = await import('./platformIntegrations');
    const attached: unknown[] = [];
    const attach = (kind: string) => () => {
      attached.push(kind);
      return kind;
    };
    const detach = (handle: unknown) => void attached.splice(attached.indexOf(handle), 1);
    const integrations = usePlatformIntegrations({
      attachNetworkStatusEventListener: attach('network'),
      detachNetworkStatusEventListener: detach,
      attachVisibilityStatusEventListener: attach('visibility'),
      detachVisibilityStatusEventListener: detach,
      attachDeepLinkingListener: attach('link'),
      detachDeepLinkingListener: detach,
    });
    const unsubscribers = [
      integrations.setNetworkStatusEventListener(noop),
      integrations.setVisibilityStatusEventListener(noop),
      integrations.setDeepLinkEventListener(noop),
    ];
    expect(attached).toEqual(reported);
    expect(integrations.setNetworkStatusEventListener()).toBeUndefined();

    // Replace the integrations before the listeners are removed. Each listener must be removed from the
    // integrations that it was added to.
    usePlatformIntegrations({});
    for (const unsubscribe of unsubscribers) unsubscribe?.();
    expect(attached).toEqual([]);
    expect(usePlatformIntegrations().setNetworkStatusEventListener(noop)).toBeTypeOf('function');
  },
);
