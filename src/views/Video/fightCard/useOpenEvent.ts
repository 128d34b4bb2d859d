import { useEffect, useState } from 'react';
import type { SubEvent } from '../../../lib/store/content/model';
import { getStore } from '../../../lib/store/core/holder';
import { FighterProfileActions } from '../../../lib/store/fighterProfile/actions';
import { onBackKey } from '../../../platform/remote';
import { getFighterIds } from './bouts';

function fetchFighters(subEvent: SubEvent | undefined) {
  const ids = subEvent && getFighterIds(subEvent);
  if (!ids) return;
  getStore()?.dispatch(FighterProfileActions.fetch({ ...ids, withExternalIds: true }));
}

/**
 * Manages which bout of a fight card is open. Only one can be open at a time. Requests the fighters'
 * statistics each time that a bout opens.
 */
export function useOpenEvent(subEvents: readonly SubEvent[], closesOnBack: boolean) {
  const [openIndex, setOpenIndex] = useState<number>();
  const isOpen = openIndex !== undefined;
  useEffect(() => {
    if (!isOpen || !closesOnBack) return;
    return onBackKey(() => {
      setOpenIndex(undefined);
      return true;
    });
  }, [isOpen, closesOnBack]);
  return {
    openIndex,
    toggle(index: number) {
      const isClosing = index === openIndex;
      setOpenIndex(isClosing ? undefined : index);
      if (!isClosing) fetchFighters(subEvents[index]);
    },
  };
}
