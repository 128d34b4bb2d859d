/*
 * Displays a spinning image, with optional text above it, in the middle of the nearest positioned
 * area.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { fixedColors } from '../foundation/theme/colors';
import { loader } from '../foundation/theme/images';
import { Styles } from '../foundation/theme/metrics';
import { Picture } from '../platform/Picture';
import { SpinView } from '../platform/SpinView';
import { Text } from './Text';

interface Props {
  /**
   * Both the width and the height of the spinner.
   */
  size?: number;
  /**
   * Applied after the default container style, so it can override the position or the alignment.
   */
  containerStyle?: StyleProp<ViewStyle>;
  /** Translated text above the spinner. */
  loaderText?: string;
}

/** A spinner that is centred in the view around it. */
export function Loader({ size = Styles.LOADER_HEIGHT, containerStyle, loaderText }: Props) {
  return (
    <View style={[styles.container, containerStyle]}>
      {loaderText && <Text style={styles.text}>{loaderText}</Text>}
      <SpinView>
        <Picture source={loader.uri} style={{ width: size, height: size }} />
      </SpinView>
    </View>
  );
}

/**
 * The container is laid over its parent instead of taking up space in it, so the parent needs a
 * size of its own for the spinner to be centred in.
 */
const styles = StyleSheet.create({
  container: { position: 'absolute', inset: 0, alignItems: 'center', justifyContent: 'center' },
  text: {
    color: fixedColors.WHITE_COLOR,
    fontSize: Styles.FONT_SIZE_BIGGER,
    paddingVertical: Styles.PADDING_BIG,
  },
});
