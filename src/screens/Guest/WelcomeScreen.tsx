import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { LandingPicture } from '../../components/LandingPicture';
import { FocusKeys } from '../../focus/focusKeys';
import { ScreenContainer } from '../../focus/ScreenContainer';
import { $fade } from '../../foundation/theme/colors';
import { Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import { STACK_NAMES } from '../../navigation/routes';
import { type Glide, GlideView } from '../../platform/GlideView';
import { Gradient } from '../../platform/Gradient';
import { LoginHeader } from '../../views/LoginHeader/LoginHeader';
import { GuestUpcomingEventsContainer } from './GuestUpcomingEventsContainer';
import { INSET, SCHEDULE_WIDTH } from './layout';
import { useUpcomingEvents } from './useUpcomingEvents';
import { Welcome } from './Welcome';

/**
 * Offset in pixels that moves the welcome text from the start of the page to the middle of the screen.
 */
const CENTRE_OFFSET = (Styles.DEVICE_WIDTH - Styles.GUEST_SCHEDULE_SIDEBAR_WIDTH) / 2 - INSET;

/**
 * The first screen for guests in a realm that requires an account. It offers to sign in and lists
 * upcoming events.
 */
export function WelcomeScreen() {
  const { events, hasSchedule } = useUpcomingEvents();
  const [languageButton, setLanguageButton] = useState<View | null>(null);
  const glide = useRef<Glide>(null);
  const offset = hasSchedule ? 0 : CENTRE_OFFSET;
  // Move the welcome text aside to make space for events, or to the middle if there are none.
  useEffect(() => glide.current?.moveTo({ x: offset }), [offset]);

  const { BACKGROUND_COLOR } = getTheme();
  const overlayColor = $fade(BACKGROUND_COLOR, 0.5);
  return (
    <ScreenContainer screenName={STACK_NAMES.Guest}>
      <LandingPicture />
      <Gradient
        to="end"
        colors={
          hasSchedule
            ? [BACKGROUND_COLOR, $fade(BACKGROUND_COLOR, 0.2)]
            : [overlayColor, overlayColor]
        }
        style={StyleSheet.absoluteFill}
      />
      <View style={styles.row}>
        <GlideView glide={glide} x={offset}>
          <Welcome
            above={languageButton}
            isOnlyContent={!hasSchedule || events.contentList.length === 0}
          />
        </GlideView>
        {hasSchedule && (
          <View style={styles.schedule}>
            <GuestUpcomingEventsContainer upcomingEvents={events} />
          </View>
        )}
      </View>
      {/* Render the header last, so that the sign-in button gets the focus first. */}
      <LoginHeader
        focusKeySuffix={FocusKeys.WELCOME_SCREEN_SUFFIX}
        languageRef={setLanguageButton}
        showLogo={false}
      />
    </ScreenContainer>
  );
}

const styles = StyleSheet.create({
  row: {
    flex: 1,
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingHorizontal: INSET,
  },
  schedule: { width: SCHEDULE_WIDTH },
});
