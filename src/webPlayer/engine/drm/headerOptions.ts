import { type KeySystem, KeySystems } from '../core/constants';
import type { KeySystemOptions } from '../core/types';
import { licenceHeaders } from './licenceHeaders';

/** For HLS, whose engine is not asked for the ids of the keys. */
const optionsFor =
  (keySystem: KeySystem) =>
  (authorisationToken: string, licenseServerUrl: string): KeySystemOptions => ({
    headers: () => licenceHeaders(authorisationToken, keySystem),
    licenseServerUrl,
  });

export const getPlayReadyOptions = optionsFor(KeySystems.PLAYREADY);
export const getWidevineOptions = optionsFor(KeySystems.WIDEVINE);
