import { useRoute } from '@react-navigation/native';
import type { ComponentType } from 'react';

/**
 * Returns a component that passes the parameters of its route to `Screen` as props. The parameters
 * override other props of the same name.
 */
export function withMappedNavigationProps<Props extends object>(Screen: ComponentType<Props>) {
  function Mapped(props: Props) {
    const { params } = useRoute();
    return <Screen {...props} {...params} />;
  }
  Mapped.displayName = `withMappedNavigationProps(${Screen.displayName ?? Screen.name})`;
  return Mapped;
}
