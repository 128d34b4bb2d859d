import { useState, useSyncExternalStore } from 'react';
import { useLatest } from '../../focus/useLatest';
import type { PartitionType } from '../../lib/store/partitions/actions';
import { allowsMultiple, getSelection, separatePartitionsToAddFromDelete } from './rules';
import { SelectionController, type SubmitChange } from './SelectionController';
import { usePartitionTypes } from './usePartitionTypes';

export interface Steps {
  /**
   * Sends a changed selection to the service. The callback receives whether the selection was saved.
   */
  submitPartitions: SubmitChange;
  /**
   * Whether the viewer is changing an earlier selection. The partition types then have tabs. For the
   * first selection, they are displayed one after the other.
   */
  isEditingMode: boolean;
  /** Whether buttons such as "Continue" and "Save" are displayed below the options. */
  showFooter: boolean;
}

const CLOSED = -1;

/** Manages the steps in which the viewer selects options, such as favourite teams. */
export function usePartitionSteps({ submitPartitions, isEditingMode, showFooter }: Steps) {
  const [step, setStep] = useState(0);
  const { types, load, ...state } = usePartitionTypes(step);
  const type = types[Math.max(step, 0)];

  function proceed() {
    const selection = getSelection(types, controller.changes);
    if (isEditingMode) {
      const change = separatePartitionsToAddFromDelete(types, selection);
      if (!change) return;
      submitPartitions(change, (isSaved) => {
        if (isSaved) load();
        return [];
      });
    } else if (step < types.length - 1) setStep(step + 1);
    else submitPartitions({ partitionDataToAdd: selection, partitionDataToDelete: {} });
  }

  const latest = useLatest({ submitPartitions, proceed });
  const [controller] = useState(
    () =>
      new SelectionController(
        { isEditingMode, savesEachPress: isEditingMode && !showFooter },
        (...change) => latest.current.submitPartitions(...change),
      ),
  );
  const changes = useSyncExternalStore(controller.subscribe, () => controller.changes);
  // Keep the same function between renders, so that the options aren't rendered again.
  const [press] = useState(() => (type: PartitionType, value: string) => {
    const isAdded = controller.press(type, value);
    if (isAdded && !isEditingMode && !allowsMultiple(type)) latest.current.proceed();
  });

  return {
    ...state,
    types,
    type,
    changes,
    rules: controller.rules,
    isOpen: step !== CLOSED,
    press,
    load,
    proceed,
    goBack: step > 0 ? () => setStep(step - 1) : undefined,
    /** Displays the options of the type at this index, or hides them if they are displayed. */
    toggle: (index: number) => setStep(index === step ? CLOSED : index),
  };
}
