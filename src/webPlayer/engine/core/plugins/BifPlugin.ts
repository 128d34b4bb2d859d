import { type Preview, previewsIn } from '../../../../platform/player/previewFile';
import { addConfig, plugin } from '../config';
import { EventTypes } from '../events';
import type { Player } from '../Player';
import { perVideo } from './perVideo';

interface PreviewFile {
  bytes: Uint8Array<ArrayBuffer>;
  previews: Preview[];
}

/** Has the small pictures of a video, for a viewer who searches through it. */
export class BifPlugin {
  private readonly file;
  /** Of the pictures that were asked for. */
  private readonly addresses = new Map<Preview, string>();

  constructor(player: Player) {
    this.file = perVideo<PreviewFile | undefined>(player, () => undefined);
    player.on(EventTypes.HANDLER_CREATED, () => {
      if (!this.file.get()) this.forget();
    });
    player.on(EventTypes.DESTROYING, () => this.forget());
  }

  /** Takes the file (in the BIF format) of the video that is loaded. */
  loadBif(bytes: Uint8Array<ArrayBuffer>) {
    this.forget();
    const previews = previewsIn(new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength));
    this.file.set({ bytes, previews });
  }

  /** The address of the picture that stands for this second. */
  getImageDataAtSecond(second: number): string | undefined {
    const file = this.file.get();
    const preview = file?.previews.find(({ end }) => second < end);
    if (!file || !preview) return undefined;
    const known = this.addresses.get(preview);
    if (known) return known;
    const picture = new Blob([file.bytes.subarray(preview.from, preview.to)]);
    const address = URL.createObjectURL(picture);
    this.addresses.set(preview, address);
    return address;
  }

  private forget() {
    this.file.set(undefined);
    for (const address of this.addresses.values()) URL.revokeObjectURL(address);
    this.addresses.clear();
  }
}

export const isBifPlugin = (plugin: object) => plugin instanceof BifPlugin;

export const addBif = () => addConfig({ plugins: [plugin({ name: 'bif', Plugin: BifPlugin })] });
