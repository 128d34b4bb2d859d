/** The texts that the client brings along, in English. */
export const labels = {
  cancel: 'Cancel',
  exitConfirmation: 'Are you sure you want to exit?',
  noContentAvailable: 'No content available',
  ok: 'OK',
  tryAgain: 'Try again',
} as const;
