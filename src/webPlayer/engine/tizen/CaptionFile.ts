import { TextTrackModes } from '../core/constants';

/** Captions from a separate file. A video element without a video loads and parses the file. */
export class CaptionFile {
  private readonly track: TextTrack;

  constructor(src: string) {
    const video = document.createElement('video');
    const element = document.createElement('track');
    video.crossOrigin = 'anonymous';
    video.append(element);
    element.src = src;
    this.track = element.track;
    this.track.mode = TextTrackModes.HIDDEN;
  }

  textAt(time: number): string {
    const cues = Array.from(this.track.cues ?? []) as VTTCue[];
    const isActive = ({ startTime, endTime }: VTTCue) => startTime <= time && time < endTime;
    return cues
      .filter(isActive)
      .map(({ text }) => text)
      .join('\n');
  }
}
