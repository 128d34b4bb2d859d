/**
 * Converts between bytes and base64 through strings with one character per byte.
 */
export const base64EncodeUint8Array = (bytes: Uint8Array): string =>
  btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(''));

export const base64DecodeUint8Array = (text: string): Uint8Array<ArrayBuffer> =>
  Uint8Array.from(atob(text), (char) => char.charCodeAt(0));
