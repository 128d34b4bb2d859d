import type { RealmSettingsDocument } from '../../../../config/realmSettings';
import { $realm } from '../../../foundation/realm/service';
import { stringEnum } from '../../../foundation/stringEnum';
import type { StreamDrm, Watermark } from '../../../lib/store/video/model';
import { isAndroid } from '../../../platform/detection';
import { device } from '../../../platform/device';
import type { TracksPolicy, WatermarkData } from '../../../platform/player/contract';
import { isValidLogoDimension } from '../playerUtils';

export const ANDROID_KEYSYSTEM_WIDEVINE = 'WIDEVINE';
export const EncryptionMode = stringEnum('CBC', 'CTR');
export const TextTrackType = { VTT: 'text/vtt' } as const;

/** The first API level of Android whose devices can decrypt streams in CBC mode. */
const FIRST_API_LEVEL_WITH_CBC = 25;

export function isDrmSupported({ keySystems = [], encryptionMode }: StreamDrm): boolean {
  if (!isAndroid) return true;
  return (
    keySystems.includes(ANDROID_KEYSYSTEM_WIDEVINE) &&
    (encryptionMode !== EncryptionMode.CBC || device.apiLevel >= FIRST_API_LEVEL_WITH_CBC)
  );
}

export function getTracksPolicy(
  languages: RealmSettingsDocument['audioSubtitleLanguages'],
): TracksPolicy | undefined {
  const pairs = languages?.audioToSubtitleLanguages;
  return (
    pairs && { items: Object.entries(pairs).map(([audio, subtitle]) => ({ audio, subtitle })) }
  );
}

interface Watermarked {
  watermark?: Watermark;
  isLive: boolean;
}

/**
 * Returns the logo that is displayed over a video: the tenant's logo on live streams, and the video's
 * own logo otherwise.
 */
export function getWatermarkData({ watermark, isLive }: Watermarked): WatermarkData | undefined {
  if (isLive) {
    const { watermarkUrl, watermarkPosition } = $realm.data.settings;
    if (!watermarkUrl || !watermarkPosition) return undefined;
    return {
      logoUrl: watermarkUrl,
      logoPosition: watermarkPosition,
      logoStaticDimension: 'width',
      logoPlayerSizeRatio: 0.1,
    };
  }
  const { imageUrl, position, display: { dimension, percentage } = {} } = watermark ?? {};
  if (!imageUrl || !position || !percentage || !isValidLogoDimension(dimension)) {
    return undefined;
  }
  return {
    logoUrl: imageUrl,
    logoPosition: position,
    logoStaticDimension: dimension.toLowerCase(),
    logoPlayerSizeRatio: percentage,
  };
}
