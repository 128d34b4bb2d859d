/**
 * Fills "{{name}}" in an address; a token without a value stays. For the addresses at which a realm asks
 * for advertisements.
 */
export const replaceUrlTokens = (url: string, values: Record<string, unknown>): string =>
  url.replace(/\{\{(.*?)\}\}/g, (token, name) => {
    const value = values[name];
    if (Array.isArray(value)) return value.length > 0 ? value.join(',') : '[]';
    return value ? String(value) : token;
  });
