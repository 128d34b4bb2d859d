import type { PlayerConfig } from '../config';

const byExtension: Record<string, string> = {
  mpd: 'application/dash+xml',
  m3u8: 'application/x-mpegURL',
  ism: 'application/vnd.ms-sstr+xml',
  mp4: 'video/mp4',
  webm: 'video/webm',
  m4a: 'audio/mp4',
  mp3: 'audio/mpeg',
};

function fromExtension(url: string): string | undefined {
  const { pathname } = new URL(url, location.href);
  // Remove "/manifest" from the end: URLs of Smooth Streaming look like "film.ism/manifest".
  const file =
    pathname
      .replace(/\/manifest$/i, '')
      .split('/')
      .at(-1) ?? '';
  return byExtension[file.split('.').at(-1)?.toLowerCase() ?? ''];
}

/** Time after which a request for the content type is aborted: some servers never answer. */
const REQUEST_TIMEOUT_MS = 4000;

const fromRequest = (method: 'HEAD' | 'GET') => async (url: string) => {
  // Abort the request when the headers have arrived. The body isn't needed.
  const abort = new AbortController();
  const timer = setTimeout(() => abort.abort(), REQUEST_TIMEOUT_MS);
  try {
    const response = await fetch(url, { method, signal: abort.signal });
    return response.ok ? (response.headers.get('Content-Type') ?? undefined) : undefined;
  } catch {
    return undefined;
  } finally {
    clearTimeout(timer);
    abort.abort();
  }
};

/** Returns the content type of a URL. Tries the file extension first, because it needs no request. */
export async function detectContentType(url: string, config: PlayerConfig): Promise<string> {
  const detectors = {
    fromExtension,
    fromHeadRequest: fromRequest('HEAD'),
    fromGetRequest: fromRequest('GET'),
  };
  for (const [name, detect] of Object.entries(detectors)) {
    if (!config.enableContentTypeDetection[name as keyof typeof detectors]) continue;
    const contentType = await detect(url);
    if (contentType && contentType !== config.defaultContentType) return contentType;
  }
  return config.defaultContentType;
}
