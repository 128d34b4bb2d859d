import { sideBySide } from './core/workflows';
import { partitionsSagas } from './partitions/workflows';

/** The workflows of the slices that are there from the start. */
export const rootSaga = sideBySide([partitionsSagas].flat());
