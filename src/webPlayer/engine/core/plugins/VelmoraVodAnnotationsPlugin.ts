import { EventEmitter } from '../../../../foundation/EventEmitter';
import { sameNames } from '../../../../foundation/sameNames';
import { decodeHTMLEntities } from '../../../../foundation/text';
import { readTrack } from '../../../../foundation/webVtt';
import { addConfig, plugin } from '../config';
import { EventTypes } from '../events';
import type { Player } from '../Player';
import type { CustomData, Source } from '../types';

/** A chapter of a film. */
export interface VodAnnotation {
  /** In seconds. */
  start: number;
  label: string;
  thumbnailUrl: string;
}

export const VodAnnotationsEvents = sameNames('LOADED');

interface Events {
  LOADED: { annotations: VodAnnotation[] };
}

/** Reads the chapters of each film whose request says where they are. */
export class VelmoraVodAnnotationsPlugin {
  private readonly events = new EventEmitter<Events>();
  private readonly log;
  private source?: Source;
  private annotations: VodAnnotation[] = [];

  /** The listener gets the type of the event, and then what comes with it. */
  readonly on = this.events.createSubscriptionContext().on;

  constructor(private readonly player: Player) {
    this.log = player.getServices().log.createLogger('Annotations');
    player.on(EventTypes.HANDLER_CREATED, () => void this.follow());
    // No handler comes for a film that cannot be found.
    player.on(EventTypes.ERROR, () => void this.follow());
    player.on(EventTypes.DESTROYING, () => void this.events.removeAllListeners());
  }

  getAnnotations = () => this.annotations;

  private async follow() {
    const { source, customData } = this.player.getMediaInfo() ?? {};
    if (source === this.source) return;
    this.source = source;
    this.show([]);
    try {
      const annotations = await this.read(customData?.annotations);
      if (source === this.source) this.show(annotations);
    } catch (error) {
      this.log.warn('A film goes without chapters', error);
      // They are asked for again when it is loaded again.
      if (source === this.source) this.source = undefined;
    }
  }

  /** The chapters with the pictures that begin at the same second. */
  private async read(files: CustomData['annotations']): Promise<VodAnnotation[]> {
    if (!files) return [];
    // The video goes first.
    const read = (url?: string) => readTrack(url, fetch, { priority: 'low' });
    const pictures = read(files.thumbnails).catch((error) => {
      this.log.warn('The chapters go without pictures', error);
      return [];
    });
    const [titles, thumbnails] = await Promise.all([read(files.titles), pictures]);
    return titles.map(({ start, part }) => ({
      start: start / 1000,
      label: decodeHTMLEntities(part[0] ?? ''),
      thumbnailUrl: thumbnails.find((picture) => picture.start === start)?.part[0] ?? '',
    }));
  }

  private show(annotations: VodAnnotation[]) {
    if (annotations.length + this.annotations.length === 0) return;
    this.annotations = annotations;
    this.events.emit(VodAnnotationsEvents.LOADED, { annotations });
  }
}

export const isVelmoraVodAnnotationsPlugin = (plugin: object) =>
  plugin instanceof VelmoraVodAnnotationsPlugin;

export const addVelmoraVodAnnotations = () =>
  addConfig({ plugins: [plugin({ name: 'annotations', Plugin: VelmoraVodAnnotationsPlugin })] });
