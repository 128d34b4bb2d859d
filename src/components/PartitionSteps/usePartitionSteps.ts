import { useState, useSyncExternalStore } from 'react';
import { useLatest } from '../../focus/useLatest';
import type { PartitionType } from '../../lib/store/partitions/actions';
import { allowsMultiple, getSelection, separatePartitionsToAddFromDelete } from './rules';
import { SelectionController, type SubmitChange } from './SelectionController';
import { usePartitionTypes } from './usePartitionTypes';

export interface Steps {
  /** Sends a change. While an earlier choice is edited, it must say how that ended. */
  submitPartitions: SubmitChange;
  /** The viewer changes an earlier choice, type by type. Otherwise each type is a step of its own. */
  isEditingMode: boolean;
  /** With the buttons that end the choice. Without them, an edited choice is sent press by press. */
  showFooter: boolean;
}

const CLOSED = -1;

/** Where the viewer is among the types, and what a press does. */
export function usePartitionSteps({ submitPartitions, isEditingMode, showFooter }: Steps) {
  const [step, setStep] = useState(0);
  const { types, load, ...state } = usePartitionTypes(step);
  const type = types[Math.max(step, 0)];

  function proceed() {
    const selection = getSelection(types, choice.marks);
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
  const [choice] = useState(
    () =>
      new SelectionController(
        { isEditingMode, isSentAtOnce: isEditingMode && !showFooter },
        (...change) => latest.current.submitPartitions(...change),
      ),
  );
  const marks = useSyncExternalStore(choice.follow, () => choice.marks);
  // The same for as long as the chooser lives: no option is drawn anew for it.
  const [press] = useState(() => (type: PartitionType, value: string) => {
    const isAdded = choice.press(type, value);
    if (isAdded && !isEditingMode && !allowsMultiple(type)) latest.current.proceed();
  });

  return {
    ...state,
    types,
    type,
    marks,
    terms: choice.terms,
    isOpen: step !== CLOSED,
    press,
    load,
    proceed,
    goBack: step > 0 ? () => setStep(step - 1) : undefined,
    /** Shows another type, or closes the open one where all of them stand below each other. */
    toggle: (index: number) => setStep(index === step ? CLOSED : index),
  };
}
