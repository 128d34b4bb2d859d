import { EMPTY, fromEvent, map, merge } from 'rxjs';
import { isEqual } from '../../../foundation/values';
import type { Localisation } from '../core/services/Localisation';
import { AudioTrackController } from '../core/tracks/AudioTrackController';
import type { Engine, Variant } from './engine';
import { ShakaEvents } from './ShakaEvents';
import { findActive, selectAudio } from './variants';

const hasSameAudio = (a: Variant, b: Variant) =>
  a.language === b.language && a.audioRoles !== null && isEqual(a.audioRoles, b.audioRoles);

/**
 * Returns the variants with the current video quality. Variants whose audio has the same language and
 * roles are listed only once.
 */
function mapElementSourceToAudioTrackList(variants: Variant[]): Variant[] {
  const active = findActive(variants);
  if (!active) return [];
  const list = [active];
  for (const variant of variants) {
    const isKnown = variant === active || list.some((listed) => hasSameAudio(listed, variant));
    if (variant.videoId === active.videoId && !isKnown) list.push(variant);
  }
  return list.sort((a, b) => a.id - b.id);
}

/**
 * The audio tracks of a stream. Shaka Player lists only variants, the combinations of video and audio,
 * so this class picks one variant for each audio track.
 */
export class ShakaAudioTrackController extends AudioTrackController<Variant> {
  constructor(engine: Engine, { formatLanguageCode, formatLanguageLabel }: Localisation) {
    const when = (type: string) => fromEvent(engine, type);
    super({
      activateTrack: (variant) => selectAudio(engine, variant),
      isTrackActive: ({ active }) => active,
      parseTrack: ({ id, audioId, language, label }) => ({
        // Use the id of the audio stream, because the id of the variant changes with the video quality.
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
      // Emit nothing when another audio track is selected, because `lists` emits in this case.
      switched: EMPTY,
    });
  }
}
