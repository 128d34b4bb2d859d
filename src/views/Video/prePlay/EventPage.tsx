import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Countdown } from '../../../components/Countdown';
import { Icon } from '../../../components/icons/Icon';
import { IconName } from '../../../components/icons/iconNames';
import { Text } from '../../../components/Text';
import { fixedColors } from '../../../foundation/theme/colors';
import { em, Styles } from '../../../foundation/theme/metrics';
import { useTranslate } from '../../../localisation/context';
import { getLocalisedDateTime } from '../../../localisation/dates';
import { FORMAT_KEYS } from '../../../localisation/formats';
import { isBarred } from '../access';
import { PageLayout } from './PageLayout';
import { UnlockButton } from './UnlockButton';
import type { PageProps } from './VideoOverlay';

const dateFormat = FORMAT_KEYS.upcomingEvent.patternLib;

/** How long it is until an event begins. One that is late has a text, and not a row of noughts. */
function TimeToStart({ startDate }: { startDate: number }) {
  const { translate } = useTranslate();
  const [isDue, setDue] = useState(() => startDate <= Date.now());
  return isDue ? (
    <Text style={styles.text}>{translate('streamNotStartedYet')}</Text>
  ) : (
    <Countdown
      startDate={startDate}
      onCountdownEnd={() => setDue(true)}
      timeBoxStyle={styles.unit}
      unitTextStyle={styles.unitName}
    />
  );
}

/** An event that is still to come, or late. */
export function EventPage({ data, loadVideo }: PageProps) {
  const { location } = data;
  const startDate = data.startDate ?? 0;
  return (
    <PageLayout data={data}>
      {startDate > 0 && (
        <Text style={styles.text}>
          {getLocalisedDateTime(startDate, { dateFormat, hideYear: true })}
        </Text>
      )}
      {location && (
        <View style={styles.location}>
          <Icon
            name={IconName.LOCATION}
            width={Styles.ICON_SIZE}
            height={Styles.ICON_SIZE}
            fill={fixedColors.WHITE_COLOR}
          />
          <Text style={styles.text}>{location}</Text>
        </View>
      )}
      <View style={styles.countdown}>
        <TimeToStart key={startDate} startDate={startDate} />
      </View>
      {isBarred(data) && <UnlockButton onPress={loadVideo} />}
    </PageLayout>
  );
}

const styles = StyleSheet.create({
  unit: { minWidth: em(5) },
  unitName: { textAlign: 'auto' },
  text: { color: fixedColors.WHITE_COLOR },
  location: { flexDirection: 'row', alignItems: 'center', gap: Styles.GUTTER_SMALL },
  countdown: { marginVertical: Styles.GUTTER },
});
