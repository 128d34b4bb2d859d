import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { HeroItem } from '../../lib/store/content/model';
import { FadeView } from '../../platform/FadeView';
import { Hero } from './Hero';
import { ThumbnailNavigationHero } from './ThumbnailNavigationHero';

interface Props {
  heroes: HeroItem[];
  /** Name of the section that displays the heroes. */
  section: string;
  /** Whether the dots below the hero are visible. */
  isSliderShown: boolean;
  onFocusChange: (hasFocus: boolean) => void;
}

/** The heroes of a section as slides, one at a time. */
export function HeroSlider({ heroes, section, isSliderShown, onFocusChange }: Props) {
  const [{ displayedHeroes, activeSlideIndex }, setSlide] = useState({
    displayedHeroes: heroes,
    activeSlideIndex: 0,
  });
  if (displayedHeroes !== heroes) {
    // Keep displaying the same hero when the list changes. If the hero was removed, display the one
    // that has its position now.
    const position = heroes.findIndex(
      ({ heroId }) => heroId === displayedHeroes[activeSlideIndex]?.heroId,
    );
    const lastIndex = heroes.length - 1;
    setSlide({
      displayedHeroes: heroes,
      activeSlideIndex: position < 0 ? Math.min(activeSlideIndex, lastIndex) : position,
    });
  }
  const activeHero = heroes[activeSlideIndex];
  if (!activeHero) return null;
  return (
    <>
      <Hero
        handleSelectSlide={(index) =>
          setSlide({ displayedHeroes: heroes, activeSlideIndex: index })
        }
        containerStyle={styles.hero}
        {...{ heroes, activeHero, activeSlideIndex, section, onFocusChange }}
      />
      {heroes.length > 1 && (
        <View style={styles.dotRow}>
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
  dotRow: { position: 'absolute', bottom: 0, width: '100%' },
});
