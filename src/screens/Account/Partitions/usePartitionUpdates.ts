import { useCallback, useEffect, useRef } from 'react';
import { problemOf } from '../../../alerts/problemOf';
import { showAlert } from '../../../alerts/showAlert';
import { refreshSection } from '../../../lib/store/content/refresh';
import { ContentSection } from '../../../lib/store/content/vocabulary';
import { failureOf } from '../../../lib/store/core/failures';
import { getState, getStore } from '../../../lib/store/core/holder';
import { type PartitionChange, PartitionsActions } from '../../../lib/store/partitions/actions';
import { PartitionsSelectors } from '../../../lib/store/partitions/selectors';
import { ALERTS } from '../../../localisation/labelKeys';
import { $authentication } from '../../../session/authentication';

/** Sends what the viewer chooses. The titles that follow from it are loaded when the page is left. */
export function usePartitionUpdates() {
  const visit = useRef({ hasChanged: false, isOver: false });
  useEffect(() => {
    const { current } = visit;
    return () => {
      current.isOver = true;
      if (!current.hasChanged) return;
      // The next page has just asked for its own titles, and its answer finds its place all the same.
      $authentication
        .loadAnew()
        .catch((error) => console.warn('The titles stay as they were', error));
    };
  }, []);

  return useCallback((change: PartitionChange, onEnd?: (isSaved: boolean) => void) => {
    async function end(authorisationToken?: string) {
      if (authorisationToken) {
        await $authentication.renewWith(authorisationToken);
        visit.current.hasChanged = true;
        // By now another page may show its titles, which must stay.
        if (visit.current.isOver) refreshSection(ContentSection.HOME);
      } else {
        const { updatingError } = PartitionsSelectors.getState(getState());
        showAlert({
          title: problemOf(failureOf(updatingError)),
          buttons: [{ text: ALERTS.OK, dismissAlert: true }],
        });
      }
      onEnd?.(Boolean(authorisationToken));
    }
    getStore()?.dispatch(
      PartitionsActions.updateUserPartitionsRequest({ ...change, callback: end }),
    );
  }, []);
}
