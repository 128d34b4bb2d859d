import {
  KEY_SYSTEM_PLAYREADY_RECOMMENDATION,
  type KeySystem,
  KeySystems,
  WidevineRobustnessLevels,
} from '../core/constants';
import type { DrmOptions, KeySystemOptions } from '../core/types';
import {
  getMaximumWidevineRobustness,
  isKeySystemPlayReady,
  isKeySystemSupported,
  isPlayReadyHardwareDrmSupported,
  PlayReadyRobustnessLevels,
} from './keySystems';

const { PLAYREADY, WIDEVINE } = KeySystems;
const { HW_SECURE_ALL, HW_SECURE_DECODE } = WidevineRobustnessLevels;
const hardwareLevels: string[] = [HW_SECURE_ALL, HW_SECURE_DECODE];

export interface HardwareSwitches {
  /**
   * Whether to decrypt in hardware if the device can. `enablePlayReadyHardwareDrm` and
   * `enableWidevineHardwareDrm` override this for one key system.
   */
  enableHardwareDrm: boolean;
  enablePlayReadyHardwareDrm?: boolean;
  enableWidevineHardwareDrm?: boolean;
}

export interface KeySystemRequest extends HardwareSwitches {
  drm?: DrmOptions;
  /** Id of a key system that has failed for this stream. `findKeySystems` leaves it out. */
  selectedKeySystem?: string;
  /**
   * Whether `enableWidevineHardwareDrm` also applies on Android. By default, the browser chooses the
   * security level of Widevine there.
   */
  experimentalSkipWidevineAndroidPatch?: boolean;
}

/** A key system that both the device and the stream support. */
export interface FoundKeySystem {
  keySystem: KeySystem;
  /** Name of the key system in the player's configuration and in the DRM options of a stream. */
  kind: 'playReady' | 'widevine';
  /**
   * Ids by which the browser knows the key system. PlayReady has a second id for decryption in
   * hardware.
   */
  names: string[];
  options: KeySystemOptions;
  /** The security level that the browser must provide for the video. Empty if any level will do. */
  videoRobustness: string;
  isHardware: boolean;
}

async function findWidevine(request: KeySystemRequest): Promise<FoundKeySystem | undefined> {
  const { enableHardwareDrm, enableWidevineHardwareDrm = enableHardwareDrm } = request;
  const options = request.drm?.widevine;
  if (!options || request.selectedKeySystem === WIDEVINE) return undefined;
  if (!(await isKeySystemSupported(WIDEVINE))) return undefined;
  const isAndroid = navigator.userAgent.includes('Android');
  const shouldTestLevels =
    enableWidevineHardwareDrm && (!isAndroid || request.experimentalSkipWidevineAndroidPatch);
  const { videoRobustness } = shouldTestLevels
    ? await getMaximumWidevineRobustness()
    : { videoRobustness: '' };
  const isHardware = hardwareLevels.includes(videoRobustness);
  return {
    keySystem: WIDEVINE,
    kind: 'widevine',
    names: [WIDEVINE],
    options,
    videoRobustness,
    isHardware,
  };
}

async function findPlayReady(request: KeySystemRequest): Promise<FoundKeySystem | undefined> {
  const { enableHardwareDrm, enablePlayReadyHardwareDrm = enableHardwareDrm } = request;
  const options = request.drm?.playReady;
  if (!options || isKeySystemPlayReady(request.selectedKeySystem)) return undefined;
  if (!(await isKeySystemSupported(PLAYREADY))) return undefined;
  const isHardware = enablePlayReadyHardwareDrm && (await isPlayReadyHardwareDrmSupported());
  return {
    keySystem: PLAYREADY,
    kind: 'playReady',
    names: isHardware ? [KEY_SYSTEM_PLAYREADY_RECOMMENDATION, PLAYREADY] : [PLAYREADY],
    options,
    videoRobustness: isHardware ? PlayReadyRobustnessLevels.SL3000 : '',
    isHardware,
  };
}

/** Returns the key systems that can decrypt a stream on this device, in order of preference. */
export async function findKeySystems(request: KeySystemRequest): Promise<FoundKeySystem[]> {
  const widevine = await findWidevine(request);
  const playReady = await findPlayReady(request);
  const isPlayReadyFirst = playReady?.isHardware && !widevine?.isHardware;
  const inOrder = isPlayReadyFirst ? [playReady, widevine] : [widevine, playReady];
  return inOrder.filter((one) => one !== undefined);
}
