import { StyleSheet, View } from 'react-native';
import { AnimateFadeIn } from '../../components/animation/presetAnimations';
import { BackgroundColor } from '../../components/buttonColors';
import { IconName } from '../../components/icons/iconNames';
import { Loader } from '../../components/Loader';
import { Text } from '../../components/Text';
import { FocusKeys } from '../../focus/focusKeys';
import { $fade, fixedColors } from '../../foundation/theme/colors';
import { getSourceUriWithDimension } from '../../foundation/theme/imageUrls';
import { Styles } from '../../foundation/theme/metrics';
import type { ContentItem } from '../../lib/store/content/model';
import { BUTTON_LABELS } from '../../localisation/labelKeys';
import { Gradient } from '../../platform/Gradient';
import { Picture } from '../../platform/Picture';
import { ButtonWithCountdown } from './ButtonWithCountdown';

interface Props {
  /** The next video, or null until it has been loaded. */
  data: ContentItem | null;
  /**
   * Whether the countdown is left out, because the viewer has paused the video or turned autoplay off.
   */
  isPaused?: boolean;
  onPress: () => void;
}

const shade = [0, 0.5, 0.8, 1, 1].map((opacity) => $fade(fixedColors.BLACK_COLOR, 1 - opacity));

/**
 * The overlay that displays the next video during the last seconds of the current one, and starts it
 * when a countdown ends.
 */
export function TeaserOverlay({ data, isPaused = false, onPress }: Props) {
  if (!data) return <Loader />;
  const { title, description, thumbnailUrl } = data;
  return (
    <AnimateFadeIn duration={1000} style={StyleSheet.absoluteFill}>
      <Gradient to="bottom" colors={shade} style={styles.shade} />
      <View style={styles.teaser}>
        <View style={styles.video}>
          <Picture
            source={getSourceUriWithDimension(thumbnailUrl, PICTURE_WIDTH, PICTURE_HEIGHT).uri}
            style={styles.picture}
          />
          <View style={styles.texts}>
            <Text numberOfLines={2} style={styles.title}>
              {title}
            </Text>
            <Text numberOfLines={4} style={styles.description}>
              {description}
            </Text>
          </View>
        </View>
        <ButtonWithCountdown
          focusKey={`TEASE_OVERLAY-${FocusKeys.PLAY}`}
          forceFocus
          label={BUTTON_LABELS.PLAY}
          icon={IconName.PLAY}
          size="small"
          backgroundColor={BackgroundColor.TRANSLUCENT}
          disableZoom
          fill
          countdownEnabled={!isPaused}
          onCountdownComplete={onPress}
          onPress={onPress}
        />
      </View>
    </AnimateFadeIn>
  );
}

const PICTURE_WIDTH = 0.75 * Styles.CARD_WIDTH;
const PICTURE_HEIGHT = 0.75 * Styles.CARD_HEIGHT;

const styles = StyleSheet.create({
  shade: { position: 'absolute', bottom: 0, width: '100%', height: '50%' },
  teaser: {
    position: 'absolute',
    // Leave less space at the bottom than at the side, because the button already has a margin at its
    // bottom.
    bottom: Styles.GUTTER_BIGGER,
    insetInlineEnd: Styles.GUTTER_LARGE,
  },
  video: { flexDirection: 'row', marginBottom: Styles.GUTTER },
  picture: {
    width: PICTURE_WIDTH,
    height: PICTURE_HEIGHT,
    marginEnd: Styles.GUTTER,
    borderRadius: Styles.BORDER_RADIUS,
  },
  texts: { width: Styles.CARD_WIDTH },
  title: {
    color: fixedColors.WHITE_COLOR,
    fontSize: Styles.FONT_SIZE_BIG,
    marginBottom: Styles.GUTTER_SMALLER,
  },
  description: { fontSize: Styles.FONT_SIZE },
});
