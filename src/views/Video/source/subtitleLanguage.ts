import { $realm } from '../../../foundation/realm/service';
import { AccountActions } from '../../../lib/store/account/actions';
import { getStore } from '../../../lib/store/core/holder';

/** Returns the tenant's languages in the format of tracks and preferences, such as "en-GB". */
export const getUserLanguages = (): string[] | undefined =>
  $realm.data.languages?.map(({ language, region }) => `${language}-${region}`);

/**
 * Saves the language of the subtitles that the viewer has selected. Without a language, saves that
 * subtitles are off. Ignores languages that the tenant doesn't offer.
 */
export function updateUserSubtitleLanguage(language?: string) {
  const wanted = language?.toLowerCase();
  const subTitleLanguage = wanted
    ? getUserLanguages()?.find((known) => known.toLowerCase() === wanted)
    : 'false';
  if (!subTitleLanguage) return;
  getStore()?.dispatch(AccountActions.updateUserPreferencesRequest({ subTitleLanguage }));
}

export const findSubtitleLanguage = (tracks: { language: string }[], language: string) =>
  tracks.find((track) => track.language === language)?.language;
