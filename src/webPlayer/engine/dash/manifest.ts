interface TrackSet {
  mimeType?: string;
  Representation?: { mimeType?: string }[];
}

interface Part {
  AdaptationSet?: TrackSet[];
  duration?: number;
  /** In seconds; without it, the part follows the one before. */
  start?: number;
}

/** What the engine has read of one, as far as it is changed here. */
export interface Manifest {
  Period?: Part[];
  mediaPresentationDuration?: number;
}

const isEmpty = ({ AdaptationSet }: Part) => !AdaptationSet;

/** For parts that have nothing to play, the engine would wait for ever. The others keep their places. */
function leaveOutEmptyParts(manifest: Manifest, parts: Part[]) {
  let end = 0;
  for (const part of parts) {
    const start = part.start ?? end;
    // The next part of a live stream may not be on air yet, and have no place.
    if (!Number.isNaN(start)) part.start = start;
    end = start + (part.duration ?? Number.NaN);
  }
  manifest.Period = parts.filter((part) => !isEmpty(part));
  const last = parts.at(-1);
  if (last?.start && isEmpty(last) && manifest.mediaPresentationDuration) {
    manifest.mediaPresentationDuration = last.start;
  }
}

/** Makes a manifest one that the engine can play. */
export function mendManifest(manifest: Manifest) {
  const { Period: parts = [] } = manifest;
  if (parts.some(isEmpty)) leaveOutEmptyParts(manifest, parts);
  // Packagers may write it only there, and the engine does not always look for it.
  for (const set of parts.flatMap(({ AdaptationSet = [] }) => AdaptationSet)) {
    const type = set.Representation?.[0]?.mimeType;
    if (type) set.mimeType ??= type;
  }
}
