import { beforeEach, expect, test, vi } from 'vitest';

const page = Object.assign(new EventTarget(), { visibilityState: 'visible', hasFocus: () => true });
const set = new EventTarget();

beforeEach(() => {
  vi.resetModules();
  vi.stubGlobal('document', page);
  vi.stubGlobal('addEventListener', set.addEventListener.bind(set));
});

function become(visibilityState: string, hasFocus: boolean) {
  Object.assign(page, { visibilityState, hasFocus: () => hasFocus });
  page.dispatchEvent(new Event('visibilitychange'));
  set.dispatchEvent(new Event(hasFocus ? 'focus' : 'blur'));
}

test('the client is in the background until it has the keys again', async () => {
  const { onAppStateChange } = await import('./appState');
  const states: string[] = [];
  onAppStateChange((state) => states.push(state));
  become('visible', false);
  become('visible', true);
  become('hidden', false);
  become('visible', false);
  become('visible', true);
  expect(states).toEqual(['inactive', 'active', 'background', 'active']);
});
