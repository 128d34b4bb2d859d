/*
 * Reads the loaded fighter profiles from the store, picks the two that belong to the bout and
 * hands them to the heading, the last fight and the figures. It requests nothing itself:
 * useOpenEvent dispatches the fetch when a bout opens. Until profiles match, the headings show the
 * participants' names and the rest shows "-", so the layout is already in place when the
 * statistics arrive.
 */
import { StyleSheet, View } from 'react-native';
import { isLowPoweredDevice } from '../../../foundation/identity';
import { $fade } from '../../../foundation/theme/colors';
import { Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import type { SubEvent } from '../../../lib/store/content/model';
import { FighterProfileSelectors } from '../../../lib/store/fighterProfile/selectors';
import { useStore } from '../../../lib/store/useStore';
import { FadeInView } from '../../../platform/FadeInView';
import { Gradient } from '../../../platform/Gradient';
import { PulseView } from '../../../platform/PulseView';
import { getFighterByCorner, getFighterIds, participantOf } from './bouts';
import { FighterFigures } from './FighterFigures';
import { FighterHeading } from './FighterHeading';
import { LastFight } from './LastFight';

/** The statistics of both fighters of a bout, side by side: the "tale of the tape". */
export function FighterStats({ subEvent }: { subEvent: SubEvent }) {
  const { data, isFetching } = useStore(FighterProfileSelectors.getData);
  // Profiles are matched by id and not by position, so data left over from another bout yields
  // undefined here instead of the wrong fighter.
  const red = getFighterByCorner(data ?? [], subEvent, 'red');
  const blue = getFighterByCorner(data ?? [], subEvent, 'blue');
  // One matching profile is enough to leave the dim state, and the other side then shows "-".
  const hasNoStats = !red && !blue;
  // Without both ids no request is made for this bout, so a fetch in progress must concern other
  // fighters and the tape must not pulse for it.
  const isLoading = hasNoStats && isFetching && getFighterIds(subEvent) !== undefined;
  // The gradient is positioned absolutely and comes first, so that the headings and the tape are
  // drawn over it.
  return (
    <FadeInView style={styles.table}>
      <Gradient to="end" colors={cornerColors} style={styles.colors} />
      <View style={styles.headings}>
        <FighterHeading corner="red" fighter={red} name={participantOf(subEvent, 'red')?.name} />
        <FighterHeading corner="blue" fighter={blue} name={participantOf(subEvent, 'blue')?.name} />
      </View>
      <PulseView
        startsDim={hasNoStats}
        isStill={!isLoading || isLowPoweredDevice}
        style={styles.tape}
      >
        <LastFight red={red} blue={blue} />
        <FighterFigures red={red} blue={blue} />
      </PulseView>
    </FadeInView>
  );
}

const { RED_CORNER_COLOR, BLUE_CORNER_COLOR } = getTheme();

/**
 * The order matches the headings, with red at the start. The two transparent entries keep a clear
 * stretch between the colours.
 */
const cornerColors = [
  $fade(RED_CORNER_COLOR, 0.6),
  'transparent',
  'transparent',
  $fade(BLUE_CORNER_COLOR, 0.6),
];

const styles = StyleSheet.create({
  table: { paddingBottom: Styles.GUTTER_SMALL },
  colors: { position: 'absolute', inset: 0 },
  headings: { flexDirection: 'row', gap: Styles.GUTTER },
  tape: { gap: Styles.GUTTER_SMALL, paddingHorizontal: Styles.GUTTER_SMALLER },
});
