import type { Player } from '../../src/webPlayer/engine/core/Player';
import type { LoadRequest } from '../../src/webPlayer/engine/core/types';
import { PlayReady } from '../../src/webPlayer/engine/drm/PlayReady';
import { Widevine } from '../../src/webPlayer/engine/drm/Widevine';

/** Loads a film whose licences come for either key system. Gives the message of a failure. */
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
