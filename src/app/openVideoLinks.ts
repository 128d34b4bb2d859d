import { put, takeLatest } from 'redux-saga/effects';
import { DeepLinkActions } from '../lib/store/deepLinks/slice';
import { translate } from '../localisation/service';
import { resetTo } from '../navigation/navigator';
import { STACK_NAMES } from '../navigation/routes';
import { showDialog } from '../platform/dialog';

/** This version cannot open titles, so a link to one leads to Home and says so. */
export function* openVideoLinks() {
  yield takeLatest(DeepLinkActions.handleVodDeepLink.type, function* () {
    resetTo(STACK_NAMES.Main);
    showDialog({ title: translate('notImplemented'), isCancelable: true });
    yield put(DeepLinkActions.reset());
  });
}
