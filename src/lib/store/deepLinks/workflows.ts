import type { Saga } from 'redux-saga';
import { call, put, select } from 'redux-saga/effects';
import { $tokens } from '../../../foundation/tokens';
import {
  ALERTS,
  ERROR_DESCRIPTION_LABELS,
  ERROR_TITLE_LABELS,
} from '../../../localisation/labelKeys';
import {
  getActiveSceneId,
  getActiveSceneName,
  navigate,
  showAbove,
} from '../../../navigation/navigator';
import { STACK_NAMES, type StackName } from '../../../navigation/routes';
import { appState } from '../../../platform/appState';
import { APP_STATES, AppLocusActions } from '../appLocus';
import { AuthenticationSelectors } from '../authentication/selectors';
import { canBeUnlocked } from '../content/access';
import { ContentActions } from '../content/actions';
import { ContentApi } from '../content/api';
import type { ContentItem } from '../content/model';
import { isContentLive } from '../content/predicates';
import { DependencyManager } from '../core/DependencyManager';
import { failureOf, isRejection } from '../core/failures';
import { VideoSessionManager } from '../core/VideoSessionManager';
import { latest } from '../core/workflows';
import { DeepLinkActionParamOptions, DeepLinkActions, type VodDeepLink } from './slice';

/**
 * Returns the texts of the alert for a video link that failed. If the service rejected the request, the
 * title is missing or not available to the viewer, so the alert doesn't suggest trying again.
 */
const getAlertTexts = (error: unknown) =>
  isRejection(failureOf(error))
    ? { title: 'contentNotAvailable' }
    : {
        title: ERROR_TITLE_LABELS.ERROR_ACCESSING_VIDEO,
        subtitle: ERROR_DESCRIPTION_LABELS.PLEASE_TRY_AGAIN_VIDEO_ERROR,
      };

function showFailureAlert(error: unknown, below: StackName) {
  DependencyManager.instance?.alertService?.showAlert({
    ...getAlertTexts(error),
    errorCode: 'ATV-005',
    buttons: [{ text: ALERTS.OK, onPress: () => navigate(below) }],
  });
}

/**
 * Returns a function that checks whether the viewer is still waiting for a link to open. It returns
 * false when the session has changed or the viewer has opened another screen.
 */
function createWaitingCheck() {
  const { session } = $tokens;
  // If the splash screen is displayed, don't check whether another screen opens: the splash screen
  // closes by itself.
  const scene = getActiveSceneName() === STACK_NAMES.Splash ? undefined : getActiveSceneId();
  return () => session === $tokens.session && (!scene || scene === getActiveSceneId());
}

/**
 * Opens the video of a deep link. If the video is locked, opens the screen that can unlock it: the
 * plans or, for guests, the sign-in.
 */
function* handleVodDeeplink({ payload }: { payload: VodDeepLink }) {
  const { id, type, actionParam, below, callback } = payload;
  const isViewerWaiting = createWaitingCheck();
  const isChoosingProfile = below === STACK_NAMES.Profile;
  let isDone = true;
  try {
    // Request the title as "LIVE" or "VOD": links of other applications may contain more specific
    // types.
    const contentType = isContentLive({ type }) ? 'LIVE' : 'VOD';
    const item: ContentItem = yield call(ContentApi.getById, { id, type: contentType });
    const isGuest: boolean = yield select(AuthenticationSelectors.getIsGuest);
    // Whether to open the plans or the sign-in instead of the player. If a locked video can't be
    // unlocked, the player opens and displays a message.
    const isUnlockable = canBeUnlocked(item, isGuest);
    // Open nothing if the viewer is no longer waiting for the link. Also don't open a locked video
    // before the viewer has chosen a profile, because the chosen profile may be allowed to watch it.
    if (!isViewerWaiting() || (isUnlockable && isChoosingProfile))
      throw new Error('The link has to wait');
    yield put(ContentActions.fetchContentByIdRequest({ id, type: contentType }));
    const unlockingScreen = isGuest ? STACK_NAMES.Authentication : STACK_NAMES.LicenceSelection;
    // Wait until the screen is open. If a pending payment restarts the client before that, the link is
    // opened again after the restart.
    yield call(showAbove, below, isUnlockable ? unlockingScreen : STACK_NAMES.VideoPlayer, {
      id,
      type: contentType,
      sessionId: VideoSessionManager.generateSessionId(),
      showVideoOverlay:
        actionParam === DeepLinkActionParamOptions.DISPLAY || contentType === 'LIVE',
    });
    // If the viewer has returned to the client on the Subscriptions screen, the Redux store still says
    // that the client is in the background, and the player would display nothing.
    if (appState() !== 'background') {
      yield put(AppLocusActions.setAppLocus({ status: APP_STATES.ACTIVE }));
    }
    yield put(DeepLinkActions.handleVodSuccess());
  } catch (error) {
    yield put(DeepLinkActions.handleVodFailure());
    isDone = isViewerWaiting() && !isChoosingProfile;
    if (isDone) showFailureAlert(error, below);
    else if (isViewerWaiting()) navigate(below);
  }
  yield put(DeepLinkActions.reset());
  callback?.(isDone);
}

export const deeplinkSagas: Saga[] = [latest(DeepLinkActions.handleVodDeepLink, handleVodDeeplink)];
