/*
 * Draws a live channel as an image with a progress bar, above a block of texts, in one of two
 * modes chosen by `showDesc`. Without it, the card reacts to focus: it is enlarged, fades out the
 * logo and lock if there is an image, and calls `onFocus`. With it, focus has no effect, the times
 * appear beside the bar, and the texts toggle the description. `LiveEPGCard` builds the styles
 * once per render and shares them with `Texts` and the progress bar. The hover state lives in the
 * card, the open description in `Texts`.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { Pressable, View } from 'react-native';
import { ImageBackground } from '../components/cards/ImageBackground';
import { useLatest } from '../focus/useLatest';
import { useTimeout } from '../focus/useTimeout';
import type { EpgProgramme } from '../lib/store/content/model';
import { AccessTypes } from '../lib/store/content/vocabulary';
import { FadeView } from '../platform/FadeView';
import { Text } from '../platform/Text';
import { buildCardStyles, type CardLook, type CardStyles } from './buildCardStyles';
import { ChannelLogo } from './ChannelLogo';
import { FocusHighlight, type FocusHighlightProps } from './FocusHighlight';
import { type DateFormatter, getFormattedTimeValues } from './guideTime';
import { ArrowDownIcon, Play } from './icons';
import { LiveProgress } from './LiveProgress';
import { CARD_ANIMATION_DURATION, getImageDimensions, Styles } from './metrics';

interface TextsProps {
  /** The current programme of the channel. */
  programme?: Partial<EpgProgramme>;
  /** Name of the channel. */
  name?: string;
  headerText?: string;
  titleText?: string;
  descText?: string;
  /** Whether to display the times of the programme, and a description that the viewer can expand. */
  showDesc?: boolean;
  onNowLabel?: string;
  showDescLabel?: string;
  hideDescLabel?: string;
  /**
   * Called for a press on the image in both modes, but for a press on the texts only without
   * `showDesc`, as they otherwise toggle the description.
   */
  onPress?: () => void;
}

interface Props extends TextsProps, CardLook, FocusHighlightProps {
  dateFormatter: DateFormatter;
  logoUrl?: string;
  /**
   * With an image, the logo gets 0.8 of this width: 100 becomes 80, and `ChannelLogo` then limits
   * the height to 40.
   */
  logoWidth?: number;
  thumbnailUrl?: string;
  thumbnailWidth?: number;
  onFocus?: () => void;
  accessLevel?: string;
  /** Renders the lock on a channel that the viewer has no access to. */
  getCardLock?: () => ReactNode;
}

const ARROW_SIZE = Styles.ICON_SIZE;

/**
 * Time to wait for another press before the description is toggled, in milliseconds. Quick presses
 * toggle it only once.
 */
const DEBOUNCE_MS = 200;

/**
 * An empty `titleText` or `descText` counts as missing, because the fallbacks use `||`. The title
 * then comes from `episode` and, if that is empty too, from `programme.programme`.
 */
function Texts(props: TextsProps & { look: CardStyles }) {
  const { programme, name, headerText = name, showDesc, onPress, look } = props;
  const { onNowLabel = 'ON NOW', showDescLabel = 'Show Description' } = props;
  const { hideDescLabel = 'Hide Description' } = props;
  const [isOpen, setOpen] = useState(false);
  const { setTimer, cancelTimer } = useTimeout();
  // The returned function runs on unmount and drops a pending toggle, so the timer doesn't outlive
  // the texts.
  useEffect(() => cancelTimer, [cancelTimer]);
  // The updater receives the state at the moment the timer fires, not the one captured at the
  // press 200 ms earlier.
  const toggle = () => setTimer(DEBOUNCE_MS, () => setOpen((wasOpen) => !wasOpen));
  return (
    <Pressable focusable={false} onPress={showDesc ? toggle : onPress} style={look.textContainer}>
      <Text numberOfLines={1} style={look.textHeader}>
        {showDesc ? headerText : onNowLabel}
      </Text>
      <Text numberOfLines={2} style={look.textTitle}>
        {props.titleText || programme?.episode || programme?.programme}
      </Text>
      {showDesc && (
        <View style={look.iconArrowContainer}>
          <View style={isOpen && look.turned}>
            <ArrowDownIcon width={ARROW_SIZE} height={ARROW_SIZE} fill={look.textDescLabel.color} />
          </View>
          <Text style={look.textDescLabel}>{isOpen ? hideDescLabel : showDescLabel}</Text>
        </View>
      )}
      {showDesc && isOpen && (
        <Text numberOfLines={5} style={look.textDesc}>
          {props.descText || programme?.description}
        </Text>
      )}
    </Pressable>
  );
}

/** The card of a live channel with its current programme. */
export function LiveEPGCard(props: Props) {
  const { dateFormatter, programme, name, logoUrl, logoWidth = Styles.LOGO_SIZE } = props;
  const { showDesc, isFocused, focusStyles, cardAnimationScale, onFocus, onPress } = props;
  const { accessLevel, getCardLock } = props;
  const [isHovered, setHovered] = useState(false);
  const isHighlighted = isFocused && !showDesc;
  const latest = useLatest(onFocus);
  // Runs when the highlight changes, and on mount if the card already has it. `onFocus` is read
  // through the ref, so a parent that passes a new function on each render doesn't cause another
  // call.
  useEffect(() => {
    if (isHighlighted) latest.current?.();
  }, [isHighlighted, latest]);

  const image = props.thumbnailUrl || programme?.thumbnailUrl;
  const { imageWidth: width, imageHeight: height } = getImageDimensions(props.thumbnailWidth);
  const look = buildCardStyles({ ...props, width });
  // Hovering hides the logo in both modes. With `showDesc`, an image hides it too. The value can
  // be an empty string, so the markup tests it with a ternary: React Native doesn't accept a bare
  // string outside a text element.
  const isLogoShown = logoUrl && !isHovered && !(showDesc && image);
  const { startTime, endTime } = getFormattedTimeValues(programme, dateFormatter);
  return (
    <FocusHighlight
      {...{ focusStyles, cardAnimationScale }}
      isFocused={isHighlighted}
      style={look.cardWrapper}
    >
      <Pressable
        focusable={false}
        onPress={onPress}
        onHoverIn={() => setHovered(true)}
        onHoverOut={() => setHovered(false)}
      >
        <ImageBackground source={{ uri: image ?? '' }} width={width} height={height}>
          <FadeView opacity={isHighlighted && image ? 0 : 1} duration={CARD_ANIMATION_DURATION}>
            <View style={[{ width, height }, image ? look.withImage : look.withoutImage]}>
              {isLogoShown ? (
                <ChannelLogo logoUrl={logoUrl} name={name} width={logoWidth * (image ? 0.8 : 1)} />
              ) : null}
              {accessLevel === AccessTypes.DENIED && getCardLock?.()}
            </View>
          </FadeView>
          {showDesc && isHovered && (
            <View style={look.imgOverlay}>
              <Play width={40} height={40} fill="#fff" />
            </View>
          )}
        </ImageBackground>
        <View style={look.progressBarContainer}>
          {showDesc && <Text style={look.time}>{startTime}</Text>}
          <LiveProgress
            startDate={programme?.startDate}
            duration={programme?.duration}
            look={look}
          />
          {showDesc && <Text style={look.time}>{endTime}</Text>}
        </View>
      </Pressable>
      <Texts {...props} look={look} />
    </FocusHighlight>
  );
}
