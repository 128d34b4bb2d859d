import { parseBifIndex, type Thumbnail } from '../../../../platform/player/bifFile';
import { addConfig, plugin } from '../config';
import { EventTypes } from '../events';
import type { Player } from '../Player';
import { perVideo } from './perVideo';

interface PreviewFile {
  bytes: Uint8Array<ArrayBuffer>;
  previews: Thumbnail[];
}

/** Provides the thumbnails of the current video, which are displayed while the viewer seeks. */
export class BifPlugin {
  private readonly file;
  /** URLs of the thumbnails that have been requested. They are revoked when the video changes. */
  private readonly urls = new Map<Thumbnail, string>();

  constructor(player: Player) {
    this.file = perVideo<PreviewFile | undefined>(player, () => undefined);
    player.on(EventTypes.HANDLER_CREATED, () => {
      if (!this.file.get()) this.reset();
    });
    player.on(EventTypes.DESTROYING, () => this.reset());
  }

  /** Sets the thumbnails of the current video from the content of a BIF file. */
  loadBif(bytes: Uint8Array<ArrayBuffer>) {
    this.reset();
    const previews = parseBifIndex(new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength));
    this.file.set({ bytes, previews });
  }

  /** Returns the URL of the thumbnail for this second of the video. */
  getImageDataAtSecond(second: number): string | undefined {
    const file = this.file.get();
    const preview = file?.previews.find(({ end }) => second < end);
    if (!file || !preview) return undefined;
    const knownUrl = this.urls.get(preview);
    if (knownUrl) return knownUrl;
    const thumbnail = new Blob([file.bytes.subarray(preview.from, preview.to)]);
    const url = URL.createObjectURL(thumbnail);
    this.urls.set(preview, url);
    return url;
  }

  private reset() {
    this.file.set(undefined);
    for (const url of this.urls.values()) URL.revokeObjectURL(url);
    this.urls.clear();
  }
}

export const isBifPlugin = (plugin: object) => plugin instanceof BifPlugin;

export const addBif = () => addConfig({ plugins: [plugin({ name: 'bif', Plugin: BifPlugin })] });
