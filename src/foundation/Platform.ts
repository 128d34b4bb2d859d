import { configuration } from '../../config/build';
import { device } from '../platform/device';

const platform: string = device.operatingSystem;
const isIOS = platform === 'ios';

/**
 * Facts about the device, for code that is shared with clients for tablets. `platform/Platform` has
 * further facts about televisions.
 */
export const Platform = {
  platform,
  isAndroid: platform === 'android' || platform === 'firetv',
  isIOS,
  isTV: device.isTV,
  isTVOS: device.isTV && isIOS && configuration.PLATFORM === 'tvos',
  isAndroidTV: device.isTV && platform === 'android',
  isIPad: isIOS && device.isTablet,
} as const;
