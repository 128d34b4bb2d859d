import { firstValueFrom, from, of, timeout } from 'rxjs';
import {
  KEY_SYSTEM_PLAYREADY_RECOMMENDATION,
  type KeySystem,
  KeySystems,
  WidevineRobustnessLevels,
} from '../core/constants';

export const PlayReadyRobustnessLevels = { SL150: '150', SL2000: '2000', SL3000: '3000' } as const;

/** As the browser is asked for them. */
export const EncryptionSchemes = { CBCS: 'cbcs-1-9', CENC: 'cenc' } as const;

const VIDEO = 'video/mp4; codecs="avc1.42E01E"';
const AUDIO = 'audio/mp4;codecs="mp4a.40.2"';

/** In milliseconds. Some sets never say whether they have a key system, and the video waits for it. */
const PATIENCE = 3000;

const withinPatience = <Answer>(answer: Promise<Answer>): Promise<Answer | undefined> =>
  firstValueFrom(from(answer).pipe(timeout({ first: PATIENCE, with: () => of(undefined) })));

/** Nothing where the set refuses, or knows no key systems at all. */
async function access(keySystem: string, wanted: MediaKeySystemConfiguration) {
  try {
    return await navigator.requestMediaKeySystemAccess(keySystem, [wanted]);
  } catch {
    return undefined;
  }
}

/** Whether the set decrypts with a key system; on request, what was encrypted by a certain scheme. */
export async function isKeySystemSupported(
  keySystem: string,
  encryptionScheme?: string,
): Promise<boolean> {
  const isWidevine = keySystem === KeySystems.WIDEVINE;
  const robustness = isWidevine ? WidevineRobustnessLevels.SW_SECURE_CRYPTO : '';
  const videoCapabilities = [{ contentType: VIDEO, robustness, encryptionScheme }];
  const granted = await withinPatience(access(keySystem, { videoCapabilities }));
  if (!granted || !encryptionScheme) return granted !== undefined;
  const [video = {}] = granted.getConfiguration().videoCapabilities ?? [];
  // Older browsers overlook the scheme, and are only sure of the one that each system began with.
  const { CBCS, CENC } = EncryptionSchemes;
  const first = keySystem === KeySystems.FAIRPLAY ? CBCS : CENC;
  return 'encryptionScheme' in video || encryptionScheme === first;
}

/** What is not switched off is allowed. */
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

/** Has a record for each key system that is allowed. */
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
  const records = keySystems.map(async (keySystem) => {
    const [isSupported, ...answers] = await Promise.all([
      isKeySystemSupported(keySystem),
      ...schemes.map((scheme) => isKeySystemSupported(keySystem, scheme)),
    ]);
    return [keySystem, { isSupported, encryptionSchemes: schemes.filter((_, at) => answers[at]) }];
  });
  return Object.fromEntries(await Promise.all(records));
}

/** The strongest level that the set grants, asked one after another; empty for none. */
async function getMaximumRobustness(kind: 'audio' | 'video', contentType: string): Promise<string> {
  let maximum = '';
  const askAll = async () => {
    for (const robustness of Object.values(WidevineRobustnessLevels)) {
      const wanted = { [`${kind}Capabilities`]: [{ contentType, robustness }] };
      if (await access(KeySystems.WIDEVINE, wanted)) maximum = robustness;
    }
  };
  await withinPatience(askAll());
  return maximum;
}

export async function getMaximumWidevineRobustness(videoOnly = true) {
  return {
    videoRobustness: await getMaximumRobustness('video', VIDEO),
    audioRobustness: videoOnly ? '' : await getMaximumRobustness('audio', AUDIO),
  };
}

export async function isPlayReadyHardwareDrmSupported(): Promise<boolean> {
  const wanted: MediaKeySystemConfiguration = {
    initDataTypes: ['cenc'],
    audioCapabilities: [{ contentType: AUDIO }],
    videoCapabilities: [{ contentType: VIDEO, robustness: PlayReadyRobustnessLevels.SL3000 }],
    distinctiveIdentifier: 'required',
    persistentState: 'required',
  };
  return Boolean(await withinPatience(access(KEY_SYSTEM_PLAYREADY_RECOMMENDATION, wanted)));
}

/** Its variants for hardware, and the ones of cast receivers, count too. */
export const isKeySystemPlayReady = (keySystem?: string | null): boolean =>
  /^com\.(microsoft|chromecast)\.playready/.test(keySystem ?? '');
