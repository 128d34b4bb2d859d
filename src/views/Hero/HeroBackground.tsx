import { StyleSheet, View } from 'react-native';
import { Styles } from '../../foundation/theme/metrics';
import type { HeroItem } from '../../lib/store/content/model';
import { FadeInView } from '../../platform/FadeInView';
import { Picture } from '../../platform/Picture';
import { HeroGradient } from './HeroGradient';
import { heroSource } from './heroSource';
import { far, near } from './layout';
import { useHeroPictures } from './useHeroPictures';
import { useVisibleContainerWidth } from './useVisibleContainerWidth';

export interface HeroBackgroundProps {
  activeHero: HeroItem;
  /** The list that it belongs to. */
  heroes?: HeroItem[];
  /** The section that shows it. */
  section?: string;
  overlay?: boolean;
  hasDeepGradient?: boolean;
  /** Without gradients over the picture. */
  hideImage?: boolean;
  /** Told when the picture can be seen, or cannot be had. */
  onHeroImageLoadEnd?: () => void;
}

const textSides = { LEFT: near, CENTER: undefined, RIGHT: far };

/** As high as a wide picture is by itself; others fill the screen. */
const heightOf = (width: number, ratio: number) =>
  ratio > 1.7 && ratio < 1.8 ? Math.ceil(width / ratio + 1) : Styles.DEVICE_HEIGHT;

/** The picture behind a hero, which passes into the background where the text stands. */
export function HeroBackground(props: HeroBackgroundProps) {
  const { activeHero, heroes = [], section, overlay, hasDeepGradient, hideImage } = props;
  const { visibleWidth: width } = useVisibleContainerWidth();
  const sourceOf = (hero?: HeroItem) => heroSource(hero, width, section);
  const place = heroes.indexOf(activeHero);
  const beside = [heroes[place + 1], heroes[place - 1]].map(sourceOf).filter(Boolean);
  const pictures = useHeroPictures(sourceOf(activeHero), beside, props.onHeroImageLoadEnd);

  const ratio = pictures.at(-1)?.ratio;
  const height = section === undefined ? Styles.DEVICE_HEIGHT : ratio && heightOf(width, ratio);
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
