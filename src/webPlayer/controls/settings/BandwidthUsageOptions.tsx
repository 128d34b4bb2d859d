import { BandwidthUsage } from '../../engine/core/constants';
import { usePlayerContext } from '../context/PlayerContext';
import { textOf } from '../core/texts';
import { SettingsChoice, SettingsHeading } from './items';

const usages = [
  ['Auto', BandwidthUsage.AUTO],
  ['Data saver', BandwidthUsage.DATA_SAVER],
  ['Higher picture quality', BandwidthUsage.HIGHER_PICTURE_QUALITY],
] as const;

/** What matters to the viewer, in place of a quality. Without a way back it is a list of its own. */
export function BandwidthUsageOptions({ goBack }: { goBack?: () => void }) {
  const { controls, state } = usePlayerContext();
  return (
    <div
      className={goBack ? undefined : 'tk-settings-menu__sub-menu'}
      role={goBack ? undefined : 'menu'}
    >
      {goBack && <SettingsHeading onClick={goBack}>Simplified Quality</SettingsHeading>}
      {usages.map(([label, usage]) => (
        <SettingsChoice
          key={usage}
          isActive={usage === state.bandwidthUsage}
          onClick={() => {
            controls.setCurrentBandwidthUsage(usage);
            goBack?.();
          }}
        >
          {textOf(label)}
        </SettingsChoice>
      ))}
    </div>
  );
}
