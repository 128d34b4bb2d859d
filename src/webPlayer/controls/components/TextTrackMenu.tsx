/*
 * Builds the caption menu from the player's text tracks, grouped by kind. A single group becomes a
 * plain `Menu`, and several groups become a `MultiMenu` with one heading each. The connected
 * variant reads the tracks and the setter from the player context, and props passed to it override
 * those values.
 */
import type { ReactNode } from 'react';
import type { PlayerTextTrack } from '../../engine/core/types';
import { isTextTrackEqual } from '../captions/isTextTrackEqual';
import { usePlayerContext } from '../context/PlayerContext';
import { translateText } from '../core/texts';
import { getTextTrackTypes } from '../helpers/tracks';
import { TextTracksIcon } from '../icons/icons';
import { Menu } from './Menu';
import { MultiMenu } from './MultiMenu';

interface Props {
  textTracks?: PlayerTextTrack[];
  /** Undefined while captions are off. */
  currentTextTrack?: PlayerTextTrack;
  setTextTrack: (track?: PlayerTextTrack) => void;
  icon?: ReactNode;
}

export function TextTrackMenu({
  textTracks = [],
  currentTextTrack,
  setTextTrack,
  icon = <TextTracksIcon />,
}: Props) {
  const kinds = getTextTrackTypes(textTracks);
  if (kinds.length === 0) return null;
  const off = {
    label: translateText('Off'),
    // Calling the setter without a track turns captions off, because an undefined current track
    // means off.
    onClick: () => setTextTrack(),
    isActive: !currentTextTrack,
  };
  // Sections follow the order of `kinds`, so `headings[0]` belongs to the first section. Tracks
  // without a label get no entry.
  const sections = kinds.map((kind) =>
    textTracks
      .filter((track) => track.label && track.kind === kind)
      .map((track) => ({
        label: track.label,
        onClick: () => setTextTrack(track),
        isActive: isTextTrackEqual(track, currentTextTrack),
      })),
  );
  // "Off" applies to all kinds, so it is added once, as the last entry of the last section.
  sections.at(-1)?.push(off);

  const [first = [], ...others] = sections;
  const className = 'tk-menu--levels tk-menu--with-check';
  const label = translateText('Subtitles');
  const headings = kinds.map(translateText);
  return others.length === 0 ? (
    <Menu {...{ className, icon, label }} header={headings[0]} items={first} />
  ) : (
    <MultiMenu
      {...{ headings, icon, label, sections }}
      className={`${className} tk-menu--multi-levels`}
    />
  );
}

export function ConnectedTextTrackMenu(props: Partial<Props>) {
  const { controls, state } = usePlayerContext();
  return (
    <TextTrackMenu
      textTracks={state.textTracks}
      currentTextTrack={state.currentTextTrack}
      setTextTrack={controls.setTextTrack}
      {...props}
    />
  );
}
