import type { Page } from 'playwright-core';

/** Replaces the clipboard of a page. Tests read the copied text and can make copying fail. */
export async function mockClipboard(page: Page) {
  const clipboard = await page.evaluateHandle(() => {
    const clipboard = { text: '', isAllowed: true };
    document.execCommand = () => {
      const { value } = document.activeElement as HTMLTextAreaElement;
      if (clipboard.isAllowed) clipboard.text = value;
      return clipboard.isAllowed;
    };
    return clipboard;
  });
  return {
    text: () => clipboard.evaluate(({ text }) => text),
    allow: (isAllowed: boolean) =>
      clipboard.evaluate((clipboard, isAllowed) => {
        clipboard.isAllowed = isAllowed;
      }, isAllowed),
  };
}
