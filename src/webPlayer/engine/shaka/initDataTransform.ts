import { KeySystems } from '../core/constants';
import type { CreateLogger } from '../core/services/Log';
import { errorToString } from '../core/tools';
import { isPlayStation4, isWebOs3 } from './devices';
import { downgradePssh, parsePsshList } from './pssh';

const systemIds: Record<string, string> = {
  [KeySystems.PLAYREADY]: '9a04f079-9840-4286-ab92-e65be0885f95',
  [KeySystems.WIDEVINE]: 'edef8ba9-79d6-4ace-a3c8-27dcd51d21ed',
};

/**
 * Returns a function that adapts the DRM initialisation data of a stream to old devices. These devices
 * can only read version 0 of the data, and only the part for their own key system.
 */
export function createInitDataTransform({ createLogger }: { createLogger: CreateLogger }) {
  const logger = createLogger('initDataTransform');
  return (initData: Uint8Array, _type: string, drmInfo: { keySystem: string } | null) => {
    if (!drmInfo || !(isWebOs3() || isPlayStation4())) return initData;
    logger.debug('Downgrading PSSH to v0...');
    try {
      const box = parsePsshList(initData).get(systemIds[drmInfo.keySystem] ?? '');
      return box ? downgradePssh(box) : initData;
    } catch (error) {
      logger.error('Failed to transform init data!', errorToString(error));
      return initData;
    }
  };
}
