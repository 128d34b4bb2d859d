/*
 * Stacks two pictures of the same size and crossfades between them. A single flag, set by the load
 * event of the main picture, drives both opacities in opposite directions over the same time. The
 * placeholder comes second and is positioned absolutely, so it lies over the main picture without
 * taking up space.
 */
import { useState } from 'react';
import { type ImageStyle, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { ImageSource } from '../../foundation/theme/imageUrls';
import { getTheme } from '../../foundation/theme/theme';
import { FadeView } from '../../platform/FadeView';
import { Picture } from '../../platform/Picture';
import { ImagePlaceholder } from './imagePlaceholder';

interface Props {
  source: ImageSource;
  defaultSource?: ImageSource;
  hidePlaceholder?: boolean;
  onError?: () => void;
  resizeMode?: 'cover' | 'contain';
  width: number;
  height: number;
  style?: StyleProp<ImageStyle>;
  containerStyles?: StyleProp<ViewStyle>;
}

const FADE_DURATION_MS = 400;

/**
 * An image that fades in over a placeholder when it has loaded. If `source` changes later, the new
 * image appears without a fade.
 */
export function ProgressiveImage(props: Props) {
  const {
    source,
    defaultSource = ImagePlaceholder.DEFAULT,
    hidePlaceholder,
    width,
    height,
  } = props;
  const { resizeMode = 'cover', onError, containerStyles } = props;
  // Only the load event changes this flag. If the image fails to load, the flag stays false, so
  // the placeholder remains visible and the caller just gets `onError`.
  const [hasLoaded, setHasLoaded] = useState(false);
  // The size and `objectFit` come last, so `props.style` can't override them.
  const style = [props.style, { width, height, objectFit: resizeMode }];
  return (
    <View style={[{ width, height }, containerStyles]}>
      <FadeView opacity={hasLoaded ? 1 : 0} duration={FADE_DURATION_MS}>
        <Picture
          source={source.uri}
          style={style}
          onLoad={() => setHasLoaded(true)}
          onError={onError}
        />
      </FadeView>
      {!hidePlaceholder && (
        <View style={styles.placeholder}>
          <FadeView opacity={hasLoaded ? 0 : 1} duration={FADE_DURATION_MS}>
            <Picture source={defaultSource.uri} style={[styles.behind, style]} />
          </FadeView>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  placeholder: { position: 'absolute' },
  behind: { backgroundColor: getTheme().TAB_NAV_COLOR },
});
