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
  /** Decrypt in hardware where the set can; the next two say so for one key system alone. */
  enableHardwareDrm: boolean;
  enablePlayReadyHardwareDrm?: boolean;
  enableWidevineHardwareDrm?: boolean;
}

export interface KeySystemRequest extends HardwareSwitches {
  drm?: DrmOptions;
  /** One that failed, and is left out now. */
  selectedKeySystem?: string;
  /** Android's browser finds the strongest level by itself, unless it is asked all the same. */
  experimentalSkipWidevineAndroidPatch?: boolean;
}

/** A key system that the set and the stream have in common. */
export interface FoundKeySystem {
  keySystem: KeySystem;
  /** As the configuration and the options of a stream call it. */
  kind: 'playReady' | 'widevine';
  /** PlayReady has a second name, under which it decrypts in hardware. */
  names: string[];
  options: KeySystemOptions;
  /** How strongly it shall protect the picture; empty for as it likes. */
  videoRobustness: string;
  isHardware: boolean;
}

async function findWidevine(wanted: KeySystemRequest): Promise<FoundKeySystem | undefined> {
  const { enableHardwareDrm, enableWidevineHardwareDrm = enableHardwareDrm } = wanted;
  const options = wanted.drm?.widevine;
  if (!options || wanted.selectedKeySystem === WIDEVINE) return undefined;
  if (!(await isKeySystemSupported(WIDEVINE))) return undefined;
  const isAndroid = navigator.userAgent.includes('Android');
  const isAsked =
    enableWidevineHardwareDrm && (!isAndroid || wanted.experimentalSkipWidevineAndroidPatch);
  const { videoRobustness } = isAsked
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

async function findPlayReady(wanted: KeySystemRequest): Promise<FoundKeySystem | undefined> {
  const { enableHardwareDrm, enablePlayReadyHardwareDrm = enableHardwareDrm } = wanted;
  const options = wanted.drm?.playReady;
  if (!options || isKeySystemPlayReady(wanted.selectedKeySystem)) return undefined;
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

/** By what a protected stream can be decrypted here, in the order in which it shall be tried. */
export async function findKeySystems(wanted: KeySystemRequest): Promise<FoundKeySystem[]> {
  const widevine = await findWidevine(wanted);
  const playReady = await findPlayReady(wanted);
  const isPlayReadyFirst = playReady?.isHardware && !widevine?.isHardware;
  const inOrder = isPlayReadyFirst ? [playReady, widevine] : [widevine, playReady];
  return inOrder.filter((one) => one !== undefined);
}
