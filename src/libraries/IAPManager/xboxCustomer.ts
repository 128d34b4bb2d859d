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

/** Requests the token with which the service looks up purchases in the store of the Xbox. */
export const fetchStoreAccess = (buyer?: Pick<RequestOptions, 'user'>) =>
  dataOf(api.get<StoreAccess>(XboxStoreEndpoints.ACCESS_TOKEN, buyer));

/** Links the account to the store's customer. Returns the customer's id, which a receipt needs. */
export const linkCustomer = ({ accessToken, localReference }: StoreAccess) =>
  xboxStore.customerIdFor(accessToken, localReference);

/** The id of a customer expires, so that each receipt is sent with a new one. */
export async function postReceiptMicrosoft(receipt: object, buyer: Pick<RequestOptions, 'user'>) {
  const userStoreId = await linkCustomer(await fetchStoreAccess(buyer));
  return api.post(XboxStoreEndpoints.SEND_RECEIPT, { ...receipt, userStoreId }, buyer);
}
