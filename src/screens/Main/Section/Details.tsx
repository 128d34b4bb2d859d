import { memo, useState } from 'react';
import { type ImageStyle, StyleSheet, View } from 'react-native';
import { generateImageUrlWithDimension } from '../../../foundation/theme/imageUrls';
import { getTheme } from '../../../foundation/theme/theme';
import type { ContentItem, ContentKey } from '../../../lib/store/content/model';
import { ContentSelectors } from '../../../lib/store/content/selectors';
import { useStore } from '../../../lib/store/useStore';
import { getLocalisedDateTime } from '../../../localisation/dates';
import { FORMAT_KEYS } from '../../../localisation/formats';
import { BUTTON_LABELS } from '../../../localisation/labelKeys';
import { translate } from '../../../localisation/service';
import { Gradient } from '../../../platform/Gradient';
import { Picture } from '../../../platform/Picture';
import { Text } from '../../../platform/Text';
import { px, SIDE } from './sizes';

const WIDTH = px(1240);
const HEIGHT = px(698);

const backgroundOf = ({ thumbnailUrl = '' }: ContentItem) =>
  generateImageUrlWithDimension(thumbnailUrl.replace(/[^/]+$/, 'background.jpg'), WIDTH, HEIGHT);

function lengthOf(seconds: number): string {
  const minutes = Math.max(Math.round(seconds / 60), 1);
  const parts = [
    [Math.floor(minutes / 60), translate('hoursH')],
    [minutes % 60, translate('minutesM')],
  ];
  return parts.flatMap(([count, unit]) => (count ? `${count}${unit}` : [])).join(' ');
}

function factsOf({ live, startDate, duration }: ContentItem): string {
  if (live) return translate(BUTTON_LABELS.LIVE_NOW);
  if (startDate) {
    const dateFormat = FORMAT_KEYS.upcomingEvent.patternLib;
    return getLocalisedDateTime(startDate, { dateFormat, hideYear: true });
  }
  return duration ? lengthOf(duration) : '';
}

/** The picture behind everything; a new one fades in over the one before. */
function Background({ source }: { source: string }) {
  const { BACKGROUND_COLOR } = getTheme();
  const [sources, setSources] = useState([source]);
  if (sources.at(-1) !== source) setSources([...sources.slice(-1), source]);
  return (
    <View style={styles.background}>
      {sources.map((one) => (
        <Picture key={one} source={one} style={styles.picture} />
      ))}
      <Gradient
        to="start"
        colors={['transparent 40%', BACKGROUND_COLOR]}
        style={StyleSheet.absoluteFill}
      />
      <Gradient
        to="bottom"
        colors={['transparent 60%', BACKGROUND_COLOR]}
        style={StyleSheet.absoluteFill}
      />
    </View>
  );
}

/** The title that has the focus, large behind and above the rows. */
export const Details = memo(function Details({ contentKey }: { contentKey: ContentKey }) {
  const title = useStore((state) => ContentSelectors.getContent(state, contentKey));
  if (!title) return null;
  return (
    <>
      <Background source={backgroundOf(title)} />
      <View style={styles.texts}>
        <Text numberOfLines={2} style={styles.title}>
          {title.title}
        </Text>
        <Text style={styles.facts}>{factsOf(title)}</Text>
        <Text numberOfLines={3} style={styles.description}>
          {title.description}
        </Text>
      </View>
    </>
  );
});

const fadeIn = {
  animationKeyframes: { from: { opacity: 0 } },
  animationDuration: '400ms',
} as ImageStyle;

const styles = StyleSheet.create({
  background: { position: 'absolute', top: 0, insetInlineEnd: 0, width: WIDTH, height: HEIGHT },
  picture: { ...fadeIn, position: 'absolute', width: WIDTH, height: HEIGHT },
  texts: { position: 'absolute', top: px(176), insetInlineStart: SIDE, width: px(820) },
  title: {
    color: '#fff',
    fontFamily: 'LibreFranklin-SemiBold',
    fontSize: px(68),
    lineHeight: px(76),
  },
  facts: {
    marginTop: px(16),
    color: '#00adef',
    fontFamily: 'Roboto-Medium',
    fontSize: px(26),
  },
  description: {
    marginTop: px(14),
    color: '#c9d2db',
    fontFamily: 'Roboto-Regular',
    fontSize: px(28),
    lineHeight: px(40),
  },
});
