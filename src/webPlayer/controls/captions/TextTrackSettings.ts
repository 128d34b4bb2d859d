import { webStorage } from '../../engine/core/browser/webStorage';
import type { HtmlTextTrackDisplaySettings } from './displaySettings';
import { TextTrackDisplay } from './TextTrackDisplay';

const TEXT_TRACK_DISPLAY_SETTINGS = 'TAVIK_TEXT_TRACK_DISPLAY_SETTINGS';

const display = new TextTrackDisplay();
let settings: HtmlTextTrackDisplaySettings = {};

const isRecord = (value: unknown): value is object =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

function readStored(): HtmlTextTrackDisplaySettings {
  const stored = webStorage.get(TEXT_TRACK_DISPLAY_SETTINGS);
  const parsed: unknown = stored && JSON.parse(stored);
  return isRecord(parsed) ? parsed : {};
}

/**
 * The viewer's caption settings. They apply to all players on the page and are stored for the next
 * visit.
 */
export const TextTrackSettings = {
  /** Applies the caption settings that the viewer has chosen earlier. */
  setInitialDisplaySettings(): HtmlTextTrackDisplaySettings {
    try {
      const previous = Object.keys(settings).length > 0 ? settings : readStored();
      if (Object.keys(previous).length > 0) TextTrackSettings.updateDisplaySettings(previous);
    } catch {
      // Ignore stored settings that can't be read.
    }
    return settings;
  },

  updateDisplaySettings(part: HtmlTextTrackDisplaySettings): HtmlTextTrackDisplaySettings {
    display.updateDisplaySettings(part);
    TextTrackSettings.saveDisplaySettings(part);
    return settings;
  },

  resetDisplaySettings(): HtmlTextTrackDisplaySettings {
    display.reset();
    TextTrackSettings.saveDisplaySettings();
    return settings;
  },

  /** Adds caption settings to the stored ones. Without a parameter, deletes all stored settings. */
  saveDisplaySettings(part?: HtmlTextTrackDisplaySettings) {
    settings = part ? { ...settings, ...part } : {};
    if (!part) webStorage.remove(TEXT_TRACK_DISPLAY_SETTINGS);
    else if (!webStorage.set(TEXT_TRACK_DISPLAY_SETTINGS, JSON.stringify(settings))) {
      console.warn(
        'The caption settings could not be stored: they are lost when the page is closed',
      );
    }
  },
};
