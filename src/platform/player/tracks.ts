import type { TracksPolicy } from './contract';
import type { PlaybackTrack } from './Playback';

/** A track as the engine lists it. */
export interface StreamTrack {
  language: string;
  /** As the stream writes it. */
  originalLanguage: string | null;
  label: string | null;
  active: boolean;
}

/** Platforms write "en_GB" where streams write "en-GB". */
export const tagOf = (written: string) => written.replace('_', '-');

/** The language alone, however it is written: "en" for "en_GB" and for "ENG". */
function languageOf(written: string): string {
  try {
    return new Intl.Locale(tagOf(written)).language ?? 'und';
  } catch {
    return written;
  }
}

/** Each language by its own name, and "Unknown language" in the language of the set. */
export function nameOf(written: string): string {
  const language = languageOf(written);
  const names = new Intl.DisplayNames(language === 'und' ? [] : [language], { type: 'language' });
  const name = names.of(language) ?? written;
  return name.charAt(0).toLocaleUpperCase(language) + name.slice(1);
}

export const listTracks = (tracks: readonly StreamTrack[]): PlaybackTrack[] =>
  tracks.map(({ language, originalLanguage, label, active }, place) => ({
    id: String(place),
    language: originalLanguage || language,
    label: label || nameOf(originalLanguage || language),
    isChosen: active,
  }));

/** The subtitles that come with an audio language; nothing when they stay as they are. */
export function subtitlesWith<Track extends Pick<PlaybackTrack, 'language'>>(
  audio: string,
  subtitles: readonly Track[],
  policy?: TracksPolicy,
): Track | undefined {
  const pair = policy?.items.find((item) => languageOf(item.audio) === languageOf(audio));
  return (
    pair && subtitles.find(({ language }) => languageOf(language) === languageOf(pair.subtitle))
  );
}
