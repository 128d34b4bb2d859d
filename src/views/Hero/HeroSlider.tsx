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
  const [{ shown, activeSlideIndex }, show] = useState({ shown: heroes, activeSlideIndex: 0 });
  if (shown !== heroes) {
    // The viewer stays with his hero wherever it stands now, or has the next one in its place.
    const place = heroes.findIndex(({ heroId }) => heroId === shown[activeSlideIndex]?.heroId);
    const last = heroes.length - 1;
    show({ shown: heroes, activeSlideIndex: place < 0 ? Math.min(activeSlideIndex, last) : place });
  }
  const activeHero = heroes[activeSlideIndex];
  if (!activeHero) return null;
  return (
    <>
      <Hero
        handleSelectSlide={(index) => show({ shown: heroes, activeSlideIndex: index })}
        containerStyle={styles.hero}
        {...{ heroes, activeHero, activeSlideIndex, section, onFocusChange }}
      />
      {heroes.length > 1 && (
        <View style={styles.dots}>
          <FadeView opacity={isSliderShown ? 1 : 0}>
            <ThumbnailNavigationHero heroes={heroes} activeSlideIndex={activeSlideIndex} />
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
