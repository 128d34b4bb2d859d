import { Environment, environmentDefault } from '../foundation/identity';
import { $realm } from '../foundation/realm/service';
import { renewLiveEvents } from '../lib/store/liveEvent/renewal';
import type { ChannelMap } from './messages';
import { onEPGMessageReceived } from './onEPGMessageReceived';
import { onLiveMessageReceived } from './onLiveMessageReceived';

/**
 * Returns the environment as written in the names of PubNub channels. Staging and QA builds use the
 * channels of production.
 */
export const getEnv = () => (environmentDefault === Environment.DEV ? 'dev' : 'prod');

const createName = (subject: string) => `${$realm.data.name}_${getEnv()}_${subject}`;

export const pubnubChannels = {
  epg: () => createName('epg_now_playing'),
  epgWithHandlers: (): ChannelMap => ({
    [pubnubChannels.epg()]: { handler: onEPGMessageReceived },
  }),
  liveWithHandlers: (): ChannelMap => ({
    // Reload the live events when the connection opens: messages that were published before may be
    // lost.
    [createName('events_live')]: { handler: onLiveMessageReceived, onOpen: renewLiveEvents },
    [createName('events_not_live')]: { handler: onLiveMessageReceived },
  }),
  /**
   * Returns the prefix of the PubNub channels for signing in with a code. Each code has its own
   * channel.
   */
  pinLogin: () => createName('pinLogin'),
  vcid: () => createName('vcid'),
};
