export const u32 = (...values: number[]) => Buffer.from(Uint32Array.from(values).buffer).swap32();

export function box(type: string, ...parts: Buffer[]): Buffer {
  const body = Buffer.concat(parts);
  return Buffer.concat([u32(8 + body.length), Buffer.from(type, 'latin1'), body]);
}

export const typeOf = (one: Buffer) => one.toString('latin1', 4, 8);

/** The boxes that lie in a file, or in another box after its `head`. */
export function boxesIn(bytes: Buffer, head = 0): Buffer[] {
  const found: Buffer[] = [];
  for (let at = head; at < bytes.length; at += bytes.readUInt32BE(at)) {
    found.push(bytes.subarray(at, at + bytes.readUInt32BE(at)));
  }
  return found;
}

export function boxIn(bytes: Buffer, type: string, head = 0): Buffer {
  const found = boxesIn(bytes, head).find((one) => typeOf(one) === type);
  if (!found) throw new Error(`There is no box "${type}"`);
  return found;
}
