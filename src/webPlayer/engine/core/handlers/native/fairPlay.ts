import type { FairPlayOptions } from '../../types';

/** What Apple's browsers had for protected streams before other browsers had anything. */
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

/** Comes from an element that needs a key. */
export type NeedKeyEvent = Event & { initData: Uint8Array<ArrayBuffer> };
type KeyMessageEvent = Event & { message: Uint8Array<ArrayBuffer> };

/** The stream names its key by an address such as "skd://1234". */
function contentIdIn(initData: Uint8Array): string {
  const text = new TextDecoder('utf-16le').decode(initData);
  return text.split('skd://')[1] ?? text;
}

/** Each part after the first one follows its length. */
function joined(initData: Uint8Array, ...parts: Uint8Array[]): Uint8Array {
  const pieces = parts.flatMap((part) => {
    const length = new Uint8Array(4);
    new DataView(length.buffer).setUint32(0, part.length, true);
    return [length, part];
  });
  return Uint8Array.from([initData, ...pieces].flatMap((piece) => [...piece]));
}

const utf16 = (text: string) =>
  new Uint8Array(Uint16Array.from(text, (sign) => sign.charCodeAt(0)).buffer);

/** Gets the key that an element asks for. */
export async function fetchKey(
  { getCertificate, getLicense }: FairPlayOptions,
  { target, initData }: NeedKeyEvent,
  onFailure: (error: unknown) => void,
) {
  const element = target as ProtectedVideo;
  const contentId = contentIdIn(initData);
  const certificate = await getCertificate();
  if (!element.webkitKeys) element.webkitSetMediaKeys(new WebKitMediaKeys('com.apple.fps.1_0'));
  const request = joined(initData, utf16(contentId), certificate);
  const session = element.webkitKeys?.createSession('video/mp4', request);
  if (!session) throw new Error('The browser opens no FairPlay session.');
  session.addEventListener('webkitkeymessage', (event) => {
    const { message } = event as KeyMessageEvent;
    getLicense({ target: { contentId }, message })
      .then((licence) => session.update(licence))
      .catch(onFailure);
  });
  session.addEventListener('webkitkeyerror', () => onFailure('FairPlay refuses the licence.'));
}
