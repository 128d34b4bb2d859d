import type { TextTrackOption } from '../captions/options';
import { usePlayerContext } from '../context/PlayerContext';
import { translateText } from '../core/texts';
import { captionStyles } from './captionStyles';
import { SettingsChoice, SettingsList } from './items';

interface Props {
  option: TextTrackOption;
  goBack: () => void;
}

/** The choices for one part of the look of captions. The viewer can try one after another. */
export function CaptionStyle({ option, goBack }: Props) {
  const { controls, state } = usePlayerContext();
  const settings = state.htmlTextTrackDisplaySettings;
  const style = captionStyles.find((style) => style.option === option);
  if (!style) return null;
  const chosen = style.chosenIn(settings);
  return (
    <SettingsList title={style.heading ?? style.name} goBack={goBack}>
      {style.choicesIn(settings).map(({ name, part, color }) => (
        <SettingsChoice
          key={name}
          isActive={name === chosen}
          onClick={() => controls.updateHtmlTextTrackDisplaySettings(part)}
        >
          {color && <i className="tk-settings-menu__swatch" style={{ background: color }} />}
          {translateText(name)}
        </SettingsChoice>
      ))}
    </SettingsList>
  );
}
