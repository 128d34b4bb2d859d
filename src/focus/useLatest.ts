import { useEffect, useRef } from 'react';

/**
 * Returns a ref to the latest value. Event handlers that read it can stay the same at each render, so
 * that they don't cause further renders.
 */
export function useLatest<Value>(value: Value) {
  const latest = useRef(value);
  useEffect(() => {
    latest.current = value;
  });
  return latest;
}
