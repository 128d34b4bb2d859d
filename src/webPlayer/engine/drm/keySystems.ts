import { firstValueFrom, from, of, timeout } from 'rxjs';
import {
  KEY_SYSTEM_PLAYREADY_RECOMMENDATION,
  type KeySystem,
  KeySystems,
  WidevineRobustnessLevels,
} from '../core/constants';

export const PlayReadyRobustnessLevels = { SL150: '150', SL2000: '2000', SL3000: '3000' } as const;

/** Names of the encryption schemes in `requestMediaKeySystemAccess`. */
export const EncryptionSchemes = { CBCS: 'cbcs-1-9', CENC: 'cenc' } as const;

const VIDEO = 'video/mp4; codecs="avc1.42E01E"';
const AUDIO = 'audio/mp4;codecs="mp4a.40.2"';

/**
 * Time after which a key system counts as unsupported, in milliseconds. Some devices never answer, and
 * the video has to wait for the answer.
 */
const TIMEOUT_MS = 3000;

const withTimeout = <Result>(promise: Promise<Result>): Promise<Result | undefined> =>
  firstValueFrom(from(promise).pipe(timeout({ first: TIMEOUT_MS, with: () => of(undefined) })));

/**
 * Requests access to a key system. Returns undefined if the device rejects the configuration or doesn't
 * support key systems.
 */
async function requestAccess(keySystem: string, configuration: MediaKeySystemConfiguration) {
  try {
    return await navigator.requestMediaKeySystemAccess(keySystem, [configuration]);
  } catch {
    return undefined;
  }
}

/** Whether the device supports a key system and, if given, an encryption scheme. */
export async function isKeySystemSupported(
  keySystem: string,
  encryptionScheme?: string,
): Promise<boolean> {
  const isWidevine = keySystem === KeySystems.WIDEVINE;
  const robustness = isWidevine ? WidevineRobustnessLevels.SW_SECURE_CRYPTO : '';
  const videoCapabilities = [{ contentType: VIDEO, robustness, encryptionScheme }];
  const granted = await withTimeout(requestAccess(keySystem, { videoCapabilities }));
  if (!granted || !encryptionScheme) return granted !== undefined;
  const [video = {}] = granted.getConfiguration().videoCapabilities ?? [];
  // Older browsers ignore the requested scheme. Assume that they support only CBCS with FairPlay, and
  // only CENC with other key systems.
  const { CBCS, CENC } = EncryptionSchemes;
  const originalScheme = keySystem === KeySystems.FAIRPLAY ? CBCS : CENC;
  return 'encryptionScheme' in video || encryptionScheme === originalScheme;
}

/** Key systems and encryption schemes that the player may use. All of them are enabled by default. */
export interface KeySystemSwitches {
  enableFairPlay?: boolean;
  enablePlayReady?: boolean;
  enableWidevine?: boolean;
  enableCbcs?: boolean;
  enableCenc?: boolean;
}

interface KeySystemSupport {
  isSupported: boolean;
  encryptionSchemes: string[];
}

/** Contains an entry for each enabled key system, even if the device doesn't support it. */
export type SupportedKeySystems = Partial<Record<KeySystem, KeySystemSupport>>;

export async function getSupportedKeySystems({
  enableFairPlay = true,
  enablePlayReady = true,
  enableWidevine = true,
  enableCbcs = true,
  enableCenc = true,
}: KeySystemSwitches = {}): Promise<SupportedKeySystems> {
  const keySystems = [
    enableFairPlay && KeySystems.FAIRPLAY,
    enablePlayReady && KeySystems.PLAYREADY,
    enableWidevine && KeySystems.WIDEVINE,
  ].filter((keySystem) => keySystem !== false);
  const schemes = [
    enableCbcs && EncryptionSchemes.CBCS,
    enableCenc && EncryptionSchemes.CENC,
  ].filter((scheme) => scheme !== false);
  const entries = keySystems.map(async (keySystem) => {
    const [isSupported, ...isSchemeSupported] = await Promise.all([
      isKeySystemSupported(keySystem),
      ...schemes.map((scheme) => isKeySystemSupported(keySystem, scheme)),
    ]);
    return [
      keySystem,
      { isSupported, encryptionSchemes: schemes.filter((_, index) => isSchemeSupported[index]) },
    ];
  });
  return Object.fromEntries(await Promise.all(entries));
}

/**
 * Returns the highest Widevine security level that the device supports, or an empty string if there is
 * none.
 */
async function getMaximumRobustness(kind: 'audio' | 'video', contentType: string): Promise<string> {
  let highest = '';
  const testAll = async () => {
    for (const robustness of Object.values(WidevineRobustnessLevels)) {
      const configuration = { [`${kind}Capabilities`]: [{ contentType, robustness }] };
      if (await requestAccess(KeySystems.WIDEVINE, configuration)) highest = robustness;
    }
  };
  await withTimeout(testAll());
  return highest;
}

export async function getMaximumWidevineRobustness(videoOnly = true) {
  return {
    videoRobustness: await getMaximumRobustness('video', VIDEO),
    audioRobustness: videoOnly ? '' : await getMaximumRobustness('audio', AUDIO),
  };
}

export async function isPlayReadyHardwareDrmSupported(): Promise<boolean> {
  const configuration: MediaKeySystemConfiguration = {
    initDataTypes: ['cenc'],
    audioCapabilities: [{ contentType: AUDIO }],
    videoCapabilities: [{ contentType: VIDEO, robustness: PlayReadyRobustnessLevels.SL3000 }],
    distinctiveIdentifier: 'required',
    persistentState: 'required',
  };
  return Boolean(
    await withTimeout(requestAccess(KEY_SYSTEM_PLAYREADY_RECOMMENDATION, configuration)),
  );
}

/**
 * Whether a key system is PlayReady, which has several ids: for example, one for decryption in
 * hardware.
 */
export const isKeySystemPlayReady = (keySystem?: string | null): boolean =>
  /^com\.(microsoft|chromecast)\.playready/.test(keySystem ?? '');
