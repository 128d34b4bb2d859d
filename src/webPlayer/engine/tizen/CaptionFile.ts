import { TextTrackModes } from '../core/constants';

/** Captions from beside the stream. A video element that never plays reads them. */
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
    const isOn = ({ startTime, endTime }: VTTCue) => startTime <= time && time < endTime;
    return cues
      .filter(isOn)
      .map(({ text }) => text)
      .join('\n');
  }
}
