/*
 * Draws a centred row with one dot per hero and colours the dot whose position equals the active
 * index. It holds no state, so the parent decides which slide is current.
 */
import { StyleSheet, View } from 'react-native';
import { Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import type { HeroItem } from '../../lib/store/content/model';

function HeroDot({ isActiveSlide }: { isActiveSlide: boolean }) {
  const { PRIMARY_COLOR, GREY_COLOR } = getTheme();
  return (
    <View style={[styles.dot, { backgroundColor: isActiveSlide ? PRIMARY_COLOR : GREY_COLOR }]} />
  );
}

interface Props {
  heroes: HeroItem[];
  /**
   * Zero-based position in `heroes`. An index outside the list leaves all dots in the grey colour.
   */
  activeSlideIndex: number;
}

/** Dots that indicate the number of slides and the current one. */
export const ThumbnailNavigationHero = ({ heroes, activeSlideIndex }: Props) => (
  <View style={styles.strip}>
    {heroes.map(({ heroId }, index) => (
      <HeroDot key={heroId} isActiveSlide={index === activeSlideIndex} />
    ))}
  </View>
);

/**
 * Width, height and radius derive from this one size: a radius of half the side makes the square a
 * circle.
 */
const { HERO_DOT_SIZE } = Styles;
const styles = StyleSheet.create({
  strip: { flexDirection: 'row', justifyContent: 'center' },
  dot: {
    width: HERO_DOT_SIZE,
    height: HERO_DOT_SIZE,
    margin: Styles.GUTTER_SMALL,
    borderRadius: HERO_DOT_SIZE / 2,
  },
});
