import { Platform } from '../../platform/Platform';

/**
 * Returns the current language as the service expects it in headers, for example "en-US". Returns
 * undefined if the tenant doesn't support the language.
 */
export function getLanguageHeaderKey(): string | undefined {
  const locale = Platform.findCurrent(Platform.realmLocales);
  return locale && `${locale.language}-${locale.region}`;
}
