/*
 * Puts together the editorial playlists from videos that are defined elsewhere: films picked by
 * tag or length, whole lists of films, and episodes of series. The selections are made once, when
 * the module loads, so the lists don't change with the time or the viewer. A playlist holds the
 * videos themselves, not their ids. Nothing keeps the playlists apart, so a film with two tags, or
 * with a tag and a fitting length, can turn up in more than one of them.
 */
import { films, filmsWithTag, mixGenres } from './films/films';
import { food } from './films/food';
import type { Playlist } from './model';
import { buttonAndMoss } from './series/buttonAndMoss';
import { fiveMinuteAtlas } from './series/fiveMinuteAtlas';
import { episodesOf, series } from './series/series';
import { theLongTable } from './series/theLongTable';
import { translated } from './texts';

/**
 * Takes the first episode of the first season of each series, in the order of `series`. If a
 * series has no season, or its first season has no episode, the lookup gives undefined and `?? []`
 * turns that into an empty array, which `flatMap` flattens to nothing. Three series of which one
 * has no seasons therefore give two videos, without a gap. Playlist 503 uses this same array and
 * not a copy, so a change in place would show up in both.
 */
export const firstEpisodes = series.flatMap(({ seasons }) => seasons[0]?.episodes[0] ?? []);

/**
 * Some texts make promises that the selection has to keep. 504 speaks of sixty films, hence
 * `slice(0, 60)`, which gives fewer if the series has fewer episodes. 509 promises at most ninety
 * minutes: its filter drops 60, keeps 61 and 90, and drops 91. Change text and numbers together,
 * in all five languages. In 507 `toReversed` returns a new array and leaves the result of
 * `filmsWithTag` as it was. 508 and 510 put the films before the episodes and don't remove
 * duplicates.
 */
export const playlists: Playlist[] = [
  {
    kind: 'playlist',
    id: 501,
    title: 'After Dark',
    description: translated(
      'For the hours when the street is quiet and you have just heard something.',
      'Für die Stunden, in denen die Straße still ist und du gerade etwas gehört hast.',
      'Pour les heures où la rue est calme et où vous venez d’entendre quelque chose.',
      'لساعات يهدأ فيها الشارع وتسمع صوتًا ما.',
      '通りが静まり返り、いま何か物音がした、そんな時間に。',
    ),
    art: { scene: 'city', light: 'night', lettering: 'condensed' },
    videos: filmsWithTag('after-dark'),
  },
  {
    kind: 'playlist',
    id: 502,
    title: 'Rain on the Window',
    description: translated(
      'Warm films for wet Sundays. Bring a blanket and somebody to argue with about the ending.',
      'Warme Filme für nasse Sonntage. Bring eine Decke mit und jemanden, mit dem du über das Ende streiten kannst.',
      'Des films chaleureux pour dimanches pluvieux. Prévoyez une couverture et quelqu’un avec qui débattre de la fin.',
      'أفلام دافئة لأيام العطلة الماطرة. أحضر بطانية وشخصًا تجادله حول النهاية.',
      '雨の日曜日に、あたたかい映画を。毛布と、結末について言い合える相手をお忘れなく。',
    ),
    art: { scene: 'village', light: 'storm', lettering: 'script' },
    videos: filmsWithTag('rainy-day'),
  },
  {
    kind: 'playlist',
    id: 503,
    title: 'Start Here',
    description: translated(
      'The first episode of everything. One of them will cost you the weekend.',
      'Von allem die erste Folge. Eine davon kostet dich das Wochenende.',
      'Le premier épisode de tout. L’un d’eux vous coûtera le week-end.',
      'الحلقة الأولى من كل شيء. إحداها ستكلفك عطلة نهاية الأسبوع.',
      'すべてのシリーズの第1話。どれか1本に、週末を持っていかれます。',
    ),
    art: { scene: 'studio', light: 'neon', lettering: 'sans' },
    videos: firstEpisodes,
  },
  {
    kind: 'playlist',
    id: 504,
    title: 'Around the World in an Evening',
    description: translated(
      'Sixty films of five minutes each. No luggage.',
      'Sechzig Filme zu je fünf Minuten. Ohne Gepäck.',
      'Soixante films de cinq minutes. Sans bagages.',
      'ستون فيلمًا، خمس دقائق لكل منها. بلا أمتعة.',
      '1本5分の映画を60本。荷物はいりません。',
    ),
    art: { scene: 'road', light: 'dawn', lettering: 'serif' },
    videos: episodesOf(fiveMinuteAtlas).slice(0, 60),
  },
  {
    kind: 'playlist',
    id: 505,
    title: 'Are We There Yet?',
    description: translated(
      'Lorries, mules, camper vans and a night train: stories that refuse to sit still.',
      'Laster, Maultiere, Wohnmobile und ein Nachtzug: Geschichten, die nicht stillsitzen wollen.',
      'Des camions, des mules, des camping-cars, un train de nuit, et des histoires qui ne tiennent pas en place.',
      'شاحنات وبغال وعربات تخييم وقطار ليلي: قصص ترفض أن تهدأ.',
      'トラック、ラバ、キャンピングカー、そして夜行列車。じっとしていられない物語です。',
    ),
    art: { scene: 'desert', light: 'dusk', lettering: 'condensed' },
    videos: filmsWithTag('journey'),
  },
  {
    kind: 'playlist',
    id: 506,
    title: 'It Really Happened',
    description: translated(
      'We checked. Twice.',
      'Wir haben nachgeprüft. Zweimal.',
      'Nous avons vérifié. Deux fois.',
      'لقد تحققنا. مرتين.',
      '確認しました。2回も。',
    ),
    art: { scene: 'sea', light: 'day', lettering: 'sans' },
    videos: filmsWithTag('true-story'),
  },
  {
    kind: 'playlist',
    id: 507,
    title: 'The Prize Shelf',
    description: translated(
      'Films that came home from the festivals with something heavy.',
      'Filme, die von den Festivals etwas Schweres mitgebracht haben.',
      'Des films rentrés des festivals avec quelque chose de lourd dans la valise.',
      'أفلام عادت من المهرجانات وفي حقائبها شيء ثقيل.',
      '映画祭から、ずっしり重いものを持ち帰った映画。',
    ),
    art: { scene: 'stage', light: 'dusk', lettering: 'serif' },
    // Reverse the order, because a row on Home begins with the same films.
    videos: filmsWithTag('award-winner').toReversed(),
  },
  {
    kind: 'playlist',
    id: 508,
    title: 'One More, Then Bed',
    description: translated(
      'Stories that get quieter towards the end.',
      'Geschichten, die zum Ende hin leiser werden.',
      'Des histoires qui baissent la voix vers la fin.',
      'قصص يخفت صوتها كلما اقتربت النهاية.',
      '終わりに近づくほど、静かになるお話。',
    ),
    art: { scene: 'space', light: 'night', lettering: 'script' },
    videos: [...filmsWithTag('bedtime'), ...episodesOf(buttonAndMoss)],
  },
  {
    kind: 'playlist',
    id: 509,
    title: 'Done by Ten',
    description: translated(
      'Good films that end before you do. None is longer than ninety minutes.',
      'Gute Filme, die vor dir fertig sind. Keiner dauert länger als neunzig Minuten.',
      'De bons films qui finissent avant vous. Aucun ne dépasse quatre-vingt-dix minutes.',
      'أفلام جيدة تنتهي قبل أن تغفو. لا يتجاوز أي منها تسعين دقيقة.',
      '眠くなる前に終わる良い映画。どれも90分以内です。',
    ),
    art: { scene: 'mountains', light: 'dusk', lettering: 'sans' },
    videos: mixGenres(films.filter(({ minutes }) => minutes > 60 && minutes <= 90)),
  },
  {
    kind: 'playlist',
    id: 510,
    title: 'Do Not Watch Hungry',
    description: translated(
      'Broth, dumplings, plum cake and forty people at one table.',
      'Brühe, Klöße, Pflaumenkuchen und vierzig Leute an einem Tisch.',
      'Bouillon, raviolis, gâteau aux prunes et quarante personnes à la même table.',
      'مرق وفطائر وكعكة برقوق وأربعون شخصًا حول مائدة واحدة.',
      'スープに団子、プラムケーキ、そして一つの食卓に40人。',
    ),
    art: { scene: 'kitchen', light: 'day', lettering: 'script' },
    videos: [...food, ...episodesOf(theLongTable)],
  },
];
