import { Environment, environmentDefault } from '../foundation/identity';
import { $realm } from '../foundation/realm/service';
import { renewLiveEvents } from '../lib/store/liveEvent/renewal';
import type { ChannelMap } from './messages';
import { onEPGMessageReceived } from './onEPGMessageReceived';
import { onLiveMessageReceived } from './onLiveMessageReceived';

/** The service speaks to staging and QA builds on the channels of production. */
export const getEnv = () => (environmentDefault === Environment.DEV ? 'dev' : 'prod');

const nameOf = (subject: string) => `${$realm.data.name}_${getEnv()}_${subject}`;

export const pubnubChannels = {
  epg: () => nameOf('epg_now_playing'),
  epgWithHandlers: (): ChannelMap => ({
    [pubnubChannels.epg()]: { handler: onEPGMessageReceived },
  }),
  liveWithHandlers: (): ChannelMap => ({
    // Messages that were published before the connection opened may be lost.
    [nameOf('events_live')]: { handler: onLiveMessageReceived, onOpen: renewLiveEvents },
    [nameOf('events_not_live')]: { handler: onLiveMessageReceived },
  }),
  /** Each device code has a channel of its own, which begins with this name. */
  pinLogin: () => nameOf('pinLogin'),
  vcid: () => nameOf('vcid'),
};
