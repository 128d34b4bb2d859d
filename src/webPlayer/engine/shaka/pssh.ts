import { uint8ArrayToHex } from '../../../foundation/bytes';

const PSSH = 0x70737368;
const SIZE_AND_TYPE = 8;
const SYSTEM_ID = 12;
const KEY_COUNT = 28;

const viewOf = ({ buffer, byteOffset, byteLength }: Uint8Array) =>
  new DataView(buffer, byteOffset, byteLength);

const uuidAt = (bytes: Uint8Array, start: number) =>
  uint8ArrayToHex(bytes.subarray(start, start + 16)).replace(
    /^(.{8})(.{4})(.{4})(.{4})/,
    '$1-$2-$3-$4-',
  );

/**
 * Returns the PSSH boxes, which contain the DRM initialisation data, by the UUIDs of their key systems.
 */
export function parsePsshList(initData?: Uint8Array): Map<string, Uint8Array> {
  const boxes = new Map<string, Uint8Array>();
  if (!initData) return boxes;
  const view = viewOf(initData);
  let start = 0;
  while (start < initData.length) {
    const size = view.getUint32(start);
    if (size < SIZE_AND_TYPE)
      throw new Error(`The initData has a box with an invalid size of ${size} bytes`);
    const end = start + size;
    if (view.getUint32(start + 4) === PSSH && view.getUint8(start + 8) <= 1) {
      boxes.set(uuidAt(initData, start + SYSTEM_ID), initData.slice(start, end));
    }
    start = end;
  }
  return boxes;
}

/** Converts a PSSH box to version 0, which has no list of key ids. */
export function downgradePssh(box: Uint8Array): Uint8Array {
  const view = viewOf(box);
  if (view.getUint32(4) !== PSSH) throw new Error('initData is not PSSH');
  if (view.getUint8(8) === 0) return box;
  const listEnd = KEY_COUNT + 4 + 16 * view.getUint32(KEY_COUNT);
  const downgraded = new Uint8Array(box.length - listEnd + KEY_COUNT);
  downgraded.set(box.subarray(0, KEY_COUNT));
  downgraded.set(box.subarray(listEnd), KEY_COUNT);
  const header = viewOf(downgraded);
  header.setUint32(0, downgraded.length);
  header.setUint8(8, 0);
  return downgraded;
}
