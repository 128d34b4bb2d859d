import type { MediaInfo } from 'dashjs';
import { filter, map, merge, take } from 'rxjs';
import type { Localisation } from '../core/services/Localisation';
import { withoutRegion } from '../core/services/languageCodes';
import { AudioTrackController } from '../core/tracks/AudioTrackController';
import { firstWanted } from '../core/tracks/firstWanted';
import type { PlayerAudioTrack } from '../core/types';
import type { DashEngine } from './DashEngine';

type Wishes = Partial<PlayerAudioTrack>[];

/** What is most like a track in another part of the stream, where it may have another name. */
function likesOf(track?: PlayerAudioTrack): Wishes {
  if (!track) return [];
  const { label, lang } = track;
  return [track, { label, lang }, { lang }, { lang: withoutRegion(lang) }];
}

/** The engine would take the language with the fewest bits, which may be another one in each part. */
function mainLanguageOf(tracks: MediaInfo[]): string | undefined {
  const isMain = ({ roles }: MediaInfo) => Number(roles?.some(({ value }) => value === 'main'));
  const [main] = [...tracks].sort(
    (one, other) => other.selectionPriority - one.selectionPriority || isMain(other) - isMain(one),
  );
  return main?.lang ?? undefined;
}

/** The languages of a stream. Each part of it has a list of its own, and an advertisement may lack some. */
export class DashAudioTrackController extends AudioTrackController<MediaInfo> {
  constructor(
    dash: DashEngine,
    { formatLanguageCode, formatLanguageLabel }: Localisation,
    private wishes: Wishes,
  ) {
    const parseTrack = ({ index, labels, lang }: MediaInfo) => {
      if (index === null) throw new Error('AudioTracks must have index properties.');
      return {
        id: index,
        label: formatLanguageLabel('audio', lang ?? '', labels[0]?.text),
        lang: formatLanguageCode('audio', lang ?? ''),
      };
    };
    super({
      activateTrack: (track) => dash.setCurrentTrack(track),
      isTrackActive: ({ index }) => dash.getCurrentTrack('audio')?.index === index,
      parseTrack,
      lists: merge(dash.when('streamInitialized'), dash.when('periodSwitchCompleted')).pipe(
        map(() => dash.getTracks('audio')),
      ),
      switched: dash
        .when('currentTrackChanged')
        .pipe(filter(({ newMediaInfo }) => newMediaInfo.type === 'audio')),
    });
    // The engine loads a part while the one before it still plays.
    const beginnings = dash
      .when('streamInitializing')
      .pipe(filter(({ mediaInfo }) => mediaInfo.type === 'audio'));
    this.subscription.add(
      beginnings.subscribe(({ streamInfo }) => {
        const tracks = dash.getTracksOf(streamInfo, 'audio');
        const wanted = firstWanted(tracks.map(parseTrack), this.wishes);
        const like = wanted ? { index: Number(wanted.id) } : { lang: mainLanguageOf(tracks) };
        dash.beginWith('audio', like);
      }),
    );
    // Who wishes for nothing wants no other language on the way, either.
    const first = this.onAudioTrackChange.pipe(
      filter(({ currentAudioTrack }) => currentAudioTrack !== undefined),
      take(1),
    );
    this.subscription.add(
      first.subscribe(({ currentAudioTrack }) => {
        this.wishes = [...this.wishes, ...likesOf(currentAudioTrack)];
      }),
    );
  }

  override setCurrentAudioTrack(track: PlayerAudioTrack) {
    this.wishes = [...likesOf(track), ...this.wishes];
    const wanted = firstWanted(this.getAudioTracks(), this.wishes);
    if (wanted) super.setCurrentAudioTrack(wanted);
  }
}
