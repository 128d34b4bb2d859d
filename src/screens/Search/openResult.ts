import { showAlert } from '../../alerts/showAlert';
import { ContentApi } from '../../lib/store/content/api';
import type { ContentItem } from '../../lib/store/content/model';
import { isContentLive, isContentVod } from '../../lib/store/content/predicates';
import { failureOf } from '../../lib/store/core/failures';
import { ALERTS, ERROR_DESCRIPTION_LABELS, ERROR_TITLE_LABELS } from '../../localisation/labelKeys';
import { getActiveSceneId, navigateToHome } from '../../navigation/navigator';
import { openCard } from '../../views/ContentRow/cardPress';

/** The service does not let this viewer have the title, or no longer has it. */
const REFUSALS = [403, 404];

async function isRefused({ id, type }: ContentItem) {
  try {
    await ContentApi.getById({ id, type });
    return false;
  } catch (error) {
    return REFUSALS.includes(failureOf(error).status ?? 0);
  }
}

/** Follows a press on a result. */
export async function openResult(item: ContentItem) {
  openCard(item, { iuLevelFour: 'Search' });
  if (!isContentLive(item) && !isContentVod(item)) return;
  const page = getActiveSceneId();
  // The index is the same for all viewers. The page would go on trying for a title that it cannot have.
  if (!(await isRefused(item)) || getActiveSceneId() !== page) return;
  showAlert({
    title: ERROR_TITLE_LABELS.EVENT_NOT_AVAILABLE_IN_TERRITORY,
    subtitle: ERROR_DESCRIPTION_LABELS.YOU_ARE_NOT_ALLOWED,
    errorCode: 'ATV-003',
    buttons: [{ text: ALERTS.OK, onPress: navigateToHome }],
  });
}
