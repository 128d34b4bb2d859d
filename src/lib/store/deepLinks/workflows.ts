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

/** Another try only helps where the service has not said no: the title is gone, or not for this viewer. */
const textsOf = (error: unknown) =>
  isRejection(failureOf(error))
    ? { title: 'contentNotAvailable' }
    : {
        title: ERROR_TITLE_LABELS.ERROR_ACCESSING_VIDEO,
        subtitle: ERROR_DESCRIPTION_LABELS.PLEASE_TRY_AGAIN_VIDEO_ERROR,
      };

function showFailure(error: unknown, below: StackName) {
  DependencyManager.instance?.alertService?.showAlert({
    ...textsOf(error),
    errorCode: 'ATV-005',
    buttons: [{ text: ALERTS.OK, onPress: () => navigate(below) }],
  });
}

/**
 * Returns whether the viewer still waits for what they asked for: nobody else is watching, and they
 * haven't gone to another screen. The splash leads to the first screen by itself.
 */
function awaitedHere() {
  const { session } = $tokens;
  const scene = getActiveSceneName() === STACK_NAMES.Splash ? undefined : getActiveSceneId();
  return () => session === $tokens.session && (!scene || scene === getActiveSceneId());
}

/**
 * Opens the video that a link names, or what unlocks it: a plan, for a guest the sign-in. Where nothing
 * does, the player says so. What the last viewer can't watch waits for the answer to "Who's watching?",
 * if that question is open.
 */
function* handleVodDeeplink({ payload }: { payload: VodDeepLink }) {
  const { id, type, actionParam, below, callback } = payload;
  const isAwaited = awaitedHere();
  const isQuestionOpen = below === STACK_NAMES.Profile;
  let isDone = true;
  try {
    // Other applications have more names for films than the client.
    const kind = isContentLive({ type }) ? 'LIVE' : 'VOD';
    const item: ContentItem = yield call(ContentApi.getById, { id, type: kind });
    const isGuest: boolean = yield select(AuthenticationSelectors.getIsGuest);
    const isLocked = canBeUnlocked(item, isGuest);
    if (!isAwaited() || (isLocked && isQuestionOpen)) throw new Error('The link has to wait');
    yield put(ContentActions.fetchContentByIdRequest({ id, type: kind }));
    const wayIn = isGuest ? STACK_NAMES.Authentication : STACK_NAMES.LicenceSelection;
    // Wait for the screen: a pending payment delays it, and may end with a restart that needs the link.
    yield call(showAbove, below, isLocked ? wayIn : STACK_NAMES.VideoPlayer, {
      id,
      type: kind,
      sessionId: VideoSessionManager.generateSessionId(),
      showVideoOverlay: actionParam === DeepLinkActionParamOptions.DISPLAY || kind === 'LIVE',
    });
    yield put(DeepLinkActions.handleVodSuccess());
  } catch (error) {
    yield put(DeepLinkActions.handleVodFailure());
    isDone = isAwaited() && !isQuestionOpen;
    if (isDone) showFailure(error, below);
    else if (isAwaited()) navigate(below);
  }
  yield put(DeepLinkActions.reset());
  callback?.(isDone);
}

export const deeplinkSagas: Saga[] = [latest(DeepLinkActions.handleVodDeepLink, handleVodDeeplink)];
