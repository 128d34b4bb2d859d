/*
 * Displays sample video cards on one screen, with the wide cards in a grid and the posters in a
 * column beside it. The samples are content items derived from a film and a match by overriding
 * single fields. Specimens passes each item through transformBucketToVideoInfo, as VideoCard takes
 * the result and not the item itself, and puts the description below the card.
 */
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { VideoCard } from '../../components/cards/VideoCard';
import { Text } from '../../components/Text';
import { getBaseVideoCardProps } from '../../foundation/theme/cardLooks';
import { Styles } from '../../foundation/theme/metrics';
import { transformBucketToVideoInfo } from '../../lib/store/content/cardViews';
import type { ContentItem } from '../../lib/store/content/model';
import { AccessTypes, EContentType } from '../../lib/store/content/vocabulary';

const pictureOf = (path: string) => `/images/prod/original/ktx.corvane/${path}`;
/**
 * For example, video/1010 gives three addresses under
 * /images/prod/original/ktx.corvane/video/1010, one for each shape of picture.
 */
const picturesOf = (path: string) => ({
  thumbnailUrl: pictureOf(`${path}/wide.jpg`),
  posterUrl: pictureOf(`${path}/poster.jpg`),
  coverUrl: pictureOf(`${path}/background.jpg`),
});

const { VOD, LIVE_EVENT, VOD_SEASON, VOD_SERIES, SECTION_LINK } = EContentType;

/**
 * The base of nearly all samples. A watchProgress of 2900 is just under half of this duration of
 * 5820.
 */
const film: ContentItem = {
  id: 1010,
  type: VOD,
  title: 'Salt Year',
  duration: 5820,
  ...picturesOf('video/1010'),
};
/**
 * Months count from zero, so 10 is November: the match starts on 28 November 2026 at 20:45 in the
 * time zone of the device.
 */
const startDate = new Date(2026, 10, 28, 20, 45).getTime();
/**
 * The film is spread first, so that the type, title and pictures of the match replace those of the
 * film. The id and the duration remain those of the film.
 */
const match: ContentItem = {
  ...film,
  type: LIVE_EVENT,
  title: 'Hallam Rovers v Port Erin',
  ...picturesOf('video/1207'),
  startDate,
};
const blocked = { accessLevel: AccessTypes.GEOBLOCKED };
const longTitle = 'Ilva Moreau: One Night at the Foundry, and All the Mornings That Came After It';

/**
 * The data prop is left out because Specimens derives it from the content item.
 */
type Look = Omit<Partial<ComponentProps<typeof VideoCard>>, 'data'>;

/** The wide cards: for each, a description, the video or event, and further props of the card. */
const wide: [string, ContentItem, Look?][] = [
  ['On demand', film],
  ['On demand, focused', film, { focused: true }],
  ['Half watched', { ...film, watchProgress: 2900 }],
  [
    'Episode',
    { ...film, episodeInformation: { seasonNumber: 2, episodeNumber: 11 } },
    { showEpisodeNumber: true },
  ],
  ['Live', { ...match, live: true }],
  ['Upcoming', match],
  ['Upcoming in 4K', { ...match, maxHeight: 2160 }],
  ['4K, long title', { ...film, maxHeight: 2160, title: longTitle, watchProgress: 2900 }],
  ['Locked', { ...film, accessLevel: AccessTypes.DENIED }],
  [
    'Locked, long title, focused',
    { ...film, title: longTitle, accessLevel: AccessTypes.DENIED },
    { focused: true },
  ],
  ['Not here', { ...film, ...blocked }],
  [
    'Not here, but there',
    {
      ...match,
      ...blocked,
      title: longTitle,
      localBroadcasters: [
        { name: 'Corvane One', logo: pictureOf('channel/1/logo.png') },
        { name: 'Nordlys Sport' },
      ],
    },
  ],
  ['Season', { ...film, type: VOD_SEASON, title: 'Season 1', episodeCount: 8 }],
  ['Series', { ...film, type: VOD_SERIES }],
  ['Link', { ...film, type: SECTION_LINK, title: 'Documentaries' }],
  ['Without a picture', { id: 1, type: VOD, title: 'Lost Reel', duration: 61 }],
];
/**
 * The isPoster flag has two uses in Specimens: it selects the base props and reaches the card
 * itself.
 */
const posters: typeof wide = [
  ['Upcoming in 4K', { ...match, maxHeight: 2160 }, { isPoster: true }],
  ['Poster, focused', { ...film, watchProgress: 2900 }, { isPoster: true, focused: true }],
];

/**
 * The look is spread last, so that it wins over the base props. Without a look, the spread adds
 * nothing. Names serve as keys within one list only, so both lists can have an entry with the same
 * name.
 */
const Specimens = ({ of }: { of: typeof wide }) =>
  of.map(([name, item, look]) => (
    <View key={name} style={styles.specimen}>
      <VideoCard
        data={transformBucketToVideoInfo(item)}
        {...getBaseVideoCardProps(look?.isPoster)}
        {...look}
      />
      <Text style={styles.name}>{name}</Text>
    </View>
  ));

/** Examples of the card for a video. */
export const Cards = () => (
  <View style={styles.sheet}>
    <View style={styles.wide}>
      <Specimens of={wide} />
    </View>
    <View style={styles.posters}>
      <Specimens of={posters} />
    </View>
  </View>
);

/**
 * Declared before the styles because they read it as soon as the module loads. Four cards have
 * three gaps between them, so the width of the grid is four card widths plus 60.
 */
const GAP = 20;
const styles = StyleSheet.create({
  sheet: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: GAP,
    width: Styles.DEVICE_WIDTH,
    height: Styles.DEVICE_HEIGHT,
  },
  wide: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: GAP,
    width: 4 * Styles.CARD_WIDTH + 3 * GAP,
  },
  posters: { gap: GAP },
  specimen: { gap: 6 },
  name: { fontSize: Styles.FONT_SIZE_X_SMALLEST },
});
