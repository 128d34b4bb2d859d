import { services } from '../../config/build';

/** The key that gives access to some of the tenant's real-time channels. */
export interface SubscribeConfig {
  subscribeKey: string;
}

const { events, pinLogin, viewerId } = services.realtime.subscribeKeys;

/** Gives access to the channels of the guide and of live events. */
export const pubnubConfig: SubscribeConfig = { subscribeKey: events };
/** Gives access to the channels for signing in with a code from another device. */
export const pinLoginPubnubConfig: SubscribeConfig = { subscribeKey: pinLogin };
/** Gives access to the channel for the viewer's id that is displayed over the video. */
export const pubnubVCIDConfig: SubscribeConfig = { subscribeKey: viewerId };
