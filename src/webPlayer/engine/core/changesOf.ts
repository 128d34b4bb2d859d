import { distinctUntilChanged, map, type Observable } from 'rxjs';
import { isEqual } from '../../../foundation/values';

/** A value as it is at certain moments, whenever it is another one. */
export const changesOf = <Value>(
  moments: Observable<unknown>,
  read: () => Value,
): Observable<Value> => moments.pipe(map(read), distinctUntilChanged<Value>(isEqual));
