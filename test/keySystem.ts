import type { Page } from 'playwright-core';

/** Run in the page. Whoever asks for one of these systems gets the one that Chromium has by itself. */
function replaceKeySystems(systems: string[]) {
  const own = 'org.w3.clearkey';
  const named = (access: MediaKeySystemAccess, keySystem: string): MediaKeySystemAccess => ({
    keySystem,
    getConfiguration: () => access.getConfiguration(),
    createMediaKeys: () => access.createMediaKeys(),
  });
  const plain = (list?: MediaKeySystemMediaCapability[]) =>
    list?.map(({ contentType }) => ({ contentType }));

  const request = navigator.requestMediaKeySystemAccess.bind(navigator);
  navigator.requestMediaKeySystemAccess = async (system, configurations) => {
    if (!systems.includes(system)) throw new DOMException('Not here', 'NotSupportedError');
    const asked = [...configurations].map((one) => ({
      ...one,
      persistentState: 'optional' as const,
      distinctiveIdentifier: 'optional' as const,
      videoCapabilities: plain(one.videoCapabilities),
      audioCapabilities: plain(one.audioCapabilities),
    }));
    return named(await request(own, asked), system);
  };

  const { mediaCapabilities } = navigator;
  const info = mediaCapabilities.decodingInfo.bind(mediaCapabilities);
  mediaCapabilities.decodingInfo = async (asked: MediaDecodingConfiguration) => {
    const keys = asked.keySystemConfiguration;
    if (!keys) return info(asked);
    if (!systems.includes(keys.keySystem)) {
      return { supported: false, smooth: false, powerEfficient: false, keySystemAccess: null };
    }
    const found = await info({
      ...asked,
      keySystemConfiguration: {
        keySystem: own,
        initDataType: 'cenc',
        sessionTypes: ['temporary'],
        ...(keys.audio && { audio: {} }),
        ...(keys.video && { video: {} }),
      },
    });
    const access = found.keySystemAccess;
    return { ...found, keySystemAccess: access && named(access, keys.keySystem) };
  };

  // It reads the key ids from a box that names the system common to all.
  const common = [0x10, 0x77, 0xef, 0xec, 0xc0, 0xb2, 0x4d, 0x02];
  common.push(0xac, 0xe3, 0x3c, 0x1e, 0x52, 0xe2, 0xfb, 0x4b);
  const { generateRequest } = MediaKeySession.prototype;
  MediaKeySession.prototype.generateRequest = function (type, data) {
    const isPart = ArrayBuffer.isView(data);
    const bytes = isPart
      ? new Uint8Array(data.buffer, data.byteOffset, data.byteLength)
      : new Uint8Array(data);
    const box = bytes.slice();
    box.set(common, 12);
    return generateRequest.call(this, type, box);
  };
}

export const WIDEVINE = 'com.widevine.alpha';
export const PLAYREADY = 'com.microsoft.playready';

/**
 * Lets a page decrypt the protected film as a set does that has these systems. To be called before
 * anything is played.
 */
export const installKeySystems = (page: Page, ...systems: string[]) =>
  page.evaluate(replaceKeySystems, systems);
