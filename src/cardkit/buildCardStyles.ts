import type { TextStyle } from 'react-native';
import {
  BOLD,
  DefaultStyles,
  type LiveLook,
  PLACEHOLDER_COLOR,
  REGULAR,
  track,
} from './liveStyles';
import { Styles } from './metrics';

export interface CardLook extends LiveLook {
  descLabelColor?: string;
  /** Whether to display the times of the programme, and a description that the viewer can expand. */
  showDesc?: boolean;
}

export type CardStyles = ReturnType<typeof buildCardStyles>;

const { em, GUTTER_SMALL } = Styles;

/** Returns the styles of a live channel's card, with one entry for each element of the card. */
export function buildCardStyles({
  headerColor = DefaultStyles.HEADER_COLOR,
  titleColor = DefaultStyles.TITLE_COLOR,
  descLabelColor = DefaultStyles.DESC_LABEL_COLOR,
  descColor = DefaultStyles.DESC_COLOR,
  timeColor = DefaultStyles.TIME_COLOR,
  barColor,
  backgroundColor = 'transparent',
  fontSizeMultiplier = 1,
  showDesc,
  width,
}: CardLook & { width: number }) {
  const small = { ...REGULAR, fontSize: em(0.55) * fontSizeMultiplier };
  return {
    cardWrapper: { alignSelf: 'flex-start', backgroundColor },
    // Place the logo and the lock of the channel in the upper corners, on top of the image.
    withImage: {
      flexDirection: 'row-reverse',
      alignItems: 'flex-start',
      justifyContent: 'space-between',
      padding: GUTTER_SMALL,
      backgroundColor: 'rgba(0, 0, 0, 0.2)',
    },
    withoutImage: {
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: PLACEHOLDER_COLOR,
    },
    imgOverlay: {
      position: 'absolute',
      inset: 0,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: 'rgba(0, 0, 0, 0.5)',
    },
    progressBarContainer: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: GUTTER_SMALL,
      ...(showDesc && { paddingTop: GUTTER_SMALL, paddingHorizontal: GUTTER_SMALL }),
    },
    time: { ...small, color: timeColor },
    progress: { ...track, flex: 1 },
    progressBar: { backgroundColor: barColor },
    textContainer: { width, gap: em(0.2), padding: GUTTER_SMALL },
    textHeader: { ...small, ...BOLD, color: headerColor },
    textTitle: { ...REGULAR, fontSize: em(0.65) * fontSizeMultiplier, color: titleColor },
    iconArrowContainer: { flexDirection: 'row', alignItems: 'center', gap: GUTTER_SMALL },
    textDescLabel: { ...small, color: descLabelColor },
    turned: { transform: [{ rotate: '180deg' }] },
    textDesc: { ...small, color: descColor },
  } satisfies Record<string, TextStyle>;
}
