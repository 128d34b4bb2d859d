import { vi } from 'vitest';

/**
 * Stubs a device that supports these key systems. An entry consists of the id of a key system and,
 * after a space, a security level.
 */
export function stubKeySystems(granted: string[]) {
  vi.stubGlobal('navigator', {
    userAgent: '',
    requestMediaKeySystemAccess: async (
      keySystem: string,
      [wanted]: MediaKeySystemConfiguration[],
    ) => {
      const { robustness = '' } = wanted?.videoCapabilities?.[0] ?? {};
      if (granted.includes(`${keySystem} ${robustness}`.trim())) return {};
      throw new Error('Not here');
    },
  });
}
