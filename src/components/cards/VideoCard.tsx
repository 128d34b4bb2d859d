import { memo, type ReactElement } from 'react';
import { type ImageStyle, type StyleProp, StyleSheet, View } from 'react-native';
import { useRealmSettings } from '../../foundation/realm/RealmContext';
import { getIconActionWrapperStyle } from '../../foundation/theme/cardLooks';
import { getSourceUri, type ImageSource } from '../../foundation/theme/imageUrls';
import { getRealmFontScale, getRealmFontSize, Styles } from '../../foundation/theme/metrics';
import { type GradientStops, getTheme } from '../../foundation/theme/theme';
import type { VideoInfo } from '../../lib/store/content/cardViews';
import {
  isContentEPG,
  isContentLive,
  isContentSectionLink,
  isContentVod,
  isContentVodSeason,
  isContentVodSeries,
} from '../../lib/store/content/predicates';
import { VideoStates } from '../../lib/store/content/vocabulary';
import { useTranslate } from '../../localisation/context';
import { getDateTimeShort, getDuration } from '../../localisation/dates';
import { Gradient } from '../../platform/Gradient';
import { shouldNativelyFade } from '../animation/switches';
import { Icon } from '../icons/Icon';
import { IconName } from '../icons/iconNames';
import { Text } from '../Text';
import { CardBadge } from './CardBadge';
import { FocusIndicator } from './FocusIndicator';
import { isGeoBlocked } from './geoBlock';
import { ImageBackground } from './ImageBackground';
import { ProgressIndicator } from './ProgressIndicator';
import { TextBadge } from './TextBadge';
import { WhereToWatch } from './WhereToWatch';

interface Props {
  data: VideoInfo;
  focused?: boolean;
  isPoster?: boolean;
  isPlaylist?: boolean;
  isMetadataHidden?: boolean;
  isDurationEnabled?: boolean;
  showEpisodeNumber?: boolean;
  fullGradient: GradientStops;
  /** Shown until the picture has arrived. */
  placeholder?: ImageSource;
  width: number;
  height: number;
  imageStyle?: StyleProp<ImageStyle>;
  /** What stands in the middle of the card, in place of a lock. */
  icon?: ReactElement;
}

const UHD = 2160;
const onDemandStates: string[] = [VideoStates.VOD, VideoStates.VOD_STARTED, VideoStates.VOD_ENDED];

type Translate = ReturnType<typeof useTranslate>['translate'];

/** The one fact in the corner, if there is any. */
function factOf(props: Props, translate: Translate): string | undefined {
  const { data, showEpisodeNumber, isDurationEnabled = true } = props;
  const { state, startDate, duration, episodeInformation } = data;
  if (state === VideoStates.LIVE_UPCOMING && isContentLive(data)) {
    return startDate ? getDateTimeShort(startDate) : undefined;
  }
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

function Lock({ icon, fullGradient }: Pick<Props, 'icon' | 'fullGradient'>) {
  return (
    <Gradient to="bottom" colors={fullGradient} style={styles.cover}>
      <View style={getIconActionWrapperStyle(false)}>
        {icon ?? <Icon name={IconName.LOCK} width={Styles.ICON_SIZE} height={Styles.ICON_SIZE} />}
      </View>
    </Gradient>
  );
}

/** A title that may not be shown here, and who shows it instead. */
function GeoBlock({ data }: Pick<Props, 'data'>) {
  const { translate } = useTranslate();
  const broadcasters = isContentLive(data) ? data.localBroadcasters?.slice(0, 2) : undefined;
  return (
    <View style={[styles.cover, styles.blocked]}>
      {broadcasters?.length ? (
        <WhereToWatch
          localBroadcasters={broadcasters}
          textStyle={{ fontSize: Styles.FONT_SIZE_SMALL }}
        />
      ) : (
        <Text style={styles.title}>{translate('wtwNotAvailable')}</Text>
      )}
    </View>
  );
}

/** A video, a live event, a season or a link, as rows and grids show it. */
export const VideoCard = memo(function VideoCard(props: Props) {
  const {
    data,
    focused = false,
    isPoster,
    isPlaylist,
    isMetadataHidden,
    fullGradient,
    icon,
  } = props;
  const { title, coverUrl, duration, watchProgress, maxHeight = 0, accessLevel } = data;
  const { translate } = useTranslate();
  const { settings } = useRealmSettings();
  if (isContentEPG(data)) return null;

  const isLink = isContentSectionLink(data);
  const isLocked = !isLink && data.state === VideoStates.LOCKED;
  const picture = (isPoster && data.posterUrl) || data.thumbnailUrl || coverUrl || '';
  const size = { width: props.width, height: props.height };
  const common = {
    ...size,
    style: props.imageStyle,
    useNativeDriverOnAnimation: shouldNativelyFade,
  };
  const scale = getRealmFontScale(settings);
  const titleSize = (usual?: number) => ({
    fontSize: getRealmFontSize(Styles.FONT_SIZE_SMALL, scale ?? usual),
  });
  const hasTitle = title && !isMetadataHidden && !isPoster && !isContentVodSeries(data);
  return (
    <FocusIndicator focused={focused}>
      <ImageBackground
        source={getSourceUri(picture)}
        placeholder={props.placeholder}
        showPlaceholder
        {...common}
      >
        {coverUrl && !isLink && (
          <ImageBackground
            source={getSourceUri(coverUrl)}
            finalOpacity={focused ? 1 : 0}
            containerStyle={styles.behind}
            {...common}
          />
        )}
        {data.state === VideoStates.LIVE_STARTED && <CardBadge iconName={IconName.LIVE} />}
        <TextBadge text={factOf(props, translate)} />
        {!isLink && maxHeight >= UHD && <CardBadge isTopLeft iconName={IconName.TEXT} text="4K" />}
        {(isLocked || icon) && !isPlaylist && <Lock icon={icon} fullGradient={fullGradient} />}
        {isGeoBlocked(accessLevel) && <GeoBlock data={data} />}
        {hasTitle && (
          <Gradient to="bottom" colors={fullGradient} style={styles.strip}>
            <Text numberOfLines={2} style={[styles.title, titleSize()]}>
              {title}
            </Text>
          </Gradient>
        )}
        {isContentVod(data) && Boolean(duration && watchProgress) && (
          <ProgressIndicator
            duration={duration ?? 0}
            watchProgress={watchProgress ?? 0}
            containerStyle={styles.progress}
          />
        )}
        {isPoster && focused && title && (
          <Gradient to="bottom" colors={getTheme().BLACK_GRADIENT} style={styles.strip}>
            <Text style={[styles.title, titleSize(1.1)]}>{title}</Text>
          </Gradient>
        )}
      </ImageBackground>
    </FocusIndicator>
  );
});

const { WHITE_COLOR, BLACK_TRANSLUCENT_DARK } = getTheme();
const styles = StyleSheet.create({
  behind: { position: 'absolute' },
  cover: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
  },
  blocked: { zIndex: 1, backgroundColor: BLACK_TRANSLUCENT_DARK },
  strip: {
    position: 'absolute',
    inset: 0,
    justifyContent: 'flex-end',
    paddingHorizontal: Styles.PADDING_SMALL,
    paddingBottom: Styles.PADDING_SMALL,
  },
  title: { color: WHITE_COLOR, fontSize: Styles.FONT_SIZE_SMALL, textAlign: 'center' },
  progress: { position: 'absolute', bottom: 0, width: '100%' },
});
