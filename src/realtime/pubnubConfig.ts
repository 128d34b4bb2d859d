import { services } from '../../config/build';

/** Each of the tenant's keys opens channels of its own. */
export interface SubscribeConfig {
  subscribeKey: string;
}

const { events, pinLogin, viewerId } = services.realtime.subscribeKeys;

/** The guide and live events. */
export const pubnubConfig: SubscribeConfig = { subscribeKey: events };
/** Sign-in with a device code. */
export const pinLoginPubnubConfig: SubscribeConfig = { subscribeKey: pinLogin };
/** The viewer's id over the picture. */
export const pubnubVCIDConfig: SubscribeConfig = { subscribeKey: viewerId };
