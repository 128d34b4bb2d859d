/*
 * Draws one playlist video as a horizontal strip: the image, then title, duration and description,
 * then a lock if the video is locked. The image comes from the shared VideoCard with its own
 * metadata and duration switched off, because this card writes these texts itself. Focus is only
 * passed in, and FocusIndicator around the strip receives it.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { FocusIndicator } from '../../../components/cards/FocusIndicator';
import { VideoCard } from '../../../components/cards/VideoCard';
import { Icon } from '../../../components/icons/Icon';
import { IconName } from '../../../components/icons/iconNames';
import { Text } from '../../../components/Text';
import { getBaseVideoCardProps } from '../../../foundation/theme/cardLooks';
import { fixedColors } from '../../../foundation/theme/colors';
import { em, isLowRes, Styles } from '../../../foundation/theme/metrics';
import { getCardMarks, type VideoInfo } from '../../../lib/store/content/cardViews';
import { getDuration } from '../../../localisation/dates';
import { isPlatformTvos } from '../../../platform/detection';

/** Size of the image on a small screen. It leaves more space for the texts. */
const smallImageSize = isLowRes && {
  width: Styles.CARD_WIDTH_SMALL,
  height: Styles.CARD_HEIGHT_SMALL,
};

/** A video in the list of a playlist, with its texts beside the image. */
export const PlaylistVideoCard = memo(function PlaylistVideoCard(props: {
  data: VideoInfo;
  focused?: boolean;
}) {
  const { data, focused } = props;
  // The small size must be spread after the base props to override their dimensions; on larger
  // screens it is `false`, which spreads to nothing. The duration uses a ternary because `&&`
  // would yield a bare 0 for a zero duration, and React Native can't render that outside a Text.
  return (
    <FocusIndicator focused={focused} disableZoom style={styles.card}>
      <VideoCard
        {...getBaseVideoCardProps()}
        {...smallImageSize}
        data={data}
        isMetadataHidden
        isDurationEnabled={false}
        isPlaylist
        imageStyle={styles.picture}
      />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.title}>
          {data.title}
        </Text>
        {data.duration ? <Text style={styles.duration}>{getDuration(data.duration)}</Text> : null}
        <Text numberOfLines={2} style={styles.description}>
          {data.description}
        </Text>
      </View>
      {getCardMarks(data).isLocked && (
        <Icon
          name={IconName.LOCK}
          width={Styles.ICON_SIZE}
          height={Styles.ICON_SIZE}
          style={styles.lock}
        />
      )}
    </FocusIndicator>
  );
});

/**
 * Outside tvOS the card takes 45% of the screen, for example 864 of 1920, unless the content width
 * less em(4) is smaller. The texts take the space that the image and the lock leave.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    width: isPlatformTvos
      ? '100%'
      : Math.min(0.45 * Styles.DEVICE_WIDTH, Styles.CONTENT_MAX_WIDTH - em(4)),
    backgroundColor: fixedColors.TAB_NAV_COLOR,
  },
  picture: { borderRadius: 0 },
  texts: { flex: 1, padding: Styles.PADDING_SMALL },
  lock: { marginEnd: Styles.GUTTER },
  title: { color: fixedColors.WHITE_COLOR },
  duration: { fontSize: Styles.FONT_SIZE_SMALL },
  description: { fontSize: Styles.FONT_SIZE_SMALL },
});
