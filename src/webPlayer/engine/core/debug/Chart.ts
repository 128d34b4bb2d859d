import { KeyValue } from './KeyValue';
import type { MetricResult, WidgetOptions } from './types';

const colours = { good: '#6fcf97', poor: '#f2a154', limit: 'rgba(255, 255, 255, 0.16)' };

/**
 * Width and height of the chart, in CSS pixels. The canvas has twice as many pixels in each direction,
 * for screens with a high resolution.
 */
const WIDTH = 240;
const HEIGHT = 28;
const BAR = 2;

/**
 * A chart of the recent values of a metric, with the newest on the right. Values between `windowBottom`
 * and `windowTop` are coloured as poor.
 */
export class Chart extends KeyValue {
  private readonly canvas = document.createElement('canvas');

  constructor(options: WidgetOptions) {
    super(options);
    this.canvas.className = 'tk-debug__chart';
    this.canvas.width = 2 * WIDTH;
    this.canvas.height = 2 * HEIGHT;
    this.value.before(this.canvas);
  }

  override update(result: MetricResult) {
    super.update(result);
    const context = this.canvas.getContext('2d');
    if (!context) return;
    const { values = [], limits = [], maxValue = 0, windowBottom = 0, windowTop = 0 } = result;
    // Scale the chart to the next limit above the highest value, so that the scale doesn't change with
    // each value.
    const top = limits.find((limit) => limit >= maxValue && limit > 0) ?? (maxValue || 1);
    const heightOf = (value: number) => (value / top) * (HEIGHT - 1);

    context.setTransform(2, 0, 0, 2, 0, 0);
    context.clearRect(0, 0, WIDTH, HEIGHT);
    context.fillStyle = colours.limit;
    for (const limit of limits) context.fillRect(0, HEIGHT - 1 - heightOf(limit), WIDTH, 1);
    for (const [age, value] of [...values].reverse().entries()) {
      const isPoor = value >= windowBottom && value <= windowTop;
      context.fillStyle = isPoor ? colours.poor : colours.good;
      const height = heightOf(value);
      context.fillRect(WIDTH - (age + 1) * BAR, HEIGHT - 1 - height, BAR, height + 1);
    }
  }
}
