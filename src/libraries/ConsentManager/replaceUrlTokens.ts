/**
 * Replaces `{{name}}` in a URL with the value of this name. Tokens without a value remain. Used for the
 * URLs from which a realm requests advertisements.
 */
export const replaceUrlTokens = (url: string, values: Record<string, unknown>): string =>
  url.replace(/\{\{(.*?)\}\}/g, (token, name) => {
    const value = values[name];
    if (Array.isArray(value)) return value.length > 0 ? value.join(',') : '[]';
    return value ? String(value) : token;
  });
