import { services } from '../../config/build';

/** The key that gives access to some of the tenant's real-time channels. */
export interface SubscribeConfig {
  subscribeKey: string;
}

const { events, pinLogin, viewerId } = services.realtime.subscribeKeys;

/** The key for the PubNub channels with messages about the guide and live events. */
export const pubnubConfig: SubscribeConfig = { subscribeKey: events };
/** The key for the PubNub channels by which another device signs this one in with a code. */
export const pinLoginPubnubConfig: SubscribeConfig = { subscribeKey: pinLogin };
/**
 * The key for the PubNub channel whose messages ask the client to display the viewer's id over the
 * video.
 */
export const pubnubVCIDConfig: SubscribeConfig = { subscribeKey: viewerId };
