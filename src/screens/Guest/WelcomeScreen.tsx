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

/** From where the page begins to the middle of the screen. */
const TO_MIDDLE = (Styles.DEVICE_WIDTH - Styles.GUEST_SCHEDULE_SIDEBAR_WIDTH) / 2 - INSET;

/** What a guest sees of a realm that is closed to guests: the way in, and what is coming up. */
export function WelcomeScreen() {
  const { events, hasSchedule } = useUpcomingEvents();
  const [languageButton, setLanguageButton] = useState<View | null>(null);
  const glide = useRef<Glide>(null);
  const place = hasSchedule ? 0 : TO_MIDDLE;
  // A schedule that comes late is given room.
  useEffect(() => glide.current?.moveTo({ x: place }), [place]);

  const { BACKGROUND_COLOR } = getTheme();
  const veil = $fade(BACKGROUND_COLOR, 0.5);
  return (
    <ScreenContainer screenName={STACK_NAMES.Guest}>
      <LandingPicture />
      <Gradient
        to="end"
        colors={hasSchedule ? [BACKGROUND_COLOR, $fade(BACKGROUND_COLOR, 0.2)] : [veil, veil]}
        style={StyleSheet.absoluteFill}
      />
      <View style={styles.row}>
        <GlideView glide={glide} x={place}>
          <Welcome
            above={languageButton}
            isAlone={!hasSchedule || events.contentList.length === 0}
          />
        </GlideView>
        {hasSchedule && (
          <View style={styles.schedule}>
            <GuestUpcomingEventsContainer upcomingEvents={events} />
          </View>
        )}
      </View>
      {/* Last, so that the focus begins with the way in. */}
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
