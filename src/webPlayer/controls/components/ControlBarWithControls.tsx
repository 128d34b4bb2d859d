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

/** The bar as most pages want it. */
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
      <ConnectedPictureInPictureButton />
      <ConnectedFullscreen />
    </ControlBarSection>
  </ConnectedControlBar>
);
