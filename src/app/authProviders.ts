import type { RealmSettingsDocument } from '../../config/realmSettings';

interface SignInField {
  id: string;
  type: string;
  placeholder: string;
  size: string;
  error: string;
  empty: string;
  required: boolean;
  order: number;
}

interface SignInProvider {
  signUpUrl: string | undefined;
  name: string;
  fields: SignInField[];
  order: number;
}

/**
 * The tenant's providers for signing in, with the fields of their forms.
 * @public For builds whose forms contain the fields that the tenant has configured.
 */
export let AUTH_PROVIDERS: SignInProvider[] = [];

export function updateAuthProviders({ authenticationProviders = [] }: RealmSettingsDocument) {
  AUTH_PROVIDERS = authenticationProviders.map(({ signUpUrl, name, fields = [], order }) => ({
    signUpUrl,
    name,
    fields: fields.map((field) => ({
      id: field.fieldName,
      type: field.fieldType.toLowerCase(),
      placeholder: field.fieldLabel,
      size: field.fieldSize.toLowerCase(),
      error: field.invalidMessageLabel,
      empty: field.isRequiredMessageLabel,
      required: field.required,
      order: field.order,
    })),
    order,
  }));
}
