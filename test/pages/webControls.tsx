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

/** A control: its file among those of the controls, its name there, what it is given, and what it holds. */
export type Part = [...control: Control, parts?: Control[]];

async function build([file, name, props, parts = []]: Part): Promise<ReactNode> {
  const module = await import(/* @vite-ignore */ `/src/webPlayer/controls/${file}.tsx`);
  const children = await Promise.all(parts.map(build));
  return createElement(module[name] as ComponentType, { key: name, ...props }, ...children);
}

let isConnected = false;

/** Draws controls over a player, beside those before. */
export async function draw(player: Player, parts: Part[]) {
  applyTextDirection();
  if (!isConnected) connectRemote();
  isConnected = true;
  const controls = await Promise.all(parts.map(build));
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
