import { beforeEach, expect, test, vi } from 'vitest';

beforeEach(() => {
  vi.resetModules();
  vi.useFakeTimers();
  const texts = new Map<string, string>();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => texts.get(key) ?? null,
    setItem: (key: string, text: string) => texts.set(key, text),
  });
  for (const level of ['info', 'warn', 'error'] as const) {
    vi.spyOn(console, level).mockImplementation(() => {});
  }
});

const settings = {
  type: 'ONETRUST',
  analyticsCategoryId: 'C0002',
  domainId: 'domain',
  sourceUrl: 'cdn.test',
  sdkVersion: '1.0',
};

async function createClient() {
  const { ConsentManager } = await import('./ConsentManager');
  const { consentSdk } = await import('../../platform/consentSdk');
  const showBanner = vi.spyOn(consentSdk, 'showBanner').mockImplementation(() => {});
  return { ConsentManager, consentSdk, showBanner };
}

test('without a provider, tracking is allowed and there are no privacy settings', async () => {
  const { ConsentManager, showBanner } = await createClient();
  await ConsentManager.init(undefined);
  await ConsentManager.askForConsent();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(await ConsentManager.isTrackingEnabled()).toBe(true);
  expect(await ConsentManager.getOneTrustConsentStrings()).toEqual({ tcString: '', USPrivacy: '' });
  expect(ConsentManager.hasPrivacySettingsMenuItem).toBe(false);
  expect(showBanner).not.toHaveBeenCalled();
});

test.each([
  [0, false],
  [1, true],
  [-1, true],
])('with a consent status of %i, tracking is allowed: %s', async (status, isEnabled) => {
  const { ConsentManager, consentSdk } = await createClient();
  await consentSdk.setStatus(status);
  await ConsentManager.init(settings);
  expect(await ConsentManager.isTrackingEnabled()).toBe(isEnabled);
});

test('the banner is displayed after a second, and only to viewers who have not answered', async () => {
  const { ConsentManager, consentSdk, showBanner } = await createClient();
  await ConsentManager.init(settings);
  await ConsentManager.askForConsent();
  await vi.advanceTimersByTimeAsync(999);
  expect(showBanner).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1);
  expect(showBanner).toHaveBeenCalledOnce();

  await consentSdk.setStatus(1);
  await ConsentManager.askForConsent();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(showBanner).toHaveBeenCalledOnce();
});

test('with incomplete settings, the provider is not used and tracking is not allowed', async () => {
  const { ConsentManager, consentSdk, showBanner } = await createClient();
  await consentSdk.setStatus(1);
  await ConsentManager.init({ ...settings, sourceUrl: undefined });
  await ConsentManager.askForConsent();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(console.warn).toHaveBeenCalledWith(
    '>>>Error:OneTrust:init:InvalidConfiguration [domain, , C0002]',
  );
  expect(await ConsentManager.isTrackingEnabled()).toBe(false);
  expect(showBanner).not.toHaveBeenCalled();
  expect(ConsentManager.hasPrivacySettingsMenuItem).toBe(true);
});

test('earlier answers still apply when the download fails', async () => {
  const { ConsentManager, consentSdk } = await createClient();
  await consentSdk.setStatus(1);
  vi.spyOn(consentSdk, 'start').mockRejectedValue('offline');
  await ConsentManager.init(settings);
  expect(console.error).toHaveBeenCalledWith('OneTrust download failed with error offline');
  expect(await ConsentManager.isTrackingEnabled()).toBe(true);
});

test('a second setup keeps the first settings and replaces the listener for changes', async () => {
  const { consentSdk } = await createClient();
  const { OneTrustProvider } = await import('./services/OneTrustProvider');
  const [first, second] = [vi.fn(), vi.fn()];
  await OneTrustProvider.init(settings, first);
  await OneTrustProvider.init({ ...settings, domainId: 'other' }, second);
  await consentSdk.setStatus(1);
  await vi.advanceTimersByTimeAsync(1000);
  expect(OneTrustProvider.domainId).toBe('domain');
  expect([first, second].map(({ mock }) => mock.calls.length)).toEqual([0, 1]);
});

test.each([
  [
    'both strings',
    'x(); var OTExternalConsent = {"tcString":"CP","USPrivacy":"1YNN"}; y({})',
    'CP',
    '1YNN',
  ],
  ['one string', 'var OTExternalConsent ={"tcString":"CP"}', 'CP', ''],
  ['no consent', 'var other = {}', '', ''],
  ['broken consent', 'var OTExternalConsent = {tcString}', '', ''],
])('the consent strings are read from a script with %s', async (_, script, tcString, USPrivacy) => {
  const { ConsentManager, consentSdk } = await createClient();
  consentSdk.script = script;
  await ConsentManager.init(settings);
  expect(await ConsentManager.getOneTrustConsentStrings()).toEqual({ tcString, USPrivacy });
});
