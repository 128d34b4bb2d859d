import { Platform } from '../../platform/Platform';

/** The current language as the realm has it. */
export function getLanguageHeaderKey(): string | undefined {
  const locale = Platform.findCurrent(Platform.realmLocales);
  return locale && `${locale.language}-${locale.region}`;
}
