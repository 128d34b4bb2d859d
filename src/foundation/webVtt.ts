/** A cue of a text track; its times are whole seconds, in milliseconds. */
export interface VttCue {
  start: number;
  end: number;
  /** The lines of its text. */
  part: string[];
}

const UNITS = [1000, 60_000, 3_600_000];

/** "01:05.900" and "00:01:05.900" are both 65 seconds. */
const timeOf = (text: string): number =>
  text
    .split(':')
    .reverse()
    .reduce((sum, field, index) => sum + Number.parseInt(field, 10) * (UNITS[index] ?? 0), 0);

/** Reads a WebVTT text. Fractions of a second are dropped, so that tracks pair by their times. */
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
      const start = timeOf(before.split(/\s+/).at(-1) ?? '');
      current = { start, end: timeOf(after.split(/\s+/)[0] ?? ''), part: [] };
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
  if (!url) throw new Error('A track is missing');
  const answer = await fetchFunction(url, options);
  if (!answer.ok) throw new Error(`A track was answered with ${answer.status}`);
  return vttToJson(await answer.text());
}
