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

/** The service's text has a 5 in the place of the seconds. */
const getDefaultPattern = () =>
  translateText('Skip in 5s').replace('5', BreakStatusVariables.REMAINING);

/** Whether the viewer has chosen no control. */
function isNowhere() {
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
  // The vendor's script has a button of its own.
  const hasOther = player?.findPlugin(isGoogleImaClientSidePlugin)?.getIsPlayingLinearBreak();
  const seconds = hasOther ? undefined : breakStatus?.whenSkippable;
  const isShown = seconds !== undefined && (seconds > 0 || isBreakSkippable);

  const button = useRef<HTMLButtonElement>(null);
  const canSkip = isShown && isBreakSkippable;
  // When the others hide, the seek bar takes the focus, but this one is still seen.
  // biome-ignore lint/correctness/useExhaustiveDependencies: they hide while it stays
  useEffect(() => {
    if (canSkip && button.current && isNowhere()) takeFocus(button.current);
  }, [canSkip, isOverlayActive]);

  if (!isShown) return null;
  const countdown = () =>
    labelPattern.replace(BreakStatusVariables.REMAINING, `${Math.ceil(seconds)}`);
  return (
    <Pressable
      // The focus must not stay on one that does nothing any more.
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
