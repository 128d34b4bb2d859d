import { useCallback, useRef } from 'react';
import { getErrorLabel } from '../../../alerts/getErrorLabel';
import { showAlert } from '../../../alerts/showAlert';
import type { SubmitChange } from '../../../components/PartitionSteps/SelectionController';
import { refreshSection } from '../../../lib/store/content/refresh';
import { ContentSection } from '../../../lib/store/content/vocabulary';
import { failureOf } from '../../../lib/store/core/failures';
import { getState, getStore } from '../../../lib/store/core/holder';
import { PartitionsActions } from '../../../lib/store/partitions/actions';
import { PartitionsSelectors } from '../../../lib/store/partitions/selectors';
import { ALERTS } from '../../../localisation/labelKeys';
import { $authentication } from '../../../session/authentication';

/**
 * Saves the partitions that the viewer chooses, such as favourite teams. If the choice has changed,
 * reloads the content when the focus leaves the page.
 */
export function usePartitionUpdates() {
  const page = useRef({ hasFocus: false, hasChanged: false });

  const onFocusChange = useCallback((hasFocus: boolean) => {
    const { hasChanged } = page.current;
    page.current = { hasFocus, hasChanged: hasFocus && hasChanged };
    if (hasFocus || !hasChanged) return;
    // Reload the content now: this clears all screens, so a later reload would also clear the one that
    // the viewer opens next.
    $authentication.reloadContent();
  }, []);

  const submitPartitions = useCallback<SubmitChange>((change, onEnd) => {
    async function callback(authorisationToken?: string) {
      if (authorisationToken) {
        await $authentication.renewSession(authorisationToken);
        if (page.current.hasFocus) page.current.hasChanged = true;
        // If the viewer has already left the page, reload only Home: a full reload would clear the
        // screen that is displayed now.
        else refreshSection(ContentSection.HOME);
        onEnd?.(true);
        return;
      }
      const { updatingError } = PartitionsSelectors.getState(getState());
      const options = onEnd?.(false) ?? [];
      // Show no message if the viewer has already undone the change that couldn't be saved.
      if (options.length === 0) return;
      showAlert({
        title: getErrorLabel(failureOf(updatingError)),
        // Name the reverted options, because the viewer may be on another screen now.
        translatedSubTitle: options.join(', '),
        buttons: [{ text: ALERTS.OK, dismissAlert: true }],
      });
    }
    getStore()?.dispatch(PartitionsActions.updateUserPartitionsRequest({ ...change, callback }));
  }, []);

  return { onFocusChange, submitPartitions };
}
