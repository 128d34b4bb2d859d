import { useEffect, useState } from 'react';
import { Loader } from '../../components/Loader';

/** Most videos are there before anything has to say that they are on their way. */
const PATIENCE = 400;

/** Says that something is on its way once that takes long. */
export function LateLoader() {
  const [isLong, setLong] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setLong(true), PATIENCE);
    return () => clearTimeout(timer);
  }, []);
  return isLong && <Loader />;
}
