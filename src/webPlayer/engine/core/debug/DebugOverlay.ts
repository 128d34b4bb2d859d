import './debug.css';
import type { HandlerBase } from '../handlers/HandlerBase';
import type { Player } from '../Player';
import type { DebugInput, DebugSample } from './types';

/** Displays technical data about the playback on top of the video. */
export class DebugOverlay {
  private readonly element = document.createElement('div');
  private readonly config;
  private readonly metrics;
  private readonly timer;
  private history: DebugSample[] = [];

  constructor(private readonly player: Player) {
    this.config = player.getConfig().debug;
    const panel = document.createElement('div');
    this.element.className = 'tk-debug';
    panel.className = 'tk-debug__panel';
    this.metrics = this.config.metrics.map((create) => create(panel));
    this.element.append(panel);
    player.getRootElement().prepend(this.element);
    this.update();
    this.timer = setInterval(() => this.update(), this.config.updateInterval);
  }

  close() {
    clearInterval(this.timer);
    this.element.remove();
  }

  private update() {
    const handler = this.player.getHandler();
    const parts = this.config.inputs.map((input) => this.readInput(input, handler));
    const sample: DebugSample = Object.assign({}, ...parts);
    this.history = [...this.history, sample].slice(-this.config.bufferSize);
    for (const { component, isEnabled, resultSelector } of this.metrics) {
      component.element.hidden = !isEnabled(this.history, sample);
      if (!component.element.hidden) component.update(resultSelector(this.history, sample));
    }
  }

  private readInput(input: DebugInput, handler: HandlerBase) {
    try {
      return input(this.player, handler);
    } catch {
      // Return no values if the engine throws an error, which may happen while it is being created or
      // destroyed.
      return undefined;
    }
  }
}
