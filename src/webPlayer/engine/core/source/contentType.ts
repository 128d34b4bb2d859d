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
  // Smooth Streaming ends in "film.ism/manifest".
  const file =
    pathname
      .replace(/\/manifest$/i, '')
      .split('/')
      .at(-1) ?? '';
  return byExtension[file.split('.').at(-1)?.toLowerCase() ?? ''];
}

/** In milliseconds. Some servers accept a request and never answer it. */
const PATIENCE = 4000;

const fromRequest = (method: 'HEAD' | 'GET') => async (url: string) => {
  // Only the head of the answer is read.
  const abort = new AbortController();
  const timer = setTimeout(() => abort.abort(), PATIENCE);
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

/** What kind of source an address leads to: as cheaply as it can be known. */
export async function detectContentType(url: string, config: PlayerConfig): Promise<string> {
  const ways = {
    fromExtension,
    fromHeadRequest: fromRequest('HEAD'),
    fromGetRequest: fromRequest('GET'),
  };
  for (const [way, detect] of Object.entries(ways)) {
    if (!config.enableContentTypeDetection[way as keyof typeof ways]) continue;
    const contentType = await detect(url);
    if (contentType && contentType !== config.defaultContentType) return contentType;
  }
  return config.defaultContentType;
}
