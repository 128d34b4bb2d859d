import './gallery.css';
import type { ComponentType, ElementType, ReactNode } from 'react';
import { noop } from '../../foundation/values';
import * as controls from '../controls/index';
import {
  AirPlayButton,
  AirPlayIcon,
  ChromecastButton,
  ChromecastIcon,
  ChromecastModal,
  ControlBar,
  ControlBarSection,
  ControlBarSectionPosition,
  Forward,
  Fullscreen,
  Live,
  Modal,
  Nudge,
  PictureInPictureButton,
  PictureInPictureModal,
  PlayPause,
  Rewind,
  SeekBar,
  Slider,
  TextTrack,
  Time,
  VolumeIcon,
} from '../controls/index';
import { CastStates } from '../engine/core/constants';
import { look } from './look';

type Names = keyof typeof controls;
type Components = {
  [Name in Names]: (typeof controls)[Name] extends ElementType ? Name : never;
}[Names];
type Icons = `${string}Icon` | 'CaretDown' | 'ChevronLeft' | 'ChevronRight' | 'Close';

const isIcon = (name: string) => /Icon$|^Caret|^Chevron|^Close$/.test(name);

const icons = Object.entries(controls).filter(([name]) => isIcon(name)) as [
  string,
  ComponentType,
][];

/** What some icons can show beside what they show by themselves. */
const otherStates: { [Name in Names]?: ReactNode } = {
  AirPlayIcon: <AirPlayIcon isAirPlaying />,
  ChromecastIcon: [CastStates.CONNECTING, CastStates.CONNECTED].map((state) => (
    <ChromecastIcon key={state} castState={state} />
  )),
  VolumeIcon: [0.5, 0.1, 0].map((volume) => <VolumeIcon key={volume} volume={volume} />),
};

const { LEFT, MAIN, RIGHT } = ControlBarSectionPosition;
const time = <Time currentTime={2400} duration={6720} />;
const seekBar = (
  <SeekBar
    currentTime={2400}
    seekable={{ start: 0, end: 6720 }}
    breaks={[
      { startTime: 1200, duration: 60, isWatched: true },
      { startTime: 4800, duration: 90, isWatched: false },
    ]}
  />
);

/** For what has its place on the picture. */
const Screen = ({ children }: { children: ReactNode }) => (
  <div className="gallery__screen">{children}</div>
);

/** All that needs no player to be looked at. */
const exhibits: Record<Exclude<Components, Icons | `Connected${string}`>, ReactNode> = {
  PlayPause: (
    <>
      <PlayPause />
      <PlayPause paused />
      <PlayPause paused hasEnded showRestartIconOnEnded />
    </>
  ),
  Rewind: <Rewind />,
  Forward: <Forward />,
  Nudge: (
    <>
      <Nudge time={-30} />
      <Nudge time={30} />
    </>
  ),
  Live: (
    <>
      <Live live />
      <Live live isBehind />
      <Live live showLiveDot disableSeek />
    </>
  ),
  Time: time,
  Fullscreen: (
    <>
      <Fullscreen />
      <Fullscreen isFullscreen />
    </>
  ),
  PictureInPictureButton: <PictureInPictureButton isPipSupported />,
  ChromecastButton: (
    <>
      <ChromecastButton show />
      <ChromecastButton show castState={CastStates.CONNECTED} />
    </>
  ),
  AirPlayButton: (
    <>
      <AirPlayButton show showAirPlayTargetPicker={noop} />
      <AirPlayButton show showAirPlayTargetPicker={noop} isAirPlaying />
    </>
  ),
  Slider: <Slider value={0.4} />,
  SeekBar: seekBar,
  ControlBar: (
    <Screen>
      <ControlBar ready>
        <ControlBarSection position={LEFT}>
          <PlayPause />
        </ControlBarSection>
        <ControlBarSection position={MAIN}>{seekBar}</ControlBarSection>
        <ControlBarSection position={RIGHT}>{time}</ControlBarSection>
      </ControlBar>
    </Screen>
  ),
  ControlBarSection: (
    <ControlBarSection>
      <PlayPause />
      <Live live />
    </ControlBarSection>
  ),
  Modal: (
    <Screen>
      <Modal
        title="A title"
        description="And what there is to say about it."
        button={{ title: 'A way on', onClick: noop }}
      />
    </Screen>
  ),
  ChromecastModal: (
    <Screen>
      <ChromecastModal title="Casting on Living Room" />
    </Screen>
  ),
  PictureInPictureModal: (
    <Screen>
      <PictureInPictureModal title="Picture-in-Picture" />
    </Screen>
  ),
  TextTrack: (
    <Screen>
      <TextTrack />
    </Screen>
  ),
};

const Exhibit = ({ name, children }: { name: string; children: ReactNode }) => (
  <figure>
    <div>{children}</div>
    <figcaption>{name}</figcaption>
  </figure>
);

/** Each control and icon with its name, without a player. */
export const Gallery = () => (
  <div className="tk-controls gallery" style={look}>
    <section>
      {icons.map(([name, Icon]) => (
        <Exhibit key={name} name={name}>
          <Icon />
          {otherStates[name as Names]}
        </Exhibit>
      ))}
    </section>
    <section>
      {Object.entries(exhibits).map(([name, exhibit]) => (
        <Exhibit key={name} name={name}>
          {exhibit}
        </Exhibit>
      ))}
    </section>
  </div>
);
