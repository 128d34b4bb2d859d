import { getErrorLabel } from '../../../../alerts/getErrorLabel';
import { AccountActions } from '../../../../lib/store/account/actions';
import type { AppAction, WithCallback } from '../../../../lib/store/core/actions';
import type { Failure } from '../../../../lib/store/core/failures';
import { getState, getStore } from '../../../../lib/store/core/holder';
import { UserProfileActions } from '../../../../lib/store/userProfile/actions';

type Request = (asker: WithCallback) => AppAction;

const asking = (request: Request, readFailure?: () => Failure | undefined) => () =>
  new Promise<string | undefined>((tell) => {
    const callback = (isDone: boolean) => tell(isDone ? undefined : getErrorLabel(readFailure?.()));
    getStore()?.dispatch(request({ callback }));
  });

/**
 * Asks for a mail that leads to another PIN. Gives the key of a text that says why there will be
 * none, if so.
 */
export const forgetPin = {
  ofProfiles: asking(UserProfileActions.resetPinRequest, () => getState().userProfile.error),
  ofParentalControl: asking(AccountActions.parentalControlForgottenPinRequest),
};
