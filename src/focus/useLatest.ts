import { useEffect, useRef } from 'react';

/**
 * Returns a ref with the latest value. An event handler that reads this ref needn't be created again at
 * each render.
 */
export function useLatest<Value>(value: Value) {
  const latest = useRef(value);
  useEffect(() => {
    latest.current = value;
  });
  return latest;
}
