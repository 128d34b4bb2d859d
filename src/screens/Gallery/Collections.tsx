/*
 * Displays sample cards for playlists and for links in one wrapping sheet, each with its name
 * below it. A sample is a name with the complete props of its card, and both lists are rendered in
 * the same way with their own card component. The samples vary one playlist and one link, so that
 * differences between the cards come from the props and not from the content.
 */
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { PlaylistCard } from '../../components/cards/PlaylistCard';
import { SectionCard } from '../../components/cards/SectionCard';
import { Text } from '../../components/Text';
import { Styles } from '../../foundation/theme/metrics';
import type { ContentItem } from '../../lib/store/content/model';
import { EContentType } from '../../lib/store/content/vocabulary';

/**
 * Adds the extension itself, so a path is given without one: link/803/wide becomes a path that
 * ends in link/803/wide.jpg.
 */
const pictureOf = (path: string) => `/images/prod/original/ktx.corvane/${path}.jpg`;

const playlist: ContentItem = {
  id: 502,
  type: EContentType.VOD_PLAYLIST,
  title: 'Rain on the Window',
  description: 'Warm films for wet Sundays. Bring a blanket and somebody to argue with.',
  vodCount: 12,
  smallCoverUrl: pictureOf('playlist/502/cover'),
  coverUrl: pictureOf('playlist/502/background'),
  titleUrl: pictureOf('playlist/502/wide'),
};
const longTitle = 'Around the World in an Evening, and Back Again Before the Kettle Has Boiled';
/**
 * Joins two edge cases in one item: a title too long for a short line, and a count of one instead
 * of twelve.
 */
const longNamed = { ...playlist, vodCount: 1, title: longTitle };
/**
 * The two flags belong together. Both landscape samples spread this object, so they can't come to
 * differ in them.
 */
const landscape = { isPlaylistStyle: false, isPlaylistLandscape: true };

/**
 * Names are React keys and must be unique within this list. The links form a separate array of
 * children, so their names can't clash with these.
 */
const playlists: [string, ComponentProps<typeof PlaylistCard>][] = [
  ['Playlist', { data: playlist }],
  ['Long title, focused', { data: longNamed, focused: true }],
  ['Without metadata', { data: playlist, isMetadataHidden: true }],
  ['Landscape', { data: playlist, ...landscape }],
  ['Landscape, long title, focused', { data: longNamed, ...landscape, focused: true }],
  ['Poster', { data: playlist, isPoster: true }],
  ['Poster, focused', { data: playlist, isPoster: true, focused: true }],
];

/**
 * Has a video in addition to its picture. One sample sets videoUrl to undefined after the spread,
 * which removes the video for that card alone.
 */
const link: ContentItem = {
  id: 803,
  type: EContentType.SECTION_LINK,
  title: 'Documentaries',
  thumbnailUrl: pictureOf('link/803/wide'),
  videoUrl: '/media/clips/coast.mp4',
};

const links: [string, ComponentProps<typeof SectionCard>][] = [
  ['Link', { data: link }],
  ['Link, focused', { data: link, focused: true }],
  ['Link without a video, focused', { data: { ...link, videoUrl: undefined }, focused: true }],
  ['Link without metadata', { data: link, isMetadataHidden: true }],
];

/** Examples of cards for playlists and for links to other pages. */
export const Collections = () => (
  <View style={styles.sheet}>
    {playlists.map(([name, props]) => (
      <View key={name} style={styles.specimen}>
        <PlaylistCard {...props} />
        <Text style={styles.name}>{name}</Text>
      </View>
    ))}
    {links.map(([name, props]) => (
      <View key={name} style={styles.specimen}>
        <SectionCard {...props} />
        <Text style={styles.name}>{name}</Text>
      </View>
    ))}
  </View>
);

/**
 * The cards differ in height, so flex-end lines up their lower edges, and with them the names,
 * within a row.
 */
const styles = StyleSheet.create({
  sheet: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignContent: 'center',
    alignItems: 'flex-end',
    justifyContent: 'center',
    gap: Styles.GUTTER_BIG,
    width: Styles.DEVICE_WIDTH,
    height: Styles.DEVICE_HEIGHT,
  },
  specimen: { gap: 6 },
  name: { fontSize: Styles.FONT_SIZE_X_SMALLEST },
});
