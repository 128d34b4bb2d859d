import { $httpv3 } from '../../../foundation/http/client';
import { answered } from '../../../lib/store/core/api';
import { Platform } from '../../../platform/Platform';

export interface DeviceCode {
  /** What the viewer enters on another device. */
  pin: string;
  /** Known to the set alone: it names the channel of the code and redeems it. */
  anchor: string;
}

/** Asks the service for a code that lets this set in. */
export async function requestPin(): Promise<DeviceCode> {
  const body = { meta: { referrer: Platform.referrerDevice } };
  const { parsedData } = await answered(
    $httpv3.post<Partial<DeviceCode>>('/token/alt/pin', body, { useAuth: false }),
  );
  const { pin, anchor } = parsedData ?? {};
  if (!pin || !anchor) throw new Error('The platform gave no code');
  return { pin, anchor };
}
