/*
 * Turns the JSON text in the `extra_info` of AVPlay tracks into typed values. Missing values and
 * malformed JSON don't throw but lead to fallbacks: null for a codec, an empty string for a
 * language and 0 for a number.
 */
import type { AVPlayTrack } from './avplay';

type Info = Partial<Record<string, string | number>>;

function parseInfo({ extra_info }: AVPlayTrack): Info {
  try {
    // The text `null` is valid JSON and doesn't reach the catch block, so it needs a fallback of
    // its own.
    return JSON.parse(extra_info) ?? {};
  } catch {
    return {};
  }
}

const readFourCC = ({ fourCC }: Info) => (fourCC ? String(fourCC) : null);

export function parseAudioTrackInfo(track: AVPlayTrack) {
  const info = parseInfo(track);
  return { fourCC: readFourCC(info), language: String(info.language ?? '') };
}

export function parseVideoTrackInfo(track: AVPlayTrack) {
  const info = parseInfo(track);
  // `Number` gives NaN for a missing or unreadable value, and `|| 0` turns that into 0.
  return {
    fourCC: readFourCC(info),
    width: Number(info.Width) || 0,
    height: Number(info.Height) || 0,
    /** In bit/s. */
    bitrate: Number(info.Bit_rate) || 0,
  };
}

export const parseTextTrackInfo = (track: AVPlayTrack) => ({
  language: String(parseInfo(track).track_lang ?? ''),
});
