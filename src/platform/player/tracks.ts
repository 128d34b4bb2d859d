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

export interface SoundTrack extends StreamTrack {
  mimeType: string | null;
  channelsCount: number | null;
}

/** Services write "en_GB" where streams write "en-GB". */
export const tagOf = (written: string) => written.replace('_', '-');

/** The language alone, however it is written: "en" for "en_GB" and for "ENG". */
function languageOf(written: string): string {
  try {
    return new Intl.Locale(tagOf(written)).language ?? 'und';
  } catch {
    return written;
  }
}

/** Each language by its own name; empty where nobody knows it. */
export function nameOf(written: string): string {
  const language = languageOf(written);
  // Some browsers would call it "root".
  if (language === 'und') return '';
  const names = new Intl.DisplayNames([language], { type: 'language' });
  const name = names.of(language) ?? written;
  return name.charAt(0).toLocaleUpperCase(language) + name.slice(1);
}

const labelOf = ({ language, originalLanguage, label }: StreamTrack) =>
  label || nameOf(originalLanguage || language);

const listTrack = (track: StreamTrack, place: number): PlaybackTrack => ({
  id: String(place),
  language: track.originalLanguage || track.language,
  label: labelOf(track),
  isChosen: track.active,
});
export const listTracks = (tracks: readonly StreamTrack[]) => tracks.map(listTrack);

/** How a number of channels is called, where that tells two sounds apart. */
const surround: Record<number, string> = { 6: '5.1', 8: '7.1' };

const isWithinPicture = ({ mimeType }: SoundTrack) => mimeType?.startsWith('video/') === true;

export const listSounds = (tracks: readonly SoundTrack[]): PlaybackTrack[] =>
  tracks.flatMap((track, place) => {
    // What comes with the picture comes once for each quality.
    const isSame = (other: SoundTrack) =>
      other === track ||
      (isWithinPicture(track) && isWithinPicture(other) && other.language === track.language);
    const same = tracks.filter(isSame);
    if (same[0] !== track) return [];
    const listed = listTrack(track, place);
    const hasNamesake = tracks.some((other) => !isSame(other) && labelOf(other) === listed.label);
    const channels = (hasNamesake && surround[track.channelsCount ?? 0]) || '';
    return {
      ...listed,
      label: `${listed.label} ${channels}`.trim(),
      isChosen: same.some(({ active }) => active),
    };
  });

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
