/** Scheme of the property that lists the adaptation sets between which a player may switch. */
const SWITCHING_SCHEME = 'urn:mpeg:dash:adaptation-set-switching:2016';

interface Descriptor {
  schemeIdUri: string;
  value?: string;
}

interface ParsedAdaptationSet {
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

interface Period {
  AdaptationSet?: ParsedAdaptationSet[];
  duration?: number;
  /** Start of the period in seconds. Undefined if it follows directly after the previous period. */
  start?: number;
}

/** The part of a DASH manifest that `fixManifest` reads or changes. */
export interface Manifest {
  Period?: Period[];
  mediaPresentationDuration?: number;
}

const isEmpty = ({ AdaptationSet }: Period) => !AdaptationSet;

/**
 * Removes periods without any content, for which dash.js would wait forever. The other periods keep
 * their start times.
 */
function removeEmptyPeriods(manifest: Manifest, periods: Period[]) {
  let end = 0;
  for (const period of periods) {
    const start = period.start ?? end;
    // Leave the start time undefined if it can't be calculated: in a live stream, the previous period
    // may have no end yet.
    if (!Number.isNaN(start)) period.start = start;
    end = start + (period.duration ?? Number.NaN);
  }
  manifest.Period = periods.filter((period) => !isEmpty(period));
  const last = periods.at(-1);
  if (last?.start && isEmpty(last) && manifest.mediaPresentationDuration) {
    manifest.mediaPresentationDuration = last.start;
  }
}

const keyIdOf = ({ ContentProtection = [] }: ParsedAdaptationSet) =>
  ContentProtection.map((protection) => protection['cenc:default_KID']).find(Boolean);

/**
 * Returns a text by which adaptation sets are compared: sets with the same content and codec have the
 * same text.
 */
function contentKeyOf({
  codecs,
  Representation,
  Accessibility,
  Role,
  Viewpoint,
}: ParsedAdaptationSet): string {
  const [codec] = (codecs ?? Representation?.[0]?.codecs ?? '').split('.');
  const descriptors = [Accessibility, Role, Viewpoint].map((list = []) =>
    list.map(({ schemeIdUri, value }) => [schemeIdUri, value]),
  );
  return JSON.stringify([codec, descriptors]);
}

/**
 * Lets dash.js switch between video qualities with different keys. These are in separate adaptation
 * sets, which some packagers don't link.
 */
function linkVideoSets(sets: ParsedAdaptationSet[]) {
  const videos = sets.filter(({ mimeType }) => mimeType?.startsWith('video/'));
  for (const [index, video] of videos.entries()) video.id ??= `video-${index}`;
  for (const video of videos) {
    const others = videos.filter(
      (other) => contentKeyOf(other) === contentKeyOf(video) && keyIdOf(other) !== keyIdOf(video),
    );
    const { SupplementalProperty: properties = [] } = video;
    if (
      others.length === 0 ||
      properties.some(({ schemeIdUri }) => schemeIdUri === SWITCHING_SCHEME)
    ) {
      continue;
    }
    const value = others.map(({ id }) => id).join();
    video.SupplementalProperty = [...properties, { schemeIdUri: SWITCHING_SCHEME, value }];
  }
}

/** Changes the parts of a manifest that dash.js can't handle, such as empty periods. */
export function fixManifest(manifest: Manifest) {
  const { Period: periods = [] } = manifest;
  if (periods.some(isEmpty)) removeEmptyPeriods(manifest, periods);
  // Copy the MIME type of the first quality to its adaptation set, where dash.js looks for it. Some
  // packagers state the type only for the qualities.
  for (const set of periods.flatMap(({ AdaptationSet = [] }) => AdaptationSet)) {
    const type = set.Representation?.[0]?.mimeType;
    if (type) set.mimeType ??= type;
  }
  for (const { AdaptationSet = [] } of periods) linkVideoSets(AdaptationSet);
}
