import { type ReactNode, useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { ImageBackground } from '../components/cards/ImageBackground';
import { useLatest } from '../focus/useLatest';
import { FadeView } from '../platform/FadeView';
import { Gradient } from '../platform/Gradient';
import { Picture } from '../platform/Picture';
import { FocusHighlight, type FocusHighlightProps } from './FocusHighlight';
import { getLogoUrl } from './getLogoUrl';
import { CARD_ANIMATION_DURATION, getImageDimensions, Styles } from './metrics';
import { ProgrammeTexts, type ProgrammeTextsProps } from './ProgrammeTexts';

interface Props extends ProgrammeTextsProps, FocusHighlightProps {
  /** Image of the current programme. Without it, the channel's logo is centred. */
  imageUrl?: string;
  iconUrl?: string;
  /** Width of the card including the gaps on both sides. */
  cardWidth: number;
  imageWidth?: number;
  imageResolutionMultiplier?: number;
  iconWidth?: number;
  backgroundColor?: string;
  onFocus?: () => void;
  /** Lock that replaces the logo while the card doesn't have the focus. */
  CardLockIcon?: ReactNode;
  /** Badge that replaces the lock while the card has the focus. */
  CardBadge?: ReactNode;
}

const { BORDER_RADIUS_BIG, GUTTER_SMALL, GUTTER_SMALLER, ICON_SIZE } = Styles;

/** The card of a channel with its current and its next programme. */
export function NowAndNextCard({
  imageUrl,
  iconUrl,
  cardWidth,
  imageWidth,
  imageResolutionMultiplier,
  iconWidth = ICON_SIZE,
  backgroundColor = 'transparent',
  isFocused = true,
  onFocus,
  focusStyles,
  cardAnimationScale,
  CardLockIcon,
  CardBadge,
  ...texts
}: Props) {
  const latest = useLatest(onFocus);
  useEffect(() => {
    if (isFocused) latest.current?.();
  }, [isFocused, latest]);

  const { imageWidth: width, imageHeight: height } = getImageDimensions(imageWidth);
  const logoWidth = iconWidth * (imageUrl ? 0.8 : 1);
  const logo = { width: logoWidth, height: logoWidth / 2, objectFit: 'contain' } as const;
  return (
    <FocusHighlight
      {...{ isFocused, focusStyles, cardAnimationScale }}
      style={[styles.card, { width: cardWidth - 2 * GUTTER_SMALLER, backgroundColor }]}
    >
      <ImageBackground
        source={{ uri: imageUrl ?? '' }}
        width={width}
        height={height}
        imageResolutionMultiplier={imageResolutionMultiplier}
        containerStyle={styles.image}
      >
        <FadeView
          opacity={isFocused && imageUrl && !CardLockIcon ? 0 : 1}
          duration={CARD_ANIMATION_DURATION}
        >
          <Gradient
            to="bottomStart"
            colors={[imageUrl ? 'black' : 'transparent', 'transparent 50%']}
            style={[{ width, height }, imageUrl ? styles.corner : styles.middle]}
          >
            {iconUrl && (isFocused || !CardLockIcon) ? (
              <Picture source={getLogoUrl(iconUrl, logoWidth / 2)} style={logo} />
            ) : null}
            {isFocused ? CardBadge : CardLockIcon}
          </Gradient>
        </FadeView>
      </ImageBackground>
      <ProgrammeTexts {...texts} />
    </FocusHighlight>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row' },
  // Add a light background, which is visible while the image loads, or if there is no image.
  image: {
    borderRadius: BORDER_RADIUS_BIG,
    overflow: 'hidden',
    backgroundColor: 'rgba(255, 255, 255, 0.1)',
  },
  corner: { alignItems: 'flex-end', paddingTop: GUTTER_SMALL / 2, paddingEnd: GUTTER_SMALL },
  middle: { alignItems: 'center', justifyContent: 'center' },
});
