const validationCriteria = {
  email:
    /^([^<>()[\]\\.,;:\s@"]+(\.[^<>()[\]\\.,;:\s@"]+)*|".+")@(\[\d{1,3}(\.\d{1,3}){3}\]|([a-zA-Z\d-]+\.)+[a-zA-Z]{2,})$/,
};

/** Blanks around it are not part of an address, and nobody sees them. */
export const isValidEmail = (text: string) => validationCriteria.email.test(text.trim());

/** Whether it is the right one, the service knows. */
export const isValidPassword = (text: string) => text.length > 0;
