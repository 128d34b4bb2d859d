import { showAlert } from '../../alerts/showAlert';
import { ContentApi } from '../../lib/store/content/api';
import type { ContentItem } from '../../lib/store/content/model';
import { isContentLive, isContentVod } from '../../lib/store/content/predicates';
import { failureOf } from '../../lib/store/core/failures';
import { ALERTS, ERROR_DESCRIPTION_LABELS, ERROR_TITLE_LABELS } from '../../localisation/labelKeys';
import { getActiveSceneId, navigateToHome } from '../../navigation/navigator';
import { openCard } from '../../views/ContentRow/cardPress';

/** HTTP statuses for a title that this viewer may not watch, or that doesn't exist any more. */
const UNAVAILABLE_STATUSES = [403, 404];

async function isUnavailable({ id, type }: ContentItem) {
  try {
    await ContentApi.getById({ id, type });
    return false;
  } catch (error) {
    return UNAVAILABLE_STATUSES.includes(failureOf(error).status ?? 0);
  }
}

/** Opens a search result, and shows a message if the viewer can't watch the title. */
export async function openResult(item: ContentItem) {
  openCard(item, { iuLevelFour: 'Search' });
  if (!isContentLive(item) && !isContentVod(item)) return;
  const page = getActiveSceneId();
  // Check with the service whether this viewer can watch the title: the search index is the same for
  // all viewers.
  if (!(await isUnavailable(item)) || getActiveSceneId() !== page) return;
  showAlert({
    title: ERROR_TITLE_LABELS.EVENT_NOT_AVAILABLE_IN_TERRITORY,
    subtitle: ERROR_DESCRIPTION_LABELS.YOU_ARE_NOT_ALLOWED,
    errorCode: 'ATV-003',
    buttons: [{ text: ALERTS.OK, onPress: navigateToHome }],
  });
}
