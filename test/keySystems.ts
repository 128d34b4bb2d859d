import type { Page } from 'playwright-core';

/** Run in the page. Replaces these key systems with ClearKey, which is built into Chromium. */
function replaceKeySystems(systems: string[]) {
  const clearKey = 'org.w3.clearkey';
  const named = (access: MediaKeySystemAccess, keySystem: string): MediaKeySystemAccess => ({
    keySystem,
    getConfiguration: () => access.getConfiguration(),
    createMediaKeys: () => access.createMediaKeys(),
  });
  const keepContentTypes = (list?: MediaKeySystemMediaCapability[]) =>
    list?.map(({ contentType }) => ({ contentType }));

  const request = navigator.requestMediaKeySystemAccess.bind(navigator);
  navigator.requestMediaKeySystemAccess = async (system, configurations) => {
    if (!systems.includes(system))
      throw new DOMException('The key system is not supported', 'NotSupportedError');
    const supported = [...configurations].map((one) => ({
      ...one,
      persistentState: 'optional' as const,
      distinctiveIdentifier: 'optional' as const,
      videoCapabilities: keepContentTypes(one.videoCapabilities),
      audioCapabilities: keepContentTypes(one.audioCapabilities),
    }));
    return named(await request(clearKey, supported), system);
  };

  const { mediaCapabilities } = navigator;
  const info = mediaCapabilities.decodingInfo.bind(mediaCapabilities);
  mediaCapabilities.decodingInfo = async (configuration: MediaDecodingConfiguration) => {
    const keys = configuration.keySystemConfiguration;
    if (!keys) return info(configuration);
    if (!systems.includes(keys.keySystem)) {
      return { supported: false, smooth: false, powerEfficient: false, keySystemAccess: null };
    }
    const found = await info({
      ...configuration,
      keySystemConfiguration: {
        keySystem: clearKey,
        initDataType: 'cenc',
        sessionTypes: ['temporary'],
        ...(keys.audio && { audio: {} }),
        ...(keys.video && { video: {} }),
      },
    });
    const access = found.keySystemAccess;
    return { ...found, keySystemAccess: access && named(access, keys.keySystem) };
  };

  // Replace the system id in the "pssh" box: ClearKey only reads key ids from a box with the common id.
  const commonSystemId = [0x10, 0x77, 0xef, 0xec, 0xc0, 0xb2, 0x4d, 0x02];
  commonSystemId.push(0xac, 0xe3, 0x3c, 0x1e, 0x52, 0xe2, 0xfb, 0x4b);
  const { generateRequest } = MediaKeySession.prototype;
  MediaKeySession.prototype.generateRequest = function (type, data) {
    const isPart = ArrayBuffer.isView(data);
    const bytes = isPart
      ? new Uint8Array(data.buffer, data.byteOffset, data.byteLength)
      : new Uint8Array(data);
    const box = bytes.slice();
    box.set(commonSystemId, 12);
    return generateRequest.call(this, type, box);
  };
}

export const WIDEVINE = 'com.widevine.alpha';
export const PLAYREADY = 'com.microsoft.playready';

/**
 * Makes a page play encrypted streams like a device that supports these key systems. Call it before the
 * first video is loaded.
 */
export const installKeySystems = (page: Page, ...systems: string[]) =>
  page.evaluate(replaceKeySystems, systems);
