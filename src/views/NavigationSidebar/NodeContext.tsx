import {
  createContext,
  type ReactNode,
  useContext,
  useEffect,
  useEffectEvent,
  useMemo,
  useRef,
  useState,
} from 'react';
import type { View } from 'react-native';
import { noop } from '../../foundation/values';

/** The first tab of the main menu. */
export const SIDEBAR_FIRST_TAB_KEY = 'SIDEBAR_FIRST_TAB';

interface Nodes {
  getNode(key: string): View | undefined;
  /** All keys that contain the text. */
  getNodeKeys(fragment: string): string[];
  setNode(key: string, node: View): void;
  /** One key, several, or all. */
  clearNodes(keys?: string | string[]): void;
}

/** Views that components beside each other name as neighbours for the focus. */
export const NodeContext = createContext<Nodes>({
  getNode: () => undefined,
  getNodeKeys: () => [],
  setNode: noop,
  clearNodes: noop,
});

export function NodeContextWrapper({ children }: { children?: ReactNode }) {
  const [nodes, setNodes] = useState(() => new Map<string, View>());
  const value = useMemo(
    (): Nodes => ({
      getNode: (key) => nodes.get(key),
      getNodeKeys: (fragment) => [...nodes.keys()].filter((key) => key.includes(fragment)),
      setNode: (key, node) => setNodes((held) => new Map(held).set(key, node)),
      // Who clears goes away, so nobody needs to be drawn again.
      clearNodes(keys = [...nodes.keys()]) {
        for (const key of [keys].flat()) nodes.delete(key);
      },
    }),
    [nodes],
  );
  return <NodeContext value={value}>{children}</NodeContext>;
}

/** The nodes; those that the component sets are removed with it. */
export function useNodeContext(): Nodes {
  const context = useContext(NodeContext);
  const own = useRef<string[]>([]);
  const clearOwn = useEffectEvent(() => context.clearNodes(own.current));
  useEffect(() => () => clearOwn(), []);
  return useMemo(
    () => ({
      ...context,
      setNode(key, node) {
        own.current.push(key);
        context.setNode(key, node);
      },
    }),
    [context],
  );
}
