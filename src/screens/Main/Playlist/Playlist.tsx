/*
 * Lays out a playlist as two columns: a hero with the playlist's texts and a focusable, paginated
 * list of its videos. useMultiVideoDataHook supplies the content along with the paging and retry
 * functions, and the component derives its state from `hero` and `hasError`: loader, error view or
 * page. Pressing a card starts its video with the playlist's id attached.
 */
import { memo, useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { ErrorView } from '../../../components/ErrorView';
import { Loader } from '../../../components/Loader';
import { FlatListWebCompatible } from '../../../focus/FlatListWebCompatible';
import { FocusContainer } from '../../../focus/FocusContainer';
import { FocusKeys } from '../../../focus/focusKeys';
import { $fade } from '../../../foundation/theme/colors';
import { Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import type { VideoInfo } from '../../../lib/store/content/cardViews';
import type { Id } from '../../../lib/store/content/model';
import {
  BUTTON_LABELS,
  ERROR_DESCRIPTION_LABELS,
  ERROR_TITLE_LABELS,
} from '../../../localisation/labelKeys';
import { navigate } from '../../../navigation/navigator';
import { STACK_NAMES } from '../../../navigation/routes';
import { isPlatformTvos } from '../../../platform/detection';
import { FocusView } from '../../../platform/FocusView';
import { Gradient } from '../../../platform/Gradient';
import { Hero } from '../../../views/Hero/Hero';
import { playVideoHandler } from '../../../views/Video/playEntry';
import { PlaylistVideoCard } from './PlaylistVideoCard';
import { useMultiVideoDataHook } from './useMultiVideoDataHook';

/**
 * Kept outside the component so that the list gets the same function at each render of the page.
 */
const renderCard = ({ item, focused }: { item: VideoInfo; focused?: boolean }) => (
  <PlaylistVideoCard data={item} focused={focused} />
);

/** The page of a playlist, with its description on one side and its videos on the other. */
export const Playlist = memo(function Playlist({ playlistId }: { playlistId: Id }) {
  // `hero` is undefined until the playlist has a title, a description, a cover or at least one
  // video, so it also tells whether there is anything to show.
  const { videos, hero, hasError, canPaginate, fetchNext, retry } =
    useMultiVideoDataHook(playlistId);
  // Takes a video first and returns the press handler for it. The id is converted to a number for
  // the player, so a non-numeric id would become NaN.
  const onEnterPress = useCallback(
    ({ id, type, state, subEvents }: VideoInfo) =>
      () =>
        playVideoHandler({
          adConfig: { iuLevelFour: STACK_NAMES.Playlist },
          content: { id, type, state, subEvents, playlistId: Number(playlistId) },
        }),
    [playlistId],
  );

  // The hero is tested before the error, so a failed reload doesn't replace a playlist that can
  // still be displayed from the store.
  if (!hero && !hasError) return <Loader />;
  if (!hero) {
    return (
      <ErrorView
        title={ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE}
        subtitle={ERROR_DESCRIPTION_LABELS.CONTENT_NOT_AVAILABLE}
        buttons={[
          { text: BUTTON_LABELS.TRY_AGAIN, onPress: retry },
          { text: BUTTON_LABELS.HOME, onPress: () => navigate(STACK_NAMES.Main) },
        ]}
      />
    );
  }
  const background = getTheme().BACKGROUND_COLOR;
  // The order of the children matters: the dimming gradient comes before the list and stays behind
  // the cards, while the fade comes last and covers the top of both columns. Both are positioned
  // absolutely, so they take no space in a row.
  return (
    <View style={[styles.page, { backgroundColor: background }]}>
      <FocusView trapFocusUp trapFocusDown style={styles.banner}>
        <Hero
          heroes={[hero]}
          activeHero={hero}
          overlay
          containerStyle={styles.hero}
          focusGuideStyles={styles.about}
        />
      </FocusView>
      <FocusView autoFocus style={styles.videos}>
        {/* Dim the hero's image behind the videos, so that only its colours are visible between the
            cards. */}
        <Gradient
          to="end"
          colors={['transparent', `${$fade(background, 0.15)} 20%`]}
          style={StyleSheet.absoluteFill}
        />
        <FocusContainer focusKey={FocusKeys.PLAYLIST}>
          <FlatListWebCompatible
            data={videos}
            renderItem={renderCard}
            focusKeyItemType={FocusKeys.PLAYLIST_VIDEO_CARD}
            onEnterPress={onEnterPress}
            canPaginate={canPaginate}
            fetchNext={fetchNext}
            forceFocus
            disableZoom
            extraData={videos}
            contentContainerStyle={styles.list}
            cardStyle={styles.card}
          />
        </FocusContainer>
      </FocusView>
      <Gradient
        to="bottom"
        colors={[0, 0.25, 0.75, 1].map((share) => $fade(background, share))}
        style={styles.fade}
      />
    </View>
  );
});

const height = Styles.DEVICE_HEIGHT;
/**
 * Fraction of the width given to the videos; the banner gets the rest, so both fill the screen. At
 * a width of 1920, tvOS gives 998.4 to the videos and 921.6 to the banner, other platforms 960 to
 * each.
 */
const share = isPlatformTvos ? 0.52 : 0.5;

/**
 * The list's padding grows with the screen: at a height of 1080 it is 162 above the first card and
 * below the last.
 */
const styles = StyleSheet.create({
  page: { flex: 1, flexDirection: 'row' },
  banner: { width: (1 - share) * Styles.DEVICE_WIDTH, height },
  hero: { height },
  about: { width: '100%', paddingStart: Styles.GUTTER_LARGE },
  videos: { width: share * Styles.DEVICE_WIDTH, height },
  // Keep the focused card below the area at the top where the list fades out.
  list: { paddingVertical: 0.15 * height },
  card: { marginBottom: Styles.GUTTER },
  fade: { position: 'absolute', top: 0, width: '100%', height: Styles.GUTTER_XXLARGE },
});
