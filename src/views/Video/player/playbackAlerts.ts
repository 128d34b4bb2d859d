import { ERROR_DESCRIPTION_LABELS, ERROR_TITLE_LABELS } from '../../../localisation/labelKeys';

/** A message that says why the viewer can't continue to watch. Its texts are label keys. */
export interface PlaybackErrorMessage {
  key: 'VIDEO_FORBIDDEN' | 'CONFLICT';
  title: string;
  message: string;
  /** Error code that viewers tell the support team. */
  code: string;
}

/** The messages for rejected heartbeats, by the status of the response. */
export const BEACON_ERRORS: Partial<Record<number, PlaybackErrorMessage>> = {
  401: {
    key: 'VIDEO_FORBIDDEN',
    title: ERROR_TITLE_LABELS.ERROR_ACCESSING_VIDEO,
    message: ERROR_DESCRIPTION_LABELS.YOU_ARE_NOT_ALLOWED,
    code: 'ATV-002',
  },
  403: {
    key: 'VIDEO_FORBIDDEN',
    title: ERROR_TITLE_LABELS.EVENT_NOT_AVAILABLE_IN_TERRITORY,
    message: ERROR_DESCRIPTION_LABELS.YOU_ARE_NOT_ALLOWED,
    code: 'ATV-003',
  },
  409: {
    key: 'CONFLICT',
    title: ERROR_TITLE_LABELS.WATCHING_VIDEO_ON_ANOTHER_DEVICE,
    message: ERROR_DESCRIPTION_LABELS.TO_WATCH_HERE_CLOSE_OTHER_SESSIONS,
    code: 'ATV-004',
  },
};
