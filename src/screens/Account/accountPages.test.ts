import { beforeEach, expect, test, vi } from 'vitest';
import type { RealmSettingsDocument } from '../../../config/realmSettings';

beforeEach(() => vi.resetModules());

type Settings = Partial<RealmSettingsDocument>;

const NONE: Settings = { profileConfiguration: { status: 'NONE' } };
const ALL: Settings = { profileConfiguration: { status: 'ALL' } };
const PARENTAL: Settings = { parentalControlStatus: 'ENABLED' };

test.each<[string, Settings, { tp?: 'a' | 'c'; hasConsent?: boolean }, boolean]>([
  ['a realm that says nothing', {}, {}, false],
  ['parental control', PARENTAL, {}, true],
  ['parental control that is off', { parentalControlStatus: 'DISABLED' }, {}, false],
  ['something to agree to', {}, { hasConsent: true }, true],
  ['no profiles', NONE, {}, true],
  ['profiles, for an adult', ALL, { tp: 'a' }, true],
  ['everything, for a child', { ...ALL, ...PARENTAL }, { tp: 'c', hasConsent: true }, false],
])('preferences: %s', async (_, settings, { tp = 'a', hasConsent = false }, expected) => {
  const { $realm } = await import('../../foundation/realm/service');
  const { $tokens } = await import('../../foundation/tokens');
  const { ConsentManager } = await import('../../libraries/ConsentManager/ConsentManager');
  const { hasPreferences } = await import('./accountPages');
  await $tokens.read();
  $tokens.claims = { pro: { id: 'viewer', tp } };
  ConsentManager.hasPrivacySettingsMenuItem = hasConsent;
  vi.spyOn($realm, 'dataRaw', 'get').mockReturnValue(settings as RealmSettingsDocument);
  expect(hasPreferences(settings)).toBe(expected);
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
