import { useEffect, useRef } from 'react';

/** The latest value, for handlers that must stay the same so that nothing is drawn anew. */
export function useLatest<Value>(value: Value) {
  const latest = useRef(value);
  useEffect(() => {
    latest.current = value;
  });
  return latest;
}
