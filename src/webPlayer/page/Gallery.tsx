import './gallery.css';
import type { ComponentType, ReactNode } from 'react';
import * as choosers from '../controls/icons/choosers';
import * as icons from '../controls/icons/icons';
import { type ByName, exhibits, otherStates } from './exhibits';
import { look } from './look';

const allIcons = Object.entries({ ...icons, ...choosers }) as [keyof ByName, ComponentType][];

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
      {allIcons.map(([name, Icon]) => (
        <Exhibit key={name} name={name}>
          <Icon />
          {otherStates[name]}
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
