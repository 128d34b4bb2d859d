import { useState } from 'react';
import { usePlayerContext } from '../context/PlayerContext';
import { translateText } from '../core/texts';
import { getLevelLabel, isActiveLevel } from '../helpers/tracks';
import { BandwidthUsageOptions } from './BandwidthUsageOptions';
import { SettingsChoice, SettingsList, SettingsPageButton, SettingsSubHeading } from './items';

const SIMPLIFIED = 'SIMPLIFIED';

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

/** The same qualities may come from more than one place. */
function Levels(props: LevelsProps) {
  const { levelVariants } = usePlayerContext().state;
  if (!props.showLevelVariants || levelVariants < 2) return <LevelRows variant={0} {...props} />;
  return (
    <div className="tk-settings-menu__multi">
      {Array.from({ length: levelVariants }, (_, variant) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: their number is all that is known of them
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
  /** Told where in the list the viewer is. */
  selectSubMenuItem: (item?: string) => void;
}

export function QualityLevels({ showBandwidthUsageOptions, selectSubMenuItem, ...levels }: Props) {
  const [isSimplified, setIsSimplified] = useState(false);
  const simplify = (isSimplified: boolean) => {
    selectSubMenuItem(isSimplified ? SIMPLIFIED : undefined);
    setIsSimplified(isSimplified);
  };
  if (isSimplified) return <BandwidthUsageOptions goBack={() => simplify(false)} />;
  return (
    <SettingsList
      title="Quality"
      goBack={levels.goBack}
      page={
        showBandwidthUsageOptions && (
          <SettingsPageButton place={SIMPLIFIED} onClick={() => simplify(true)}>
            Simplified
          </SettingsPageButton>
        )
      }
    >
      <Levels {...levels} />
    </SettingsList>
  );
}
