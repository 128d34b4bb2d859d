import '../../src/webPlayer/controls/styles/controls.css';
import { type ComponentType, createElement, type ReactNode } from 'react';
import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { connectRemote } from '../../src/platform/remote';
import { applyTextDirection } from '../../src/platform/textDirection';
import { PlayerContextProvider } from '../../src/webPlayer/controls/context/PlayerContextProvider';
import { ControlsLayer } from '../../src/webPlayer/controls/core/ControlsLayer';
import type { Player } from '../../src/webPlayer/engine/core/Player';

type Control = [file: string, name: string, props?: object];

/** A control and its children. The file is relative to `src/webPlayer/controls/`. */
export type Part = [...control: Control, children?: Control[]];

async function createControl([file, name, props, parts = []]: Part): Promise<ReactNode> {
  const module = await import(/* @vite-ignore */ `/src/webPlayer/controls/${file}.tsx`);
  const children = await Promise.all(parts.map(createControl));
  return createElement(module[name] as ComponentType, { key: name, ...props }, ...children);
}

let isConnected = false;

/** Renders controls over a player, in addition to earlier ones. Returns their React root. */
export async function render(player: Player, parts: Part[]) {
  applyTextDirection();
  if (!isConnected) connectRemote();
  isConnected = true;
  const controls = await Promise.all(parts.map(createControl));
  const root = createRoot(document.body.appendChild(document.createElement('div')));
  flushSync(() =>
    root.render(
      <PlayerContextProvider player={player}>
        <ControlsLayer>{controls}</ControlsLayer>
      </PlayerContextProvider>,
    ),
  );
  return root;
}
