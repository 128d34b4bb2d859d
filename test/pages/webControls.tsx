import '../../src/webPlayer/controls/styles/controls.css';
import type { ComponentType } from 'react';
import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { connectRemote } from '../../src/platform/remote';
import { applyTextDirection } from '../../src/platform/textDirection';
import { PlayerContextProvider } from '../../src/webPlayer/controls/context/PlayerContextProvider';
import { ControlsLayer } from '../../src/webPlayer/controls/core/ControlsLayer';
import type { Player } from '../../src/webPlayer/engine/core/Player';

/** A control: its file among those of the controls, its name there, and what it is given. */
export type Part = [file: string, name: string, props?: object];

let isConnected = false;

/** Draws controls over a player, in place of those before. */
export async function draw(player: Player, parts: Part[]) {
  applyTextDirection();
  if (!isConnected) connectRemote();
  isConnected = true;
  const components = parts.map(async ([file, name, props]) => {
    const module = await import(/* @vite-ignore */ `/src/webPlayer/controls/${file}.tsx`);
    return { name, Component: module[name] as ComponentType, props };
  });
  const drawn = await Promise.all(components);
  const root = createRoot(document.body.appendChild(document.createElement('div')));
  flushSync(() =>
    root.render(
      <PlayerContextProvider player={player}>
        <ControlsLayer>
          {drawn.map(({ name, Component, props }) => (
            <Component key={name} {...props} />
          ))}
        </ControlsLayer>
      </PlayerContextProvider>,
    ),
  );
  return root;
}
