import { problemOf } from '../../../../alerts/problemOf';
import { AccountActions } from '../../../../lib/store/account/actions';
import { getState, getStore } from '../../../../lib/store/core/holder';
import { UserProfileActions } from '../../../../lib/store/userProfile/actions';

const { parentalControlForgottenPinRequest } = AccountActions;
const { resetPinRequest } = UserProfileActions;

/**
 * Asks for a mail that leads to another PIN. Gives the key of a text that says why there will be
 * none, if so.
 */
export const forgetPin = {
  ofProfiles: () =>
    new Promise<string | undefined>((tell) => {
      const callback = (isDone: boolean) =>
        tell(isDone ? undefined : problemOf(getState().userProfile.error ?? {}));
      getStore()?.dispatch(resetPinRequest({ callback }));
    }),

  ofParentalControl: () =>
    new Promise<string | undefined>((tell) => {
      const callback = (isDone: boolean) => tell(isDone ? undefined : problemOf({}));
      getStore()?.dispatch(parentalControlForgottenPinRequest({ callback }));
    }),
};
