/*
 * Draws a card with a background image, a title along its bottom edge and, on devices that can
 * play it, a preview video. Focus drives everything: it mounts the preview, which waits, loads its
 * video and becomes visible after buffering, and it adds a gradient and a hint to the title.
 * Losing the focus unmounts the preview, which also discards its timer and its state, so the next
 * focus starts from the beginning.
 */
import { memo, useEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { television } from '../../../config/build';
import { isOldWebOs } from '../../foundation/identity';
import { useRealmSettings } from '../../foundation/realm/RealmContext';
import { getCardPlaceholder } from '../../foundation/theme/cardLooks';
import { getCardDimensions } from '../../foundation/theme/cards';
import { getSourceUri } from '../../foundation/theme/imageUrls';
import { em, getRealmFontScale, getRealmFontSize, Styles } from '../../foundation/theme/metrics';
import {
  getTheme,
  SECTION_CARD_TITLE_GRADIENT,
  TRANSPARENT_GRADIENT,
} from '../../foundation/theme/theme';
import type { ContentItem } from '../../lib/store/content/model';
import { useTranslate } from '../../localisation/context';
import { FadeView } from '../../platform/FadeView';
import { Gradient } from '../../platform/Gradient';
import type { Player } from '../../platform/LoopingVideo';
import { AccessibilityLabels } from '../accessibilityLabels';
import { AnimateFadeIn } from '../animation/presetAnimations';
import { Icon } from '../icons/Icon';
import { IconName } from '../icons/iconNames';
import { Text } from '../Text';
import { FocusIndicator } from './FocusIndicator';
import { ImageBackground } from './ImageBackground';
import { VideoPreview } from './VideoPreview';

interface Props {
  /** The link to a section. */
  data: ContentItem;
  focused?: boolean;
  isMetadataHidden?: boolean;
}

/**
 * Depends on the device alone, so it is computed once, when the module loads. Where it is false,
 * `Preview` is never mounted and no timer starts.
 */
const canPlayPreviews = television.playsPreviews && !isOldWebOs;

/**
 * The dimensions and the placeholder are both looked up with this object, so that they belong to
 * the same kind of card.
 */
const kind = { isSection: true };
const size = getCardDimensions(kind);

/**
 * Time that the card has to keep the focus before its preview is loaded, in milliseconds. It avoids
 * loading the videos of cards that the viewer only passes.
 */
const PREVIEW_DELAY_MS = 400;

/** The preview video of a card. It covers the card's image as soon as it plays. */
function Preview({ source }: { source: string }) {
  // Gives access to the player itself, because its controls are changed directly and not through a
  // prop.
  const player = useRef<Player>(null);
  // The preview goes through two steps: `isDue` mounts the video, and `isPlaying` makes it
  // visible. In between, the video loads at opacity 0 while the card's image is still seen.
  const [isDue, setIsDue] = useState(false);
  const [isPlaying, setIsPlaying] = useState(false);
  // The timer starts once for each mount, and the card mounts this component when it gets the
  // focus. If the focus leaves after 300 ms, the cleanup cancels the timer before the 400 ms are
  // over, and no video is requested.
  useEffect(() => {
    const timer = setTimeout(() => setIsDue(true), PREVIEW_DELAY_MS);
    return () => clearTimeout(timer);
  }, []);
  if (!isDue) return null;
  return (
    <FadeView opacity={isPlaying ? 1 : 0}>
      <VideoPreview
        source={source}
        {...size}
        setRef={player}
        onBuffer={({ isBuffering }) => {
          // Wait for the end of buffering, otherwise an empty player would cover the image.
          // Nothing sets `isPlaying` back to false, so the video stays visible if it has to buffer
          // again later.
          if (isBuffering) return;
          setIsPlaying(true);
          // Hide the controls again: some players display them after buffering.
          if (player.current) player.current.controls = false;
        }}
        style={styles.preview}
      />
    </FadeView>
  );
}

function Hint({ scale }: { scale?: number }) {
  const { translate } = useTranslate();
  const fontSize = getRealmFontSize(Styles.FONT_SIZE_SMALLEST, scale);
  const { ICON_SIZE_SMALL } = Styles;
  return (
    <AnimateFadeIn style={styles.hint}>
      <Text numberOfLines={1} style={[styles.invitation, { fontSize }]}>
        {translate('visitPage')}
      </Text>
      <Icon
        name={IconName.RIGHT_ARROW}
        width={ICON_SIZE_SMALL}
        height={ICON_SIZE_SMALL}
        fill={getTheme().GREY_COLOR}
        style={styles.arrow}
      />
    </AnimateFadeIn>
  );
}

function Title({ data, focused }: Props) {
  // The scale comes from the settings of the realm and is passed on to the hint, so that both
  // texts grow by the same setting.
  const scale = getRealmFontScale(useRealmSettings().settings);
  return (
    <AnimateFadeIn style={styles.cover}>
      <Gradient
        to="bottom"
        colors={focused ? SECTION_CARD_TITLE_GRADIENT : TRANSPARENT_GRADIENT}
        style={styles.strip}
      >
        <Text
          numberOfLines={2}
          accessibilityLabel={`${AccessibilityLabels.SECTION_CARD}_${data.title}`}
          style={[styles.title, { fontSize: getRealmFontSize(Styles.FONT_SIZE, scale) }]}
        >
          {data.title}
        </Text>
        {focused && <Hint scale={scale} />}
      </Gradient>
    </AnimateFadeIn>
  );
}

/** The card of a link to a section. While it has the focus, it can play a preview video. */
export const SectionCard = memo(function SectionCard(props: Props) {
  // The preview is rendered before the title, so the title stays readable on top of the video.
  // `isMetadataHidden` hides the title only while the card doesn't have the focus.
  const { data, focused, isMetadataHidden } = props;
  return (
    <FocusIndicator focused={focused}>
      <ImageBackground
        source={getSourceUri(data.thumbnailUrl ?? '')}
        placeholder={getCardPlaceholder(kind)}
        showPlaceholder
        {...size}
      >
        {focused && canPlayPreviews && data.videoUrl && <Preview source={data.videoUrl} />}
        {(focused || !isMetadataHidden) && <Title {...props} />}
      </ImageBackground>
    </FocusIndicator>
  );
});

/**
 * These values are read once, when the module loads, so a theme that is set later doesn't change
 * the styles below.
 */
const { WHITE_COLOR, GREY_COLOR, TEXT_TRANSFORM } = getTheme();
const styles = StyleSheet.create({
  preview: { position: 'absolute' },
  cover: { position: 'absolute', inset: 0, justifyContent: 'flex-end' },
  strip: { paddingVertical: Styles.GUTTER },
  // Add a shadow, so that the title is legible on a bright image.
  title: {
    color: WHITE_COLOR,
    textAlign: 'center',
    paddingHorizontal: Styles.GUTTER_SMALL,
    ...Styles.HERO_TEXT_SHADOW,
  },
  hint: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: Styles.GUTTER_SMALLER,
    paddingHorizontal: Styles.GUTTER_SMALL,
  },
  invitation: { color: GREY_COLOR, textTransform: TEXT_TRANSFORM, ...Styles.HERO_TEXT_SHADOW },
  arrow: { marginStart: em(0.1) },
});
