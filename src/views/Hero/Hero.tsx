/*
 * Lays out one hero: the background comes first and the texts and buttons are drawn over it.
 * `Hero` keeps no state. It turns the alignment and display settings of `activeHero` into styles
 * and a list of buttons, and hands these to `HeroDetails` and `HeroActions`. A change of slide
 * travels the other way, from `HeroActions` through `handleSelectSlide` to the owner of
 * `activeSlideIndex`.
 */
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { Styles } from '../../foundation/theme/metrics';
import { HeroDisplayMode } from '../../lib/store/content/vocabulary';
import { HeroActions } from './HeroActions';
import { HeroBackground, type HeroBackgroundProps } from './HeroBackground';
import { HeroDetails } from './HeroDetails';
import { getRenderedButtons, resolveHeroStyles } from './layout';

/**
 * Includes the props of the background because `Hero` passes all of its own props on to
 * `HeroBackground`.
 */
interface Props extends HeroBackgroundProps {
  activeSlideIndex?: number;
  handleSelectSlide?: (index: number) => void;
  /** Whether to add space above the text. */
  shouldAddOffset?: boolean;
  /**
   * True by default. False also leaves out the invisible button that `HeroActions` renders for a
   * hero without buttons, so nothing in the hero takes the focus.
   */
  shouldRenderHeroActions?: boolean;
  descriptionStyles?: StyleProp<TextStyle>;
  /** Styles of the view around the text and the buttons. */
  focusGuideStyles?: StyleProp<ViewStyle>;
  /**
   * Applied after the banner style, so it can replace the full height, as `HeroSlider` does with
   * `100%`.
   */
  containerStyle?: StyleProp<ViewStyle>;
  /** Called when the focus enters or leaves the buttons. */
  onFocusChange?: (hasFocus: boolean) => void;
}

/** A large teaser at the top of a page: a background image, texts and buttons. */
export function Hero(props: Props) {
  const { activeHero, heroes = [], activeSlideIndex = 0, section, shouldAddOffset } = props;
  const { shouldRenderHeroActions = true, focusGuideStyles, containerStyle } = props;
  const { background, primaryButton, secondaryButton, heroComponentsDisplay } = activeHero;
  const { alignmentHorizontal, alignmentVertical, textAlignment, title } = activeHero;
  // Only a background that lacks an image URL hides the hero. A hero with no background at all is
  // still rendered.
  if (background && !background.imageUrl) return null;

  // `showPrimaryCta` decides about both buttons: unless it is enabled, the secondary one is
  // dropped too.
  const isButtonShown = heroComponentsDisplay?.showPrimaryCta === HeroDisplayMode.ENABLED;
  const buttons = isButtonShown ? getRenderedButtons([primaryButton, secondaryButton]) : [];
  // `textAlignment` is resolved under three names: as `alignmentHorizontal` for the text block and
  // title image, as `textAlignment` for the texts, and as `buttonAlignment` for the row of
  // buttons. The hero's own `alignmentHorizontal` places the whole block instead.
  const alignment = resolveHeroStyles({ alignmentHorizontal: textAlignment });
  return (
    <View testID="Hero" style={[styles.banner, containerStyle]}>
      <HeroBackground {...props} />
      <View style={[styles.body, resolveHeroStyles({ alignmentHorizontal, alignmentVertical })]}>
        <View style={focusGuideStyles}>
          <View style={[styles.text, shouldAddOffset && styles.offset, alignment]}>
            <HeroDetails
              {...activeHero}
              heroTextAlignment={resolveHeroStyles({ textAlignment })}
              heroTitleImageAlignment={alignment}
              descriptionStyles={props.descriptionStyles}
            />
            {shouldRenderHeroActions && (
              <HeroActions
                heroLength={heroes.length}
                handleSelectSlide={props.handleSelectSlide}
                onFocusChange={props.onFocusChange}
                style={resolveHeroStyles({ buttonAlignment: textAlignment })}
                {...{ buttons, section, title, activeSlideIndex }}
              />
            )}
          </View>
        </View>
      </View>
    </View>
  );
}

/**
 * About half of the width beside the collapsed side menu. With a screen of 1920 and a menu of 120,
 * for example, it would be 0.51 * 1800 = 918.
 */
const HERO_BODY_WIDTH = 0.51 * (Styles.DEVICE_WIDTH - Styles.SIDEBAR_COLLAPSED);

const styles = StyleSheet.create({
  banner: { height: Styles.HERO_FULL_HEIGHT },
  body: {
    flex: 1,
    justifyContent: 'center',
    paddingHorizontal: Styles.GUTTER,
    paddingTop: Styles.GUTTER_LARGE,
    paddingBottom: Styles.GUTTER_BIGGER,
  },
  text: { width: HERO_BODY_WIDTH, maxWidth: '100%' },
  offset: { marginTop: Styles.GUTTER_XLARGE },
});
