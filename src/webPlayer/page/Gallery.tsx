import './gallery.css';
import type { ComponentType, ReactNode } from 'react';
import { setFocusRole, takeFocus } from '../../platform/focusEngine';
import * as choosers from '../controls/icons/choosers';
import * as icons from '../controls/icons/icons';
import { type ByName, exhibits, otherStates } from './exhibits';
import { look } from './look';

const allIcons = Object.entries({ ...icons, ...choosers }) as [keyof ByName, ComponentType][];

interface Props {
  name: string;
  focusKey?: string;
  children: ReactNode;
}

const Exhibit = ({ name, focusKey, children }: Props) => (
  <figure data-focus-key={focusKey} tabIndex={-1}>
    <div>{children}</div>
    <figcaption>{name}</figcaption>
  </figure>
);

function enter(gallery: HTMLElement | null) {
  const first = gallery?.querySelector<HTMLElement>('[data-focus-key]');
  if (!gallery || !first) return;
  // A remote cannot scroll.
  setFocusRole(gallery, { onFocus: (element) => element.scrollIntoView({ block: 'center' }) });
  takeFocus(first);
}

/** Each control and icon with its name, without a player. */
export const Gallery = () => (
  <div ref={enter} className="tk-controls gallery" style={look()}>
    <section>
      {allIcons.map(([name, Icon]) => (
        // The arrows lead to all of it, since there is nothing to press in it.
        <Exhibit key={name} name={name} focusKey={name}>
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
