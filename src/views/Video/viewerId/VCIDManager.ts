import type { ChannelEvent } from '../../../realtime/messages';
import { pubnubChannels } from '../../../realtime/pubnubChannels';
import { pubnubVCIDConfig } from '../../../realtime/pubnubConfig';
import { Subscriber } from '../../../realtime/Subscriber';

const subscriber = new Subscriber({ pubnubConfig: pubnubVCIDConfig });

/** The service's requests to show whose screen this is. They have a key of their own. */
export const VCIDManager = {
  subscribeToVCIDChannel(handler: (event: ChannelEvent) => void) {
    subscriber.subscribe({ channel: pubnubChannels.vcid(), handler });
  },
  unsubscribeFromVCIDChannel() {
    subscriber.unsubscribe({ channel: pubnubChannels.vcid() });
  },
};
