import type { AVPlayTrack } from './avplay';

type Info = Partial<Record<string, string | number>>;

function infoOf({ extra_info }: AVPlayTrack): Info {
  try {
    return JSON.parse(extra_info) ?? {};
  } catch {
    return {};
  }
}

const fourCCOf = ({ fourCC }: Info) => (fourCC ? String(fourCC) : null);

export function parseAudioTrackInfo(track: AVPlayTrack) {
  const info = infoOf(track);
  return { fourCC: fourCCOf(info), language: String(info.language ?? '') };
}

export function parseVideoTrackInfo(track: AVPlayTrack) {
  const info = infoOf(track);
  return {
    fourCC: fourCCOf(info),
    width: Number(info.Width) || 0,
    height: Number(info.Height) || 0,
    /** In bit/s. */
    bitrate: Number(info.Bit_rate) || 0,
  };
}

export const parseTextTrackInfo = (track: AVPlayTrack) => ({
  language: String(infoOf(track).track_lang ?? ''),
});
