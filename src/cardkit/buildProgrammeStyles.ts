/*
 * Turns the look of a programme's card into a table of style objects, one per element.
 * `createStyles` fills in the defaults and derives sizes and alignment. `buildProgrammeStyles`
 * then lays the caller's `customStyles` over the result, so these win over colours and sizes
 * computed from the other options. The table is built anew on each call, which is why its entries
 * can be replaced before it is returned.
 */
import type { TextStyle } from 'react-native';
import {
  BOLD,
  DefaultStyles,
  getLegibleColor,
  type LiveLook,
  PLACEHOLDER_COLOR,
  REGULAR,
  track,
} from './liveStyles';
import { getImageDimensions, Styles } from './metrics';

type Text = 'description' | 'header' | 'live' | 'timeLabels' | 'title';

interface Look extends LiveLook {
  cardWidth?: number;
  /** Alignment of the texts. In right-to-left languages, "left" aligns them on the right. */
  textAlign?: 'left' | 'center';
  textTransform?: TextStyle['textTransform'];
  customFontSizeMultipliers?: Partial<Record<Text, number>>;
  /**
   * Whether the texts and buttons are smaller than usual. True by default, except in a television's
   * browser.
   */
  smallMode?: boolean;
}

const { em } = Styles;

function createStyles({
  cardWidth,
  textAlign = 'left',
  textTransform,
  customFontSizeMultipliers = {},
  smallMode,
  headerColor = DefaultStyles.HEADER_COLOR,
  titleColor = DefaultStyles.TITLE_COLOR,
  descColor = DefaultStyles.DESC_COLOR,
  timeColor = DefaultStyles.TIME_COLOR,
  barColor,
  backgroundColor = 'transparent',
  fontSizeMultiplier = 1,
}: Look) {
  const isCentred = textAlign === 'center';
  // Wrappers are positioned with flex alignment, since `textAlign` only moves lines within a
  // text's own box.
  const place = isCentred ? 'center' : 'flex-start';
  const { imageWidth, imageHeight } = getImageDimensions(cardWidth);
  // With a size of 10, a `fontSizeMultiplier` of 1.5 and a custom factor of 2 for `name`, the font
  // size is 30. A name without a custom factor counts as 1. `textAlign` is set here only for
  // centred texts.
  const text = (name: Text, size: number): TextStyle => ({
    ...REGULAR,
    fontSize: size * fontSizeMultiplier * (customFontSizeMultipliers[name] ?? 1),
    textTransform,
    ...(isCentred && { textAlign }),
  });
  const live = {
    ...text('live', em(smallMode ? 0.45 : 0.55)),
    ...BOLD,
    paddingHorizontal: em(0.5),
  };
  // Both time labels share this object. Merging custom styles replaces an entry instead of
  // changing it, so a custom `startTime` leaves `endTime` as it is.
  const time = { ...text('timeLabels', em(smallMode ? 0.45 : 0.55)), color: timeColor };
  return {
    programmeWrapper: { width: cardWidth, gap: em(1), backgroundColor },
    imageWrapper: {
      justifyContent: 'space-between',
      width: imageWidth,
      height: imageHeight,
      padding: em(1),
    },
    imgOverlayWithoutThumbnail: {
      position: 'absolute',
      inset: 0,
      backgroundColor: PLACEHOLDER_COLOR,
    },
    details: { gap: em(1) },
    detailsBelowImage: { paddingHorizontal: em(1) },
    iconWrapperView: { alignItems: place },
    textHeader: { ...text('header', em(smallMode ? 1.2 : 1.5)), ...BOLD, color: headerColor },
    textTitleView: { alignItems: place },
    textTitle: { ...text('title', em(smallMode ? 1.75 : 2.5)), ...BOLD, color: titleColor },
    progressBarWrapper: { gap: em(0.25) },
    times: { flexDirection: 'row', justifyContent: 'space-between' },
    startTime: time,
    endTime: time,
    progress: track,
    progressBar: { alignItems: 'flex-end', backgroundColor: barColor },
    progressLive: { ...live, color: getLegibleColor(barColor) },
    progressLiveLeft: { color: '#FFFFFF' },
    textDescView: { alignItems: place },
    textDesc: { ...text('description', em(smallMode ? 0.55 : 0.7)), color: descColor },
    buttonsWrapper: {
      marginTop: em(0.5),
      flexDirection: 'row',
      flexWrap: 'wrap',
      justifyContent: place,
      gap: em(1),
    },
    // Don't add a gap between the buttons: they have margins of their own.
    buttonsWrapperColumn: { flexDirection: 'column', alignItems: place, gap: 0 },
  } satisfies Record<string, TextStyle>;
}

/**
 * Widened to `TextStyle`, so that a custom style may set properties that the default entry lacks.
 */
export type ProgrammeStyles = Record<keyof ReturnType<typeof createStyles>, TextStyle>;

export interface ProgrammeLook extends Look {
  /** Styles that are merged into the default styles of the same names. */
  customStyles?: Partial<ProgrammeStyles>;
}

/** Returns the styles of a programme's card, with one entry for each element of the card. */
export function buildProgrammeStyles({ customStyles = {}, ...look }: ProgrammeLook) {
  const styles: ProgrammeStyles = createStyles(look);
  const names = Object.keys(customStyles) as (keyof ProgrammeStyles)[];
  // The merge is shallow: a custom array or nested object replaces the default one as a whole. It
  // creates a new object, so the imported `track` behind `progress` stays unchanged for other
  // cards.
  for (const name of names) styles[name] = { ...styles[name], ...customStyles[name] };
  return styles;
}
