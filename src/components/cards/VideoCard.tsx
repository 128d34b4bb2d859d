import { memo, type ReactElement } from 'react';
import { type ImageStyle, type StyleProp, StyleSheet } from 'react-native';
import { useRealmSettings } from '../../foundation/realm/RealmContext';
import { getSourceUri, type ImageSource } from '../../foundation/theme/imageUrls';
import { em, getRealmFontScale, getRealmFontSize, Styles } from '../../foundation/theme/metrics';
import { type GradientStops, getTheme } from '../../foundation/theme/theme';
import { getCardMarks, type VideoInfo } from '../../lib/store/content/cardViews';
import {
  isContentEPG,
  isContentSectionLink,
  isContentVod,
  isContentVodSeason,
  isContentVodSeries,
} from '../../lib/store/content/predicates';
import { VideoStates } from '../../lib/store/content/vocabulary';
import { useTranslate } from '../../localisation/context';
import { getDateTimeShort, getDuration } from '../../localisation/dates';
import { Gradient } from '../../platform/Gradient';
import { IconName } from '../icons/iconNames';
import { LazyComponent } from '../LazyComponent';
import { Text } from '../Text';
import { CardBadge } from './CardBadge';
import { CardCentreIcon } from './CardCentreIcon';
import { FocusedCardImage } from './FocusedCardImage';
import { FocusIndicator } from './FocusIndicator';
import { isGeoBlocked } from './geoBlock';
import { ImageBackground } from './ImageBackground';
import { ProgressIndicator } from './ProgressIndicator';
import { TextBadge } from './TextBadge';

/** Load the notice when the first card needs it: few titles are blocked in the viewer's region. */
const GeoBlockNotice = LazyComponent(async () => ({
  default: (await import('./GeoBlockNotice')).GeoBlockNotice,
}));

interface Props {
  data: VideoInfo;
  focused?: boolean;
  isPoster?: boolean;
  isPlaylist?: boolean;
  isMetadataHidden?: boolean;
  isDurationEnabled?: boolean;
  showEpisodeNumber?: boolean;
  fullGradient: GradientStops;
  /** Image that is displayed until the card's own image has loaded. */
  placeholder?: ImageSource;
  width: number;
  height: number;
  imageStyle?: StyleProp<ImageStyle>;
  /** Icon in the middle of the card. Without it, locked cards display a lock. */
  icon?: ReactElement;
}

const MIN_UHD_HEIGHT = 2160;
const onDemandStates: string[] = [VideoStates.VOD, VideoStates.VOD_STARTED, VideoStates.VOD_ENDED];

type Translate = ReturnType<typeof useTranslate>['translate'];

/**
 * Returns the text in the upper corner of the card: the start time, the number of episodes, the number
 * of the episode or the duration.
 */
function getBadgeText(props: Props, translate: Translate): string | undefined {
  const { data, showEpisodeNumber, isDurationEnabled = true } = props;
  const { state, duration, episodeInformation } = data;
  const { startsAt } = getCardMarks(data);
  if (startsAt) return getDateTimeShort(startsAt);
  if (isContentVodSeason(data)) {
    const vodCount = String(data.episodeCount ?? 0);
    return translate(vodCount === '1' ? 'episodeCount' : 'episodeCountPlural', { vodCount });
  }
  if (!isContentVod(data)) return undefined;
  if (showEpisodeNumber && episodeInformation) {
    const { seasonNumber, episodeNumber } = episodeInformation;
    return translate('seasonAndEpisodeNumber', { seasonNumber, episodeNumber });
  }
  const isTimed = onDemandStates.includes(state) || state === VideoStates.LOCKED;
  return isTimed && isDurationEnabled && duration ? getDuration(duration) : undefined;
}

/**
 * The title at the bottom of a card. Posters without the focus don't display it, because their image
 * contains the title.
 */
function Title({ data, focused, isPoster, isMetadataHidden, fullGradient }: Props) {
  const scale = getRealmFontScale(useRealmSettings().settings);
  const isShown = isPoster ? focused : !isMetadataHidden && !isContentVodSeries(data);
  if (!isShown || !data.title) return null;
  const fontSize = getRealmFontSize(Styles.FONT_SIZE_SMALL, scale ?? (isPoster ? 1.1 : 1));
  // Leave space for the notice that the title isn't available in the viewer's region.
  const lines = isGeoBlocked(data.accessLevel) ? 1 : 2;
  return (
    <Gradient
      to="bottom"
      colors={isPoster ? getTheme().BLACK_GRADIENT : fullGradient}
      delay="35%"
      style={styles.strip}
    >
      <Text numberOfLines={isPoster ? undefined : lines} style={[styles.title, { fontSize }]}>
        {data.title}
      </Text>
    </Gradient>
  );
}

/** The card of a video, a live event, a season or a link to a section. */
export const VideoCard = memo(function VideoCard(props: Props) {
  const { data, focused, isPoster, isPlaylist, fullGradient, icon } = props;
  const { isOnAir, isLocked, left } = getCardMarks(data);
  const { translate } = useTranslate();
  if (isContentEPG(data)) return null;

  // Ignore these fields of a link to a section: they are meant for videos.
  const { state, maxHeight, posterUrl, coverUrl }: Partial<VideoInfo> = isContentSectionLink(data)
    ? {}
    : data;
  const picture = (isPoster && posterUrl) || data.thumbnailUrl || coverUrl || '';
  const imageProps = { width: props.width, height: props.height, style: props.imageStyle };
  return (
    <FocusIndicator focused={focused}>
      <ImageBackground
        source={getSourceUri(picture)}
        placeholder={props.placeholder}
        showPlaceholder
        {...imageProps}
      >
        <FocusedCardImage url={coverUrl} focused={focused} {...imageProps} />
        {isOnAir && <CardBadge iconName={IconName.LIVE} />}
        <TextBadge text={getBadgeText(props, translate)} />
        {(maxHeight ?? 0) >= MIN_UHD_HEIGHT && (
          <CardBadge
            isTopLeft
            iconName={IconName.TEXT}
            text="4K"
            style={isPoster && state === VideoStates.LIVE_UPCOMING && styles.belowDate}
          />
        )}
        {(isLocked || icon) && !isPlaylist && (
          <CardCentreIcon icon={icon} gradient={fullGradient} />
        )}
        {isGeoBlocked(data.accessLevel) && <GeoBlockNotice data={data} />}
        <Title {...props} />
        {left !== undefined && (
          <ProgressIndicator
            duration={data.duration ?? 0}
            watchProgress={data.watchProgress ?? 0}
            containerStyle={styles.progress}
          />
        )}
      </ImageBackground>
    </FocusIndicator>
  );
});

const styles = StyleSheet.create({
  // Move the badge below the date, which takes the whole width of a poster.
  belowDate: { top: em(2.5) },
  strip: {
    position: 'absolute',
    inset: 0,
    justifyContent: 'flex-end',
    paddingBottom: Styles.PADDING_SMALL,
  },
  title: {
    color: getTheme().WHITE_COLOR,
    textAlign: 'center',
    // Set the padding on the text itself: the ellipsis of a shortened text is displayed there.
    paddingHorizontal: Styles.PADDING_SMALL,
  },
  progress: { position: 'absolute', bottom: 0, width: '100%' },
});
