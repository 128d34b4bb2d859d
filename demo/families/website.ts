/*
 * Serves two web forms: one activates a television with a code, the other replaces a forgotten
 * PIN. Both go through `sendForm` and `receiveForm`. A `WebsiteForm` supplies the path and the
 * label keys, and the route passes in the action that follows a correct password. Errors arrive as
 * label keys in the message of an `HttpError`, which `textOf` turns into the visitor's language.
 */
import { localeOf } from '../catalogue/texts';
import { HttpError, HttpResponse } from '../core/http';
import { type Call, forAnyone } from '../core/routes';
import { labels } from '../labels/labels';
import { type Account, accountsOf, replaceForgottenPin } from '../people/accounts';
import { enterDeviceCode } from '../people/deviceCodes';
import { authenticate } from '../people/signIn';
import { renderConfirmation, renderForm, type WebsiteForm } from '../people/websitePage';
import { realmDocument } from '../records/realmDocument';

function pageSettingsOf(call: Call) {
  const locale = localeOf(call.headers);
  const { MAIN_TITLE: tenant = '', PRIMARY_COLOR: colour = '' } = realmDocument(call).settings;
  return { locale, texts: labels[locale], tenant, colour };
}

const emailsOf = (call: Call) => [...accountsOf(call).values()].map(({ email }) => email);

/**
 * Messages that are no label key, such as plain English sentences, get the general error text.
 */
const textOf = (texts: Record<string, string>, key: string) =>
  texts[key] ?? texts.errorOccurredPleaseTryAgain;

/**
 * `texts` holds keys of labels, not the texts themselves, so one form serves all languages.
 */
const activation: WebsiteForm = {
  path: '/activate',
  digits: 6,
  texts: {
    heading: 'signInOnTV',
    code: 'enterCodeTv',
    submit: 'activate',
    done: 'altAuthSuccess',
  },
};

const newPin: WebsiteForm = {
  path: '/pin',
  digits: 4,
  texts: {
    heading: 'forgotPin',
    code: 'enterYourNewParentalPin',
    submit: 'save',
    done: 'newPinSet',
  },
};

function sendForm(call: Call, form: WebsiteForm) {
  // The address on the television can carry the code, which then appears in the form already.
  const pin = call.query.get('pin') ?? '';
  return HttpResponse.page(
    200,
    renderForm(pageSettingsOf(call), form, { pin, email: '', emails: emailsOf(call) }),
  );
}

/**
 * Calls `submit` if the password is correct. If the service rejects the password or the code, displays
 * the form again with the reason.
 */
function receiveForm(
  call: Call,
  form: WebsiteForm,
  submit: (pin: string, account: Account) => void,
) {
  const settings = pageSettingsOf(call);
  const fields = new URLSearchParams(String(call.body));
  const [pin = '', email = '', password = ''] = ['pin', 'email', 'password'].map(
    (name) => fields.get(name) ?? '',
  );
  try {
    // `authenticate` runs first because it is an argument, so a wrong password never reaches
    // `submit`. `submit` must throw synchronously: nothing awaits it, and a rejected promise would
    // miss the `catch`.
    submit(pin, authenticate(call.world, email, password));
    return HttpResponse.page(200, renderConfirmation(settings, form));
  } catch (error) {
    // Other errors have neither a status nor a label for the visitor.
    if (!(error instanceof HttpError)) throw error;
    const problem = textOf(settings.texts, error.message);
    // Code and email are filled in again, but the password has to be retyped.
    const entered = { pin, email, emails: emailsOf(call) };
    return HttpResponse.page(error.status, renderForm(settings, form, entered, problem));
  }
}

/** Web pages that viewers open on a phone or a computer. */
export const websiteRoutes = [
  forAnyone.get(activation.path, (call) => sendForm(call, activation)),
  forAnyone.post(activation.path, (call) =>
    receiveForm(call, activation, (pin, account) => enterDeviceCode(call.world, pin, account)),
  ),

  forAnyone.get(newPin.path, (call) => sendForm(call, newPin)),
  forAnyone.post(newPin.path, (call) =>
    receiveForm(call, newPin, (pin, account) => replaceForgottenPin(account, pin)),
  ),
];
