import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { HeroItem } from '../../lib/store/content/model';
import { FadeView } from '../../platform/FadeView';
import { Hero } from './Hero';
import { ThumbnailNavigationHero } from './ThumbnailNavigationHero';

interface Props {
  heroes: HeroItem[];
  /** The section that shows them. */
  section: string;
  /** Whether the dots are seen that tell the slides. */
  isSliderShown: boolean;
  onFocusChange: (hasFocus: boolean) => void;
}

/** Several heroes, one at a time. */
export function HeroSlider({ heroes, section, isSliderShown, onFocusChange }: Props) {
  const [slides] = useState(heroes);
  const [activeSlideIndex, setActiveSlideIndex] = useState(0);
  const activeHero = slides[activeSlideIndex];
  if (!activeHero) return null;
  return (
    <>
      <Hero
        heroes={slides}
        handleSelectSlide={setActiveSlideIndex}
        containerStyle={styles.hero}
        {...{ activeHero, activeSlideIndex, section, onFocusChange }}
      />
      {slides.length > 1 && (
        <View style={styles.dots}>
          <FadeView opacity={isSliderShown ? 1 : 0}>
            <ThumbnailNavigationHero heroes={slides} activeSlideIndex={activeSlideIndex} />
          </FadeView>
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  hero: { height: '100%' },
  dots: { position: 'absolute', bottom: 0, width: '100%' },
});
