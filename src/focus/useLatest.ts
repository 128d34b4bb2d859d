import { useEffect, useRef } from 'react';

/** Returns a ref to the latest value, for event handlers that must not change at each render. */
export function useLatest<Value>(value: Value) {
  const latest = useRef(value);
  useEffect(() => {
    latest.current = value;
  });
  return latest;
}
