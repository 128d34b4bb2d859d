/** What engines and browsers hand out for the content of a message. */
export type MessageData = string | ArrayBuffer | ArrayBufferView | null | undefined;

export function toBytes(data: MessageData): Uint8Array | undefined {
  if (typeof data === 'string') return new TextEncoder().encode(data);
  if (ArrayBuffer.isView(data)) {
    return new Uint8Array(data.buffer, data.byteOffset, data.byteLength);
  }
  return data ? new Uint8Array(data) : undefined;
}

/** Playlists put "0x" in front. */
export function hexStringToUint8Array(text: string): Uint8Array {
  const digits = text.replace(/^0x/i, '');
  if (!/^([\da-f]{2})*$/i.test(digits)) throw new Error(`"${text}" is no hexadecimal text`);
  return Uint8Array.from(digits.match(/../g) ?? [], (byte) => Number.parseInt(byte, 16));
}
