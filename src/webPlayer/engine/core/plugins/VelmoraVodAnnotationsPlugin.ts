import { EventEmitter } from '../../../../foundation/EventEmitter';
import { stringEnum } from '../../../../foundation/stringEnum';
import { decodeHTMLEntities } from '../../../../foundation/text';
import { readTrack } from '../../../../foundation/webVtt';
import { addConfig, plugin } from '../config';
import { EventTypes } from '../events';
import type { Player } from '../Player';
import type { CustomData, Source } from '../types';

/** A chapter of a film. */
export interface VodAnnotation {
  /** Start of the chapter, in seconds. */
  start: number;
  label: string;
  thumbnailUrl: string;
}

export const VodAnnotationsEvents = stringEnum('LOADED');

interface Events {
  LOADED: { annotations: VodAnnotation[] };
}

/** Loads the chapters of each film whose load request contains `annotations`. */
export class VelmoraVodAnnotationsPlugin {
  private readonly events = new EventEmitter<Events>();
  private readonly log;
  private source?: Source;
  private annotations: VodAnnotation[] = [];

  /** Adds a listener, which is called with the type of the event and then the payload. */
  readonly on = this.events.createSubscriptionContext().on;

  constructor(private readonly player: Player) {
    this.log = player.getServices().log.createLogger('Annotations');
    player.on(EventTypes.HANDLER_CREATED, () => void this.update());
    // Also remove the chapters of the previous film if the next film can't be loaded.
    player.on(EventTypes.ERROR, () => void this.update());
    player.on(EventTypes.DESTROYING, () => void this.events.removeAllListeners());
  }

  getAnnotations = () => this.annotations;

  private async update() {
    const { source, customData } = this.player.getMediaInfo() ?? {};
    if (source === this.source) return;
    this.source = source;
    this.setAnnotations([]);
    try {
      const annotations = await this.loadAnnotations(customData?.annotations);
      if (source === this.source) this.setAnnotations(annotations);
    } catch (error) {
      this.log.warn('The chapters of a film could not be loaded', error);
      // Forget the film, so that its chapters are requested again when it is reloaded.
      if (source === this.source) this.source = undefined;
    }
  }

  /** Returns the chapters, each with the thumbnail that has the same start time. */
  private async loadAnnotations(files: CustomData['annotations']): Promise<VodAnnotation[]> {
    if (!files) return [];
    // Request the files with low priority, so that they don't delay the video.
    const loadTrack = (url?: string) => readTrack(url, fetch, { priority: 'low' });
    const thumbnailsRequest = loadTrack(files.thumbnails).catch((error) => {
      this.log.warn('The thumbnails of the chapters could not be loaded', error);
      return [];
    });
    const [titles, thumbnails] = await Promise.all([loadTrack(files.titles), thumbnailsRequest]);
    return titles.map(({ start, part }) => ({
      start: start / 1000,
      label: decodeHTMLEntities(part[0] ?? ''),
      thumbnailUrl: thumbnails.find((thumbnail) => thumbnail.start === start)?.part[0] ?? '',
    }));
  }

  private setAnnotations(annotations: VodAnnotation[]) {
    if (annotations.length + this.annotations.length === 0) return;
    this.annotations = annotations;
    this.events.emit(VodAnnotationsEvents.LOADED, { annotations });
  }
}

export const isVelmoraVodAnnotationsPlugin = (plugin: object) =>
  plugin instanceof VelmoraVodAnnotationsPlugin;

export const addVelmoraVodAnnotations = () =>
  addConfig({ plugins: [plugin({ name: 'annotations', Plugin: VelmoraVodAnnotationsPlugin })] });
