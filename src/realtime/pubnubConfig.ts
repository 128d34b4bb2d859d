import { services } from '../../config/build';

/** A subscribe key of PubNub, which gives access to some of the tenant's PubNub channels. */
export interface SubscribeConfig {
  subscribeKey: string;
}

const { events, pinLogin, viewerId } = services.realtime.subscribeKeys;

/** The key for the PubNub channels with messages about the guide and live events. */
export const pubnubConfig: SubscribeConfig = { subscribeKey: events };
/**
 * The key for the PubNub channels that report when the viewer has entered a sign-in code on another
 * device.
 */
export const pinLoginPubnubConfig: SubscribeConfig = { subscribeKey: pinLogin };
/**
 * The key for the PubNub channel whose messages ask the client to display the viewer's id over the
 * video.
 */
export const pubnubVCIDConfig: SubscribeConfig = { subscribeKey: viewerId };
