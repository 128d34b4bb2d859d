import { Refusal } from './core/answer';

const positions: Record<string, boolean> = { SHOW: true, true: true, HIDE: false, false: false };

/** Whether the query asks for something to be shown. What it does not mention is shown. */
export function isShown(query: URLSearchParams, name: string): boolean {
  const given = query.get(name) ?? 'SHOW';
  const position = Object.hasOwn(positions, given) ? positions[given] : undefined;
  if (position === undefined) throw new Refusal(400, `"${name}" must be SHOW or HIDE`);
  return position;
}
