import { EncryptionModes, KeySystems } from '../core/constants';
import type { Player } from '../core/Player';
import type { DrmOptions } from '../core/types';
import { FairPlay } from '../drm/FairPlay';
import { getPlayReadyOptions, getWidevineOptions } from '../drm/headerOptions';
import {
  EncryptionSchemes,
  getSupportedKeySystems,
  type KeySystemSwitches,
  type SupportedKeySystems,
} from '../drm/keySystems';
import { PlayReady } from '../drm/PlayReady';
import { Widevine } from '../drm/Widevine';
import type { SelectedStream, SelectionOptions, StreamDrm, StreamSource } from './types';

/** The available streams of a video. One of them is selected for this device. */
export interface Streams {
  dash?: StreamSource;
  hls?: StreamSource;
  hlsWidevine?: StreamSource;
}

const formatJwtToken = (token = '') => (token.startsWith('Bearer') ? token : `Bearer ${token}`);

const formatDrmParams = ({ jwtToken, url }: StreamDrm) => ({
  token: formatJwtToken(jwtToken),
  licenseServerUrl: url,
});

const defaultDrm = {
  hls: { encryptionMode: EncryptionModes.CBC, keySystems: ['FAIRPLAY'] },
  hlsForAll: { encryptionMode: EncryptionModes.CBC, keySystems: ['FAIRPLAY', 'WIDEVINE'] },
  hlsWidevine: { encryptionMode: EncryptionModes.CTR, keySystems: ['WIDEVINE'] },
  dash: { encryptionMode: EncryptionModes.CTR, keySystems: ['PLAYREADY', 'WIDEVINE'] },
} satisfies Record<string, Partial<StreamDrm>>;

const withDefaultDrm = (stream: StreamSource | undefined, defaults: Partial<StreamDrm>) =>
  stream?.drm ? { ...stream, drm: { ...defaults, ...stream.drm } } : stream;

/**
 * Adds the usual key systems and encryption mode to protected streams for which the service doesn't
 * name them.
 */
const enrichStreamInfo = (
  { dash, hls, hlsWidevine }: Streams,
  { enableWidevineInHls = false }: SelectionOptions = {},
): Streams => ({
  dash: withDefaultDrm(dash, defaultDrm.dash),
  hls: withDefaultDrm(hls, enableWidevineInHls ? defaultDrm.hlsForAll : defaultDrm.hls),
  hlsWidevine: withDefaultDrm(hlsWidevine, defaultDrm.hlsWidevine),
});

const encryptionSchemesByMode = { CBC: EncryptionSchemes.CBCS, CTR: EncryptionSchemes.CENC };

const isPlayable = (supported: SupportedKeySystems, { keySystems, encryptionMode }: StreamDrm) =>
  keySystems?.some((name) => {
    const { isSupported, encryptionSchemes } = supported[KeySystems[name]] ?? {};
    const scheme = encryptionMode && encryptionSchemesByMode[encryptionMode];
    return isSupported && (!scheme || encryptionSchemes?.includes(scheme));
  });

interface LicenceRequest extends ReturnType<typeof formatDrmParams> {
  player: Player;
  /** Whether the stream supports a key system and the configuration enables it. */
  isAvailable: (name: keyof typeof KeySystems) => boolean;
}

const forHls = ({ token, licenseServerUrl, isAvailable }: LicenceRequest): DrmOptions => ({
  fairPlay: isAvailable('FAIRPLAY') ? new FairPlay(token, licenseServerUrl) : undefined,
  playReady: isAvailable('PLAYREADY') ? getPlayReadyOptions(token, licenseServerUrl) : undefined,
  widevine: isAvailable('WIDEVINE') ? getWidevineOptions(token, licenseServerUrl) : undefined,
});

const forHlsWidevine = ({ token, licenseServerUrl }: LicenceRequest): DrmOptions => ({
  widevine: getWidevineOptions(token, licenseServerUrl),
});

const forDash = ({ player, token, licenseServerUrl, isAvailable }: LicenceRequest): DrmOptions => ({
  playReady: isAvailable('PLAYREADY') ? new PlayReady(player, token, licenseServerUrl) : undefined,
  widevine: isAvailable('WIDEVINE') ? new Widevine(player, token, licenseServerUrl) : undefined,
});

/**
 * Creates a function that selects a stream for this device: a protected stream if the device can play
 * it, otherwise an unencrypted one.
 */
export function createStreamSelector(keySystemOptions?: KeySystemSwitches) {
  const detectKeySystems = () => getSupportedKeySystems(keySystemOptions);
  // Begin to detect the key systems now, so that the first video doesn't have to wait.
  let detection: ReturnType<typeof detectKeySystems> | undefined = detectKeySystems();

  return async (
    player: Player,
    streams: Streams,
    options: SelectionOptions = {},
  ): Promise<SelectedStream> => {
    const { enableDash = true, enableHls = true } = options;
    const enriched = enrichStreamInfo(streams, options);
    const dash = enableDash ? enriched.dash : undefined;
    const { hls, hlsWidevine } = enableHls ? enriched : {};

    const candidates = [
      { stream: hls, optionsFor: forHls },
      { stream: hlsWidevine, optionsFor: forHlsWidevine },
      { stream: dash, optionsFor: forDash },
    ];
    for (const { stream, optionsFor } of candidates) {
      const drm = stream?.drm;
      if (!drm) continue;
      detection ??= detectKeySystems();
      const supported = await detection;
      if (!isPlayable(supported, drm)) continue;
      const isAvailable = (name: keyof typeof KeySystems) =>
        Boolean(drm.keySystems?.includes(name) && supported[KeySystems[name]]);
      return {
        ...stream,
        drm: optionsFor({ ...formatDrmParams(drm), player, isAvailable }),
      };
    }
    // Detect the key systems again for the next video if this one has protected streams, but none of
    // them can be played: the device may only have been slow to answer.
    if (candidates.some(({ stream }) => stream?.drm)) detection = undefined;
    const unencrypted = [hls, dash].find((stream) => stream && !stream.drm);
    if (!unencrypted) throw new Error('No supported stream is available!');
    return { ...unencrypted, drm: undefined };
  };
}

export type SelectStream = ReturnType<typeof createStreamSelector>;
