import type { ReactNode } from 'react';
import { View } from 'react-native';
import { unitOf } from '../../metrics';
import { useKitTheme, Viewport } from '../../theme';

export function ButtonList({ children, testID }: { children?: ReactNode; testID?: string }) {
  const theme = useKitTheme();
  const spacing =
    theme.viewport === Viewport.TV ? { marginVertical: 10 * unitOf(theme) } : { gap: 10 };
  return (
    <View testID={testID} style={[{ flexDirection: 'row', alignItems: 'center' }, spacing]}>
      {children}
    </View>
  );
}
