export const HTTPHeaders = {
  ACCEPT: 'Accept',
  AUTHORIZATION: 'Authorization',
  DATE: 'Date',
  CONTENT_TYPE: 'Content-Type',
  ACCEPT_LANGUAGE: 'Accept-Language',
  REALM: 'Realm',
  API_KEY: 'x-api-key',
  APP_VERSION: 'x-app-var',
  APP: 'app',
} as const;

export const APPLICATION_JSON = 'application/json';
export const HTTPContentTypes = {
  JSON: APPLICATION_JSON,
  FORM_DATA: 'multipart/form-data',
} as const;

export const VELMORA_APP_HEADER = 'velmora';

export const METHODS = {
  connect: 'CONNECT',
  delete: 'DELETE',
  get: 'GET',
  head: 'HEAD',
  options: 'OPTIONS',
  patch: 'PATCH',
  post: 'POST',
  put: 'PUT',
  trace: 'TRACE',
} as const;

/** Whether a content type is JSON, with or without parameters such as the character set. */
export const isJsonContentType = (contentType: string | null | undefined): boolean =>
  contentType?.slice(0, APPLICATION_JSON.length).toLowerCase() === APPLICATION_JSON;
