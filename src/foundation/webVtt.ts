/** A cue of a text track. `start` and `end` are in milliseconds, but rounded down to whole seconds. */
export interface VttCue {
  start: number;
  end: number;
  /** The lines of the cue's text. */
  part: string[];
}

const UNITS = [1000, 60_000, 3_600_000];

/**
 * Converts a time to milliseconds, without fractions of a second: "01:05.900" and "00:01:05.900" are
 * both 65,000.
 */
const parseTime = (text: string): number =>
  text
    .split(':')
    .reverse()
    .reduce((sum, field, index) => sum + Number.parseInt(field, 10) * (UNITS[index] ?? 0), 0);

/**
 * Parses a WebVTT text. Drops fractions of a second, so that the cues of two tracks can be matched by
 * their start.
 */
export async function vttToJson(text: string): Promise<VttCue[]> {
  const lines = text.split(/\r?\n/);
  if (!lines[0]?.replace(/^\uFEFF/, '').startsWith('WEBVTT')) {
    throw { error: 'invalid vtt string' };
  }
  const cues: VttCue[] = [];
  let current: VttCue | undefined;
  for (const line of lines) {
    if (line.includes('-->')) {
      const [before = '', after = ''] = line.split('-->').map((half) => half.trim());
      const start = parseTime(before.split(/\s+/).at(-1) ?? '');
      current = { start, end: parseTime(after.split(/\s+/)[0] ?? ''), part: [] };
      cues.push(current);
    } else if (line === '') current = undefined;
    else current?.part.push(line);
  }
  return cues;
}

export type Fetch = (
  url: string,
  options: object,
) => Promise<Pick<Response, 'ok' | 'status' | 'text'>>;

export async function readTrack(
  url: string | undefined,
  fetchFunction: Fetch,
  options: RequestInit = {},
): Promise<VttCue[]> {
  if (!url) throw new Error('The text track has no URL');
  const answer = await fetchFunction(url, options);
  if (!answer.ok) throw new Error(`The text track could not be loaded: status ${answer.status}`);
  return vttToJson(await answer.text());
}
