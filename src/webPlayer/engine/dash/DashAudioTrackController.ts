import type { MediaInfo } from 'dashjs';
import { filter, map, merge, take } from 'rxjs';
import type { Localisation } from '../core/services/Localisation';
import { withoutRegion } from '../core/services/languageCodes';
import { AudioTrackController } from '../core/tracks/AudioTrackController';
import { findPreferredTrack } from '../core/tracks/findPreferredTrack';
import type { PlayerAudioTrack } from '../core/types';
import type { DashEngine } from './DashEngine';

type Preferences = Partial<PlayerAudioTrack>[];

/**
 * Returns preferences for finding the same audio track, or a similar one, in another period of the
 * stream. The most exact preference comes first.
 */
function similarTo(track?: PlayerAudioTrack): Preferences {
  if (!track) return [];
  const { label, lang } = track;
  return [track, { label, lang }, { lang }, { lang: withoutRegion(lang) }];
}

/**
 * Returns the language of the track that the manifest gives priority, or of the first track. dash.js
 * itself would choose the track with the lowest bitrate, whose language may change between periods.
 */
function findMainLanguage(tracks: MediaInfo[]): string | undefined {
  const isMain = ({ roles }: MediaInfo) => Number(roles?.some(({ value }) => value === 'main'));
  const [main] = [...tracks].sort(
    (a, b) => b.selectionPriority - a.selectionPriority || isMain(b) - isMain(a),
  );
  return main?.lang ?? undefined;
}

/**
 * The audio tracks of a DASH stream. Keeps the chosen language when another period begins: each period
 * has its own tracks, and an advertisement may lack a language.
 */
export class DashAudioTrackController extends AudioTrackController<MediaInfo> {
  constructor(
    dash: DashEngine,
    { formatLanguageCode, formatLanguageLabel }: Localisation,
    private preferences: Preferences,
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
    // Select the audio track of a period as soon as dash.js begins to load the period, which happens
    // while the previous period still plays.
    const periodStarts = dash
      .when('streamInitializing')
      .pipe(filter(({ mediaInfo }) => mediaInfo.type === 'audio'));
    this.subscription.add(
      periodStarts.subscribe(({ streamInfo }) => {
        const tracks = dash.getTracksOfPeriod(streamInfo, 'audio');
        const wanted = findPreferredTrack(tracks.map(parseTrack), this.preferences);
        const settings = wanted ? { index: Number(wanted.id) } : { lang: findMainLanguage(tracks) };
        dash.setInitialTrack('audio', settings);
      }),
    );
    // Prefer the language of the first period in all later periods, unless the viewer chooses another
    // language.
    const first = this.onAudioTrackChange.pipe(
      filter(({ currentAudioTrack }) => currentAudioTrack !== undefined),
      take(1),
    );
    this.subscription.add(
      first.subscribe(({ currentAudioTrack }) => {
        this.preferences = [...this.preferences, ...similarTo(currentAudioTrack)];
      }),
    );
  }

  override setCurrentAudioTrack(track: PlayerAudioTrack) {
    this.preferences = [...similarTo(track), ...this.preferences];
    const wanted = findPreferredTrack(this.getAudioTracks(), this.preferences);
    if (wanted) super.setCurrentAudioTrack(wanted);
  }
}
