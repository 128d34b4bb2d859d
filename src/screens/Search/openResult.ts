import { showAlert } from '../../alerts/showAlert';
import { getContentInfo } from '../../lib/store/content/contentInfo';
import type { ContentItem } from '../../lib/store/content/model';
import { isContentLive, isContentVod } from '../../lib/store/content/predicates';
import { ALERTS, ERROR_DESCRIPTION_LABELS, ERROR_TITLE_LABELS } from '../../localisation/labelKeys';
import { getActiveSceneName, goBack } from '../../navigation/navigator';
import { ROUTE_NAMES } from '../../navigation/routes';
import { isConnected } from '../../platform/connectivity';
import { $authentication } from '../../session/authentication';
import { openCard } from '../../views/ContentRow/cardPress';
import { playVideoHandler } from '../../views/Video/playEntry';

const adConfig = { iuLevelFour: 'Search' };

const refusal = {
  title: ERROR_TITLE_LABELS.EVENT_NOT_AVAILABLE_IN_TERRITORY,
  subtitle: ERROR_DESCRIPTION_LABELS.YOU_ARE_NOT_ALLOWED,
  errorCode: 'ATV-003',
};

let pressed: ContentItem | undefined;

/** Follows a press on a result. */
export async function openResult(item: ContentItem) {
  pressed = item;
  if (!isContentLive(item) && !isContentVod(item)) return openCard(item, adConfig);
  // The index is the same for all viewers: what this one may watch, only the platform knows.
  const info = await getContentInfo(item.id, item.type);
  // Who has gone on meanwhile is not called back.
  if (pressed !== item || getActiveSceneName() !== ROUTE_NAMES.Search) return;
  if (info) {
    playVideoHandler({ ...info, adConfig, isLoggedIn: $authentication.isLoggedIn });
    return;
  }
  showAlert({
    ...(isConnected() ? refusal : { subtitle: ERROR_DESCRIPTION_LABELS.OFFLINE }),
    buttons: [{ text: ALERTS.OK, onPress: goBack }],
  });
}
