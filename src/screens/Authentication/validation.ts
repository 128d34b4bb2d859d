const validationCriteria = {
  email:
    /^([^<>()[\]\\.,;:\s@"]+(\.[^<>()[\]\\.,;:\s@"]+)*|".+")@(\[\d{1,3}(\.\d{1,3}){3}\]|([a-zA-Z\d-]+\.)+[a-zA-Z]{2,})$/,
};

export const isValidEmail = (text: string) => validationCriteria.email.test(text);

/** Whether it is the right one, the platform knows. */
export const isValidPassword = (text: string) => text.length > 0;
