/*
 * Shows the time and place of an event together with a countdown, a text for a late start, or a
 * button to unlock it. The page first asks `useRecording` about the event as if it had ended, and
 * hands over to `TitlePage` once there is a recording. Otherwise `TimeToStart` switches by itself
 * from the countdown to the text.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { Countdown } from '../../../components/Countdown';
import { Text } from '../../../components/Text';
import { fixedColors } from '../../../foundation/theme/colors';
import { em, Styles } from '../../../foundation/theme/metrics';
import { useTranslate } from '../../../localisation/context';
import { isRestricted } from '../access';
import { useRecording } from '../useRecording';
import { FightCard } from './FightCard';
import { PageLayout } from './PageLayout';
import { TimeAndPlace } from './TimeAndPlace';
import { TitlePage } from './TitlePage';
import { UnlockButton } from './UnlockButton';
import type { PageProps } from './VideoOverlay';

/** The countdown to the start of an event, or a text if the event is late. */
function TimeToStart({ startDate }: { startDate: number }) {
  const { translate } = useTranslate();
  // Computed only on mount. Afterwards only the end of the countdown changes it, so a new start
  // date needs a new instance.
  const [isDue, setDue] = useState(() => startDate <= Date.now());
  return isDue ? (
    <Text style={styles.text}>{translate('streamNotStartedYet')}</Text>
  ) : (
    <Countdown
      startDate={startDate}
      onCountdownEnd={() => setDue(true)}
      timeBoxStyle={styles.unit}
      timeBoxMarginRight={Styles.GUTTER}
      unitTextStyle={styles.unitName}
    />
  );
}

/**
 * The page of an event that isn't on air or has no streams yet. If the event has ended early, the page
 * offers to play its recording.
 */
export function EventPage(props: PageProps) {
  const { data, loadVideo } = props;
  const startDate = data.startDate ?? 0;
  const isLocked = isRestricted(data);
  // Keeps the value from the first render, even if the countdown ends while the page is open.
  const [isPastStart] = useState(() => startDate <= Date.now());
  const endedEvent = { ...data, hasEnded: true };
  const { hasRecording } = useRecording(endedEvent, isPastStart);
  // Return only after the hooks above, because their number must be the same in each render.
  if (hasRecording) return <TitlePage {...props} data={endedEvent} />;
  // Until `hasRecording` is known, show neither countdown nor text, so that the text about a late
  // start doesn't appear just before the recording's page. A missing start date becomes 0 and so
  // counts as past.
  const isUndetermined = isPastStart && !isLocked && !data.live && hasRecording === undefined;
  // The key remounts `TimeToStart` when the start date changes, so a postponed event gets a
  // countdown again. The fight card doesn't take the focus while the unlock button is shown.
  return (
    <PageLayout
      data={data}
      aside={<FightCard subEvents={data.subEvents} shouldStealFocus={!isLocked} />}
    >
      <TimeAndPlace {...data} />
      {!isUndetermined && <TimeToStart key={startDate} startDate={startDate} />}
      {isLocked && <UnlockButton onPress={loadVideo} />}
    </PageLayout>
  );
}

const styles = StyleSheet.create({
  text: { color: fixedColors.WHITE_COLOR },
  unit: { minWidth: em(5) },
  unitName: { textAlign: 'auto', color: fixedColors.TITLE_COLOR },
});
