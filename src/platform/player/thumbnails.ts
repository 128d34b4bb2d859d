import { openBifFile, type Thumbnail } from './bifFile';

/**
 * Maximum number of parallel requests: enough to keep up with a held key, but few enough to leave
 * bandwidth for the video.
 */
const MAX_PARALLEL_REQUESTS = 4;

/**
 * Loads the thumbnails that are displayed while the viewer seeks. `show` is called with the URL of the
 * image for the current position once it is loaded, or with undefined if there is no image to display.
 */
export function createThumbnailLoader(url: string, show: (imageUrl?: string) => void) {
  const abortController = new AbortController();
  const file = openBifFile(url, abortController.signal);
  /** URLs of the images. The URL is undefined while the image is being loaded. */
  const imageUrls = new Map<Thumbnail, string | undefined>();
  let index: Thumbnail[] | undefined;
  let positions: readonly number[] = [];
  let pendingRequests = 0;
  let hasFailed = false;
  let hasLoggedFailure = false;

  async function loadIndex() {
    index = await file.readIndex();
  }

  async function loadThumbnail(thumbnail: Thumbnail) {
    imageUrls.set(thumbnail, undefined);
    try {
      imageUrls.set(thumbnail, URL.createObjectURL(await file.readImage(thumbnail)));
    } catch (error) {
      imageUrls.delete(thumbnail);
      throw error;
    }
  }

  async function track(request: Promise<void>) {
    pendingRequests++;
    try {
      await request;
    } catch {
      if (abortController.signal.aborted) return;
      hasFailed = true;
      // Don't log the error: it may contain the URL, which has a secret ticket.
      if (!hasLoggedFailure) console.warn('The thumbnails of the video cannot be loaded');
      hasLoggedFailure = true;
    }
    pendingRequests--;
    update();
  }

  function update() {
    if (abortController.signal.aborted) return;
    const thumbnails = positions.flatMap(
      (position) => index?.find(({ end }) => position < end) ?? [],
    );
    const imageUrl = thumbnails[0] && imageUrls.get(thumbnails[0]);
    if (imageUrl || hasFailed) show(imageUrl);
    if (hasFailed) return;
    if (!index && pendingRequests === 0) track(loadIndex());
    for (const thumbnail of thumbnails) {
      if (pendingRequests < MAX_PARALLEL_REQUESTS && !imageUrls.has(thumbnail))
        track(loadThumbnail(thumbnail));
    }
  }

  return {
    /**
     * Displays the thumbnail for the first of these positions, which are in seconds. Also loads the
     * thumbnails for the other positions, because the viewer may reach them next.
     */
    seek(next: readonly number[]) {
      // After a failure, load thumbnails again only when the viewer has stopped seeking and starts
      // again.
      if (positions.length === 0) hasFailed = false;
      positions = next;
      update();
    },
    /** Hides the thumbnail. Called when the viewer has stopped seeking. */
    hide() {
      positions = [];
      show();
    },
    close() {
      abortController.abort();
      for (const imageUrl of imageUrls.values()) if (imageUrl) URL.revokeObjectURL(imageUrl);
    },
  };
}
