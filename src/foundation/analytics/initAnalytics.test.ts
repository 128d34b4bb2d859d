import { beforeEach, expect, test, vi } from 'vitest';
import { environmentOf } from '../../../config/environment';

beforeEach(() => vi.resetModules());

/** Starts the analytics of a build for this platform, in a page with a tag manager. */
async function startAnalytics(
  PLATFORM: string,
  ...entries: [provider: string, deviceType: string][]
) {
  vi.doMock('../../../config/build', () => environmentOf({ PLATFORM }));
  const [dataLayer, gtag] = [[] as object[], vi.fn()];
  vi.stubGlobal('dataLayer', dataLayer);
  vi.stubGlobal('gtag', gtag);
  const { initAnalytics } = await import('./initAnalytics');
  const analytics = await initAnalytics(
    entries.map(([provider, deviceType], id) => ({
      id,
      provider,
      deviceType,
      settings: id === 0 ? { gtmId: 'GTM-1' } : undefined,
    })),
  );
  return { analytics, dataLayer, gtag };
}

test("events are sent to the page's tag manager once for each entry of the website", async () => {
  const website: [string, string] = ['GOOGLE', 'WEB'];
  const others: [string, string][] = [
    ['MIXPANEL', 'WEB'],
    ['GOOGLE', 'ANDROID_TV'],
  ];
  const { analytics, dataLayer, gtag } = await startAnalytics('tizen', website, ...others, website);
  expect(gtag.mock.calls).toEqual([['config', 'GTM-1']]);
  analytics.track('search.open');
  expect(dataLayer).toStrictEqual([
    { event: 'velmora_search.open' },
    { event: 'velmora_search.open' },
  ]);
});

test.each([
  [
    'licences.select',
    { licenceSku: 'gold', subscriptionType: 'yearly' },
    { add: { products: [{ id: 'gold', category: 'yearly' }] } },
  ],
  [
    'payment.success',
    { orderID: 7, name: 'Gold', sku: 'gold', price: 9, currency: 'EUR' },
    { checkout: { currency: 'EUR', products: [{ id: 7, name: 'Gold', sku: 'gold', price: 9 }] } },
  ],
] as const)('"%s" contains the data for shop reports', async (event, data, ecommerce) => {
  const { analytics, dataLayer } = await startAnalytics('tizen', ['GOOGLE', 'WEB']);
  analytics.track(event, data);
  expect(dataLayer).toEqual([{ event: `velmora_${event}`, ...data, ecommerce }]);
});

test('a native build discards events', async () => {
  const { analytics, dataLayer, gtag } = await startAnalytics('androidtv', ['GOOGLE', 'WEB']);
  analytics.track('search', { searchTerm: 'derby' });
  expect(dataLayer).toEqual([]);
  expect(gtag).not.toHaveBeenCalled();
});

test('an error of the tag manager is logged, but not thrown', async () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  const { analytics, dataLayer } = await startAnalytics('tizen', ['GOOGLE', 'WEB']);
  const failure = new Error('full');
  dataLayer.push = () => {
    throw failure;
  };
  analytics.track('search.open');
  expect(warn.mock.calls).toEqual([['Failed to track search.open', failure]]);
});

test('an entry that cannot be set up is skipped', async () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  const { dataLayer, gtag } = await startAnalytics('tizen');
  const { initAnalytics } = await import('./initAnalytics');
  const failure = new Error('blocked');
  gtag.mockImplementation(() => {
    throw failure;
  });
  const entry = { provider: 'GOOGLE', deviceType: 'WEB', id: 0 };
  const analytics = await initAnalytics([
    { ...entry, settings: { gtmId: 'GTM-1' } },
    { ...entry, settings: {} },
  ]);
  expect(warn.mock.calls).toEqual([['Failed to initialize GOOGLE', failure]]);
  analytics.track('search.open');
  expect(dataLayer).toHaveLength(1);
});
