/*
 * Renders a menu in which the viewer chooses one of the audio tracks, with the current one marked.
 * The connected variant takes the tracks and the setter from the player context, unless the page
 * passes its own.
 */
import type { ReactNode } from 'react';
import type { PlayerAudioTrack } from '../../engine/core/types';
import { usePlayerContext } from '../context/PlayerContext';
import { translateText } from '../core/texts';
import { HeadphonesIcon } from '../icons/icons';
import { Menu } from './Menu';

interface Props {
  audioTracks: PlayerAudioTrack[];
  audioTrack?: PlayerAudioTrack;
  setAudioTrack: (track: PlayerAudioTrack) => void;
  icon?: ReactNode;
}

export function AudioMenu({
  audioTracks,
  audioTrack,
  setAudioTrack,
  icon = <HeadphonesIcon />,
}: Props) {
  // With a single track or none there is nothing to choose, so no menu is displayed.
  if (audioTracks.length < 2) return null;
  // Tracks are compared by `id`, so the current track is marked even if `audioTrack` is a
  // different object than the one in the list.
  const items = audioTracks.map((track) => ({
    label: track.label,
    onClick: () => setAudioTrack(track),
    isActive: track.id === audioTrack?.id,
  }));
  return (
    <Menu
      className="tk-menu--audio tk-menu--with-check"
      label={translateText('Audio')}
      icon={icon}
      items={items}
    />
  );
}

export function ConnectedAudioMenu(props: Partial<Props>) {
  const { controls, state } = usePlayerContext();
  return (
    <AudioMenu
      audioTracks={state.audioTracks}
      audioTrack={state.audioTrack}
      setAudioTrack={controls.setAudioTrack}
      {...props}
    />
  );
}
