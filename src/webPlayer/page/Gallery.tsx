import './gallery.css';
import type { ComponentType, ReactNode } from 'react';
import { setFocusRole, takeFocus } from '../../platform/focusEngine';
import * as choosers from '../controls/icons/choosers';
import * as icons from '../controls/icons/icons';
import { type ElementsByName, examples, otherStates } from './examples';
import { getTenantStyle } from './tenantStyle';

const allIcons = Object.entries({ ...icons, ...choosers }) as [
  keyof ElementsByName,
  ComponentType,
][];

interface Props {
  name: string;
  focusKey?: string;
  children: ReactNode;
}

const Example = ({ name, focusKey, children }: Props) => (
  <figure data-focus-key={focusKey} tabIndex={-1}>
    <div>{children}</div>
    <figcaption>{name}</figcaption>
  </figure>
);

function initialiseFocus(gallery: HTMLElement | null) {
  const first = gallery?.querySelector<HTMLElement>('[data-focus-key]');
  if (!gallery || !first) return;
  // Scroll to the focused element, because a remote can't scroll.
  setFocusRole(gallery, { onFocus: (element) => element.scrollIntoView({ block: 'center' }) });
  takeFocus(first);
}

/**
 * Displays all controls and icons of the web player with their names. They are rendered without a
 * video.
 */
export const Gallery = () => (
  <div ref={initialiseFocus} className="tk-controls gallery" style={getTenantStyle()}>
    <section>
      {allIcons.map(([name, Icon]) => (
        // Let icons have the focus, so that the arrow keys scroll through all of them.
        <Example key={name} name={name} focusKey={name}>
          <Icon />
          {otherStates[name]}
        </Example>
      ))}
    </section>
    <section>
      {Object.entries(examples).map(([name, example]) => (
        <Example key={name} name={name}>
          {example}
        </Example>
      ))}
    </section>
  </div>
);
