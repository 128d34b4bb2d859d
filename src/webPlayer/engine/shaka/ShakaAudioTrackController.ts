import { BehaviorSubject, fromEvent, map, merge, NEVER, type Observable } from 'rxjs';
import { isEqual } from '../../../foundation/values';
import type { AudioTrackChange } from '../core/events';
import type { Localisation } from '../core/services/Localisation';
import { TrackListController } from '../core/tracks/TrackListController';
import type { PlayerAudioTrack } from '../core/types';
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
export class ShakaAudioTrackController {
  readonly onAudioTrackChange: Observable<AudioTrackChange>;
  readonly getAudioTracks;
  readonly getCurrentAudioTrack;
  readonly setCurrentAudioTrack;
  private readonly listSource = new BehaviorSubject<Variant[] | undefined>(undefined);
  private readonly subscription;

  constructor(engine: Engine, { formatLanguageCode, formatLanguageLabel }: Localisation) {
    const when = (type: string) => fromEvent(engine, type);
    const controller = new TrackListController<Variant, PlayerAudioTrack>({
      activateTrack: (variant) => selectSound(engine, variant),
      // Each change comes with a new list.
      currentTrackChangedEventCreator: () => NEVER,
      tracksChangedEventCreator: () => NEVER,
      isParsedTrackEqual: (one, other) => one.id === other.id,
      isTrackActive: ({ active }) => active,
      parseTrack: ({ id, audioId, language, label }) => ({
        // The variant's own id would change with the quality of the picture.
        id: audioId ?? id,
        label: formatLanguageLabel('audio', language, label ?? undefined),
        lang: formatLanguageCode('audio', language),
      }),
      trackListSource: this.listSource,
    });
    this.getAudioTracks = controller.getTracks;
    this.getCurrentAudioTrack = controller.getCurrentTrack;
    this.setCurrentAudioTrack = controller.setCurrentTrack;
    this.onAudioTrackChange = controller.onChange.pipe(
      map(({ tracks, currentTrack }) => ({ audioTracks: tracks, currentAudioTrack: currentTrack })),
    );
    this.subscription = merge(
      when(ShakaEvents.MANIFEST_PARSED).pipe(map(() => [])),
      merge(when(ShakaEvents.TRACKS_CHANGED), when(ShakaEvents.VARIANT_CHANGED)).pipe(
        map(() => mapElementSourceToAudioTrackList(engine.getVariantTracks())),
      ),
    ).subscribe(this.listSource);
  }

  destroy() {
    this.subscription.unsubscribe();
    this.listSource.complete();
  }
}
