import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { loader } from '../foundation/theme/images';
import { Styles } from '../foundation/theme/metrics';
import { Picture } from '../platform/Picture';
import { SpinView } from '../platform/SpinView';

interface Props {
  size?: number;
  containerStyle?: StyleProp<ViewStyle>;
}

/** Says that something is on its way, in the middle of what it lies in. */
export function Loader({ size = Styles.LOADER_HEIGHT, containerStyle }: Props) {
  return (
    <View style={[styles.container, containerStyle]}>
      <SpinView>
        <Picture source={loader.uri} style={{ width: size, height: size }} />
      </SpinView>
    </View>
  );
}

const styles = StyleSheet.create({
  container: { position: 'absolute', inset: 0, alignItems: 'center', justifyContent: 'center' },
});
