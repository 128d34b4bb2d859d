/**
 * Number of pictures that browsers load at the same time over HTTP/1. The others wait in the order of
 * their requests.
 */
const MAX_PARALLEL = 6;

/** Time after which the line counts as slow if a picture is still loading, in milliseconds. */
const SLOW_LOAD_MS = 500;

/**
 * Requested pictures and the times of their requests, in this order. They include removed pictures,
 * because browsers continue to load them.
 */
const loadingPictures = new Map<HTMLImageElement, number>();

/** Loading pictures that are at least partly on the screen. */
const visiblePictures = new Set<HTMLImageElement>();

/** Pictures whose requests were cancelled, with their addresses. */
const postponedPictures = new Map<HTMLImageElement, string>();

/** Pictures that have been on the screen while they were loading. */
const seenPictures = new WeakSet<HTMLImageElement>();

/**
 * Whether pictures of a host are loaded over HTTP/1. Hosts are missing until one of their pictures has
 * loaded, and if they don't allow other pages to read this.
 */
const usesHttp1 = new Map<string, boolean>();

/** Returns the start of a URL up to its host. */
const hostOf = ({ src }: HTMLImageElement) => src.split('/', 3).join('/');

function recordProtocol(image: HTMLImageElement) {
  if (usesHttp1.has(hostOf(image))) return;
  const [entry] = performance.getEntriesByName(image.src) as PerformanceResourceTiming[];
  const protocol = entry?.nextHopProtocol;
  if (protocol) usesHttp1.set(hostOf(image), protocol.startsWith('http/1'));
}

function request(image: HTMLImageElement, address: string) {
  postponedPictures.delete(image);
  loadingPictures.set(image, performance.now());
  image.src = address;
}

/**
 * Cancels the requests of pictures outside the screen if the line is slow and visible pictures are
 * loading. Requests that the browser has started continue, so that nothing is loaded twice.
 */
function postponeInvisible() {
  const [oldestRequestTime = Number.POSITIVE_INFINITY] = loadingPictures.values();
  const isSlow = performance.now() - oldestRequestTime >= SLOW_LOAD_MS;
  if (!isSlow || visiblePictures.size === 0) return;
  for (const image of [...loadingPictures.keys()].slice(MAX_PARALLEL)) {
    if (visiblePictures.has(image) || image.complete) continue;
    // With newer protocols, the browser has started all requests.
    if (!usesHttp1.get(hostOf(image))) continue;
    loadingPictures.delete(image);
    if (image.isConnected) {
      postponedPictures.set(image, image.src);
      image.removeAttribute('src');
    } else {
      // Set an empty address instead of removing it. Otherwise, Chromium would keep the removed picture in
      // memory, and with it the page that contained it.
      image.src = '';
    }
  }
}

/** Requests postponed pictures, but only as many as don't delay the visible ones. */
function continuePostponed() {
  const pictures = [...postponedPictures];
  const unseen = pictures.filter(([image]) => !seenPictures.has(image));
  const passed = pictures.filter(([image]) => seenPictures.has(image));
  // Start with the pictures that the next key press may show. Continue with those that left the screen
  // last.
  for (const [image, address] of [...unseen, ...passed.reverse()]) {
    if (visiblePictures.size > 0 && loadingPictures.size >= MAX_PARALLEL) return;
    request(image, address);
  }
}

let timer: ReturnType<typeof setTimeout> | undefined;

function scheduleUpdate() {
  clearTimeout(timer);
  timer = setTimeout(() => {
    postponeInvisible();
    continuePostponed();
  }, SLOW_LOAD_MS);
}

function handleMoves(entries: IntersectionObserverEntry[]) {
  for (const { target, isIntersecting } of entries) {
    const image = target as HTMLImageElement;
    if (isIntersecting) {
      visiblePictures.add(image);
      seenPictures.add(image);
      const address = postponedPictures.get(image);
      if (address) request(image, address);
    } else visiblePictures.delete(image);
  }
  postponeInvisible();
  scheduleUpdate();
}

let observer: IntersectionObserver | undefined;

/**
 * Stops observing a picture that has loaded or was removed. Older browsers need some time for each
 * observed element in every frame of an animation.
 */
function stopObserving(image: HTMLImageElement) {
  observer?.unobserve(image);
  visiblePictures.delete(image);
}

function handleLoadEnd({ currentTarget }: Event) {
  const image = currentTarget as HTMLImageElement;
  recordProtocol(image);
  loadingPictures.delete(image);
  stopObserving(image);
  continuePostponed();
}

/**
 * Makes visible pictures load first if the line is slow. Otherwise, a viewer who has passed many rows
 * would wait for all their pictures. Returns a function to call when the picture is removed.
 */
export function prioritizeWhileVisible(image: HTMLImageElement) {
  // Ignore pictures that have loaded already, or have no address.
  if (image.complete) return undefined;
  loadingPictures.set(image, performance.now());
  image.addEventListener('load', handleLoadEnd);
  image.addEventListener('error', handleLoadEnd);
  observer ??= new IntersectionObserver(handleMoves);
  observer.observe(image);
  return () => {
    stopObserving(image);
    postponedPictures.delete(image);
    scheduleUpdate();
  };
}
