import { $httpv3 } from '../../../foundation/http/client';
import { requireResponse } from '../../../lib/store/core/api';
import { Platform } from '../../../platform/Platform';

/** Number of digits that a code normally has. */
export const STANDARD_PIN_LENGTH = 6;

export interface DeviceCode {
  /** The code that the viewer enters on another device. */
  pin: string;
  /**
   * Secret that is needed to redeem the code. It's also part of the name of the PubNub channel for
   * messages about the code.
   */
  anchor: string;
}

interface Answer extends Pick<Partial<DeviceCode>, 'anchor'> {
  pin?: string | number;
}

/** Requests a new code for signing in. */
export async function requestPin(): Promise<DeviceCode> {
  const body = { meta: { referrer: Platform.referrerDevice } };
  const { parsedData } = await requireResponse(
    $httpv3.post<Answer | undefined>('/token/alt/pin', body, { useAuth: false }),
  );
  const { pin: code, anchor } = parsedData ?? {};
  // Restore the leading zeros of a code that the service has sent as a number.
  const pin = typeof code === 'number' ? String(code).padStart(STANDARD_PIN_LENGTH, '0') : code;
  if (!pin || !anchor) throw new Error('The service returned no code');
  return { pin, anchor };
}
