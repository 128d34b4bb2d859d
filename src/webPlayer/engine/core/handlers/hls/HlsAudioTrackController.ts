import { Events, type MediaPlaylist } from 'hls.js';
import { map } from 'rxjs';
import type { Localisation } from '../../services/Localisation';
import { AudioTrackController } from '../../tracks/AudioTrackController';
import type { LimitedHls } from './LimitedHls';

export class HlsAudioTrackController extends AudioTrackController<MediaPlaylist> {
  constructor(hls: LimitedHls, { formatLanguageCode, formatLanguageLabel }: Localisation) {
    super({
      activateTrack: ({ id }) => {
        hls.audioTrack = id;
      },
      isTrackActive: ({ id }) => id === hls.audioTrack,
      parseTrack: ({ id, name, lang = '' }) => ({
        id,
        label: formatLanguageLabel('audio', lang, name),
        lang: formatLanguageCode('audio', lang),
      }),
      lists: hls.when(Events.AUDIO_TRACKS_UPDATED).pipe(map(() => hls.audioTracks)),
      switched: hls.when(Events.AUDIO_TRACK_SWITCHING),
    });
  }
}
