/*
 * Turns the English texts written in the controls into the viewer's language. The English text
 * itself serves as the lookup key: the table leads from it to a label key, and the localisation
 * service leads from there to the translation. Changing a text in a component therefore also means
 * changing its entry here, or it silently stays English.
 */
import {
  BUTTON_LABELS,
  TRANSLATION_LABELS,
  TTS_LABELS,
  VIDEO_PLAYER_LABELS,
} from '../../../localisation/labelKeys';
import { $translation, isLabelKey, translate } from '../../../localisation/service';

/** Maps the English texts of the controls to label keys of the service. */
const labels: Record<string, string> = {
  Live: BUTTON_LABELS.LIVE,
  Play: BUTTON_LABELS.PLAY,
  Pause: BUTTON_LABELS.PAUSE,
  Rewind: BUTTON_LABELS.REWIND,
  'Fast forward': BUTTON_LABELS.FAST_FORWARD,
  Mute: 'muteIcon',
  Unmute: 'unMuteIcon',
  Close: TRANSLATION_LABELS.CLOSE,
  close: TRANSLATION_LABELS.CLOSE,
  Off: TRANSLATION_LABELS.OFF,
  Audio: TTS_LABELS.AUDIO,
  'Audio Selection:': TRANSLATION_LABELS.CHOOSE_AUDIO_LANGUAGE,
  Subtitles: TTS_LABELS.SUBTITLES,
  subtitles: TTS_LABELS.SUBTITLES,
  'Subtitles/CC': TTS_LABELS.SUBTITLES,
  Reset: VIDEO_PLAYER_LABELS.RESET,
  'Skip Ad': TRANSLATION_LABELS.SKIP_AD,
  'Skip in 5s': TRANSLATION_LABELS.SKIP_AD_IN,
  'Learn More': 'adsLearnMore',
  Ad: TRANSLATION_LABELS.ADS_COUNTDOWN_AD,
  of: TRANSLATION_LABELS.ADS_COUNTDOWN_OF,
  Replay: 'replayIcon',
  'REPLAY COUNTDOWN': 'replayPluginTitle',
  'Playback speed': 'playbackRate',
  Quality: 'playbackQuality',
  Auto: 'qualityAuto',
  Copy: 'copy',
  Days: 'days',
  Hours: 'hours',
  Mins: 'minutes',
  Secs: 'seconds',
  Settings: 'settings',
  Unknown: 'unknown',

  Options: BUTTON_LABELS.CLOSED_CAPTION_CUSTOMISATION,
  'Font family': TTS_LABELS.FONT_TYPE,
  'Font color': TTS_LABELS.FONT_COLOR,
  'Font colour': TTS_LABELS.FONT_COLOR,
  'Font size': TTS_LABELS.FONT_SIZE,
  'Font opacity': TTS_LABELS.FONT_OPACITY,
  'Background color': TTS_LABELS.BACKGROUND_COLOR,
  'Background opacity': TTS_LABELS.BACKGROUND_OPACITY,
  'Window color': TTS_LABELS.WINDOW_COLOR,
  'Window colour': TTS_LABELS.WINDOW_COLOR,
  'Window opacity': TTS_LABELS.WINDOW_OPACITY,
  'Character edge style': TTS_LABELS.CHARACTER_EDGE_STYLE,
  'Character Edge Style': TTS_LABELS.CHARACTER_EDGE_STYLE,
  WHITE: 'closedCaptionColourWhite',
  YELLOW: 'closedCaptionColourYellow',
  GREEN: 'closedCaptionColourGreen',
  CYAN: 'closedCaptionColourCyan',
  BLUE: 'closedCaptionColourBlue',
  MAGENTA: 'closedCaptionColourMagenta',
  RED: 'closedCaptionColourRed',
  BLACK: 'closedCaptionColourBlack',
  None: 'closedCaptionNone',
  'Drop Shadow': 'closedCaptionEdgeDropShadow',
  Raised: 'closedCaptionEdgeRaised',
  Depressed: 'closedCaptionEdgeDepressed',
  Outline: 'closedCaptionEdgeUniform',
};

/**
 * Translates an English text of the controls into the viewer's language. Texts for which the service
 * has no label stay English.
 */
export function translateText(text: string): string {
  // The match is exact, including case, which is why 'Close' and 'close' have an entry each. A
  // text without an entry gives undefined, despite the declared type.
  const key = labels[text];
  // A missing locale counts as English, and so does a regional one such as 'en-GB'. The locale is
  // read at each call, so a change applies from the next call on.
  const isEnglish = !$translation.selectedLocale || $translation.selectedLocale.startsWith('en');
  // With the locale 'fr', 'Mute' leads to 'muteIcon' and is translated if the service knows that
  // key; otherwise 'Mute' is returned unchanged.
  return key && !isEnglish && isLabelKey(key) ? translate(key) : text;
}
