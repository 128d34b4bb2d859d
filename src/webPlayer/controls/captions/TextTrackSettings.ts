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
  const read: unknown = stored && JSON.parse(stored);
  return isRecord(read) ? read : {};
}

/** The look that the viewer gave to captions: one for the whole page, which outlasts it. */
export const TextTrackSettings = {
  /** Takes up what was chosen before. */
  setInitialDisplaySettings(): HtmlTextTrackDisplaySettings {
    try {
      const known = Object.keys(settings).length > 0 ? settings : readStored();
      if (Object.keys(known).length > 0) TextTrackSettings.updateDisplaySettings(known);
    } catch {
      // What cannot be read is no look.
    }
    return settings;
  },

  updateDisplaySettings(part: HtmlTextTrackDisplaySettings): HtmlTextTrackDisplaySettings {
    // It is seen also where it cannot be kept.
    display.updateDisplaySettings(part);
    TextTrackSettings.saveDisplaySettings(part);
    return settings;
  },

  resetDisplaySettings(): HtmlTextTrackDisplaySettings {
    display.reset();
    TextTrackSettings.saveDisplaySettings();
    return settings;
  },

  /** Without anything to save, what was saved is forgotten. */
  saveDisplaySettings(part?: HtmlTextTrackDisplaySettings) {
    settings = part ? { ...settings, ...part } : {};
    if (!part) webStorage.remove(TEXT_TRACK_DISPLAY_SETTINGS);
    else if (!webStorage.set(TEXT_TRACK_DISPLAY_SETTINGS, JSON.stringify(settings))) {
      console.warn('The look of captions will be forgotten with this page');
    }
  },
};
