/** Names the other adaptation sets that the engine may switch to during playback. */
const SWITCHING = 'urn:mpeg:dash:adaptation-set-switching:2016';

interface Descriptor {
  schemeIdUri: string;
  value?: string;
}

interface TrackSet {
  id?: string;
  codecs?: string;
  mimeType?: string;
  Accessibility?: Descriptor[];
  ContentProtection?: { 'cenc:default_KID'?: string }[];
  Representation?: { codecs?: string; mimeType?: string }[];
  Role?: Descriptor[];
  SupplementalProperty?: Descriptor[];
  Viewpoint?: Descriptor[];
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

const keyIdOf = ({ ContentProtection = [] }: TrackSet) =>
  ContentProtection.map((protection) => protection['cenc:default_KID']).find(Boolean);

/** Equal for adaptation sets with the same content in the same codec. */
function kindOf({ codecs, Representation, Accessibility, Role, Viewpoint }: TrackSet): string {
  const [codec] = (codecs ?? Representation?.[0]?.codecs ?? '').split('.');
  const descriptors = [Accessibility, Role, Viewpoint].map((list = []) =>
    list.map(({ schemeIdUri, value }) => [schemeIdUri, value]),
  );
  return JSON.stringify([codec, descriptors]);
}

/**
 * Lets the engine switch between video qualities that are in separate adaptation sets because each has a
 * key of its own. Not every packager declares that this is possible.
 */
function joinQualities(sets: TrackSet[]) {
  const videos = sets.filter(({ mimeType }) => mimeType?.startsWith('video/'));
  for (const [index, video] of videos.entries()) video.id ??= `video-${index}`;
  for (const video of videos) {
    const others = videos.filter(
      (other) => kindOf(other) === kindOf(video) && keyIdOf(other) !== keyIdOf(video),
    );
    const { SupplementalProperty: properties = [] } = video;
    if (others.length === 0 || properties.some(({ schemeIdUri }) => schemeIdUri === SWITCHING)) {
      continue;
    }
    const value = others.map(({ id }) => id).join();
    video.SupplementalProperty = [...properties, { schemeIdUri: SWITCHING, value }];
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
  for (const { AdaptationSet = [] } of parts) joinQualities(AdaptationSet);
}
