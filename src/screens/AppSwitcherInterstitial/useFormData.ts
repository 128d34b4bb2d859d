/*
 * Holds the entries of a form that selects an app build. On submit, it derives the address of that
 * build's start page from them and passes it to replaceWith.
 */
import { useState } from 'react';
import { Environment, PLATFORM } from '../../foundation/identity';
import { replaceWith } from '../../platform/application';
import { getDeployedAppBaseUrl } from './getDeployedAppBaseUrl';

const SANDBOX_REALM = 'ktx.sandbox';

const initialForm = {
  prNumber: '',
  realmSelection: SANDBOX_REALM,
  environment: '',
  platform: PLATFORM,
  /** IP address of a developer's computer. If it is set, the other fields are ignored. */
  localUrl: '',
};
export type Form = Record<keyof typeof initialForm, string>;

/**
 * An empty environment counts as production. The platform 'tizen', the realm 'ktx.a' and the
 * number '12' then give /velmora-tv/pr/12/tizen/ktx.a/index.html on the standard host.
 */
export function addressOf({ localUrl, realmSelection, environment, platform, prNumber }: Form) {
  const base = localUrl
    ? `http://${localUrl}:8080`
    : getDeployedAppBaseUrl({
        platform,
        realm: realmSelection,
        environment: environment || Environment.PROD,
        prNumber,
      });
  return `${base}/index.html`;
}

export function useFormData() {
  const [form, setForm] = useState<Form>(initialForm);
  return {
    form,
    // Entries are trimmed because they become parts of an address, where a space would break it.
    edit: (field: keyof Form, value: string) =>
      setForm((current) => ({ ...current, [field]: value.trim() })),
    submit: () => replaceWith(addressOf(form)),
  };
}
