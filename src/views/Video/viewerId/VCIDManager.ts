import type { ChannelEvent } from '../../../realtime/messages';
import { pubnubChannels } from '../../../realtime/pubnubChannels';
import { pubnubVCIDConfig } from '../../../realtime/pubnubConfig';
import { Subscriber } from '../../../realtime/Subscriber';

const subscriber = new Subscriber({ pubnubConfig: pubnubVCIDConfig });

/**
 * Subscribes to the messages with which the service makes the client display the viewer's id over the
 * video. These messages need another PubNub subscribe key than all others.
 */
export const VCIDManager = {
  subscribeToVCIDChannel(handler: (event: ChannelEvent) => void) {
    subscriber.subscribe({ channel: pubnubChannels.vcid(), handler });
  },
  unsubscribeFromVCIDChannel() {
    subscriber.unsubscribe({ channel: pubnubChannels.vcid() });
  },
};
