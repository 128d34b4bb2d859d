import { television } from '../../config/build';
import type { Television } from '../../config/televisions';

/** Facts about the device. They don't change while the client runs. */
export interface Device {
  /** The operating system, as React Native names it. */
  operatingSystem: Television['operatingSystem'];
  isTV: boolean;
  isTablet: boolean;
  applicationName: string;
  bundleId: string;
  manufacturer: string;
  model: string;
  systemVersion: string;
  apiLevel: number;
  /**
   * Id of the application that installed the client. Empty if the client doesn't come from a billing
   * store.
   */
  installer: string;
  /** Version of the client in the billing store. Empty if the client doesn't come from one. */
  storeVersion: string;
  /** Year in which the device was made, if it is known. */
  modelYear: number | undefined;
  /** User agent of the browser. Empty outside a browser. */
  userAgent: string;
  /** Language of the device, with or without a region: "en-US" or "en". */
  language: string;
}

const engine = globalThis.navigator as Navigator | undefined;

export const device: Device = {
  operatingSystem: television.operatingSystem,
  isTV: true,
  isTablet: false,
  applicationName: 'KTX TV',
  bundleId: 'tv.ktx.client',
  manufacturer: 'KTX',
  model: 'Television',
  systemVersion: '14',
  apiLevel: 34,
  installer: '',
  storeVersion: '',
  modelYear: undefined,
  userAgent: engine?.userAgent ?? '',
  language: engine?.language ?? 'en-US',
};

export const AmazonFireModels = {
  CUBE_GEN_1: 'AFTR',
  CUBE_GEN_2: 'AFTA',
  STICK_GEN_1: 'AFTM',
  STICK_GEN_2: 'AFTT',
  STICK_GEN_3: 'AFTSSS',
  STICK_BASIC_EDITION: 'AFTT',
  STICK_LITE_GEN_1: 'AFTSS',
  STICK_4K: 'AFTMM',
} as const;
