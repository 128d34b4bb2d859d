import { $realm } from '../../../foundation/realm/service';
import { AccountActions } from '../../../lib/store/account/actions';
import { getStore } from '../../../lib/store/core/holder';

/** As tracks and accounts write them: "en-GB". */
export const getUserLanguages = (): string[] | undefined =>
  $realm.data.languages?.map(({ language, region }) => `${language}-${region}`);

/** Keeps what the viewer chose; without a language, that there shall be no subtitles. */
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
