import { type ReactNode, useEffect, useRef } from 'react';
import { focusedElement, takeFocus } from '../../../platform/focusEngine';
import type { Player } from '../../engine/core/Player';
import type { BreakStatus } from '../../engine/core/plugins/advertising/breaks';
import { isGoogleImaClientSidePlugin } from '../../engine/core/plugins/advertising/GoogleImaClientSidePlugin';
import { usePlayerContext } from '../context/PlayerContext';
import { usePlayerTimeContext } from '../context/PlayerTimeContext';
import { translateText } from '../core/texts';
import { TIMELINE } from '../core/useRemote';
import { css } from '../helpers/css';
import { AdsSkipAdIcon } from '../icons/icons';
import { BreakStatusVariables } from './BreakStatus';
import { Pressable } from './Pressable';

interface Props {
  isOverlayActive?: boolean;
  onClick?: () => void;
  player?: Player;
  icon?: ReactNode;
  label?: string;
  labelPattern?: string;
  breakStatus?: Pick<BreakStatus, 'whenSkippable'>;
  isBreakSkippable?: boolean;
}

/**
 * Returns the default text of the countdown. Replaces the 5 in the label "Skip in 5s" with a
 * placeholder for the seconds.
 */
const getDefaultPattern = () =>
  translateText('Skip in 5s').replace('5', BreakStatusVariables.REMAINING);

/**
 * Whether the seek bar or no control has the focus. In both cases, the skip button may take the focus.
 */
function isFocusOnTimeline() {
  const focused = focusedElement();
  return !focused || focused.dataset.focusKey === TIMELINE;
}

export function AdsSkipAd({
  isOverlayActive,
  onClick,
  player,
  icon = <AdsSkipAdIcon />,
  label = translateText('Skip Ad'),
  labelPattern = getDefaultPattern(),
  breakStatus,
  isBreakSkippable = false,
}: Props) {
  // Don't render this button while Google's advertising SDK displays its own.
  const hasSdkButton = player?.findPlugin(isGoogleImaClientSidePlugin)?.getIsPlayingLinearBreak();
  const seconds = hasSdkButton ? undefined : breakStatus?.whenSkippable;
  const isShown = seconds !== undefined && (seconds > 0 || isBreakSkippable);

  const button = useRef<HTMLButtonElement>(null);
  const canSkip = isShown && isBreakSkippable;
  // Focus the skip button as soon as it can be pressed. Do this again when the other controls are
  // hidden, because the seek bar gets the focus then.
  // biome-ignore lint/correctness/useExhaustiveDependencies: the seek bar gets the focus when `isOverlayActive` changes
  useEffect(() => {
    if (canSkip && button.current && isFocusOnTimeline()) takeFocus(button.current);
  }, [canSkip, isOverlayActive]);

  if (!isShown) return null;
  const countdown = () =>
    labelPattern.replace(BreakStatusVariables.REMAINING, `${Math.ceil(seconds)}`);
  return (
    <Pressable
      // Create a new button when skipping becomes possible or impossible, so that a disabled button
      // doesn't keep the focus.
      key={`${canSkip}`}
      ref={button}
      focusKey="PLAYER_SKIP_AD"
      className={css('tk-skip-ad-container', {
        'tk-skip-ad-container__overlay-active': isOverlayActive,
        'tk-skip-ad-container__skippable': canSkip,
      })}
      isDisabled={!canSkip}
      onClick={onClick}
    >
      {canSkip ? label : countdown()}
      {canSkip && icon}
    </Pressable>
  );
}

export function ConnectedAdsSkipAd(props: Props) {
  const { controls, player, state } = usePlayerContext();
  const { breakStatus } = usePlayerTimeContext();
  return (
    <AdsSkipAd
      isOverlayActive={state.isOverlayActive}
      onClick={controls.skipCurrentAd}
      player={player}
      breakStatus={breakStatus}
      isBreakSkippable={state.isBreakSkippable}
      {...props}
    />
  );
}
