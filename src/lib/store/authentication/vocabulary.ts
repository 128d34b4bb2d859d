import { FieldNames, FieldTypes } from '../../../foundation/realm/vocabulary';
import { stringEnum } from '../../../foundation/stringEnum';

export const AuthenticationStepType = { PARTITION: 'partitions', FORM: 'form' } as const;

export const LocalFieldTypes = stringEnum('DROPDOWN');
export const AuthenticationFieldTypesEnum = { ...FieldTypes, ...LocalFieldTypes };

/** When a form validates a field and displays its error. */
export const ValidationTriggerType = stringEnum('INACTIVE', 'ON_CHANGE', 'SUBMIT');

/** Names of form fields that the client adds to those of the service. */
export const LocalFieldNames = {
  ADDRESS_COUNTRY: 'addressCountryCode',
  ADDRESS_STATE: 'administrativeLevel1',
  ADDRESS_LINE_1: 'line1',
  ADDRESS_POST_CODE: 'postalCode',
  GENDER_DROPDOWN: 'genderDropdown',
  GENDER_TEXT: 'genderText',
  EMAIL: 'email',
  PASSWORD: 'password',
  PASSWORD_CONFIRM: 'passwordConfirm',
  PHONE_COUNTRY_CODE: 'phoneCountryCode',
} as const;
export const AuthenticationFieldNameEnum = { ...FieldNames, ...LocalFieldNames };

/** Profile types in a session token. */
export const SessionProfileTypes = { CHILD: 'c', ADULT: 'a' } as const;
