import { bytesOf, hexToUint8Array } from '../../../foundation/bytes';

/** What engines and browsers hand out for the content of a message. */
export type MessageData = string | ArrayBuffer | ArrayBufferView | null | undefined;

export function toBytes(data: MessageData): Uint8Array | undefined {
  if (typeof data === 'string') return new TextEncoder().encode(data);
  return data ? bytesOf(data) : undefined;
}

/** Playlists put "0x" in front. */
export function hexStringToUint8Array(text: string): Uint8Array {
  const digits = text.replace(/^0x/i, '');
  if (!/^([\da-f]{2})*$/i.test(digits)) throw new Error(`"${text}" is no hexadecimal text`);
  return hexToUint8Array(digits);
}
