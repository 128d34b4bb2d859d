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
  /** The programme that is on. */
  programme?: Partial<EpgProgramme>;
  /** Of the channel. */
  name?: string;
  headerText?: string;
  titleText?: string;
  descText?: string;
  /** The detailed card: with the times, and a description that can be opened. */
  showDesc?: boolean;
  onNowLabel?: string;
  showDescLabel?: string;
  hideDescLabel?: string;
  onPress?: () => void;
}

interface Props extends TextsProps, CardLook, FocusHighlightProps {
  dateFormatter: DateFormatter;
  logoUrl?: string;
  logoWidth?: number;
  thumbnailUrl?: string;
  thumbnailWidth?: number;
  onFocus?: () => void;
  accessLevel?: string;
  /** Draws the lock of a channel that the viewer may not watch. */
  getCardLock?: () => ReactNode;
}

const ARROW = Styles.ICON_SIZE;

/** Presses that follow each other more quickly count as one. */
const CALM = 200;

function Texts(props: TextsProps & { look: CardStyles }) {
  const { programme, name, headerText = name, showDesc, onPress, look } = props;
  const { onNowLabel = 'ON NOW', showDescLabel = 'Show Description' } = props;
  const { hideDescLabel = 'Hide Description' } = props;
  const [isOpen, setOpen] = useState(false);
  const { setTimer, cancelTimer } = useTimeout();
  useEffect(() => cancelTimer, [cancelTimer]);
  const toggle = () => setTimer(CALM, () => setOpen((wasOpen) => !wasOpen));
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
            <ArrowDownIcon width={ARROW} height={ARROW} fill={look.textDescLabel.color} />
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

/** A live channel with the programme that is on. */
export function LiveEPGCard(props: Props) {
  const { dateFormatter, programme, name, logoUrl, logoWidth = Styles.LOGO_SIZE } = props;
  const { showDesc, isFocused, focusStyles, cardAnimationScale, onFocus, onPress } = props;
  const { accessLevel, getCardLock } = props;
  const [isHovered, setHovered] = useState(false);
  const isLifted = isFocused && !showDesc;
  const latest = useLatest(onFocus);
  useEffect(() => {
    if (isLifted) latest.current?.();
  }, [isLifted, latest]);

  const image = props.thumbnailUrl || programme?.thumbnailUrl;
  const { imageWidth: width, imageHeight: height } = getImageDimensions(props.thumbnailWidth);
  const look = buildCardStyles({ ...props, width });
  const isLogoShown = logoUrl && !isHovered && !(showDesc && image);
  const { startTime, endTime } = getFormattedTimeValues(programme, dateFormatter);
  return (
    <FocusHighlight
      {...{ focusStyles, cardAnimationScale }}
      isFocused={isLifted}
      style={look.cardWrapper}
    >
      <Pressable
        focusable={false}
        onPress={onPress}
        onHoverIn={() => setHovered(true)}
        onHoverOut={() => setHovered(false)}
      >
        <ImageBackground source={{ uri: image ?? '' }} width={width} height={height}>
          <FadeView opacity={isLifted && image ? 0 : 1} duration={CARD_ANIMATION_DURATION}>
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
