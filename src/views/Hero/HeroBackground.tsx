import { StyleSheet, View } from 'react-native';
import { Styles } from '../../foundation/theme/metrics';
import type { HeroItem } from '../../lib/store/content/model';
import { FadeInView } from '../../platform/FadeInView';
import { Picture } from '../../platform/Picture';
import { HeroGradient } from './HeroGradient';
import { getHeroImageUrl } from './heroImages';
import { endSide, startSide } from './layout';
import { useHeroPictures } from './useHeroPictures';
import { useVisibleContainerWidth } from './useVisibleContainerWidth';

export interface HeroBackgroundProps {
  activeHero: HeroItem;
  /** All heroes of the slider. The images of the previous and the next hero are loaded in advance. */
  heroes?: HeroItem[];
  /** Name of the section that displays the hero. Undefined on pages that aren't sections. */
  section?: string;
  overlay?: boolean;
  hasDeepGradient?: boolean;
  /** Whether the gradients over the image are omitted. Despite the name, the image stays visible. */
  hideImage?: boolean;
  /** Called after each attempt to load the image, even if the attempt has failed. */
  onHeroImageLoadEnd?: () => void;
}

const textSides = { LEFT: startSide, CENTER: undefined, RIGHT: endSide };

/**
 * Returns the height of a hero's image in pixels. Images that aren't 16:9 are as high as the screen.
 */
const getHeight = (width: number, ratio: number) =>
  ratio > 1.7 && ratio < 1.8 ? Math.ceil(width / ratio + 1) : Styles.DEVICE_HEIGHT;

/** The background image of a hero. It fades into the background colour on the side of the text. */
export function HeroBackground(props: HeroBackgroundProps) {
  const { activeHero, heroes = [], section, overlay, hasDeepGradient, hideImage } = props;
  const { visibleWidth: width } = useVisibleContainerWidth();
  const getUrl = (hero?: HeroItem) => getHeroImageUrl(hero, width, section);
  const position = heroes.indexOf(activeHero);
  const neighbourUrls = [heroes[position + 1], heroes[position - 1]].map(getUrl).filter(Boolean);
  const pictures = useHeroPictures(getUrl(activeHero), neighbourUrls, props.onHeroImageLoadEnd);

  const ratio = pictures.at(-1)?.ratio;
  const height = section === undefined ? Styles.DEVICE_HEIGHT : ratio && getHeight(width, ratio);
  if (!height) return null;
  const { gradientTop, gradientBottom, gradientLeft, gradientRight } = activeHero.background ?? {};
  const { alignmentHorizontal = 'CENTER' } = activeHero;
  return (
    <View style={[styles.behind, { width, height }]}>
      {pictures.map(({ id, source }) => (
        <FadeInView key={id} style={StyleSheet.absoluteFill}>
          <Picture source={source} style={{ width, height }} />
        </FadeInView>
      ))}
      {!hideImage && (
        <HeroGradient
          top={gradientTop}
          bottom={gradientBottom}
          left={gradientLeft || alignmentHorizontal === 'LEFT'}
          right={gradientRight || alignmentHorizontal === 'RIGHT'}
          textSide={textSides[alignmentHorizontal]}
          {...{ overlay, hasDeepGradient }}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ behind: { position: 'absolute', top: 0 } });
