import { directionOf, type Locale } from '../catalogue/texts';
import type { Labels } from '../labels/english';

/** The language of a web page, and the name and colour of the tenant on it. */
interface PageSettings {
  locale: Locale;
  texts: Labels;
  tenant: string;
  colour: string;
}

/** A form in which viewers enter a code and the password of their account. */
export interface WebsiteForm {
  path: string;
  /** Number of digits of the code. */
  digits: number;
  texts: Record<'heading' | 'code' | 'submit' | 'done', keyof Labels>;
}

/** Values with which the form is filled in. */
interface FormValues {
  pin: string;
  email: string;
  /** Email addresses from which the viewer can choose. */
  emails: string[];
}

const entities: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' };
const escapeHtml = (text: string) =>
  text.replace(/[&<>"]/g, (character) => entities[character] ?? '');

const styleSheet = (colour: string) => `
  * { box-sizing: border-box; margin: 0; }
  body {
    min-height: 100vh; display: grid; place-items: center; padding: 24px;
    color: #fff; font: 17px/1.5 'Libre Franklin', system-ui, sans-serif;
    background: radial-gradient(120% 80% at 50% -10%, ${colour}55, transparent 60%), #05080c;
  }
  main { width: 100%; max-width: 400px; }
  .tenant { font-weight: 700; letter-spacing: .3em; text-transform: uppercase; }
  h1 { margin: 28px 0 8px; font-size: 30px; line-height: 1.2; }
  p { color: #b9c4d0; }
  form { display: grid; gap: 18px; margin-top: 28px; }
  label { display: grid; gap: 6px; font-size: 14px; color: #b9c4d0; }
  input, select {
    width: 100%; padding: 13px 15px; font: inherit; font-size: 17px; color: #fff;
    background: #121a23; border: 1px solid #5d6c7c; border-radius: 10px;
  }
  .code {
    direction: ltr; padding-inline-start: calc(15px + .35em); text-align: center;
    font-size: 32px; font-weight: 600; letter-spacing: .35em; font-variant-numeric: tabular-nums;
  }
  button {
    padding: 15px; font: inherit; font-weight: 700; color: #fff;
    background: ${colour}; border: 0; border-radius: 10px; cursor: pointer;
  }
  :focus-visible { outline: 3px solid #fff; outline-offset: 2px; }
  .wrong { padding: 12px 15px; color: #fff; background: #8f2231; border-radius: 10px; }
  .done { width: 72px; margin-top: 28px; }
`;

function renderPage(
  { locale, tenant, colour }: PageSettings,
  heading: string,
  content: string,
): string {
  return `<!doctype html>
<html lang="${locale.replace('_', '-')}" dir="${directionOf(locale)}">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<link rel="icon" href="data:,">
<title>${heading} – ${escapeHtml(tenant)}</title>
<style>${styleSheet(colour)}</style>
</head>
<body>
<main>
<div class="tenant">${escapeHtml(tenant)}</div>
${content}
</main>
</body>
</html>
`;
}

export function renderForm(
  settings: PageSettings,
  { path, digits, texts }: WebsiteForm,
  { pin, email, emails }: FormValues,
  error?: string,
): string {
  const labels = settings.texts;
  const heading = labels[texts.heading];
  return renderPage(
    settings,
    heading,
    `<h1>${heading}</h1>
<form method="post" action="${path}">
${error ? `<p class="wrong" role="alert">${escapeHtml(error)}</p>` : ''}
<label>${labels[texts.code]}
<input class="code" name="pin" value="${escapeHtml(pin)}" required pattern="[0-9]{${digits}}" maxlength="${digits}"
  inputmode="numeric" autocomplete="one-time-code"${pin ? '' : ' autofocus'}></label>
<label>${labels.email}
<select name="email" autocomplete="username">
${emails.map((one) => `<option${one === email ? ' selected' : ''}>${escapeHtml(one)}</option>`).join('\n')}
</select></label>
<label>${labels.password}
<input name="password" type="password" required autocomplete="current-password"${pin ? ' autofocus' : ''}></label>
<button>${labels[texts.submit]}</button>
</form>`,
  );
}

export function renderConfirmation(settings: PageSettings, { texts }: WebsiteForm): string {
  return renderPage(
    settings,
    settings.texts[texts.heading],
    `<svg class="done" viewBox="0 0 24 24" fill="none" stroke="${settings.colour}" stroke-width="1.6"
  stroke-linecap="round" stroke-linejoin="round" aria-hidden="true">
<rect x="2" y="4" width="20" height="13" rx="2"/><path d="M8 21h8M8.5 10.5l2.5 2.5 4.5-5"/></svg>
<h1 role="status">${settings.texts[texts.done]}</h1>`,
  );
}
