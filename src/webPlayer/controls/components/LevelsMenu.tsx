import type { ReactNode } from 'react';
import type { VideoLevel } from '../../engine/core/types';
import { usePlayerContext } from '../context/PlayerContext';
import { translateText } from '../core/texts';
import { getLevelLabel, isActiveLevel } from '../helpers/tracks';
import { CogIcon } from '../icons/icons';
import { Menu } from './Menu';
import { MultiMenu } from './MultiMenu';

/** For a choice one needs two of them, and the one that leaves it to the engine. */
const LEAST = 3;

interface Props {
  levels?: VideoLevel[];
  level?: VideoLevel;
  /** The same levels may come from several places. */
  levelVariants: number;
  levelVariant: number;
  setLevel: (level: VideoLevel, variant?: number) => void;
  /** Lists the levels of each place. */
  showLevelVariants?: boolean;
  showBitrate?: boolean;
  icon?: ReactNode;
}

export function LevelsMenu({
  levels = [],
  level: current,
  levelVariants,
  levelVariant: currentVariant,
  setLevel,
  showLevelVariants,
  showBitrate,
  icon = <CogIcon />,
}: Props) {
  const bestFirst = [...levels].sort((a, b) => b.height - a.height || b.bitrate - a.bitrate);
  const itemsOf = (variant?: number) =>
    bestFirst.map((level) => ({
      label: translateText(getLevelLabel(level, showBitrate)),
      onClick: () => setLevel(level, variant),
      isActive: isActiveLevel({
        currentBitrate: current?.bitrate,
        levelBitrate: level.bitrate,
        showLevelVariants,
        currentVariant,
        levelVariant: variant ?? currentVariant,
      }),
    }));

  const label = translateText('Quality');
  if (!showLevelVariants) {
    if (levels.length < LEAST) return null;
    const className = 'tk-menu--levels tk-menu--with-check';
    return <Menu {...{ className, icon, label }} items={itemsOf()} />;
  }
  if (levels.length === 0) return null;
  return (
    <MultiMenu
      className="tk-menu--levels tk-menu--multi-levels tk-menu--with-check"
      label={label}
      icon={<CogIcon />}
      headings={['Primary', 'Backup']}
      sections={Array.from({ length: levelVariants }, (_, variant) => itemsOf(variant))}
    />
  );
}

export function ConnectedLevelsMenu(props: Partial<Props>) {
  const { controls, state } = usePlayerContext();
  const { levels, level, levelVariants, levelVariant } = state;
  return (
    <LevelsMenu
      {...{ levels, level, levelVariants, levelVariant }}
      setLevel={controls.setLevel}
      {...props}
    />
  );
}
