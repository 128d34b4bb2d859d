import { lazy, Suspense } from 'react';
import { StyleSheet, View } from 'react-native';
import { Loader } from '../../components/Loader';
import { Logo, useLogoWidth } from '../../components/Logo';
import { CrashBoundary } from '../../focus/CrashBoundary';
import { SPLASH_ANIMATION_DURATION } from '../../foundation/identity';
import { Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import { usePreloadedHeroImage } from '../../views/Hero/usePreloadedHeroImage';
import { notifySplashAnimationEnd } from './splashAnimation';

const AnimatedSplash = lazy(async () => {
  const { AnimatedSplash } = await import('./AnimatedSplash');
  return { default: AnimatedSplash };
});

function StillSplash() {
  const size = useLogoWidth(Styles.LOGO_WIDTH_LARGE) || Styles.LOGO_WIDTH_LARGE;
  return (
    <>
      <Logo width={size} height={size} style={{ width: size, height: size }} />
      <Loader containerStyle={styles.loader} />
    </>
  );
}

/** The splash screen. It is displayed until the first screen opens. */
export function Splash() {
  usePreloadedHeroImage();
  const backgroundColor = getTheme().SPLASH_BACKGROUND_COLOR;
  return (
    <View testID="Splash" style={[styles.screen, { backgroundColor }]}>
      {SPLASH_ANIMATION_DURATION ? (
        // If the animation can't be loaded or played, report its end, because start-up waits for it.
        <CrashBoundary fallback={() => <StillSplash />} onError={notifySplashAnimationEnd}>
          <Suspense>
            <AnimatedSplash duration={SPLASH_ANIMATION_DURATION} />
          </Suspense>
        </CrashBoundary>
      ) : (
        <StillSplash />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: {
    width: '100%',
    height: Styles.DEVICE_HEIGHT,
    alignItems: 'center',
    justifyContent: 'center',
  },
  loader: { top: '75%' },
});
