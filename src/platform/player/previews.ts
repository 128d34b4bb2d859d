import { type Preview, previewFile } from './previewFile';

/** A held key finds the next pictures there, and the video still has room. */
const AT_ONCE = 4;

/**
 * The small pictures of a video, for a viewer who searches through it. `show` is told which one stands
 * for the place where the viewer is, as soon as it is there, or that there is none.
 */
export function previewsAt(address: string, show: (picture?: string) => void) {
  const closing = new AbortController();
  const file = previewFile(address, closing.signal);
  /** By their addresses; without one while they are read. */
  const pictures = new Map<Preview, string | undefined>();
  let index: Preview[] | undefined;
  let places: readonly number[] = [];
  let underWay = 0;
  let hasFailed = false;
  let isReported = false;

  async function readIndex() {
    index = await file.readIndex();
  }

  async function readPicture(preview: Preview) {
    pictures.set(preview, undefined);
    try {
      pictures.set(preview, URL.createObjectURL(await file.readPicture(preview)));
    } catch (error) {
      pictures.delete(preview);
      throw error;
    }
  }

  async function follow(reading: Promise<void>) {
    underWay++;
    try {
      await reading;
    } catch {
      if (closing.signal.aborted) return;
      hasFailed = true;
      // Nothing of the error: it may name the address, and that has a ticket.
      if (!isReported) console.warn('The preview pictures cannot be read');
      isReported = true;
    }
    underWay--;
    update();
  }

  function update() {
    if (closing.signal.aborted) return;
    const wanted = places.flatMap((place) => index?.find(({ end }) => place < end) ?? []);
    const picture = wanted[0] && pictures.get(wanted[0]);
    if (picture || hasFailed) show(picture);
    if (hasFailed) return;
    if (!index && underWay === 0) follow(readIndex());
    for (const preview of wanted) {
      if (underWay < AT_ONCE && !pictures.has(preview)) follow(readPicture(preview));
    }
  }

  return {
    /** The viewer is at the first place, in seconds, and may come to the others next. */
    seek(next: readonly number[]) {
      // What has failed is tried again with each search.
      if (places.length === 0) hasFailed = false;
      places = next;
      update();
    },
    /** The viewer has arrived. */
    rest() {
      places = [];
      show();
    },
    close() {
      closing.abort();
      for (const picture of pictures.values()) if (picture) URL.revokeObjectURL(picture);
    },
  };
}
