import { television } from '../../config/build';
import type { Television } from '../../config/televisions';

/** What the set says about itself. Fixed for the whole run. */
export interface Device {
  /** The operating system by the toolkit's name for it. */
  operatingSystem: Television['operatingSystem'];
  isTV: boolean;
  isTablet: boolean;
  applicationName: string;
  bundleId: string;
  manufacturer: string;
  model: string;
  systemVersion: string;
  apiLevel: number;
  /** The package that installed the client; empty when it did not come from a store. */
  installer: string;
  /** The client's version as its store lists it; empty without a store. */
  storeVersion: string;
  /** The year in which the set was made, where it tells. */
  modelYear: number | undefined;
  /** The engine's own description; empty outside a browser. */
  userAgent: string;
  /** Language and region as the set has them: "en-US", or only "en". */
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

/** The model codes of Fire TV devices. */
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
