/**
 * Replaces each `{{name}}` in a URL with the value of this name, for realms that request advertisements
 * from such URLs. Leaves `{{name}}` unchanged if the value is missing, 0 or an empty text.
 */
export const replaceUrlTokens = (url: string, values: Record<string, unknown>): string =>
  url.replace(/\{\{(.*?)\}\}/g, (token, name) => {
    const value = values[name];
    if (Array.isArray(value)) return value.length > 0 ? value.join(',') : '[]';
    return value ? String(value) : token;
  });
