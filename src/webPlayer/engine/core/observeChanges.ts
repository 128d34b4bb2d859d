import { distinctUntilChanged, map, type Observable } from 'rxjs';
import { isEqual } from '../../../foundation/values';

/**
 * Returns an observable that reads a value each time a trigger emits, and emits the value if it has
 * changed.
 */
export const observeChanges = <Value>(
  triggers: Observable<unknown>,
  read: () => Value,
): Observable<Value> => triggers.pipe(map(read), distinctUntilChanged<Value>(isEqual));
