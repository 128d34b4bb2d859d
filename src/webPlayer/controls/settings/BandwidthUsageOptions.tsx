import { BandwidthUsage } from '../../engine/core/constants';
import { usePlayerContext } from '../context/PlayerContext';
import { translateText } from '../core/texts';
import { SettingsChoice, SettingsList } from './items';

const usages = [
  ['Auto', BandwidthUsage.AUTO],
  ['Data saver', BandwidthUsage.DATA_SAVER],
  ['Higher picture quality', BandwidthUsage.HIGHER_PICTURE_QUALITY],
] as const;

/**
 * A list in which the viewer chooses between saving data and a better picture. The list has a heading
 * with a back button only if `goBack` is passed.
 */
export function BandwidthUsageOptions({ goBack }: { goBack?: () => void }) {
  const { controls, state } = usePlayerContext();
  const choices = usages.map(([label, usage]) => (
    <SettingsChoice
      key={usage}
      isActive={usage === state.bandwidthUsage}
      onClick={() => {
        controls.setCurrentBandwidthUsage(usage);
        goBack?.();
      }}
    >
      {translateText(label)}
    </SettingsChoice>
  ));
  return goBack ? (
    <SettingsList title="Simplified Quality" goBack={goBack}>
      {choices}
    </SettingsList>
  ) : (
    <div className="tk-settings-menu__sub-menu" role="menu">
      {choices}
    </div>
  );
}
