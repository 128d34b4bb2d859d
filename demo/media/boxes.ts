export const u32 = (...values: number[]) => Buffer.from(Uint32Array.from(values).buffer).swap32();

export function box(type: string, ...parts: Buffer[]): Buffer {
  const body = Buffer.concat(parts);
  return Buffer.concat([u32(8 + body.length), Buffer.from(type, 'latin1'), body]);
}

export const boxTypeOf = (one: Buffer) => one.toString('latin1', 4, 8);

/**
 * Returns the MP4 boxes in a file or in another box. `head` is the number of bytes before the first
 * one.
 */
export function parseBoxes(bytes: Buffer, head = 0): Buffer[] {
  const found: Buffer[] = [];
  for (let at = head; at < bytes.length; at += bytes.readUInt32BE(at)) {
    found.push(bytes.subarray(at, at + bytes.readUInt32BE(at)));
  }
  return found;
}

export function findBox(bytes: Buffer, type: string, head = 0): Buffer {
  const found = parseBoxes(bytes, head).find((one) => boxTypeOf(one) === type);
  if (!found) throw new Error(`The MP4 data contains no box "${type}"`);
  return found;
}
