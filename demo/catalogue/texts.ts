/*
 * Holds the texts of the service in five languages and picks the one that suits a request. A text
 * is created by listing its versions in the order of the locales, and becomes a record with the
 * locale as its key. For a request, localeOf reduces the Accept-Language header to one of these
 * locales, and textFor uses it to look up the record. The list of locales is therefore the base
 * for the types, the creation of texts and the choice of language.
 */
import type { IncomingHttpHeaders } from 'node:http';
import { i18nLanguages, LanguageDirection } from '../../src/localisation/languages';

/**
 * These two parts correspond to the locale en_US. The last fallback in localeOf is written out
 * separately, so a change of the default has to be made in both places.
 */
export const DEFAULT_LOCALE = { language: 'en', region: 'US' };

/**
 * The order is a contract with each call of translated, which pairs texts and locales by index. A
 * new locale at the end makes the compiler demand a sixth text from every call, while swapping two
 * entries would silently mix up the languages. The assertion as const keeps the exact names and
 * the length, on which the types below depend.
 */
export const locales = ['en_US', 'de_DE', 'fr_FR', 'ar_AE', 'ja_JP'] as const;
export type Locale = (typeof locales)[number];

/**
 * Mapping over a tuple type gives a tuple of the same length, here five strings. This is why
 * translated('Home', 'Start') doesn't compile, whereas a plain string[] would accept it and leave
 * three locales undefined.
 */
type OneForEach<Locales extends readonly Locale[]> = { [Place in keyof Locales]: string };

/**
 * Every locale is required, so a lookup with a Locale gives a string and needs no fallback.
 */
export type Translated = Record<Locale, string>;

/** Creates a text from its English, German, French, Arabic and Japanese versions. */
export const translated = (...texts: OneForEach<typeof locales>) =>
  Object.fromEntries(locales.map((locale, index) => [locale, texts[index]])) as Translated;

/** Creates a text that is the same in all languages, such as a name or a text without translations. */
export const unchanged = (text: string) => translated(text, text, text, text, text);

/**
 * Returns the locale that a client prefers. If it isn't available, returns another one with the same
 * language, or else US English.
 */
export function localeOf(headers: IncomingHttpHeaders): Locale {
  // Only the first language of the header counts, and quality values are ignored:
  // 'de-AT,de;q=0.9,en;q=0.8' becomes 'de-AT' and then 'de_AT', in the notation of the locales.
  // Without the header the result is an empty text, which matches no locale.
  const requested = headers['accept-language']?.split(/[,;]/)[0]?.trim().replace('-', '_') ?? '';
  // The exact match must come first, so that the region counts if there is a choice. 'de_AT' has
  // no exact match, but shares 'de' with de_DE. 'es_ES', '*' and the empty text match neither way
  // and end as en_US. If several locales had the same language, the one listed first would win.
  return (
    locales.find((locale) => locale === requested) ??
    locales.find((locale) => locale.slice(0, 2) === requested.slice(0, 2)) ??
    'en_US'
  );
}

/** Returns the text in the language that the client prefers. */
export const textFor = ({ headers }: { headers: IncomingHttpHeaders }, text: Translated) =>
  text[localeOf(headers)];

/** Returns "rtl" for languages that are written from right to left. */
export const directionOf = (locale: Locale) =>
  i18nLanguages.languageNames[locale]?.direction ?? LanguageDirection.LTR;

/** Texts of menus, detail pages and notices, and texts that several pages share. */
export const texts = {
  home: translated('Home', 'Start', 'Accueil', 'الرئيسية', 'ホーム'),
  browse: translated('Browse', 'Entdecken', 'Parcourir', 'تصفح', '見つける'),
  schedule: translated(
    'Schedule',
    'Live-Termine',
    'Directs à venir',
    'مواعيد البث المباشر',
    'ライブ配信予定',
  ),
  liveNow: translated('Live now', 'Jetzt live', 'En direct', 'مباشر الآن', 'ライブ中'),
  search: translated('Search', 'Suche', 'Recherche', 'بحث', '検索'),
  account: translated('Account', 'Konto', 'Compte', 'الحساب', 'アカウント'),
  sport: translated('Sport', 'Sport', 'Sport', 'رياضة', 'スポーツ'),
  film: translated('Films', 'Filme', 'Films', 'أفلام', '映画'),
  series: translated('Series', 'Serien', 'Séries', 'مسلسلات', 'シリーズ'),
  kids: translated('Kids', 'Kinder', 'Jeunesse', 'أطفال', 'キッズ'),
  music: translated('Music', 'Musik', 'Musique', 'موسيقى', '音楽'),
  food: translated('Food', 'Kochen', 'Cuisine', 'طعام', 'フード'),
  news: translated('News', 'Nachrichten', 'Actualités', 'أخبار', 'ニュース'),
  documentary: translated(
    'Documentaries',
    'Dokus',
    'Documentaires',
    'وثائقيات',
    'ドキュメンタリー',
  ),
  guide: translated('TV guide', 'TV-Programm', 'Guide TV', 'دليل القنوات', '番組ガイド'),

  favouriteTeams: translated(
    'Favourite teams',
    'Lieblingsteams',
    'Équipes préférées',
    'الفرق المفضلة',
    'お気に入りのチーム',
  ),
  homeRegion: translated('Home region', 'Heimatregion', 'Ma région', 'منطقتي', 'お住まいの地域'),
  country: translated('Country', 'Land', 'Pays', 'البلد', '国'),

  play: translated('Play', 'Abspielen', 'Lecture', 'تشغيل', '再生'),
  resume: translated('Resume', 'Fortsetzen', 'Reprendre', 'استئناف', '続きから再生'),
  restart: translated('Start over', 'Von vorn', 'Depuis le début', 'من البداية', '最初から再生'),
  watchNow: translated('Watch now', 'Jetzt ansehen', 'Regarder', 'شاهد الآن', '今すぐ見る'),
  startSeries: translated(
    'Start the series',
    'Serie starten',
    'Voir la série',
    'ابدأ المسلسل',
    '第1話から見る',
  ),
  watchLive: translated(
    'Watch live',
    'Live ansehen',
    'Voir le direct',
    'شاهد البث المباشر',
    'ライブを見る',
  ),
  seePlans: translated(
    'See plans',
    'Pakete ansehen',
    'Voir les offres',
    'عرض الباقات',
    'プランを見る',
  ),
  signIn: translated(
    'Sign in to watch',
    'Zum Ansehen anmelden',
    'Se connecter pour voir',
    'سجّل الدخول للمشاهدة',
    'ログインして見る',
  ),
  availableOn: translated('Available on', 'Zu sehen bei', 'À voir sur', 'متاح على', '配信先'),
  addToWatchlist: translated(
    'Add to watchlist',
    'Auf die Merkliste',
    'Ajouter à une liste',
    'أضف إلى قائمة المشاهدة',
    'ウォッチリストに追加',
  ),
  forTheWeekend: translated(
    'For the weekend',
    'Fürs Wochenende',
    'Pour le week-end',
    'لعطلة نهاية الأسبوع',
    '週末に見る',
  ),
  episodes: translated('Episodes', 'Folgen', 'Épisodes', 'الحلقات', 'エピソード'),
  videos: translated('Videos', 'Videos', 'Vidéos', 'الفيديوهات', '動画'),

  awardWinners: translated(
    'Award winners',
    'Preisgekrönt',
    'Primés en festival',
    'حائزة على جوائز',
    '受賞作',
  ),
  newSeasons: translated(
    'New seasons',
    'Neue Staffeln',
    'Nouvelles saisons',
    'مواسم جديدة',
    '新シーズン',
  ),
  continueWatching: translated(
    'Continue watching',
    'Weiterschauen',
    'Reprendre',
    'متابعة المشاهدة',
    '続きを見る',
  ),
  yourFavourites: translated(
    'Your favourites',
    'Deine Favoriten',
    'Vos favoris',
    'المفضلة لديك',
    'お気に入り',
  ),
  bigAdventures: translated(
    'Big adventures',
    'Große Abenteuer',
    'Grandes aventures',
    'مغامرات كبيرة',
    '大冒険',
  ),
  nearlyBedtime: translated(
    'Nearly bedtime',
    'Gleich ist Schlafenszeit',
    'Bientôt au lit',
    'اقترب موعد النوم',
    'もうすぐおやすみ',
  ),

  cookieBannerText: translated(
    'We keep a few facts on this television so that you stay signed in and find your place again.',
    'Wir merken uns auf diesem Fernseher, wer angemeldet ist und wo du aufgehört hast.',
    'Nous gardons quelques données sur ce téléviseur pour vous reconnaître et retrouver votre place.',
    'نحتفظ ببعض البيانات على هذا التلفزيون لتبقى مسجلًا وتتابع من حيث توقفت.',
    'ログイン状態と視聴位置を保つため、このテレビに少量のデータを保存します。',
  ),
} satisfies Record<string, Translated>;

/**
 * This is a union of the exact keys, such as 'home' or 'browse', so a mistyped key fails to
 * compile. It depends on satisfies above, which checks the values but keeps the keys. If texts
 * were annotated as a Record<string, Translated> instead, any string would pass as a key.
 */
export type TextKey = keyof typeof texts;
