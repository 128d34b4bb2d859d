import { beforeEach, expect, test, vi } from 'vitest';

const page = Object.assign(new EventTarget(), { visibilityState: 'visible', hasFocus: () => true });
const browserWindow = new EventTarget();

beforeEach(() => {
  vi.resetModules();
  vi.stubGlobal('document', page);
  vi.stubGlobal('addEventListener', browserWindow.addEventListener.bind(browserWindow));
});

function changeState(visibilityState: string, hasFocus: boolean) {
  Object.assign(page, { visibilityState, hasFocus: () => hasFocus });
  page.dispatchEvent(new Event('visibilitychange'));
  browserWindow.dispatchEvent(new Event(hasFocus ? 'focus' : 'blur'));
}

test('the client stays in the background until it receives key presses again', async () => {
  const { onAppStateChange } = await import('./appState');
  const states: string[] = [];
  onAppStateChange((state) => states.push(state));
  changeState('visible', false);
  changeState('visible', true);
  changeState('hidden', false);
  changeState('visible', false);
  changeState('visible', true);
  expect(states).toEqual(['inactive', 'active', 'background', 'active']);
});
