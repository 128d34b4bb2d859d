/*
 * Shows the choices of a single caption setting, found by its id in `captionStyles`. That entry
 * computes both the choices and the selected name from the current display settings, and each
 * choice carries the part of the settings that it changes. A click passes this part to the player,
 * and the new state moves the mark.
 */
import type { TextTrackOption } from '../captions/options';
import { usePlayerContext } from '../context/PlayerContext';
import { translateText } from '../core/texts';
import { captionStyles } from './captionStyles';
import { SettingsChoice, SettingsList } from './items';

interface Props {
  option: TextTrackOption;
  goBack: () => void;
}

/**
 * The choices for one caption setting. The list stays open, so that the viewer can try several of them.
 */
export function CaptionStyle({ option, goBack }: Props) {
  const { controls, state } = usePlayerContext();
  const settings = state.htmlTextTrackDisplaySettings;
  const style = captionStyles.find((style) => style.option === option);
  if (!style) return null;
  // Names are compared before translation, so the mark doesn't depend on the language.
  const selected = style.getSelected(settings);
  return (
    <SettingsList title={style.heading ?? style.name} goBack={goBack}>
      {style.getChoices(settings).map(({ name, part, color }) => (
        <SettingsChoice
          key={name}
          isActive={name === selected}
          onClick={() => controls.updateHtmlTextTrackDisplaySettings(part)}
        >
          {color && <i className="tk-settings-menu__swatch" style={{ background: color }} />}
          {translateText(name)}
        </SettingsChoice>
      ))}
    </SettingsList>
  );
}
