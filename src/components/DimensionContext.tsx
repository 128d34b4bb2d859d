import { createContext, type ReactNode, useContext, useEffect, useState } from 'react';
import { Dimensions } from 'react-native';

const measure = () => ({ window: Dimensions.get('window'), screen: Dimensions.get('screen') });

export const Context = createContext(measure());

/**
 * Returns the size of the client's window and of the whole screen, and renders the component again when
 * the window is resized.
 * @public
 */
export const useDimension = () => useContext(Context);

function Provider({ children }: { children: ReactNode }) {
  const [dimensions, setDimensions] = useState(measure);
  useEffect(() => {
    const listening = Dimensions.addEventListener('change', () => setDimensions(measure));
    return () => listening.remove();
  }, []);
  return <Context value={dimensions}>{children}</Context>;
}

export const DimensionContext = { Provider, Consumer: Context.Consumer };
