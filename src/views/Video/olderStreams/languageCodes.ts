import { getKeyFromValue } from '../../../foundation/values';

/** Language codes with three letters (ISO 639-2/T) and with two letters (ISO 639-1). */
const codes = `
  abk:ab aar:aa afr:af aka:ak sqi:sq amh:am ara:ar arg:an hye:hy asm:as ava:av ave:ae aym:ay
  aze:az bam:bm bak:ba eus:eu bel:be ben:bn bis:bi nob:nb bos:bs bre:br bul:bg mya:my cat:ca
  khm:km cha:ch che:ce nya:ny zho:zh chu:cu chv:cv cor:kw cos:co cre:cr hrv:hr ces:cs dan:da
  div:dv nld:nl dzo:dz eng:en epo:eo est:et ewe:ee fao:fo fij:fj fin:fi fra:fr ful:ff gla:gd
  glg:gl lug:lg kat:ka deu:de ell:el grn:gn guj:gu hat:ht hau:ha heb:he her:hz hin:hi hmo:ho
  hun:hu isl:is ido:io ibo:ig ind:id ina:ia ile:ie iku:iu ipk:ik gle:ga ita:it jpn:ja jav:jv
  kal:kl kan:kn kau:kr kas:ks kaz:kk kik:ki kin:rw kir:ky kom:kv kon:kg kor:ko kua:kj kur:ku
  lao:lo lat:la lav:lv lim:li lin:ln lit:lt lub:lu ltz:lb mkd:mk mlg:mg msa:ms mal:ml mlt:mt
  glv:gv mri:mi mar:mr mah:mh mon:mn nau:na nav:nv nde:nd nbl:nr ndo:ng nep:ne sme:se nor:no
  nno:nn oci:oc oji:oj ori:or orm:om oss:os pli:pi pan:pa fas:fa pol:pl por:pt pus:ps que:qu
  ron:ro roh:rm run:rn rus:ru smo:sm sag:sg san:sa srd:sc srp:sr sna:sn iii:ii snd:sd sin:si
  slk:sk slv:sl som:so sot:st spa:es sun:su swa:sw ssw:ss swe:sv tgl:tl tah:ty tgk:tg tam:ta
  tat:tt tel:te tha:th bod:bo tir:ti ton:to tso:ts tsn:tn tur:tr tuk:tk twi:tw uig:ug ukr:uk
  urd:ur uzb:uz ven:ve vie:vi vol:vo wln:wa cym:cy fry:fy wol:wo xho:xh yid:yi yor:yo zha:za
  zul:zu
`;

/** Maps language codes with three letters to codes with two letters, such as "deu" to "de". */
export const langToLocale: Partial<Record<string, string>> = Object.fromEntries(
  codes
    .trim()
    .split(/\s+/)
    .map((pair) => pair.split(':')),
);

/** Returns the language code with three letters for a code with two letters, such as "deu" for "de". */
export const convertLocaleISO639v1ToISO639v2 = (code: string) =>
  getKeyFromValue(langToLocale, code);
