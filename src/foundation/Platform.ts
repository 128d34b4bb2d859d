import { configuration } from '../../config/build';
import { device } from '../platform/device';

const platform: string = device.operatingSystem;
const isIOS = platform === 'ios';

/**
 * What the toolkit says of the device, for code that also runs on tablets; nothing of it changes during
 * a run. Of televisions `platform/Platform` knows more.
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
