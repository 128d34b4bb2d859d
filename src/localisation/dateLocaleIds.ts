/** Returns an object that maps each locale id in lower case to the spelling of the date library. */
const byLowerCase = (ids: string): Record<string, string> =>
  Object.fromEntries(
    ids
      .trim()
      .split(/\s+/)
      .map((id) => [id.toLowerCase(), id]),
  );

/** The locales of dayjs, which formats dates with tokens such as "LT". */
export const TOKEN_LIB_LOCALES = byLowerCase(`
  af ar-dz ar-kw ar-ly ar-ma ar-sa ar-tn ar az be bg bm bn bo br bs ca cs cv cy da de-at de-ch de
  dv el en-SG en-au en-ca en-gb en-ie en-il en-nz eo es-do es-us es et eu fa fi fo fr-ca fr-ch fr
  fy ga gd gl gom-latn gu he hi hr hu hy-am id is it-ch it ja jv ka kk km kn ko ku ky lb lo lt lv
  me mi mk ml mn mr ms-my ms mt my nb ne nl-be nl nn oc-lnc pa-in pl pt-br pt ro ru sd se si sk sl
  sq sr-cyrl sr ss sv sw ta te tet tg th tl-ph tlh tr tzl tzm-latn tzm ug-cn uk ur uz-latn uz vi
  x-pseudo yo zh-cn zh-hk zh-tw
`);

/** The locales that date-fns supports. */
export const PATTERN_LIB_LOCALES = byLowerCase(`
  af ar ar-DZ ar-EG ar-MA ar-SA ar-TN az be be-tarask bg bn bs ca cs cy da de de-AT el en-AU en-CA
  en-GB en-IE en-IN en-NZ en-US en-ZA eo es et eu fa-IR fi fr fr-CA fr-CH fy gd gl gu he hi hr ht
  hu hy id is it it-CH ja ja-Hira ka kk km kn ko lb lt lv mk mn ms mt nb nl nl-BE nn oc pl pt
  pt-BR ro ru sk sl sq sr sr-Latn sv ta te th tr ug uk uz uz-Cyrl vi zh-CN zh-HK zh-TW
`);

/** The locales that both date libraries support. */
export const SUPPORTED_LOCALES = [
  'en-us',
  ...Object.keys(TOKEN_LIB_LOCALES).filter((id) => id in PATTERN_LIB_LOCALES),
];
