import type { MediaInfo } from 'dashjs';
import { filter, map } from 'rxjs';
import type { Localisation } from '../core/services/Localisation';
import { AudioTrackController } from '../core/tracks/AudioTrackController';
import type { DashEngine } from './DashEngine';

/** The languages of a stream. */
export class DashAudioTrackController extends AudioTrackController<MediaInfo> {
  constructor(dash: DashEngine, { formatLanguageCode, formatLanguageLabel }: Localisation) {
    super({
      activateTrack: (track) => dash.setCurrentTrack(track),
      isTrackActive: ({ index }) => dash.getCurrentTrack('audio')?.index === index,
      parseTrack: ({ index, labels, lang }) => {
        if (index === null) throw new Error('AudioTracks must have index properties.');
        return {
          id: index,
          label: formatLanguageLabel('audio', lang ?? '', labels[0]?.text),
          lang: formatLanguageCode('audio', lang ?? ''),
        };
      },
      lists: dash.when('streamInitialized').pipe(map(() => dash.getTracks('audio'))),
      switched: dash
        .when('currentTrackChanged')
        .pipe(filter(({ newMediaInfo }) => newMediaInfo.type === 'audio')),
    });
  }
}
