import { FieldNames, FieldTypes } from '../../../foundation/realm/vocabulary';
import { sameNames } from '../../../foundation/sameNames';

/** The words of the sign-in and sign-up forms. */

export const AuthenticationStepType = { PARTITION: 'partitions', FORM: 'form' } as const;

export const LocalFieldTypes = sameNames('DROPDOWN');
export const AuthenticationFieldTypesEnum = { ...FieldTypes, ...LocalFieldTypes };

/** When a form says what is wrong with a field. */
export const ValidationTriggerType = sameNames('INACTIVE', 'ON_CHANGE', 'SUBMIT');

/** The fields that the client adds to those of the realm. */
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

/** Whose profile it is, as the session token says it. */
export const SessionProfileTypes = { CHILD: 'c', ADULT: 'a' } as const;
