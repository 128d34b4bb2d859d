import { useEffect } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { Text } from '../../components/Text';
import { TextToSpeech } from '../../focus/textToSpeech';
import { fixedColors } from '../../foundation/theme/colors';
import { getSourceUriWithDimension } from '../../foundation/theme/imageUrls';
import { isLowRes, Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import type { HeroItem } from '../../lib/store/content/model';
import { HeroDisplayMode } from '../../lib/store/content/vocabulary';
import { getActiveSceneName } from '../../navigation/navigator';
import { STACK_NAMES } from '../../navigation/routes';
import { isWebBased } from '../../platform/detection';
import { Picture } from '../../platform/Picture';
import { getInlineNumberOfLines } from './getInlineNumberOfLines';

interface Props
  extends Pick<
    HeroItem,
    'title' | 'description' | 'tagline' | 'titleImage' | 'channelLogo' | 'heroComponentsDisplay'
  > {
  /**
   * Heading level of the title for screen readers. It is 1 by default, and 2 in the header of a row.
   */
  level?: 2;
  heroTextAlignment?: StyleProp<TextStyle>;
  /** Alignment of the logo, the title image and the tagline. */
  heroTitleImageAlignment?: StyleProp<ViewStyle>;
  titleStyles?: StyleProp<TextStyle>;
  /** Maximum number of lines of the title, two by default. Ignored if `isInline` is true. */
  titleLines?: number;
  descriptionStyles?: StyleProp<TextStyle>;
  /** Whether the texts are displayed beside the cards of a row. */
  isInline?: boolean;
  isPosterSized?: boolean;
}

const FULL_HEIGHT_SCREENS: readonly string[] = [STACK_NAMES.Playlist, STACK_NAMES.VideoPlayer];

function getMaxLines(props: Props) {
  const { titleImage, titleLines = 2, description, isInline, isPosterSized } = props;
  if (isInline) return getInlineNumberOfLines(description, isPosterSized);
  const isShort =
    titleImage && isLowRes && !FULL_HEIGHT_SCREENS.includes(getActiveSceneName() ?? '');
  return { title: titleLines, description: isShort ? 2 : 5 };
}

/** An image with a fixed height. Its width depends on its aspect ratio. */
const Logo = (props: { source: string; height: number; text?: string }) => (
  <Picture
    source={getSourceUriWithDimension(props.source, 'AUTO', props.height).uri}
    accessibilityLabel={props.text}
    style={[styles.logo, { height: props.height }]}
  />
);

/**
 * The texts of a hero or of a row's header. The title and the description are read aloud when they
 * appear.
 */
export function HeroDetails(props: Props) {
  const { title = '', description = '', tagline, titleImage, channelLogo, isInline } = props;
  const { heroTextAlignment, heroTitleImageAlignment, heroComponentsDisplay = {} } = props;
  const { showTitle, showDescription } = heroComponentsDisplay;
  const spokenText = [title, description].filter(Boolean).join(' ');
  useEffect(() => {
    TextToSpeech.cancel();
    TextToSpeech.speak(spokenText);
  }, [spokenText]);
  if (!spokenText) return null;

  const lines = getMaxLines(props);
  return (
    <View style={isInline ? [styles.inline, props.isPosterSized && styles.poster] : styles.block}>
      <View style={heroTitleImageAlignment}>
        {channelLogo && <Logo source={channelLogo} height={Styles.CHANNEL_LOGO} />}
        {titleImage && <Logo source={titleImage} height={Styles.TITLE_IMAGE_HEIGHT} text={title} />}
      </View>
      {showTitle === HeroDisplayMode.ENABLED && !titleImage && title && (
        <Text
          heading
          level={props.level}
          numberOfLines={lines.title}
          style={[
            styles.title,
            { textTransform: getTheme().TEXT_TRANSFORM },
            heroTextAlignment,
            props.titleStyles,
          ]}
        >
          {title}
        </Text>
      )}
      {tagline && (
        <View style={heroTitleImageAlignment}>
          <Text style={styles.tagline}>{tagline}</Text>
        </View>
      )}
      {showDescription === HeroDisplayMode.ENABLED && description && (
        <Text
          subheading
          numberOfLines={lines.description}
          style={[styles.description, props.descriptionStyles, heroTextAlignment]}
        >
          {description.trim()}
        </Text>
      )}
    </View>
  );
}

// Add a margin instead of padding: when a long text is cut off, the top of its next line would be
// visible in the padding.
const textSpacing = { paddingBottom: 0, marginBottom: Styles.GUTTER_SMALL };

const styles = StyleSheet.create({
  // Set the width, because a long word would otherwise make the block wider than its parent.
  block: { width: '100%', maxWidth: Styles.CONTENT_MAX_WIDTH },
  inline: { maxWidth: Styles.CARD_WIDTH, overflow: 'hidden' },
  poster: { maxWidth: Styles.SECTION_CARD_WIDTH },
  logo: { maxWidth: '100%', marginBottom: Styles.GUTTER, objectFit: 'contain' },
  title: { ...Styles.HERO_TEXT_SHADOW, ...textSpacing },
  tagline: {
    marginBottom: Styles.GUTTER_SMALL,
    paddingHorizontal: Styles.PADDING_SMALL,
    paddingVertical: Styles.PADDING_SMALLEST,
    borderRadius: Styles.BORDER_RADIUS,
    backgroundColor: fixedColors.WHITE_COLOR,
    color: fixedColors.BLACK_COLOR,
    fontSize: Styles.FONT_SIZE_SMALL,
  },
  description: {
    ...Styles.HERO_TEXT_SHADOW,
    ...textSpacing,
    fontSize: isWebBased ? Styles.FONT_SIZE : Styles.FONT_SIZE_BIG,
  },
});
