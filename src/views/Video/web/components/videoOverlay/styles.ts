import { StyleSheet, type ViewStyle } from 'react-native';
import { $fade } from '../../../../../foundation/theme/colors';
import { em, Styles } from '../../../../../foundation/theme/metrics';
import { getTheme } from '../../../../../foundation/theme/theme';

/** Style of an overlay at the top of the screen, behind which the video stays visible. */
const overlayOverride = { backgroundColor: 'transparent', justifyContent: 'flex-start' } as const;

export const sharedStyles = StyleSheet.create({
  overlayOverride,
  panel: {
    zIndex: 999,
    minHeight: em(8),
    padding: Styles.GUTTER_BIG,
    borderRadius: Styles.BORDER_RADIUS_BIGGER,
    backgroundColor: $fade(getTheme().BACKGROUND_COLOR, 0.35),
  },
  columns: { flexDirection: 'row', gap: Styles.GUTTER_BIG },
});

export const styles = StyleSheet.create({
  languageOverlayOverride: { ...overlayOverride, paddingTop: Styles.GUTTER_LARGE },
  languages: { width: 0.6 * Styles.DEVICE_WIDTH },
  // Blur the captions behind the panel, because they make its texts hard to read. The blur isn't slow,
  // because the video is paused.
  captions: { width: Styles.DEVICE_WIDTH / 2, backdropFilter: `blur(${em(0.75)}px)` } as ViewStyle,
});
