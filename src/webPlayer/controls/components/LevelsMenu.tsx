import type { ReactNode } from 'react';
import type { VideoLevel } from '../../engine/core/types';
import { usePlayerContext } from '../context/PlayerContext';
import { translateText } from '../core/texts';
import { getLevelLabel, isActiveLevel } from '../helpers/tracks';
import { CogIcon } from '../icons/icons';
import { Menu } from './Menu';
import { MultiMenu } from './MultiMenu';

/**
 * Minimum number of levels for which the menu is displayed: two qualities to choose from, and the
 * automatic one.
 */
const MIN_LEVELS = 3;

interface Props {
  levels?: VideoLevel[];
  level?: VideoLevel;
  /**
   * Number of variants of the stream, such as primary and backup. All variants have the same levels.
   */
  levelVariants: number;
  levelVariant: number;
  setLevel: (level: VideoLevel, variant?: number) => void;
  /**
   * Whether the qualities are listed once for each variant of the stream, such as primary and backup.
   */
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
  const createItems = (variant?: number) =>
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
    if (levels.length < MIN_LEVELS) return null;
    const className = 'tk-menu--levels tk-menu--with-check';
    return <Menu {...{ className, icon, label }} items={createItems()} />;
  }
  if (levels.length === 0) return null;
  return (
    <MultiMenu
      className="tk-menu--levels tk-menu--multi-levels tk-menu--with-check"
      label={label}
      icon={<CogIcon />}
      headings={['Primary', 'Backup']}
      sections={Array.from({ length: levelVariants }, (_, variant) => createItems(variant))}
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
