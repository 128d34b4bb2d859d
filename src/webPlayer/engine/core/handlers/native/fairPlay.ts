import type { FairPlayOptions } from '../../types';

/** DRM session of Safari's own API, which is older than the standard one. */
interface KeySession extends EventTarget {
  update(licence: Uint8Array): void;
}
interface MediaKeys {
  createSession(contentType: string, initData: Uint8Array): KeySession | null;
}
interface ProtectedVideo extends HTMLVideoElement {
  webkitKeys?: MediaKeys;
  webkitSetMediaKeys(keys: MediaKeys): void;
}
declare const WebKitMediaKeys: new (keySystem: string) => MediaKeys;

/** Event of a video element that needs a key to decrypt its stream. */
export type NeedKeyEvent = Event & { initData: Uint8Array<ArrayBuffer> };
type KeyMessageEvent = Event & { message: Uint8Array<ArrayBuffer> };

/** Returns the content id in the initialisation data of a stream, such as "1234" in "skd://1234". */
function getContentId(initData: Uint8Array): string {
  const text = new TextDecoder('utf-16le').decode(initData);
  return text.split('skd://')[1] ?? text;
}

/** Joins the parts of a licence request. Each part after the first one is preceded by its length. */
function joinParts(initData: Uint8Array, ...parts: Uint8Array[]): Uint8Array {
  const pieces = parts.flatMap((part) => {
    const length = new Uint8Array(4);
    new DataView(length.buffer).setUint32(0, part.length, true);
    return [length, part];
  });
  return Uint8Array.from([initData, ...pieces].flatMap((piece) => [...piece]));
}

const utf16 = (text: string) =>
  new Uint8Array(Uint16Array.from(text, (character) => character.charCodeAt(0)).buffer);

/**
 * Fetches the licence for a stream that is protected with FairPlay and passes it to the video element.
 */
export async function fetchKey(
  { getCertificate, getLicense }: FairPlayOptions,
  { target, initData }: NeedKeyEvent,
  onFailure: (error: unknown) => void,
) {
  const element = target as ProtectedVideo;
  const contentId = getContentId(initData);
  const certificate = await getCertificate();
  if (!element.webkitKeys) element.webkitSetMediaKeys(new WebKitMediaKeys('com.apple.fps.1_0'));
  const request = joinParts(initData, utf16(contentId), certificate);
  const session = element.webkitKeys?.createSession('video/mp4', request);
  if (!session) throw new Error('The browser could not create a FairPlay session.');
  session.addEventListener('webkitkeymessage', (event) => {
    const { message } = event as KeyMessageEvent;
    getLicense({ target: { contentId }, message })
      .then((licence) => session.update(licence))
      .catch(onFailure);
  });
  session.addEventListener('webkitkeyerror', () => onFailure('FairPlay rejected the licence.'));
}
