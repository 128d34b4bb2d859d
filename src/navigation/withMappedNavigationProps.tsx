import { useRoute } from '@react-navigation/native';
import type { ComponentType } from 'react';

/** Hands the parameters of the route to a screen as its properties; they win over what it is given. */
export function withMappedNavigationProps<Props extends object>(Screen: ComponentType<Props>) {
  const mapped = (props: Props) => <Mapped screen={Screen} props={props} />;
  mapped.displayName = `withMappedNavigationProps(${Screen.displayName ?? Screen.name})`;
  return mapped;
}

interface MappedProps<Props> {
  screen: ComponentType<Props>;
  props: Props;
}

function Mapped<Props extends object>({ screen: Screen, props }: MappedProps<Props>) {
  const { params } = useRoute();
  return <Screen {...props} {...params} />;
}
