import type { IncomingHttpHeaders } from 'node:http';

export const DEFAULT_LOCALE = { language: 'en', region: 'US' };

export const locales = ['en_US', 'de_DE', 'fr_FR', 'ar_AE', 'ja_JP'] as const;
export type Locale = (typeof locales)[number];

type OneForEach<Locales extends readonly Locale[]> = { [Place in keyof Locales]: string };

const row = (...texts: OneForEach<typeof locales>) =>
  Object.fromEntries(locales.map((locale, index) => [locale, texts[index]])) as Record<
    Locale,
    string
  >;

/** What the operator writes for menus, detail pages and notices: English, German, French, Arabic, Japanese. */
export const texts = {
  home: row('Home', 'Start', 'Accueil', 'الرئيسية', 'ホーム'),
  browse: row('Browse', 'Entdecken', 'Parcourir', 'تصفح', '見つける'),
  schedule: row('Schedule', 'Programm', 'Programme', 'الجدول', '番組表'),
  liveNow: row('Live now', 'Jetzt live', 'En direct', 'مباشر الآن', 'ライブ配信中'),
  search: row('Search', 'Suche', 'Recherche', 'بحث', '検索'),
  account: row('Account', 'Konto', 'Compte', 'الحساب', 'アカウント'),
  sport: row('Sport', 'Sport', 'Sport', 'رياضة', 'スポーツ'),
  film: row('Films', 'Filme', 'Films', 'أفلام', '映画'),
  kids: row('Kids', 'Kinder', 'Jeunesse', 'أطفال', 'キッズ'),
  music: row('Music', 'Musik', 'Musique', 'موسيقى', '音楽'),
  food: row('Food', 'Kochen', 'Cuisine', 'طعام', 'フード'),
  news: row('News', 'Nachrichten', 'Actualités', 'أخبار', 'ニュース'),
  documentary: row('Documentaries', 'Dokus', 'Documentaires', 'وثائقيات', 'ドキュメンタリー'),
  guide: row('TV guide', 'TV-Programm', 'Guide TV', 'دليل القنوات', '番組ガイド'),
  premieres: row('Premieres', 'Premieren', 'Avant-premières', 'العروض الأولى', 'プレミア'),

  favouriteTeams: row(
    'Favourite teams',
    'Lieblingsteams',
    'Équipes préférées',
    'الفرق المفضلة',
    'お気に入りのチーム',
  ),
  homeRegion: row('Home region', 'Heimatregion', 'Ma région', 'منطقتي', 'お住まいの地域'),
  country: row('Country', 'Land', 'Pays', 'البلد', '国'),

  play: row('Play', 'Abspielen', 'Lire', 'تشغيل', '再生'),
  resume: row('Resume', 'Fortsetzen', 'Reprendre', 'استئناف', '続きから再生'),
  restart: row('Start over', 'Von vorn', 'Depuis le début', 'من البداية', '最初から再生'),
  watchLive: row(
    'Watch live',
    'Live ansehen',
    'Voir le direct',
    'شاهد البث المباشر',
    'ライブを見る',
  ),
  seePlans: row('See plans', 'Pakete ansehen', 'Voir les offres', 'عرض الباقات', 'プランを見る'),
  signIn: row(
    'Sign in to watch',
    'Zum Ansehen anmelden',
    'Se connecter pour voir',
    'سجل الدخول للمشاهدة',
    'ログインして見る',
  ),
  availableOn: row('Available on', 'Zu sehen bei', 'À voir sur', 'متاح على', '配信先'),
  addToWatchlist: row(
    'Add to watchlist',
    'Auf die Merkliste',
    'Ajouter à une liste',
    'أضف إلى قائمة المشاهدة',
    'ウォッチリストに追加',
  ),
  episodes: row('Episodes', 'Folgen', 'Épisodes', 'الحلقات', 'エピソード'),
  videos: row('Videos', 'Videos', 'Vidéos', 'مقاطع الفيديو', '動画'),

  cookieBannerText: row(
    'We keep a few facts on this television so that you stay signed in and find your place again.',
    'Wir merken uns auf diesem Fernseher, wer angemeldet ist und wo du aufgehört hast.',
    'Nous gardons quelques données sur ce téléviseur pour vous reconnaître et retrouver votre place.',
    'نحتفظ ببعض البيانات على هذا التلفزيون لتبقى مسجلاً وتتابع من حيث توقفت.',
    'ログイン状態と視聴位置を保つため、このテレビに少量のデータを保存します。',
  ),
} satisfies Record<string, Record<Locale, string>>;

export type TextKey = keyof typeof texts;

/** The locale that a client asks for: the same language and region, else the same language. */
export function localeOf(headers: IncomingHttpHeaders): Locale {
  const asked = headers['accept-language']?.split(/[,;]/)[0]?.trim().replace('-', '_') ?? '';
  return (
    locales.find((locale) => locale === asked) ??
    locales.find((locale) => locale.slice(0, 2) === asked.slice(0, 2)) ??
    'en_US'
  );
}
