import type { TracksPolicy } from './contract';
import type { PlaybackTrack } from './Playback';

/** An audio or text track as the streaming engine lists it. */
export interface StreamTrack {
  language: string;
  /** Language code as written in the stream. */
  originalLanguage: string | null;
  label: string | null;
  active: boolean;
}

export interface AudioStreamTrack extends StreamTrack {
  mimeType: string | null;
  channelsCount: number | null;
}

/** Converts a language code of the service to the form that streams use: "en_GB" to "en-GB". */
export const toLanguageTag = (code: string) => code.replaceAll('_', '-');

/** Returns the short code of a language without its region: "en" for "en_GB" and for "ENG". */
function getShortCode(code: string): string {
  try {
    return new Intl.Locale(toLanguageTag(code)).language ?? 'und';
  } catch {
    return code;
  }
}

/**
 * Returns the name of a language in that language, such as "Deutsch". Empty for the code "und", which
 * means an unknown language. A code that isn't valid is returned as it is.
 */
export function getLanguageName(code: string): string {
  const language = getShortCode(code);
  // Return no name for an unknown language, because some browsers would name it "root".
  if (language === 'und') return '';
  try {
    const names = new Intl.DisplayNames([language], { type: 'language' });
    const name = names.of(language) ?? code;
    return name.charAt(0).toLocaleUpperCase(language) + name.slice(1);
  } catch {
    return code;
  }
}

const getLabel = ({ language, originalLanguage, label }: StreamTrack) =>
  label || getLanguageName(originalLanguage || language);

const toPlaybackTrack = (track: StreamTrack, index: number): PlaybackTrack => ({
  id: String(index),
  language: track.originalLanguage || track.language,
  label: getLabel(track),
  isChosen: track.active,
});
export const listTracks = (tracks: readonly StreamTrack[]) => tracks.map(toPlaybackTrack);

/**
 * Names for numbers of audio channels. They are added to the labels of audio tracks that would
 * otherwise have the same label.
 */
const channelLabels: Record<number, string> = { 6: '5.1', 8: '7.1' };

const isPartOfVideo = ({ mimeType }: AudioStreamTrack) => mimeType?.startsWith('video/') === true;

export const listAudioTracks = (tracks: readonly AudioStreamTrack[]): PlaybackTrack[] =>
  tracks.flatMap((track, index) => {
    // Combine audio tracks that are part of the video stream: the engine lists one for each video
    // quality.
    const isSame = (other: AudioStreamTrack) =>
      other === track ||
      (isPartOfVideo(track) && isPartOfVideo(other) && other.language === track.language);
    const sameTracks = tracks.filter(isSame);
    if (sameTracks[0] !== track) return [];
    const listed = toPlaybackTrack(track, index);
    const hasSameLabel = tracks.some((other) => !isSame(other) && getLabel(other) === listed.label);
    const channels = (hasSameLabel && channelLabels[track.channelsCount ?? 0]) || '';
    return {
      ...listed,
      label: `${listed.label} ${channels}`.trim(),
      isChosen: sameTracks.some(({ active }) => active),
    };
  });

/**
 * Returns the subtitles that `policy` assigns to an audio language, or undefined if the selected
 * subtitles should stay.
 */
export function findSubtitlesFor<Track extends Pick<PlaybackTrack, 'language'>>(
  audio: string,
  subtitles: readonly Track[],
  policy?: TracksPolicy,
): Track | undefined {
  const pair = policy?.items.find((item) => getShortCode(item.audio) === getShortCode(audio));
  return (
    pair && subtitles.find(({ language }) => getShortCode(language) === getShortCode(pair.subtitle))
  );
}
