import { beforeEach, expect, test, vi } from 'vitest';
import type { RealmSettingsDocument } from '../../../config/realmSettings';

beforeEach(() => vi.resetModules());

type Settings = Partial<RealmSettingsDocument>;

const PROFILES: Settings = { profileConfiguration: { status: 'ALL' } };
const NOT_PARENTAL: Settings = { parentalControlStatus: 'DISABLED' };

test.each<[string, Settings, { tp?: 'a' | 'c'; hasConsent?: boolean }, string[], boolean]>([
  ['a realm without settings', {}, {}, ['parentalControls'], false],
  ['parental control', { parentalControlStatus: 'ENABLED' }, {}, ['parentalControls'], true],
  ['a realm without parental control', NOT_PARENTAL, {}, [], false],
  ['privacy settings', NOT_PARENTAL, { hasConsent: true }, ['consent'], true],
  ['profiles, for an adult', PROFILES, { hasConsent: true }, ['profilePin', 'consent'], true],
  ['profiles, for a child', PROFILES, { tp: 'c', hasConsent: true }, [], false],
])('preferences: %s', async (_, settings, { tp = 'a', hasConsent = false }, expected, hasPage) => {
  const { $realm } = await import('../../foundation/realm/service');
  const { $tokens } = await import('../../foundation/tokens');
  const { ConsentManager } = await import('../../libraries/ConsentManager/ConsentManager');
  const { hasPreferences, getPreferences } = await import('./accountPages');
  await $tokens.read();
  $tokens.claims = { pro: { id: 'viewer', tp } };
  ConsentManager.hasPrivacySettingsMenuItem = hasConsent;
  vi.spyOn($realm, 'dataRaw', 'get').mockReturnValue(settings as RealmSettingsDocument);
  expect(getPreferences(settings)).toEqual(expected);
  expect(hasPreferences(settings)).toBe(hasPage);
});

test.each([
  ['PARTITIONED', 'ENABLED', true],
  ['PARTITIONED', 'DISABLED', false],
  ['NOT_PARTITIONED', 'ENABLED', false],
] as const)('partitions: %s and %s', async (status, optionalPartitionsStatus, expected) => {
  const { hasPartitions } = await import('./accountPages');
  const partitionSettings = { status } as RealmSettingsDocument['partitionSettings'];
  expect(hasPartitions({ partitionSettings, optionalPartitionsStatus })).toBe(expected);
  expect(hasPartitions({})).toBe(false);
});
