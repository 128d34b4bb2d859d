import type { JSHandle } from 'playwright-core';
import { expect, test } from 'vitest';
import { openModules, withTelevision } from '../../../../test/television';

withTelevision();

interface Form {
  /** What the service was asked. */
  asked: unknown[];
  /** What the operator was told. */
  tracked: unknown[];
  /** How the request ends. */
  answer(outcome: { id?: string; problem?: string }): void;
  close(): void;
}

// As text, since the test runner rewrites imports that it sees.
const formInPage = (realm: string) => `(async () => {
  const { default: React } = await import('/@id/react');
  const { default: ReactDOM } = await import('/@id/react-dom/client');
  const { AnalyticsContext } = await import('/src/foundation/analytics/AnalyticsContext.ts');
  const { $realm } = await import('/src/foundation/realm/service.ts');
  const { createAppStore } = await import('/src/lib/store/store.ts');
  const { $translation } = await import('/src/localisation/service.ts');
  const { connectRemote } = await import('/src/platform/remote.ts');
  const { LoginPage } = await import('/src/screens/Authentication/Login/LoginPage.tsx');
  const { $authentication } = await import('/src/session/authentication.ts');
  const { default: labels } = await import('/config/labels.ts');
  await $translation.update(labels);
  await $realm.processRawData({ ...$realm.dataRaw, realm: '${realm}' });

  const form = { asked: [], tracked: [] };
  $authentication.authenticate = (account, provider, left) => {
    left.addEventListener('abort', () => form.asked.push('given up'));
    form.asked.push([account, provider]);
    return new Promise((resolve) => { form.answer = resolve; });
  };
  const analytics = { track: (...event) => form.tracked.push(event) };
  createAppStore();
  connectRemote();
  document.body.innerHTML = '<div style="position: fixed; inset: 0"></div>';
  const root = ReactDOM.createRoot(document.body.firstChild);
  root.render(
    React.createElement(AnalyticsContext, { value: { analytics } }, React.createElement(LoginPage)),
  );
  form.close = () => root.unmount();
  return form;
})()`;

async function openForm(realm = 'ktx.corvane') {
  const set = await openModules();
  const form = (await set.page.evaluateHandle(formInPage(realm))) as JSHandle<Form>;
  await expect.poll(set.focus).toBe('LOGIN_PAGE_EMAIL');
  return {
    ...set,
    form,
    /** Fills the form; Enter leads from one field to the next, and to the button. */
    async type(email: string, password: string) {
      for (const text of [email, password]) {
        await set.page.keyboard.type(text);
        await set.press(text ? 'Enter' : 'ArrowDown');
      }
      expect(await set.focus()).toBe('LOGIN_PAGE_LOGIN_BUTTON');
    },
    errors: () => set.page.getByTestId('error-message').allTextContents(),
    asked: () => form.evaluate(({ asked }) => asked),
  };
}

const EMAIL_WRONG = 'A VALID EMAIL ADDRESS IS REQUIRED';
const NO_PASSWORD = 'PASSWORD IS REQUIRED';

test.each([
  ['nothing', '', '', [EMAIL_WRONG, NO_PASSWORD], 'EMAIL'],
  ['half an address', 'robin@corvane', 'hush', [EMAIL_WRONG], 'EMAIL'],
  ['no password', 'robin@corvane.example', '', [NO_PASSWORD], 'PASSWORD'],
])('whoever typed %s is led back to it, and nothing is sent', async (...given) => {
  const [, email, password, errors, field] = given;
  const { type, press, errors: shown, asked, focus } = await openForm();
  await type(email, password);
  await press('Enter');
  expect([await shown(), await asked()]).toEqual([errors, []]);
  expect(await focus()).toBe(`LOGIN_PAGE_${field}`);
});

test('an address is wrong only when the viewer has gone on from it', async () => {
  const { page, press, errors } = await openForm();
  await page.keyboard.type('robin@');
  expect(await errors()).toEqual([]);
  await press('ArrowDown');
  expect(await errors()).toEqual([EMAIL_WRONG]);
  const field = page.locator('[data-focus-key=LOGIN_PAGE_EMAIL]');
  expect(await field.getAttribute('aria-label')).toMatch(/Email.*address is required/);
});

test.each([
  ['ktx.corvane', 'id', 'failedAuthentication', 'THE EMAIL ADDRESS OR THE PASSWORD IS WRONG'],
  ['ktx.halvo', 'halvo', 'sorrySomethingWentWrong', 'SORRY, SOMETHING WENT WRONG.'],
])(
  'in the realm %s, the form is sent once, and what was wrong stays until the next try',
  async (...given) => {
    const [realm, provider, problem, line] = given;
    const { page, form, type, press, errors, asked } = await openForm(realm);
    await type('robin@corvane.example ', 'hush');
    await press('Enter', 'Enter');
    const sent = [{ id: 'robin@corvane.example', secret: 'hush' }, provider];
    expect(await asked()).toEqual([sent]);

    await form.evaluate(({ answer }, problem) => answer({ problem }), problem);
    await expect.poll(errors).toEqual([line]);
    await press('ArrowUp');
    await page.keyboard.type('!');
    expect(await errors()).toEqual([]);
    expect(await form.evaluate(({ tracked }) => tracked)).toEqual([
      ['login.form.started', undefined],
      ['login.error', {}],
    ]);
  },
);

test('who leaves while the answer is on its way no longer wants it', async () => {
  const { form, type, press, asked } = await openForm();
  await type('robin@corvane.example', 'hush');
  await press('Enter');
  await form.evaluate(({ close }) => close());
  expect(await asked()).toEqual([expect.anything(), 'given up']);
});
