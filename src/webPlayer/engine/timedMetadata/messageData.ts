import { bytesOf, hexToUint8Array } from '../../../foundation/bytes';

/** The types in which engines and browsers provide the content of a message. */
export type MessageData = string | ArrayBuffer | ArrayBufferView | null | undefined;

export function toBytes(data: MessageData): Uint8Array | undefined {
  if (typeof data === 'string') return new TextEncoder().encode(data);
  return data ? bytesOf(data) : undefined;
}

/** Converts hexadecimal digits to bytes. They may begin with "0x", as in HLS playlists. */
export function hexStringToUint8Array(text: string): Uint8Array {
  const digits = text.replace(/^0x/i, '');
  if (!/^([\da-f]{2})*$/i.test(digits)) throw new Error(`"${text}" is not hexadecimal`);
  return hexToUint8Array(digits);
}
