import { configuration, television } from '../../config/build';

const { PLATFORM } = configuration;

export const isPlatformAndroidtv = PLATFORM === 'androidtv';
export const isPlatformTvos = PLATFORM === 'tvos';
export const isPlatformWebos = PLATFORM === 'webos';
export const isPlatformTizen = PLATFORM === 'tizen';
export const isPlatformWeb = PLATFORM === 'none';
export const isAndroid = television.operatingSystem === 'android';
/**
 * Whether this build is for devices that run the client in their browser, and not as a native
 * application.
 */
export const isWebBased = television.operatingSystem === 'web';

// Call these functions, for example `isTizen()`: without the parentheses, the condition is true on
// every device. The `isTizen` in `foundation/identity` is a constant and needs none.
export const isAndroidtv = () => isPlatformAndroidtv;
export const isFiretv = () => PLATFORM === 'firetv';
export const isTvos = () => isPlatformTvos;
export const isTizen = () => isPlatformTizen;
export const isWebos = () => isPlatformWebos;
