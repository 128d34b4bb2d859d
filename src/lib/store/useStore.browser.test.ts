import { expect, test } from 'vitest';
import { runInPage } from '../../../test/runInPage';
import { openModules, withTelevision } from '../../../test/television';

withTelevision();

const screenInPage = `(async () => {
  const { default: React } = await import('/@id/react');
  const { default: ReactDOM } = await import('/@id/react-dom/client');
  const { createAppStore } = await import('/src/lib/store/store.ts');
  const { MenuActions } = await import('/src/lib/store/menu/actions.ts');
  const { MenuSelectors } = await import('/src/lib/store/menu/selectors.ts');
  const { useStore } = await import('/src/lib/store/useStore.ts');

  function Menu() {
    const { data } = useStore((state) => MenuSelectors.getMenuState(state, 'SIDEBAR'));
    const [shown, show] = React.useState([]);
    React.useEffect(() => show(data), [data]);
    return shown.map(({ id }) => id).join() || 'empty';
  }
  const { dispatch } = createAppStore();
  ReactDOM.createRoot(document.body).render(React.createElement(Menu));
  return (...ids) => {
    const items = ids.map((id) => ({ id }));
    dispatch(MenuActions.fetchSuccess({ menus: [{ layout: 'SIDEBAR', items }] }));
  };
})()`;

test('a component can use a selector that returns a new list each time', async () => {
  const { page } = await openModules();
  const fill = await runInPage<(...ids: string[]) => void>(page, screenInPage);
  await page.waitForSelector('text=empty');
  await fill.evaluate((fill) => fill('Home', 'Search'));
  await page.waitForSelector('text=Home,Search');
  expect(await page.textContent('body')).toBe('Home,Search');
});
