import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { ProgressiveImage } from '../../../components/cards/ProgressiveImage';
import { Icon } from '../../../components/icons/Icon';
import { IconName } from '../../../components/icons/iconNames';
import { Text } from '../../../components/Text';
import { customisation } from '../../../foundation/customisation';
import { $fade } from '../../../foundation/theme/colors';
import { getSourceUriWithDimension } from '../../../foundation/theme/imageUrls';
import { em, Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import { Gradient } from '../../../platform/Gradient';
import type { EpgChannelRow } from '../Section/useSectionData';
import { EPG_CHANNEL_HEIGHT, EPG_CHANNEL_LOGO_WIDTH } from './layout';

interface Props {
  channel: EpgChannelRow;
  /** Whether the channel's row has the focus. */
  focused: boolean;
  /** Called when the logo can't be loaded. */
  handleError: () => void;
  isBrokenImage: boolean;
  isFavourite: boolean;
  isLocked: boolean;
}

const { horizontalCard } = customisation();
const { ICON_SIZE_XXXLARGE } = Styles;

const logo = horizontalCard
  ? ({
      size: { width: ICON_SIZE_XXXLARGE, height: ICON_SIZE_XXXLARGE },
      requestedHeight: ICON_SIZE_XXXLARGE,
      resizeMode: 'cover',
    } as const)
  : ({
      size: { width: EPG_CHANNEL_LOGO_WIDTH, height: EPG_CHANNEL_HEIGHT },
      requestedHeight: 'AUTO',
      resizeMode: 'contain',
    } as const);

type ContentProps = Omit<Props, 'focused'>;

function Logo({ channel, isBrokenImage, handleError }: ContentProps) {
  const { title = '', logoUrl, secondaryLogoUrl } = channel;
  const url = logoUrl || (horizontalCard && secondaryLogoUrl);
  if (url && !isBrokenImage) {
    return (
      <ProgressiveImage
        source={getSourceUriWithDimension(url, logo.size.width, logo.requestedHeight)}
        resizeMode={logo.resizeMode}
        hidePlaceholder
        onError={handleError}
        {...logo.size}
      />
    );
  }
  return (
    <View style={styles.titleCard}>
      <Text numberOfLines={3} style={styles.title}>
        {horizontalCard ? title.split(' ', 1) : title}
      </Text>
    </View>
  );
}

const LogoWithBadges = memo(function LogoWithBadges(props: ContentProps) {
  const { channel, isFavourite, isLocked } = props;
  return (
    <>
      <Logo {...props} />
      {isLocked && (
        <View testID={`${channel.title}-lock`} style={styles.lock}>
          <Icon name={IconName.LOCK} width={Styles.ICON_SIZE} height={Styles.ICON_SIZE} />
        </View>
      )}
      {horizontalCard && isFavourite && (
        <Icon name={IconName.STAR} width={em(0.5)} height={em(0.5)} style={styles.star} />
      )}
      <Gradient
        to="end"
        colors={[BACKGROUND_COLOR, $fade(BACKGROUND_COLOR, 1)]}
        style={styles.end}
      />
    </>
  );
});

/** The logo of a channel, or its name if there is no logo. */
export const EPGChannelLogo = ({ focused, ...content }: Props) => (
  <View testID={content.channel.title} style={styles.cell}>
    {horizontalCard && (
      <View style={[styles.tint, focused && { backgroundColor: content.channel.brandColour }]} />
    )}
    <LogoWithBadges {...content} />
  </View>
);

const { WHITE_COLOR, BACKGROUND_COLOR } = getTheme();
const translucentWhite = $fade(WHITE_COLOR, 0.95);
const styles = StyleSheet.create({
  cell: {
    alignItems: 'center',
    justifyContent: 'center',
    width: EPG_CHANNEL_LOGO_WIDTH,
    height: EPG_CHANNEL_HEIGHT,
    marginHorizontal: Styles.GUTTER_BIG,
    borderRadius: horizontalCard ? Styles.BORDER_RADIUS_BIGGER : 0,
    backgroundColor: horizontalCard ? $fade(BACKGROUND_COLOR, 0.1) : BACKGROUND_COLOR,
  },
  tint: {
    position: 'absolute',
    inset: 0,
    borderRadius: Styles.BORDER_RADIUS_BIGGER,
    backgroundColor: translucentWhite,
  },
  // Place the padlock below the channel's name, so that the name remains readable.
  lock: {
    position: 'absolute',
    bottom: Styles.GUTTER_SMALL,
    padding: Styles.GUTTER_SMALL,
    borderRadius: Styles.ICON_SIZE,
    backgroundColor: getTheme().DARK_GREY_COLOR,
  },
  star: { position: 'absolute', top: em(0.3), insetInlineStart: em(0.3) },
  titleCard: {
    justifyContent: 'center',
    width: EPG_CHANNEL_LOGO_WIDTH,
    height: EPG_CHANNEL_HEIGHT,
    padding: Styles.GUTTER_SMALL,
    borderRadius: Styles.BORDER_RADIUS_BIGGER,
    backgroundColor: translucentWhite,
  },
  title: { color: WHITE_COLOR, textAlign: 'center' },
  end: {
    position: 'absolute',
    insetInlineStart: '100%',
    width: Styles.GUTTER,
    height: '100%',
  },
});
