import { AuthenticationProviderNames } from '../../../foundation/realm/vocabulary';
import { selectorFactory } from '../core/selectors';
import type { AppState } from '../slices';
import { getCallingCode } from './countries';
import { AuthenticationFieldNameEnum as Fields, SessionProfileTypes } from './vocabulary';

const { ADOBE, ADOBE_DCR } = AuthenticationProviderNames;

const getState = ({ authentication }: AppState) => authentication;

const getSessionUser = (state: AppState) => getState(state)?.session?.user;
const getTokens = (state: AppState) => getState(state)?.session?.tokens;
const getIsGuest = (state: AppState) => Boolean(getSessionUser(state)?.gue);
const getIsChildUser = (state: AppState) =>
  getSessionUser(state)?.pro?.tp === SessionProfileTypes.CHILD;
const getIsAdobeUser = (state: AppState) => {
  const provider = getSessionUser(state)?.ap?.apt;
  return provider === ADOBE || provider === ADOBE_DCR;
};

const getFlow = (state: AppState, flow: string) => getState(state)?.flows?.[flow];
const getFlowConfig = (state: AppState, flow: string) => getFlow(state, flow)?.config;
const getFlowProviderName = (state: AppState, flow: string) =>
  getFlowConfig(state, flow)?.providerName;
const getField = (state: AppState, flow: string, field: string) =>
  getFlow(state, flow)?.fields?.[field];
const getFieldValue = (state: AppState, flow: string, field: string) =>
  getField(state, flow, field)?.value;

const getGender = (state: AppState, flow: string) => {
  const chosen = getFieldValue(state, flow, Fields.GENDER_DROPDOWN);
  return chosen === 'other' ? getFieldValue(state, flow, Fields.GENDER_TEXT) : chosen;
};
const getPhoneNumber = (state: AppState, flow: string) => {
  const callingCode = getCallingCode(getFieldValue(state, flow, Fields.PHONE_COUNTRY_CODE));
  const number = getFieldValue(state, flow, Fields.PHONE_NUMBER);
  return callingCode && number ? `+${callingCode}${number}` : undefined;
};

const getSelectedPartitions = (state: AppState, flow: string, key: string) =>
  getAllSelectedPartitions(state, flow)?.[key];
const getAllSelectedPartitions = (state: AppState, flow: string) =>
  getFlow(state, flow)?.partitions;

const getConsentLabels = (state: AppState) => getState(state)?.consentLabels?.data;
const getConsentAnswers = (state: AppState) =>
  (getState(state)?.consentLabels?.values ?? []).map(({ value, fieldName }) => ({
    answer: value,
    promptField: fieldName,
  }));

const getCountryList = (state: AppState) => getState(state)?.countries?.data;
const getDefaultCountry = (state: AppState) => {
  const [only, ...others] = getCountryList(state) ?? [];
  return only && !others.length ? only : getState(state)?.countries?.defaultCountry;
};
const getSelectedCountry = (state: AppState, flow: string) => {
  const code = getFieldValue(state, flow, Fields.ADDRESS_COUNTRY);
  return code ? getCountryList(state)?.find((one) => one.iso3166alpha2 === code) : undefined;
};

const getIsFlowFetching = (state: AppState) => {
  const { consentLabels, countries, providers } = getState(state) ?? {};
  return [consentLabels, countries, providers].some((part) => part?.isFetching);
};

export const AuthenticationSelectors = {
  getState,
  getSessionUser,
  getTokens,
  getIsGuest,
  getIsChildUser,
  getIsAdobeUser,
  getFlow,
  getFlowConfig,
  getFlowProviderName,
  getField,
  getFieldValue,
  getGender,
  getPhoneNumber,
  getSelectedCountry,
  getSelectedPartitions,
  getAllSelectedPartitions,
  getConsentLabels,
  getConsentAnswers,
  getCountryList,
  getDefaultCountry,
  getIsFlowFetching,
  makeGetState: selectorFactory(getState),
  makeGetSessionUser: selectorFactory(getSessionUser),
  makeGetIsGuest: selectorFactory(getIsGuest),
  makeGetIsChildUser: selectorFactory(getIsChildUser),
  makeGetIsAdobeUser: selectorFactory(getIsAdobeUser),
  makeGetFlow: selectorFactory(getFlow),
  makeGetFlowConfig: selectorFactory(getFlowConfig),
  makeGetFlowProvider: selectorFactory(getFlowProviderName),
  makeGetField: selectorFactory(getField),
  makeGetFieldValue: selectorFactory(getFieldValue),
  makeGetGender: selectorFactory(getGender),
  // Don't memoize this selector: its result changes when the list of countries has been loaded,
  // although the state stays the same.
  makeGetPhoneNumber: () => getPhoneNumber,
  makeGetSelectedCountry: selectorFactory(getSelectedCountry),
  makeGetSelectedPartitions: selectorFactory(getSelectedPartitions),
  makeGetConsentLabels: selectorFactory(getConsentLabels),
  makeGetConsentAnswers: selectorFactory(getConsentAnswers),
  makeGetCountryList: selectorFactory(getCountryList),
  makeGetDefaultCountry: selectorFactory(getDefaultCountry),
  makeGetIsFlowFetching: selectorFactory(getIsFlowFetching),
};
