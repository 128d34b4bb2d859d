import { $httpv3 } from '../../../foundation/http/client';
import { requireResponse } from '../../../lib/store/core/api';
import { Platform } from '../../../platform/Platform';

export interface DeviceCode {
  /** The code that the viewer enters on another device. */
  pin: string;
  /**
   * Secret that is needed to redeem the code. It's also part of the name of the PubNub channel for
   * messages about the code.
   */
  anchor: string;
}

export async function requestPin(): Promise<DeviceCode> {
  const body = { meta: { referrer: Platform.referrerDevice } };
  const { parsedData } = await requireResponse(
    $httpv3.post<Partial<DeviceCode>>('/token/alt/pin', body, { useAuth: false }),
  );
  const { pin, anchor } = parsedData ?? {};
  if (!pin || !anchor) throw new Error('The service returned no code');
  return { pin, anchor };
}
