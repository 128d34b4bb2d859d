import { isTextTrackEqual } from '../core/captions/trackRecords';
import { TextTrackKinds } from '../core/constants';
import { levelsFrom } from '../core/levels';
import type { Localisation } from '../core/services/Localisation';
import type { Dimensions, PlayerAudioTrack, PlayerTextTrack, VideoLevel } from '../core/types';
import { type AVPlay, AVPlayStreamType, type AVPlayTrack } from './avplay';
import { quietly } from './quietly';
import { parseAudioTrackInfo, parseTextTrackInfo, parseVideoTrackInfo } from './trackInfo';

const { AUDIO, TEXT, VIDEO } = AVPlayStreamType;

/** What a stream has to choose from, as the set lists it. */
export class TizenTracks {
  /** Captions beside the stream. */
  files: PlayerTextTrack[] = [];

  constructor(
    private readonly avplay: AVPlay,
    private readonly localisation: Localisation,
  ) {}

  getLevels(): VideoLevel[] {
    const qualities = this.all(VIDEO).map((track) => ({
      ...parseVideoTrackInfo(track),
      id: track.index,
    }));
    // The set is told of a choice by its bitrate.
    return levelsFrom(qualities.filter(({ bitrate }) => bitrate));
  }

  getDimensions(): Dimensions {
    const track = this.current(VIDEO);
    const { width = 0, height = 0 } = track ? parseVideoTrackInfo(track) : {};
    return { videoWidth: width, videoHeight: height };
  }

  getAudioTracks = (): PlayerAudioTrack[] => this.all(AUDIO).map(this.parseAudioTrack);

  getCurrentAudioTrack(): PlayerAudioTrack | undefined {
    const track = this.current(AUDIO);
    return track && this.parseAudioTrack(track);
  }

  /** Those of the stream come first, then the files beside it. */
  getTextTracks(): PlayerTextTrack[] {
    const files = this.files.map((file) => ({
      ...file,
      ...this.named('text', file.lang, file.label),
    }));
    return [...this.all(TEXT).map(this.parseTextTrack), ...files];
  }

  /** Nothing for a track that the stream itself does not have. */
  indexOf(track: PlayerTextTrack): number | undefined {
    const isWanted = (one: AVPlayTrack) => isTextTrackEqual(this.parseTextTrack(one), track);
    return this.all(TEXT).find(isWanted)?.index;
  }

  private all = (type: AVPlayStreamType): AVPlayTrack[] =>
    (quietly(() => this.avplay.getTotalTrackInfo()) ?? []).filter((track) => track.type === type);

  private current = (type: AVPlayStreamType) =>
    quietly(() => this.avplay.getCurrentStreamInfo())?.find((track) => track.type === type);

  private parseAudioTrack = (track: AVPlayTrack): PlayerAudioTrack => {
    const { language } = parseAudioTrackInfo(track);
    return { id: track.index, ...this.named('audio', language) };
  };

  private parseTextTrack = (track: AVPlayTrack): PlayerTextTrack => ({
    kind: TextTrackKinds.SUBTITLES,
    ...this.named('text', parseTextTrackInfo(track).language),
  });

  private named = (kind: 'audio' | 'text', language: string, label?: string) => ({
    label: this.localisation.formatLanguageLabel(kind, language, label),
    lang: this.localisation.formatLanguageCode(kind, language),
  });
}
