/*
 * Renders a button that opens the picker for AirPlay targets. The connected variant reads
 * visibility, state and picker function from the player context; props given by the page are
 * spread last and replace those values.
 */
import type { ReactNode } from 'react';
import { usePlayerContext } from '../context/PlayerContext';
import { css } from '../helpers/css';
import { AirPlayIcon } from '../icons/choosers';
import { Pressable } from './Pressable';

interface Props {
  show?: boolean;
  isAirPlaying?: boolean;
  icon?: ReactNode;
  classes?: string;
  showAirPlayTargetPicker?: () => void;
}

export function AirPlayButton({
  show,
  isAirPlaying,
  icon = <AirPlayIcon isAirPlaying={isAirPlaying} />,
  classes,
  showAirPlayTargetPicker,
}: Props) {
  // Both conditions are needed: without a picker function a press could do nothing, so even `show`
  // set to true displays no button.
  if (!show || !showAirPlayTargetPicker) return null;
  return (
    <Pressable
      className={css('tk-menu', classes)}
      label="AirPlay"
      onClick={() => showAirPlayTargetPicker()}
    >
      <span className="tk-menu__icon">{icon}</span>
    </Pressable>
  );
}

export function ConnectedAirPlayButton(props: Props) {
  const { controls, state } = usePlayerContext();
  return (
    <AirPlayButton
      show={state.showAirPlay}
      isAirPlaying={state.isAirPlaying}
      showAirPlayTargetPicker={controls.showAirPlayTargetPicker}
      {...props}
    />
  );
}
