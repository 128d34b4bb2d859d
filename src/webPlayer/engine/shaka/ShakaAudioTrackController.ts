import { EMPTY, fromEvent, map, merge } from 'rxjs';
import { isEqual } from '../../../foundation/values';
import type { Localisation } from '../core/services/Localisation';
import { AudioTrackController } from '../core/tracks/AudioTrackController';
import type { Engine, Variant } from './engine';
import { ShakaEvents } from './ShakaEvents';
import { activeOf, selectSound } from './variants';

const hasSameSound = (one: Variant, other: Variant) =>
  one.language === other.language &&
  one.audioRoles !== null &&
  isEqual(one.audioRoles, other.audioRoles);

/** The picture that plays, once with each sound that it has. */
function mapElementSourceToAudioTrackList(variants: Variant[]): Variant[] {
  const active = activeOf(variants);
  if (!active) return [];
  const list = [active];
  for (const variant of variants) {
    const isKnown = variant === active || list.some((listed) => hasSameSound(listed, variant));
    if (variant.videoId === active.videoId && !isKnown) list.push(variant);
  }
  return list.sort((one, other) => one.id - other.id);
}

/** The languages of a stream: the engine has a list of what goes together, and no list of sounds. */
export class ShakaAudioTrackController extends AudioTrackController<Variant> {
  constructor(engine: Engine, { formatLanguageCode, formatLanguageLabel }: Localisation) {
    const when = (type: string) => fromEvent(engine, type);
    super({
      activateTrack: (variant) => selectSound(engine, variant),
      isTrackActive: ({ active }) => active,
      parseTrack: ({ id, audioId, language, label }) => ({
        // The variant's own id would change with the quality of the picture.
        id: audioId ?? id,
        label: formatLanguageLabel('audio', language, label ?? undefined),
        lang: formatLanguageCode('audio', language),
      }),
      lists: merge(
        when(ShakaEvents.MANIFEST_PARSED).pipe(map(() => [])),
        merge(when(ShakaEvents.TRACKS_CHANGED), when(ShakaEvents.VARIANT_CHANGED)).pipe(
          map(() => mapElementSourceToAudioTrackList(engine.getVariantTracks())),
        ),
      ),
      // Each change comes with a new list.
      switched: EMPTY,
    });
  }
}
