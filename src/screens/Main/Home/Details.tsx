/*
 * Draws the focused title of Home: a large picture at the top right, and the name, a line of facts
 * and the description at the left. Details derives the address of the picture and the facts from
 * the title. Background stays mounted when the title changes, so it can keep the previous picture
 * under the new one.
 */
import { memo, useState } from 'react';
import { type ImageStyle, StyleSheet, Text, View } from 'react-native';
import { Gradient } from '../../../platform/Gradient';
import { Picture } from '../../../platform/Picture';
import { pictureSized } from './pictures';
import type { Title } from './section';
import { px, SIDE } from './sizes';

/**
 * Both the size that is requested from the server and the size on the screen, so the two stay
 * equal.
 */
const WIDTH = px(1240);
const HEIGHT = px(698);

/**
 * Replaces the last part of the thumbnail's path with background.jpg, in the same folder, and then
 * asks for the size of the background.
 */
const backgroundOf = ({ thumbnailUrl }: Title) =>
  pictureSized(thumbnailUrl.replace(/[^/]+$/, 'background.jpg'), WIDTH, HEIGHT);

/**
 * The first fact that applies wins: live, then the start, then the length. A duration of 5400
 * gives '90 min', and a title with none of them gives an empty line.
 */
function factsOf({ live, startDate, duration }: Title): string {
  if (live) return 'Live now';
  if (startDate)
    return new Date(startDate).toLocaleString('en', {
      weekday: 'long',
      hour: 'numeric',
      minute: '2-digit',
    });
  return duration ? `${Math.round(duration / 60)} min` : '';
}

/** The picture behind everything; a new one fades in over the one before. */
function Background({ source }: { source: string }) {
  // Holds two pictures at most: after a, b and c it is [b, c]. The address is the key, so a
  // picture that stays keeps its element and doesn't fade in again.
  const [sources, setSources] = useState([source]);
  // Setting state while rendering makes React render again at once, before the children. The
  // comparison with the last source ends this after one round.
  if (sources.at(-1) !== source) setSources([...sources.slice(-1), source]);
  return (
    <View style={styles.background}>
      {sources.map((one) => (
        <Picture key={one} source={one} style={styles.picture} />
      ))}
      <Gradient to="left" colors={['transparent 40%', '#0a0d12']} style={StyleSheet.absoluteFill} />
      <Gradient
        to="bottom"
        colors={['transparent 60%', '#0a0d12']}
        style={StyleSheet.absoluteFill}
      />
    </View>
  );
}

/** The title that has the focus, large behind and above the rows. */
export const Details = memo(function Details({ title }: { title: Title }) {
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

/**
 * The keyframes have no end, so the fade stops at the picture's own opacity. React Native's
 * ImageStyle has no such properties, hence the cast.
 */
const fadeIn = {
  animationKeyframes: { from: { opacity: 0 } },
  animationDuration: '400ms',
} as ImageStyle;

const styles = StyleSheet.create({
  background: { position: 'absolute', top: 0, right: 0, width: WIDTH, height: HEIGHT },
  picture: { ...fadeIn, position: 'absolute', width: WIDTH, height: HEIGHT },
  texts: { position: 'absolute', top: px(176), left: SIDE, width: px(820) },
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
