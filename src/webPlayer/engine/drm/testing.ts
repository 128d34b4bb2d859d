import { vi } from 'vitest';

/** A set that grants these: each a key system, and how strongly it protects. */
export function standOn(granted: string[]) {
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
