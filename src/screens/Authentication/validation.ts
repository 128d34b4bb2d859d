const validationCriteria = {
  email:
    /^([^<>()[\]\\.,;:\s@"]+(\.[^<>()[\]\\.,;:\s@"]+)*|".+")@(\[\d{1,3}(\.\d{1,3}){3}\]|([a-zA-Z\d-]+\.)+[a-zA-Z]{2,})$/,
};

/**
 * Whether a text is a valid e-mail address. Spaces around the address are ignored, because the viewer
 * can't see them.
 */
export const isValidEmail = (text: string) => validationCriteria.email.test(text.trim());

/** Checks only that a password was typed. The service checks whether it is correct. */
export const isValidPassword = (text: string) => text.length > 0;
