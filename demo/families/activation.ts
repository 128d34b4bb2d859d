/*
 * Serves the web form that connects the code shown on a device with an account. The GET route
 * fills in the code from the address, and the POST route checks the sign-in and the code, then
 * answers with a confirmation or with the same form and a problem. Both are open to anyone,
 * because the form itself carries the email address and password.
 */
import { localeOf } from '../catalogue/texts';
import { Answer, Refusal } from '../core/answer';
import { type Call, forAnyone } from '../core/routes';
import { labels } from '../labels/labels';
import { accountsOf } from '../people/accounts';
import { activationDone, activationForm } from '../people/activationPage';
import { enterDeviceCode } from '../people/deviceCodes';
import { accountWith } from '../people/signIn';
import { realmDocument } from '../records/realmDocument';

function lookFor(call: Call) {
  const locale = localeOf(call.headers);
  const { MAIN_TITLE: tenant = '', PRIMARY_COLOR: colour = '' } = realmDocument(call).settings;
  return { locale, texts: labels[locale], tenant, colour };
}

const emailsOf = (call: Call) => [...accountsOf(call).values()].map(({ email }) => email);

/**
 * The message of a refusal is used as a key of the translated texts. A message without a text gets
 * the general error text.
 */
const textOf = (texts: Record<string, string>, key: string) =>
  texts[key] ?? texts.errorOccurredPleaseTryAgain;

/** Where somebody lets a television in from a telephone or a computer. */
export const activationRoutes = [
  forAnyone.get('/activate', (call) => {
    const emails = emailsOf(call);
    const pin = call.query.get('pin') ?? '';
    return Answer.page(200, activationForm(lookFor(call), { pin, email: '', emails }));
  }),

  forAnyone.post('/activate', (call) => {
    const look = lookFor(call);
    // A submitted form isn't JSON, so the body arrives as text. Missing fields become empty
    // strings below.
    const form = new URLSearchParams(String(call.body));
    const [pin = '', email = '', password = ''] = ['pin', 'email', 'password'].map(
      (name) => form.get(name) ?? '',
    );
    try {
      // The account is looked up before the code is entered, so a failed sign-in leaves the code
      // untouched.
      enterDeviceCode(call.world, pin, accountWith(call.world, email, password));
      return Answer.page(200, activationDone(look));
    } catch (error) {
      // Only refusals are shown in the form. Other errors are passed on.
      if (!(error instanceof Refusal)) throw error;
      const problem = textOf(look.texts, error.message);
      return Answer.page(
        error.status,
        activationForm(look, { pin, email, emails: emailsOf(call) }, problem),
      );
    }
  }),
];
