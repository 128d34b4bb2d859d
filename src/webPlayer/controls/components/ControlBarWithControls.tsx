/*
 * Assembles a complete control bar from connected controls, which get their data from the player's
 * contexts, so nothing has to be passed in. Three sections hold the controls: playback on the
 * left, the seek bar in the middle and the rest on the right. Because they are children of the
 * connected bar, they are rendered only once the player is ready.
 */
import { memo } from 'react';
import { usePlayerTimeContext } from '../context/PlayerTimeContext';
import { Settings } from '../settings/Settings';
import { ConnectedAirPlayButton } from './AirPlayButton';
import { ConnectedChromecastButton } from './ChromecastButton';
import { ConnectedControlBar } from './ControlBar';
import { ControlBarSection, ControlBarSectionPosition } from './ControlBarSection';
import { ConnectedFullscreen } from './Fullscreen';
import { ConnectedLive } from './Live';
import { ConnectedPictureInPictureButton } from './PictureInPictureButton';
import { ConnectedPlayPause } from './PlayPause';
import { ConnectedSeekBar } from './SeekBar';
import { ConnectedTime } from './Time';
import { ConnectedVolume } from './Volume';

const { LEFT, MAIN, RIGHT } = ControlBarSectionPosition;

/**
 * Plain numbers serve as their own label, while speed 1 is displayed as "Normal".
 */
const speeds = [0.25, 0.5, { label: 'Normal', value: 1 }, 1.25, 1.5, 2];
const qualities = { showBitrate: true, showLevelVariants: true };

/**
 * Live streams get no choice of speed. The memo works because `live` is a boolean, and the options
 * are constants outside the component, so `Settings` receives the same objects on each render.
 */
const SettingsOfVideo = memo(({ live }: { live: boolean }) => (
  <Settings qualityLevelsOptions={qualities} playbackSpeeds={live ? undefined : speeds} />
));
/**
 * Reads the time context in a component of its own, so that a change of the time doesn't render
 * the settings again unless `live` changes too.
 */
const ConnectedSettings = () => <SettingsOfVideo live={usePlayerTimeContext().live} />;

/** The control bar with the controls that most pages need. */
export const ConnectedControlBarWithControls = () => (
  <ConnectedControlBar>
    <ControlBarSection position={LEFT}>
      <ConnectedPlayPause />
      <ConnectedLive />
    </ControlBarSection>
    <ControlBarSection position={MAIN}>
      <ConnectedSeekBar />
    </ControlBarSection>
    <ControlBarSection position={RIGHT}>
      <ConnectedVolume />
      <ConnectedTime />
      <ConnectedChromecastButton />
      <ConnectedAirPlayButton />
      <ConnectedSettings />
      <ConnectedPictureInPictureButton />
      <ConnectedFullscreen />
    </ControlBarSection>
  </ConnectedControlBar>
);
