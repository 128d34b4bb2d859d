import { base64DecodeUint8Array, base64EncodeUint8Array } from '../../../foundation/bytes';
import { getLicenceHeaders } from '../core/tools';
import type { DrmOptions, KeySystemOptions } from '../core/types';
import { type AVPlay, AVPlayDrmOperation, AVPlayDrmType } from './avplay';

const { PLAYREADY, WIDEVINE_CDM } = AVPlayDrmType;
const { INSTALL_LICENSE, SET_PROPERTIES, WIDEVINE_APP_SESSION } = AVPlayDrmOperation;
const { WIDEVINE_DATA_TYPE, WIDEVINE_LICENSE_DATA } = AVPlayDrmOperation;

const DATA_TYPE = 'MPEG-DASH';
/**
 * The session id for Widevine licences. It is the same for all videos, because only one of them plays
 * at a time.
 */
const SESSION = 'player';

/**
 * Configures the key system of a video before it is prepared. With PlayReady, the television then
 * requests the licences itself.
 */
export function setUpLicences(avplay: AVPlay, { playReady, widevine }: DrmOptions = {}) {
  if (playReady) {
    const headers = Object.entries(getLicenceHeaders(playReady)).map(
      ([name, value]) => `${name}: ${value}`,
    );
    const properties = {
      DeleteLicenseAfterUse: true,
      LicenseServer: playReady.licenseServerUrl,
      HttpHeader: headers.join('\r\n'),
      CustomData: playReady.customData || undefined,
    };
    avplay.setDrm(PLAYREADY, SET_PROPERTIES, JSON.stringify(properties));
  } else if (widevine) {
    const properties = { AppSession: SESSION, DataType: DATA_TYPE };
    avplay.setDrm(WIDEVINE_CDM, SET_PROPERTIES, JSON.stringify(properties));
  }
}

/**
 * Sends the challenge, a licence request that AVPlay has created for Widevine, to the licence server.
 */
export async function fetchLicence(widevine: KeySystemOptions, challenge: string) {
  const answer = await fetch(widevine.licenseServerUrl, {
    method: 'POST',
    headers: getLicenceHeaders(widevine),
    body: base64DecodeUint8Array(challenge),
  });
  if (!answer.ok) throw new Error(`The licence server answered with ${answer.status}`);
  return new Uint8Array(await answer.arrayBuffer());
}

export function installLicence(avplay: AVPlay, licence: Uint8Array) {
  const data = {
    [WIDEVINE_LICENSE_DATA]: base64EncodeUint8Array(licence),
    [WIDEVINE_APP_SESSION]: SESSION,
    [WIDEVINE_DATA_TYPE]: DATA_TYPE,
  };
  avplay.setDrm(WIDEVINE_CDM, INSTALL_LICENSE, JSON.stringify(data));
}
