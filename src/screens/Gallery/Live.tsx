/*
 * Displays samples of live programmes, channel cards, countdowns and broadcaster lists on two
 * sheets. The times are offsets from the moment when the module loads, so a sample shows the same
 * situation whenever the page is opened afresh. For the programmes and channels, the props are
 * merged from three objects, from the general to the particular: common, then the defaults of the
 * group, then the sample itself. The small samples are finished elements that only need a name
 * below them.
 */
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { LiveEPGCard } from '../../cardkit/LiveEPGCard';
import { LiveEPGProgramme } from '../../cardkit/LiveEPGProgramme';
import { em as kitEm } from '../../cardkit/metrics';
import { Countdown } from '../../components/Countdown';
import { BroadcasterPosition, WhereToWatch } from '../../components/cards/WhereToWatch';
import { Icon } from '../../components/icons/Icon';
import { IconName } from '../../components/icons/iconNames';
import { Text } from '../../components/Text';
import { em, Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import { dayjs } from '../../localisation/dayjs';

const pictureOf = (path: string) => `/images/prod/original/ktx.corvane/${path}`;
const logoUrl = pictureOf('channel/1/logo.png');
/**
 * In milliseconds, like the timestamps that it is added to.
 */
const HOUR = 3_600_000;
/**
 * Read once, not on each render. The samples therefore age while the page stays open: a programme
 * moves on and a countdown runs down.
 */
const now = Date.now();

/**
 * Began an hour ago and ends in half an hour, so two thirds of its 1.5 hours are over. The
 * duration must equal the difference between the two dates.
 */
const programme = {
  startDate: now - HOUR,
  endDate: now + HOUR / 2,
  duration: 1.5 * HOUR,
  programme: 'Hallam Rovers v Port Erin',
  description: 'The last match before the winter break, from a ground that has not lost since May.',
  thumbnailUrl: pictureOf('video/1207/wide.jpg'),
};
const plain = { ...programme, thumbnailUrl: undefined };
/**
 * Six minutes have passed and 84 remain. Together they are again 1.5 hours, so the duration taken
 * over from programme still fits.
 */
const justBegun = { ...programme, startDate: now - HOUR / 10, endDate: now + 1.4 * HOUR };
/**
 * Ended 1.5 hours ago, after running for 1.5 hours, so the duration still fits here too.
 */
const over = { ...programme, startDate: now - 3 * HOUR, endDate: now - 1.5 * HOUR };
/**
 * Lacks only the duration; both dates are still there.
 */
const endless = { ...programme, duration: undefined };
/**
 * The space at the end of the template separates the six copies of the description.
 */
const long = {
  ...programme,
  episode: 'Ilva Moreau: One Night at the Foundry, and All the Mornings That Came After It',
  description: `${programme.description} `.repeat(6),
};

/** Factor by which the client's `em` is larger than the `em` of the card kit. */
const scale = em(1) / kitEm(1);
/**
 * Goes to the programmes and to the channel cards alike. The card kit receives the date library as
 * a prop.
 */
const common = { dateFormatter: dayjs, name: 'Corvane One', barColor: getTheme().PRIMARY_COLOR };

/**
 * Partial, because a sample names only what differs; the rest comes from common and prompt.
 */
type Programme = Partial<ComponentProps<typeof LiveEPGProgramme>>;
/**
 * Defaults for the programme samples. The factor scale makes up for the smaller em of the card
 * kit: if the client's em were 24 and that of the kit 16, scale would be 1.5, and 1.5 * scale of
 * the kit's em would be 36, the same as 1.5 of the client's.
 */
const prompt: Programme = {
  cardWidth: em(33),
  logoUrl,
  logoWidth: Styles.LOGO_WIDTH_SMALL,
  liveLabel: 'Live',
  dateFormat: '',
  primaryBtnLabel: 'Watch live',
  secondaryBtnLabel: 'From the beginning',
  customFontSizeMultipliers: {
    description: 1.5 * scale,
    live: 1.5 * scale,
    timeLabels: 1.75 * scale,
  },
  smallMode: false,
};
/**
 * A sample is spread after prompt, so an explicit undefined, as for logoUrl, removes the default
 * instead of leaving it in place.
 */
const programmes: [string, Programme][] = [
  ['Programme', { programme }],
  ['Centred, just begun', { programme: justBegun, textAlign: 'center' }],
  ['Without a logo, long texts', { programme: long, logoUrl: undefined }],
  ['Without a picture, over', { programme: { ...over, thumbnailUrl: undefined } }],
  ['Without a length, one button', { programme: endless, secondaryBtnLabel: '' }],
  ['Compact', { programme, smallMode: true }],
  [
    'With its picture, focused',
    { programme, showImage: true, enableAnimations: true, isFocused: true, cardAnimationScale: 1 },
  ],
  ['Place of a picture', { programme: plain, showImage: true }],
];

type Card = Partial<ComponentProps<typeof LiveEPGCard>>;
/**
 * Defaults for the channel cards, overridden by a sample in the same way as prompt.
 */
const channel: Card = {
  logoUrl,
  logoWidth: Styles.HERO_THUMBNAIL_WIDTH,
  thumbnailWidth: Styles.CARD_WIDTH,
  fontSizeMultiplier: 1.5 * scale,
};
/**
 * A function and not an element, because getCardLock takes a callback. Only the locked sample
 * passes it.
 */
const lock = () => <Icon name={IconName.LOCK} width={Styles.ICON_SIZE} height={Styles.ICON_SIZE} />;
const channels: [string, Card][] = [
  ['Channel', { programme }],
  ['Focused', { programme, isFocused: true }],
  ['Locked, long title', { programme: long, accessLevel: 'DENIED', getCardLock: lock }],
  ['Without a picture, over', { programme: { ...over, thumbnailUrl: undefined } }],
  ['Detailed', { programme, showDesc: true }],
  [
    'Detailed, without a picture or a length',
    { programme: { ...endless, thumbnailUrl: undefined }, showDesc: true },
  ],
  ['Without a logo', { programme: plain, logoUrl: undefined }],
];

const localBroadcasters = [
  { name: 'Corvane One', logo: logoUrl },
  { name: 'Nordlys Sport', logo: pictureOf('channel/2/logo.png') },
];
/**
 * The third broadcaster has no logo, so the rows built from this list mix entries with and without
 * one.
 */
const names = [...localBroadcasters, { name: 'Radio Hallam' }];
/**
 * Spread into one countdown only, so that it can be compared with the first one, which has the
 * same start.
 */
const short = {
  customLabels: { days: 'd', hours: 'h', minutes: 'm', seconds: 's' },
  shouldExcludeSuffix: true,
  showHeading: false,
};

/**
 * The elements are created once, with the start times fixed by now. 50.5 hours are 2 days, 2 hours
 * and 30 minutes. 61,000 milliseconds are just over a minute, so that countdown soon drops below
 * one minute. The last sample adds a logo whose path is meant to lead nowhere.
 */
const small = [
  ['Countdown', <Countdown key="far" startDate={now + 50.5 * HOUR} />],
  ['Countdown of a minute', <Countdown key="near" startDate={now + 61_000} />],
  ['Countdown, short', <Countdown key="short" startDate={now + 50.5 * HOUR} {...short} />],
  ['Where to watch', <WhereToWatch key="below" localBroadcasters={localBroadcasters} />],
  [
    'Where to watch, in a row',
    <WhereToWatch key="row" position={BroadcasterPosition.HORIZONTAL} localBroadcasters={names} />,
  ],
  [
    'A logo is missing',
    <WhereToWatch
      key="names"
      position={BroadcasterPosition.HORIZONTAL}
      localBroadcasters={[...names, { name: 'Port Erin TV', logo: '/missing.png' }]}
    />,
  ],
] as const;

/**
 * Examples of live channels and their programmes, of countdowns, and of lists of an event's
 * broadcasters.
 */
export const Live = () => (
  <>
    <View style={styles.sheet}>
      {programmes.map(([name, look]) => (
        <View key={name} style={styles.specimen}>
          <LiveEPGProgramme {...common} {...prompt} {...look} />
          <Text style={styles.name}>{name}</Text>
        </View>
      ))}
    </View>
    <View style={styles.sheet}>
      {channels.map(([name, look]) => (
        <View key={name} style={styles.specimen}>
          <LiveEPGCard {...common} {...channel} {...look} />
          <Text style={styles.name}>{name}</Text>
        </View>
      ))}
      {small.map(([name, specimen]) => (
        <View key={name} style={styles.specimen}>
          {specimen}
          <Text style={styles.name}>{name}</Text>
        </View>
      ))}
    </View>
  </>
);

/**
 * The sheet has no height, unlike the screen-sized sheets of the other samples, so it grows with
 * its content. The flex-start alignment keeps cards of different heights level at the top.
 */
const styles = StyleSheet.create({
  sheet: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'flex-start',
    justifyContent: 'center',
    gap: Styles.GUTTER_LARGE,
    width: Styles.DEVICE_WIDTH,
    paddingVertical: Styles.GUTTER_LARGE,
  },
  specimen: { gap: 6 },
  name: { fontSize: Styles.FONT_SIZE_X_SMALLEST },
});
