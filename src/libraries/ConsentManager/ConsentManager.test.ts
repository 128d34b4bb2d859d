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

const record = {
  type: 'ONETRUST',
  analyticsCategoryId: 'C0002',
  domainId: 'domain',
  sourceUrl: 'cdn.test',
  sdkVersion: '1.0',
};

async function client() {
  const { ConsentManager } = await import('./ConsentManager');
  const { consentSdk } = await import('../../platform/consentSdk');
  const showBanner = vi.spyOn(consentSdk, 'showBanner').mockImplementation(() => {});
  return { ConsentManager, consentSdk, showBanner };
}

test('without a provider the viewer may be followed and there is nothing to set', async () => {
  const { ConsentManager, showBanner } = await client();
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
])('a consent status of %i decides whether the viewer is followed', async (status, isEnabled) => {
  const { ConsentManager, consentSdk } = await client();
  await consentSdk.setStatus(status);
  await ConsentManager.init(record);
  expect(await ConsentManager.isTrackingEnabled()).toBe(isEnabled);
});

test('the banner is shown a second after it is asked for, and only to who has not answered', async () => {
  const { ConsentManager, consentSdk, showBanner } = await client();
  await ConsentManager.init(record);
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

test('an incomplete record leaves the provider off, and the viewer unfollowed', async () => {
  const { ConsentManager, consentSdk, showBanner } = await client();
  await consentSdk.setStatus(1);
  await ConsentManager.init({ ...record, sourceUrl: undefined });
  await ConsentManager.askForConsent();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(console.warn).toHaveBeenCalledWith(
    '>>>Error:OneTrust:init:InvalidConfiguration [domain, , C0002]',
  );
  expect(await ConsentManager.isTrackingEnabled()).toBe(false);
  expect(showBanner).not.toHaveBeenCalled();
  expect(ConsentManager.hasPrivacySettingsMenuItem).toBe(true);
});

test('a failed download leaves the earlier answers in force', async () => {
  const { ConsentManager, consentSdk } = await client();
  await consentSdk.setStatus(1);
  vi.spyOn(consentSdk, 'start').mockRejectedValue('offline');
  await ConsentManager.init(record);
  expect(console.error).toHaveBeenCalledWith('OneTrust download failed with error offline');
  expect(await ConsentManager.isTrackingEnabled()).toBe(true);
});

test('a second setup keeps the first and tells the new listener of changes', async () => {
  const { consentSdk } = await client();
  const { OneTrustProvider } = await import('./services/OneTrustProvider');
  const [first, second] = [vi.fn(), vi.fn()];
  await OneTrustProvider.init(record, first);
  await OneTrustProvider.init({ ...record, domainId: 'other' }, second);
  await consentSdk.setStatus(1);
  await vi.advanceTimersByTimeAsync(1000);
  expect(OneTrustProvider.domainId).toBe('domain');
  expect([first, second].map(({ mock }) => mock.calls.length)).toEqual([0, 1]);
});

test.each([
  [
    'both',
    'x(); var OTExternalConsent = {"tcString":"CP","USPrivacy":"1YNN"}; y({})',
    'CP',
    '1YNN',
  ],
  ['one', 'var OTExternalConsent ={"tcString":"CP"}', 'CP', ''],
  ['no record', 'var other = {}', '', ''],
  ['a broken record', 'var OTExternalConsent = {tcString}', '', ''],
])('a script with %s gives the strings that it has', async (_, script, tcString, USPrivacy) => {
  const { ConsentManager, consentSdk } = await client();
  consentSdk.script = script;
  await ConsentManager.init(record);
  expect(await ConsentManager.getOneTrustConsentStrings()).toEqual({ tcString, USPrivacy });
});
