import { type KeySystem, KeySystems } from '../core/constants';
import type { KeySystemOptions } from '../core/types';
import { licenceHeaders } from './licenceHeaders';

/**
 * Returns a function that creates the options for the DRM licences of an HLS stream. The licence
 * requests contain no key ids, because the player doesn't read them from HLS streams.
 */
const optionsFor =
  (keySystem: KeySystem) =>
  (authorisationToken: string, licenseServerUrl: string): KeySystemOptions => ({
    headers: () => licenceHeaders(authorisationToken, keySystem),
    licenseServerUrl,
  });

export const getPlayReadyOptions = optionsFor(KeySystems.PLAYREADY);
export const getWidevineOptions = optionsFor(KeySystems.WIDEVINE);
