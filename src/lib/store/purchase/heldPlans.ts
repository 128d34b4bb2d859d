import type { LicenceEntry } from '../licence/model';
import { LicenceStatus } from '../licence/vocabulary';

const running: (string | undefined)[] = [LicenceStatus.ACTIVE, LicenceStatus.TRIAL_ACTIVE];

/** The ids of the plans whose titles the viewer may watch now, whoever pays for them. */
export const heldPlansIn = (entries: LicenceEntry[]) =>
  entries
    .filter(({ licenceStatus }) => running.includes(licenceStatus?.status))
    .map(({ licence }) => licence.id);
