import type { RequestOptions } from '../../foundation/http/steps';
import { api, dataOf } from '../../lib/store/core/api';
import { xboxStore } from '../../platform/xboxStore';

const XboxStoreEndpoints = {
  ACCESS_TOKEN: '/customer/microsoft/access-token',
  SEND_RECEIPT: '/microsoftiap/receipt',
} as const;

interface StoreAccess {
  accessToken: string;
  localReference: string;
}

/** Requests the access token and the reference that `linkCustomer` needs. */
export const fetchStoreAccess = (buyer?: Pick<RequestOptions, 'user'>) =>
  dataOf(api.get<StoreAccess>(XboxStoreEndpoints.ACCESS_TOKEN, buyer));

/**
 * Links the account to the billing store's customer. Returns the customer's id, which each receipt must
 * contain.
 */
export const linkCustomer = ({ accessToken, localReference }: StoreAccess) =>
  xboxStore.customerIdFor(accessToken, localReference);

/** Sends a receipt of the Xbox to the service, with a new customer id because these ids expire. */
export async function postReceiptMicrosoft(receipt: object, buyer: Pick<RequestOptions, 'user'>) {
  const userStoreId = await linkCustomer(await fetchStoreAccess(buyer));
  return api.post(XboxStoreEndpoints.SEND_RECEIPT, { ...receipt, userStoreId }, buyer);
}
