import { View } from 'react-native';
import { ImageBackground } from '../components/cards/ImageBackground';
import type { EpgProgramme } from '../lib/store/content/model';
import { isWebBased } from '../platform/detection';
import { Gradient } from '../platform/Gradient';
import { Text } from '../platform/Text';
import { Button, ButtonTypeClassName } from './Button';
import {
  buildProgrammeStyles,
  type ProgrammeLook,
  type ProgrammeStyles,
} from './buildProgrammeStyles';
import { ChannelLogo } from './ChannelLogo';
import { FocusHighlight, type FocusHighlightProps } from './FocusHighlight';
import { type DateFormatter, getFormattedTimeValues } from './guideTime';
import { LiveProgress } from './LiveProgress';
import { getImageDimensions, Styles } from './metrics';

interface ProgrammeProps {
  dateFormatter: DateFormatter;
  programme?: Partial<EpgProgramme>;
  /**
   * Format pattern of the start and end times. With an empty string, the formatter uses the usual time
   * format of its language.
   */
  dateFormat?: string;
  /** Text at the current position in the progress bar, such as "Live". */
  liveLabel?: string;
}

interface ButtonsProps {
  primaryBtnLabel?: string;
  /** Text of the second button. An empty string hides the button. */
  secondaryBtnLabel?: string;
  onPrimaryBtnClick?: () => void;
  onSecondaryBtnClick?: () => void;
  /** Whether the viewer uses a mouse pointer instead of a remote control. */
  isHoverMode?: boolean;
  smallMode?: boolean;
}

interface Props extends ProgrammeProps, ButtonsProps, ProgrammeLook, FocusHighlightProps {
  /** Name of the channel. It is displayed if there is no logo, unless `headerText` is set. */
  name?: string;
  logoUrl?: string;
  logoWidth?: number;
  thumbnailUrl?: string;
  headerText?: string;
  titleText?: string;
  descText?: string;
  /**
   * Whether to display the programme's image at the top, with the channel and the progress bar on it.
   */
  showImage?: boolean;
  /** Whether the card is enlarged and gets a border while it has the focus. */
  enableAnimations?: boolean;
}

interface StyleProps {
  look: ProgrammeStyles;
}

function Progress(props: ProgrammeProps & StyleProps) {
  const { dateFormatter, programme, dateFormat = 'h:mm A', liveLabel, look } = props;
  const times = getFormattedTimeValues(programme, dateFormatter, dateFormat || undefined);
  return (
    <View style={look.progressBarWrapper}>
      <View style={look.times}>
        <Text style={look.startTime}>{times.startTime}</Text>
        <Text style={look.endTime}>{times.endTime}</Text>
      </View>
      <LiveProgress
        startDate={programme?.startDate}
        duration={programme?.duration}
        label={liveLabel}
        look={look}
      />
    </View>
  );
}

function Buttons(props: ButtonsProps & StyleProps) {
  const { primaryBtnLabel = 'PLAY FROM LIVE', onPrimaryBtnClick } = props;
  const { secondaryBtnLabel = 'PLAY FROM BEGINNING', onSecondaryBtnClick } = props;
  const { isHoverMode, smallMode, look } = props;
  return (
    <View style={[look.buttonsWrapper, smallMode && !isHoverMode && look.buttonsWrapperColumn]}>
      <Button
        className={ButtonTypeClassName.PRIMARY}
        aria-label={primaryBtnLabel}
        onClick={onPrimaryBtnClick}
        smallMode={smallMode}
      />
      {secondaryBtnLabel ? (
        <Button
          className={ButtonTypeClassName.SECONDARY}
          aria-label={secondaryBtnLabel}
          onClick={onSecondaryBtnClick}
          smallMode={smallMode}
        />
      ) : null}
    </View>
  );
}

/** The card of a current programme, with buttons to play it live or from its beginning. */
export function LiveEPGProgramme({ smallMode = !isWebBased, ...props }: Props) {
  const { programme, name, headerText = name, logoUrl, logoWidth = Styles.LOGO_SIZE } = props;
  const { showImage, isHoverMode, enableAnimations = isHoverMode } = props;
  const { isFocused, focusStyles, cardAnimationScale } = props;
  const look = buildProgrammeStyles({ ...props, smallMode });
  const image = props.thumbnailUrl || programme?.thumbnailUrl;
  const description = props.descText || programme?.description;

  const channel = logoUrl ? (
    <ChannelLogo logoUrl={logoUrl} name={name} width={logoWidth * (image ? 1 : 2)} />
  ) : (
    <Text numberOfLines={1} style={look.textHeader}>
      {headerText}
    </Text>
  );
  const progress = <Progress {...props} look={look} />;
  const { imageWidth, imageHeight } = getImageDimensions(props.cardWidth);
  const card = (
    <>
      {showImage ? (
        <ImageBackground source={{ uri: image ?? '' }} width={imageWidth} height={imageHeight}>
          {!image && <View style={look.imgOverlayWithoutThumbnail} />}
          <Gradient to="bottom" delay="30%" colors={['rgba(23, 23, 23, 0)', '#171717 88%']}>
            <Gradient
              to="bottomEnd"
              colors={[image ? 'black' : 'transparent', 'transparent 50%']}
              style={look.imageWrapper}
            >
              {channel}
              {progress}
            </Gradient>
          </Gradient>
        </ImageBackground>
      ) : (
        <View style={look.iconWrapperView}>{channel}</View>
      )}
      <View style={[look.details, showImage && look.detailsBelowImage]}>
        <View style={look.textTitleView}>
          <Text numberOfLines={2} style={look.textTitle}>
            {props.titleText || programme?.episode || programme?.programme}
          </Text>
        </View>
        {!showImage && progress}
        {description ? (
          <View style={look.textDescView}>
            <Text numberOfLines={4} style={look.textDesc}>
              {description}
            </Text>
          </View>
        ) : null}
        <Buttons {...props} smallMode={smallMode} look={look} />
      </View>
    </>
  );
  return enableAnimations ? (
    <FocusHighlight
      {...{ isFocused, focusStyles, cardAnimationScale }}
      style={look.programmeWrapper}
    >
      {card}
    </FocusHighlight>
  ) : (
    <View style={look.programmeWrapper}>{card}</View>
  );
}
