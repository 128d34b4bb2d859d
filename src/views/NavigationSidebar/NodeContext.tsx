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

/** Key of the first tab of the main menu in `NodeContext`. */
export const SIDEBAR_FIRST_TAB_KEY = 'SIDEBAR_FIRST_TAB';

interface Nodes {
  getNode(key: string): View | undefined;
  /** Returns the stored keys that contain `fragment`. */
  getNodeKeys(fragment: string): string[];
  setNode(key: string, node: View): void;
  /** Removes the views with these keys or, without keys, all views. */
  clearNodes(keys?: string | string[]): void;
}

/**
 * Stores views by key, so that a component can set a view of another component as the target of an
 * arrow key.
 */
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
      setNode: (key, node) => setNodes((previousNodes) => new Map(previousNodes).set(key, node)),
      // Don't set the state here: removing the views of an unmounted component doesn't require another
      // render.
      clearNodes(keys = [...nodes.keys()]) {
        for (const key of [keys].flat()) nodes.delete(key);
      },
    }),
    [nodes],
  );
  return <NodeContext value={value}>{children}</NodeContext>;
}

/**
 * Returns the functions of `NodeContext`. When the component is unmounted, the views that it has added
 * are removed.
 */
export function useNodeContext(): Nodes {
  const context = useContext(NodeContext);
  const ownKeys = useRef<string[]>([]);
  const clearOwnNodes = useEffectEvent(() => context.clearNodes(ownKeys.current));
  useEffect(() => () => clearOwnNodes(), []);
  return useMemo(
    () => ({
      ...context,
      setNode(key, node) {
        ownKeys.current.push(key);
        context.setNode(key, node);
      },
    }),
    [context],
  );
}
