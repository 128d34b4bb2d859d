import { getErrorLabel } from '../../../../alerts/getErrorLabel';
import { AccountActions } from '../../../../lib/store/account/actions';
import type { AppAction, WithCallback } from '../../../../lib/store/core/actions';
import type { Failure } from '../../../../lib/store/core/failures';
import { getState, getStore } from '../../../../lib/store/core/holder';
import { UserProfileActions } from '../../../../lib/store/userProfile/actions';

type Request = (options: WithCallback) => AppAction;

const createRequest = (request: Request, readFailure?: () => Failure | undefined) => () =>
  new Promise<string | undefined>((resolve) => {
    const callback = (isDone: boolean) =>
      resolve(isDone ? undefined : getErrorLabel(readFailure?.()));
    getStore()?.dispatch(request({ callback }));
  });

/**
 * Functions that request an e-mail with which the viewer can set a new PIN. They return undefined after
 * success, otherwise the label key of an error message.
 */
export const forgetPin = {
  ofProfiles: createRequest(UserProfileActions.resetPinRequest, () => getState().userProfile.error),
  ofParentalControl: createRequest(AccountActions.parentalControlForgottenPinRequest),
};
