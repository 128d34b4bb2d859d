/*
 * Draws a chapter as an image with its start time and, if it has one, its title on a gradient. The
 * list beside it supplies the chapter and the focus state. The card is memoised, so it renders
 * again only if it gets another chapter object or focus state, and callers should keep chapter
 * objects stable between renders.
 */
import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { FocusIndicator } from '../../../components/cards/FocusIndicator';
import { ImageBackground } from '../../../components/cards/ImageBackground';
import { TextBadge } from '../../../components/cards/TextBadge';
import { Text } from '../../../components/Text';
import { videoPlaceholder } from '../../../foundation/theme/images';
import { getSourceUri } from '../../../foundation/theme/imageUrls';
import { Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import { getAnnotationFormattedTime } from '../../../localisation/dates';
import { Gradient } from '../../../platform/Gradient';
import { type Chapter, getChapterTimeSeconds } from '../annotations';

export const annotationCardDimensions = { width: Styles.CARD_WIDTH, height: Styles.CARD_HEIGHT };

interface Props {
  /**
   * The title is a single string here, already joined from the parts of the chapter and decoded by
   * the caller.
   */
  chapter: Pick<Chapter, 'start' | 'thumbnailUrl'> & { title: string };
  focused?: boolean;
}

/** The card of a chapter in the panel beside the video. */
export const AnnotationCard = memo(function AnnotationCard({ chapter, focused }: Props) {
  // An empty title leaves out the gradient too, so that the image isn't darkened for nothing.
  const { title, start, thumbnailUrl } = chapter;
  return (
    <FocusIndicator focused={focused} disableZoom>
      <ImageBackground
        source={getSourceUri(thumbnailUrl)}
        placeholder={videoPlaceholder}
        showPlaceholder
        {...annotationCardDimensions}
      >
        {title !== '' && (
          <Gradient to="bottom" colors={getTheme().BLACK_GRADIENT} delay="35%" style={styles.strip}>
            <Text numberOfLines={2} style={styles.title}>
              {title}
            </Text>
          </Gradient>
        )}
        <TextBadge text={getAnnotationFormattedTime(getChapterTimeSeconds(start), start)} />
      </ImageBackground>
    </FocusIndicator>
  );
});

/**
 * The strip covers the whole card and pushes the title to its lower edge. The title's colour is
 * read once, when the module loads, while the gradient's colours are read at each render.
 */
const styles = StyleSheet.create({
  strip: {
    position: 'absolute',
    inset: 0,
    justifyContent: 'flex-end',
    padding: Styles.PADDING_SMALL,
  },
  title: { color: getTheme().WHITE_COLOR, fontSize: Styles.FONT_SIZE_SMALL },
});
