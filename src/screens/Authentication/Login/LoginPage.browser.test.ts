/*
 * Operates the sign-in form with key presses in a browser page, and checks its errors, focus,
 * requests and analytics events. A script mounts the form there with an authentication function
 * that only records its calls. Each request stays pending until the test answers it, so a test can
 * act while one is under way.
 */
import { expect, test } from 'vitest';
import { runInPage } from '../../../../test/runInPage';
import { openModules, withTelevision } from '../../../../test/television';

withTelevision();

/**
 * This object lives in the page. Tests reach it through evaluate, which returns copies, so the
 * requests must be read again after each step.
 */
interface Form {
  /** The arguments of each sign-in request. The string 'aborted' is added when a request is aborted. */
  requests: unknown[];
  /** The analytics events that were sent. */
  tracked: unknown[];
  /** Completes the pending sign-in request with this result. */
  answer(outcome: { id?: string; problem?: string }): void;
  /**
   * Unmounts the form, as leaving the screen would.
   */
  close(): void;
}

/**
 * This is source text that runs in the page, so it can't use the imports or variables of the test.
 * Only the realm is inserted. Labels and realm are set before rendering, because the form's texts
 * and its identity provider depend on them. Each new request replaces the answer function, so only
 * the latest one can be completed.
 */
const renderForm = (realm: string) => `(async () => {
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

  const form = { requests: [], tracked: [] };
  $authentication.authenticate = (account, provider, left) => {
    left.addEventListener('abort', () => form.requests.push('aborted'));
    form.requests.push([account, provider]);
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

/**
 * Resolves only when the e-mail field has the focus, so that the first typed keys reach it.
 */
async function openForm(realm = 'ktx.corvane') {
  const device = await openModules();
  const form = await runInPage<Form>(device.page, renderForm(realm));
  await expect.poll(device.focus).toBe('LOGIN_PAGE_EMAIL');
  return {
    ...device,
    form,
    /** Fills in the form and moves the focus to the sign-in button. */
    async type(email: string, password: string) {
      // Enter after a text moves the focus on. An empty field is left with the down key instead.
      for (const text of [email, password]) {
        await device.page.keyboard.type(text);
        await device.press(text ? 'Enter' : 'ArrowDown');
      }
      expect(await device.focus()).toBe('LOGIN_PAGE_LOGIN_BUTTON');
    },
    // The messages come in document order, so the error of the e-mail address precedes that of the
    // password.
    errors: () => device.page.getByTestId('error-message').allTextContents(),
    requests: () => form.evaluate(({ requests }) => requests),
  };
}

const EMAIL_WRONG = 'A VALID EMAIL ADDRESS IS REQUIRED';
const NO_PASSWORD = 'PASSWORD IS REQUIRED';

// Both fields are checked even if the first one is wrong. Empty fields therefore give two errors,
// but only the e-mail field gets the focus.
test.each([
  ['empty fields', '', '', [EMAIL_WRONG, NO_PASSWORD], 'EMAIL'],
  ['an incomplete address', 'robin@corvane', 'hush', [EMAIL_WRONG], 'EMAIL'],
  ['no password', 'robin@corvane.example', '', [NO_PASSWORD], 'PASSWORD'],
])('with %s, nothing is sent and the first wrong field gets the focus', async (...given) => {
  const [, email, password, errors, field] = given;
  const { type, press, errors: shown, requests, focus } = await openForm();
  await type(email, password);
  await press('Enter');
  expect([await shown(), await requests()]).toEqual([errors, []]);
  expect(await focus()).toBe(`LOGIN_PAGE_${field}`);
});

test('the error for an address appears only when the focus leaves the field', async () => {
  const { page, press, errors } = await openForm();
  await page.keyboard.type('robin@');
  expect(await errors()).toEqual([]);
  await press('ArrowDown');
  expect(await errors()).toEqual([EMAIL_WRONG]);
  // The error is also part of the field's label, for screen readers.
  const field = page.locator('[data-focus-key=LOGIN_PAGE_EMAIL]');
  expect(await field.getAttribute('aria-label')).toMatch(/Email.*address is required/);
});

// The realm determines the provider in the request. The first problem has a short version for
// display below the password. The second has none, so its own label is displayed.
test.each([
  ['ktx.corvane', 'id', 'failedAuthentication', 'THE EMAIL ADDRESS OR THE PASSWORD IS WRONG'],
  ['ktx.halvo', 'halvo', 'sorrySomethingWentWrong', 'SORRY, SOMETHING WENT WRONG.'],
])(
  'in the realm %s, the form is sent once, and its error stays until the viewer types again',
  async (...given) => {
    const [realm, provider, problem, line] = given;
    const { page, form, type, press, errors, requests } = await openForm(realm);
    // The space after the address must not be part of the request.
    await type('robin@corvane.example ', 'hush');
    // The second Enter arrives while the first request is pending, and must not send another.
    await press('Enter', 'Enter');
    const sent = [{ id: 'robin@corvane.example', secret: 'hush' }, provider];
    expect(await requests()).toEqual([sent]);

    await form.evaluate(({ answer }, problem) => answer({ problem }), problem);
    await expect.poll(errors).toEqual([line]);
    // The up key leads from the button to the password, where the error is held. Typing in that
    // field clears it.
    await press('ArrowUp');
    await page.keyboard.type('!');
    expect(await errors()).toEqual([]);
    // The answer contains no id, so an error is tracked and not a success.
    expect(await form.evaluate(({ tracked }) => tracked)).toEqual([
      ['login.form.started', undefined],
      ['login.error', {}],
    ]);
  },
);

test('leaving the form aborts the pending request', async () => {
  const { form, type, press, requests } = await openForm();
  await type('robin@corvane.example', 'hush');
  await press('Enter');
  // Unmounting must abort the signal that was passed with the request, which is still unanswered
  // here.
  await form.evaluate(({ close }) => close());
  expect(await requests()).toEqual([expect.anything(), 'aborted']);
});
