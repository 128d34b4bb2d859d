import './gallery.css';
import type { ComponentType, ReactNode } from 'react';
import * as surface from '../controls/index';
import { CastStates } from '../engine/core/constants';

const isIcon = (name: string) => /Icon$|^Caret|^Chevron|^Close$/.test(name);
const icons = Object.entries(surface).filter(([name]) => isIcon(name)) as [string, ComponentType][];

const { AirPlayIcon, ChromecastIcon, VolumeIcon } = surface;
/** Beside the one that each of them shows by itself. */
const otherStates: Record<string, ReactNode> = {
  AirPlayIcon: <AirPlayIcon isAirPlaying />,
  ChromecastIcon: [CastStates.CONNECTING, CastStates.CONNECTED].map((state) => (
    <ChromecastIcon key={state} castState={state} />
  )),
  VolumeIcon: [0.5, 0.1, 0].map((volume) => <VolumeIcon key={volume} volume={volume} />),
};

const Exhibit = ({ name, children }: { name: string; children: ReactNode }) => (
  <figure>
    <div>{children}</div>
    <figcaption>{name}</figcaption>
  </figure>
);

export const Gallery = () => (
  <div className="tk-controls gallery">
    <section className="gallery__icons">
      {icons.map(([name, Icon]) => (
        <Exhibit key={name} name={name}>
          <Icon />
          {otherStates[name]}
        </Exhibit>
      ))}
    </section>
  </div>
);
