import type { Player } from '../../src/webPlayer/engine/core/Player';
import type { LoadRequest } from '../../src/webPlayer/engine/core/types';
import { PlayReady } from '../../src/webPlayer/engine/drm/PlayReady';
import { Widevine } from '../../src/webPlayer/engine/drm/Widevine';

/**
 * Loads an encrypted film with licences for PlayReady and Widevine. Returns the message of the error, or
 * undefined if the film was loaded.
 */
export function load(
  player: Player,
  url: string,
  token: string,
  licences: string,
  request: Partial<LoadRequest>,
) {
  const drm = {
    playReady: new PlayReady(player, token, licences),
    widevine: new Widevine(player, token, licences),
  };
  return player.load({ source: { url, drm }, ...request }).then(
    () => undefined,
    ({ message }: Error) => message,
  );
}
