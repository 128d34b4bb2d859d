import type { Id } from '../content/model';
import { creators } from '../core/actions';

const action = creators('LiveAnnotation');
/**
 * Actions for markers that the service adds to the timeline during a live event. This client requests
 * the markers, but no saga handles the request yet.
 */
export const LiveAnnotationActions = {
  fetchRequest: action<{ sessionId: Id; json?: string }>('FETCH_REQUEST'),
  fetchSuccess: action<unknown>('FETCH_SUCCESS'),
  fetchFailure: action<unknown>('FETCH_FAILURE'),
  addLiveAnnotation: action<unknown>('ADD_LIVE_ANNOTATION'),
  deleteLiveAnnotation: action<unknown>('DELETE_LIVE_ANNOTATION'),
};
