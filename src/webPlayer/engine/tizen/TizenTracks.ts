import { isTextTrackEqual } from '../core/captions/trackRecords';
import { TextTrackKinds } from '../core/constants';
import { createLevels } from '../core/levels';
import type { Localisation } from '../core/services/Localisation';
import type { Dimensions, PlayerAudioTrack, PlayerTextTrack, VideoLevel } from '../core/types';
import { type AVPlay, AVPlayStreamType, type AVPlayTrack } from './avplay';
import { parseAudioTrackInfo, parseTextTrackInfo, parseVideoTrackInfo } from './trackInfo';
import { tryOrUndefined } from './tryOrUndefined';

const { AUDIO, TEXT, VIDEO } = AVPlayStreamType;

/** Converts the qualities and tracks that AVPlay lists for a stream into those of the player. */
export class TizenTracks {
  /** Captions from separate files. */
  externalTracks: PlayerTextTrack[] = [];

  constructor(
    private readonly avplay: AVPlay,
    private readonly localisation: Localisation,
  ) {}

  getLevels(): VideoLevel[] {
    const qualities = this.getTracksOfType(VIDEO).map((track) => ({
      ...parseVideoTrackInfo(track),
      id: track.index,
    }));
    // Leave out qualities without a bitrate, because AVPlay selects a quality by its bitrate.
    return createLevels(qualities.filter(({ bitrate }) => bitrate));
  }

  getDimensions(): Dimensions {
    const track = this.getCurrentTrackOfType(VIDEO);
    const { width = 0, height = 0 } = track ? parseVideoTrackInfo(track) : {};
    return { videoWidth: width, videoHeight: height };
  }

  getAudioTracks = (): PlayerAudioTrack[] => this.getTracksOfType(AUDIO).map(this.parseAudioTrack);

  getCurrentAudioTrack(): PlayerAudioTrack | undefined {
    const track = this.getCurrentTrackOfType(AUDIO);
    return track && this.parseAudioTrack(track);
  }

  /** Returns the text tracks of the stream, followed by those from separate files. */
  getTextTracks(): PlayerTextTrack[] {
    const externalTracks = this.externalTracks.map((file) => ({
      ...file,
      ...this.describeLanguage('text', file.lang, file.label),
    }));
    return [...this.getTracksOfType(TEXT).map(this.parseTextTrack), ...externalTracks];
  }

  /**
   * Returns the index that AVPlay uses for a text track. Undefined if the track isn't part of the
   * stream.
   */
  indexOf(track: PlayerTextTrack): number | undefined {
    const isWanted = (candidate: AVPlayTrack) =>
      isTextTrackEqual(this.parseTextTrack(candidate), track);
    return this.getTracksOfType(TEXT).find(isWanted)?.index;
  }

  private getTracksOfType = (type: AVPlayStreamType): AVPlayTrack[] =>
    (tryOrUndefined(() => this.avplay.getTotalTrackInfo()) ?? []).filter(
      (track) => track.type === type,
    );

  private getCurrentTrackOfType = (type: AVPlayStreamType) =>
    tryOrUndefined(() => this.avplay.getCurrentStreamInfo())?.find((track) => track.type === type);

  private parseAudioTrack = (track: AVPlayTrack): PlayerAudioTrack => {
    const { language } = parseAudioTrackInfo(track);
    return { id: track.index, ...this.describeLanguage('audio', language) };
  };

  private parseTextTrack = (track: AVPlayTrack): PlayerTextTrack => ({
    kind: TextTrackKinds.SUBTITLES,
    ...this.describeLanguage('text', parseTextTrackInfo(track).language),
  });

  private describeLanguage = (kind: 'audio' | 'text', language: string, label?: string) => ({
    label: this.localisation.formatLanguageLabel(kind, language, label),
    lang: this.localisation.formatLanguageCode(kind, language),
  });
}
