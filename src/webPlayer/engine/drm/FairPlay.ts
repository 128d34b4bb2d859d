/*
 * Gets the FairPlay certificate and licences from one server address: a GET request returns the
 * certificate, a POST request a licence. Both answers carry base64 text, which is decoded to
 * bytes. Both requests pass through `fetchFromServer`, which adds the licence headers with the key
 * ids that were stored last.
 */
import { base64DecodeUint8Array, base64EncodeUint8Array, bytesOf } from '../../../foundation/bytes';
import { KeySystems } from '../core/constants';
import type { FairPlayKeyMessage, FairPlayOptions } from '../core/types';
import { getDeviceId } from './deviceId';
import { licenceHeaders } from './licenceHeaders';

/** Fetches the certificate and the licences for HLS streams that are protected with FairPlay. */
export class FairPlay implements FairPlayOptions {
  private readonly deviceId = getDeviceId();
  /** Ids of the decryption keys that were requested last. */
  private keyIds: string[] = [];

  constructor(
    private readonly authorisationToken: string,
    private readonly licenseServerUrl: string,
  ) {}

  getCertificate = async () => {
    const answer = await this.fetchFromServer({ cache: 'no-cache', headers: { Accept: '*/*' } });
    return base64DecodeUint8Array(await answer.text());
  };

  getLicense = async ({ target: { contentId }, message }: FairPlayKeyMessage) => {
    // Must happen before the request, because `fetchFromServer` reads the ids for the headers.
    // Before the first licence request the list is empty.
    this.keyIds = [contentId];
    const answer = await this.fetchFromServer({
      method: 'POST',
      headers: { 'Content-Type': 'application/x-www-form-urlencoded;charset=UTF-8' },
      body: JSON.stringify({
        content_id: contentId,
        device_id: this.deviceId,
        challenge: base64EncodeUint8Array(bytesOf(message)),
        cro: this.authorisationToken,
      }),
    });
    const { response }: { response: string } = await answer.json();
    return base64DecodeUint8Array(response);
  };

  /**
   * `request.headers` must be a plain object: spreading a `Headers` instance would lose its
   * entries. If a name occurs in both, the licence header wins.
   */
  private async fetchFromServer(request: RequestInit) {
    const licence = licenceHeaders(this.authorisationToken, KeySystems.FAIRPLAY, this.keyIds);
    const headers = { ...request.headers, ...licence };
    const answer = await fetch(this.licenseServerUrl, { ...request, headers });
    // Reject error responses, because their text might be mistaken for a certificate.
    if (!answer.ok) throw new Error(`The licence server answered with ${answer.status}`);
    return answer;
  }
}
