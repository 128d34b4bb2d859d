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

/** One stream of each kind at most. */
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

const usualDrm = {
  hls: { encryptionMode: EncryptionModes.CBC, keySystems: ['FAIRPLAY'] },
  hlsForAll: { encryptionMode: EncryptionModes.CBC, keySystems: ['FAIRPLAY', 'WIDEVINE'] },
  hlsWidevine: { encryptionMode: EncryptionModes.CTR, keySystems: ['WIDEVINE'] },
  dash: { encryptionMode: EncryptionModes.CTR, keySystems: ['PLAYREADY', 'WIDEVINE'] },
} satisfies Record<string, Partial<StreamDrm>>;

const withUsualDrm = (stream: StreamSource | undefined, usual: Partial<StreamDrm>) =>
  stream?.drm ? { ...stream, drm: { ...usual, ...stream.drm } } : stream;

/** Completes what older answers leave open: by which key systems and how a stream is protected. */
const enrichStreamInfo = (
  { dash, hls, hlsWidevine }: Streams,
  { enableWidevineInHls = false }: SelectionOptions = {},
): Streams => ({
  dash: withUsualDrm(dash, usualDrm.dash),
  hls: withUsualDrm(hls, enableWidevineInHls ? usualDrm.hlsForAll : usualDrm.hls),
  hlsWidevine: withUsualDrm(hlsWidevine, usualDrm.hlsWidevine),
});

const schemes = { CBC: EncryptionSchemes.CBCS, CTR: EncryptionSchemes.CENC };

const isPlayable = (supported: SupportedKeySystems, { keySystems, encryptionMode }: StreamDrm) =>
  keySystems?.some((name) => {
    const { isSupported, encryptionSchemes } = supported[KeySystems[name]] ?? {};
    const scheme = encryptionMode && schemes[encryptionMode];
    return isSupported && (!scheme || encryptionSchemes?.includes(scheme));
  });

interface Licence extends ReturnType<typeof formatDrmParams> {
  player: Player;
  /** Whether the stream can be had by a key system that is allowed here. */
  has: (name: keyof typeof KeySystems) => boolean;
}

const forHls = ({ token, licenseServerUrl, has }: Licence): DrmOptions => ({
  fairPlay: has('FAIRPLAY') ? new FairPlay(token, licenseServerUrl) : undefined,
  playReady: has('PLAYREADY') ? getPlayReadyOptions(token, licenseServerUrl) : undefined,
  widevine: has('WIDEVINE') ? getWidevineOptions(token, licenseServerUrl) : undefined,
});

const forHlsWidevine = ({ token, licenseServerUrl }: Licence): DrmOptions => ({
  widevine: getWidevineOptions(token, licenseServerUrl),
});

const forDash = ({ player, token, licenseServerUrl, has }: Licence): DrmOptions => ({
  playReady: has('PLAYREADY') ? new PlayReady(player, token, licenseServerUrl) : undefined,
  widevine: has('WIDEVINE') ? new Widevine(player, token, licenseServerUrl) : undefined,
});

/**
 * Chooses the stream that suits a set best: protected ones before clear ones. The set is asked at
 * once what it decrypts; who has only clear streams to choose from does not wait for the answer. Where
 * that is of no use it is asked again for the next video, since it may only have been slow.
 */
export function createStreamSelector(keySystemOptions?: KeySystemSwitches) {
  const ask = () => getSupportedKeySystems(keySystemOptions);
  let answer: ReturnType<typeof ask> | undefined = ask();

  return async (
    player: Player,
    streams: Streams,
    options: SelectionOptions = {},
  ): Promise<SelectedStream> => {
    const { enableDash = true, enableHls = true } = options;
    const enriched = enrichStreamInfo(streams, options);
    const dash = enableDash ? enriched.dash : undefined;
    const { hls, hlsWidevine } = enableHls ? enriched : {};

    const ways = [
      { stream: hls, optionsFor: forHls },
      { stream: hlsWidevine, optionsFor: forHlsWidevine },
      { stream: dash, optionsFor: forDash },
    ];
    for (const { stream, optionsFor } of ways) {
      const drm = stream?.drm;
      if (!drm) continue;
      answer ??= ask();
      const supported = await answer;
      if (!isPlayable(supported, drm)) continue;
      const has = (name: keyof typeof KeySystems) =>
        Boolean(drm.keySystems?.includes(name) && supported[KeySystems[name]]);
      return { ...stream, drm: optionsFor({ ...formatDrmParams(drm), player, has }) };
    }
    if (ways.some(({ stream }) => stream?.drm)) answer = undefined;
    const clear = [hls, dash].find((stream) => stream && !stream.drm);
    if (!clear) throw new Error('No supported stream is available!');
    return { ...clear, drm: undefined };
  };
}

export type SelectStream = ReturnType<typeof createStreamSelector>;
