import { configuration, television } from '../../config/build';

const { PLATFORM } = configuration;

export const isPlatformAndroidtv = PLATFORM === 'androidtv';
export const isPlatformTvos = PLATFORM === 'tvos';
export const isPlatformWebos = PLATFORM === 'webos';
export const isPlatformTizen = PLATFORM === 'tizen';
export const isPlatformWeb = PLATFORM === 'none';
export const isAndroid = television.operatingSystem === 'android';
/** Whether the client runs in the browser of a set, and not as a native application. */
export const isWebBased = television.operatingSystem === 'web';

// Functions: without a call, `isTizen` is true on every set. `foundation/identity` has an `isTizen`
// that is a value, as are its `isFireTV` and `isWebOs`.
export const isAndroidtv = () => isPlatformAndroidtv;
export const isFiretv = () => PLATFORM === 'firetv';
export const isTvos = () => isPlatformTvos;
export const isTizen = () => isPlatformTizen;
export const isWebos = () => isPlatformWebos;
