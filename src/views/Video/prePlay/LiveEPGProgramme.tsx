import { LiveEPGProgramme as ProgrammeCard } from '../../../cardkit/LiveEPGProgramme';
import { em as kitEm } from '../../../cardkit/metrics';
import { $realm } from '../../../foundation/realm/service';
import { CurrentProgrammePlaybackStatus } from '../../../foundation/realm/vocabulary';
import { $fade } from '../../../foundation/theme/colors';
import { em, Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import { useTranslate } from '../../../localisation/context';
import { dayjs } from '../../../localisation/dayjs';
import { BUTTON_LABELS } from '../../../localisation/labelKeys';
import type { getEPGProgramme } from '../liveRules';
import { TITLE_SIZE } from './PageLayout';

export interface LiveStart {
  onStartFromStart: () => void;
  onStartFromLive: () => void;
}

interface Props extends LiveStart {
  programme: NonNullable<ReturnType<typeof getEPGProgramme>>;
  /** Name of the channel. */
  name?: string;
  logoUrl?: string;
}

const { EPG_PROGRAMME_START_BEGINNING, EPG_PROGRAMME_START_LIVE, LIVE } = BUTTON_LABELS;

/** Factor that converts the font sizes of the card kit to the client's `em` unit. */
const fontScale = em(1) / kitEm(1);

/**
 * The current programme of a channel with two buttons: start live, and start from the beginning. The
 * tenant decides which button comes first.
 */
export function LiveEPGProgramme({ onStartFromStart, onStartFromLive, ...programme }: Props) {
  const { translate } = useTranslate();
  const fromStart = [translate(EPG_PROGRAMME_START_BEGINNING), onStartFromStart] as const;
  const fromLive = [translate(EPG_PROGRAMME_START_LIVE), onStartFromLive] as const;
  const isRestartFirst =
    $realm.dataRaw.currentProgramPlaybackStatus === CurrentProgrammePlaybackStatus.RESTART;
  const [primary, secondary] = isRestartFirst ? [fromStart, fromLive] : [fromLive, fromStart];
  const [primaryBtnLabel, onPrimaryBtnClick] = primary;
  const [secondaryBtnLabel, onSecondaryBtnClick] = secondary;
  const { PRIMARY_COLOR, PRIMARY_FONT, SECONDARY_FONT, TITLE_COLOR, TEXT_TRANSFORM, WHITE_COLOR } =
    getTheme();
  return (
    <ProgrammeCard
      {...programme}
      {...{ primaryBtnLabel, onPrimaryBtnClick, secondaryBtnLabel, onSecondaryBtnClick }}
      liveLabel={translate(LIVE)}
      dateFormatter={dayjs}
      dateFormat=""
      cardWidth={0.475 * Styles.DEVICE_WIDTH}
      logoWidth={Styles.LOGO_WIDTH_SMALL}
      barColor={PRIMARY_COLOR}
      timeColor={TITLE_COLOR}
      descColor={TITLE_COLOR}
      smallMode={false}
      customFontSizeMultipliers={{
        description: 1.5 * fontScale,
        live: 1.5 * fontScale,
        timeLabels: 1.75 * fontScale,
        // The card kit multiplies its own title size by this factor. Divide by that size, so that the
        // result is `TITLE_SIZE`.
        title: TITLE_SIZE / kitEm(2.5),
      }}
      // Make the programme card use the same fonts as the pages of other videos.
      customStyles={{
        textTitle: { fontFamily: PRIMARY_FONT, textTransform: TEXT_TRANSFORM },
        textDesc: { fontFamily: SECONDARY_FONT },
        // Make the bar dark enough for its white label, like the background of the buttons.
        progress: { backgroundColor: $fade(WHITE_COLOR, 0.9) },
        startTime: { fontFamily: SECONDARY_FONT },
        endTime: { fontFamily: SECONDARY_FONT },
      }}
    />
  );
}
