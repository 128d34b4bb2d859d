import type { MetricResult, Widget, WidgetOptions } from './types';

/** A row of the debug overlay: the label of a metric and its value. */
export class KeyValue implements Widget {
  readonly element = document.createElement('div');
  protected readonly value = document.createElement('span');

  constructor({ label, parentNode }: WidgetOptions) {
    const name = document.createElement('span');
    this.element.className = 'tk-debug__row';
    name.className = 'tk-debug__label';
    name.textContent = label;
    this.value.className = 'tk-debug__value';
    this.element.append(name, this.value);
    parentNode.append(this.element);
  }

  update({ value }: MetricResult) {
    this.value.textContent = value;
  }
}
