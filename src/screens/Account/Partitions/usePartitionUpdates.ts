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

/** Sends what the viewer chooses, and has the titles that follow from it loaded when they go on. */
export function usePartitionUpdates() {
  const page = useRef({ hasFocus: false, hasChanged: false });

  const onFocusChange = useCallback((hasFocus: boolean) => {
    const { hasChanged } = page.current;
    page.current = { hasFocus, hasChanged: hasFocus && hasChanged };
    if (hasFocus || !hasChanged) return;
    // Already on the way into the menu: all titles are forgotten, also those of the next page.
    $authentication.reloadContent();
  }, []);

  const submitPartitions = useCallback<SubmitChange>((change, onEnd) => {
    async function callback(authorisationToken?: string) {
      if (authorisationToken) {
        await $authentication.renewSession(authorisationToken);
        if (page.current.hasFocus) page.current.hasChanged = true;
        // Another page may show its titles by now.
        else refreshSection(ContentSection.HOME);
        onEnd?.(true);
        return;
      }
      const { updatingError } = PartitionsSelectors.getState(getState());
      const options = onEnd?.(false) ?? [];
      // Whoever has chosen otherwise meanwhile misses nothing.
      if (options.length === 0) return;
      showAlert({
        title: getErrorLabel(failureOf(updatingError)),
        // Another page may be shown by now.
        translatedSubTitle: options.join(', '),
        buttons: [{ text: ALERTS.OK, dismissAlert: true }],
      });
    }
    getStore()?.dispatch(PartitionsActions.updateUserPartitionsRequest({ ...change, callback }));
  }, []);

  return { onFocusChange, submitPartitions };
}
