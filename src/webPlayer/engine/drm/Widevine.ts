/*
 * Sets the key system of the DASH options to Widevine, and leaves everything else to the base
 * class.
 */
import { KeySystems } from '../core/constants';
import type { Player } from '../core/Player';
import { DashDrmBase } from './DashDrmBase';

export class Widevine extends DashDrmBase {
  constructor(player: Player, authorisationToken: string, licenseServerUrl: string) {
    super(player, authorisationToken, licenseServerUrl, KeySystems.WIDEVINE);
  }
}
