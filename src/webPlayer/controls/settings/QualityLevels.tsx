import { useState } from 'react';
import { usePlayerContext } from '../context/PlayerContext';
import { translateText } from '../core/texts';
import { getLevelLabel, isActiveLevel } from '../helpers/tracks';
import { BandwidthUsageOptions } from './BandwidthUsageOptions';
import { SettingsChoice, SettingsList, SettingsPageButton, SettingsSubHeading } from './items';

const SIMPLIFIED_LIST = 'SIMPLIFIED';

interface LevelsProps {
  goBack: () => void;
  showBitrate: boolean;
  showLevelVariants: boolean;
}

function LevelRows({
  goBack,
  showBitrate,
  showLevelVariants,
  variant,
}: LevelsProps & { variant: number }) {
  const { controls, state } = usePlayerContext();
  return state.levels.map((level) => (
    <SettingsChoice
      key={level.id}
      isActive={isActiveLevel({
        currentBitrate: state.level?.bitrate,
        levelBitrate: level.bitrate,
        currentVariant: state.levelVariant,
        levelVariant: variant,
        showLevelVariants,
      })}
      onClick={() => {
        controls.setLevel(level, variant);
        goBack();
      }}
    >
      {translateText(getLevelLabel(level, showBitrate))}
    </SettingsChoice>
  ));
}

/**
 * Lists the qualities of a video. With `showLevelVariants`, lists them once for each variant of the
 * stream, such as primary and backup.
 */
function Levels(props: LevelsProps) {
  const { levelVariants } = usePlayerContext().state;
  if (!props.showLevelVariants || levelVariants < 2) return <LevelRows variant={0} {...props} />;
  return (
    <div className="tk-settings-menu__multi">
      {Array.from({ length: levelVariants }, (_, variant) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a variant has no other identity than its index
        <section key={variant}>
          <SettingsSubHeading>{variant === 0 ? 'Primary' : 'Backup'}</SettingsSubHeading>
          <LevelRows variant={variant} {...props} />
        </section>
      ))}
    </div>
  );
}

interface Props extends LevelsProps {
  showBandwidthUsageOptions: boolean;
  /**
   * Called when this setting displays another of its lists. Receives the id of that list, or undefined
   * for the first one.
   */
  selectSubMenuItem: (item?: string) => void;
}

export function QualityLevels({ showBandwidthUsageOptions, selectSubMenuItem, ...levels }: Props) {
  const [isSimplified, setIsSimplified] = useState(false);
  const showSimplified = (isSimplified: boolean) => {
    selectSubMenuItem(isSimplified ? SIMPLIFIED_LIST : undefined);
    setIsSimplified(isSimplified);
  };
  if (isSimplified) return <BandwidthUsageOptions goBack={() => showSimplified(false)} />;
  return (
    <SettingsList
      title="Quality"
      goBack={levels.goBack}
      page={
        showBandwidthUsageOptions && (
          <SettingsPageButton listId={SIMPLIFIED_LIST} onClick={() => showSimplified(true)}>
            Simplified
          </SettingsPageButton>
        )
      }
    >
      <Levels {...levels} />
    </SettingsList>
  );
}
