/*
 * Builds the cards that lead to other pages in two steps: a table holds what is special to each
 * card, and a map over it adds what can be derived. The title comes from `texts` under the same
 * key that names the page, so card and page share one wording. All this happens once, when the
 * module loads, and the cards keep the order of the table.
 */
import type { SectionLink } from './model';
import { texts, translated } from './texts';

/**
 * The type leaves out `kind` and `title`, so the compiler rejects an entry that sets them by hand.
 * `section` must be a key of `texts`: card 801 has 'browse' and gets `texts.browse.en_US` as its
 * title. The title is therefore English only, while the description carries five languages, passed
 * in the order English, German, French, Arabic, Japanese.
 */
const definitions: Omit<SectionLink, 'kind' | 'title'>[] = [
  {
    id: 801,
    section: 'browse',
    description: translated(
      'All that we have, shelf by shelf.',
      'Alles, was wir haben, Regal für Regal.',
      'Tout ce que nous avons, rayon par rayon.',
      'كل ما لدينا، رفًا بعد رف.',
      'すべての作品を、棚ごとに。',
    ),
    art: { scene: 'road', light: 'dusk', lettering: 'serif' },
  },
  {
    id: 802,
    section: 'documentary',
    description: translated(
      'People who took the time.',
      'Menschen, die sich Zeit genommen haben.',
      'Des gens qui ont pris leur temps.',
      'أناس أخذوا وقتهم.',
      '時間をかけた人たち。',
    ),
    art: { scene: 'sea', light: 'dawn', lettering: 'sans' },
  },
  {
    id: 803,
    section: 'music',
    description: translated(
      'Turn it up, or sit very still.',
      'Dreh auf, oder sitz ganz still.',
      'Montez le son, ou ne bougez plus.',
      'ارفع الصوت، أو اجلس بهدوء تام.',
      '音量を上げるか、じっと耳を澄ますか。',
    ),
    art: { scene: 'stage', light: 'neon', lettering: 'condensed' },
  },
  {
    id: 804,
    section: 'food',
    description: translated(
      'Sharp knives and friendly arguments.',
      'Scharfe Messer und freundlicher Streit.',
      'Des couteaux bien aiguisés et des disputes entre amis.',
      'سكاكين حادة ونقاشات ودية.',
      'よく切れる包丁と、仲のいい口論。',
    ),
    art: { scene: 'kitchen', light: 'dusk', lettering: 'serif' },
  },
  {
    id: 805,
    section: 'news',
    description: translated(
      'In short, at length, and around the clock.',
      'Kurz, ausführlich und rund um die Uhr.',
      'En bref, en détail, et jour et nuit.',
      'باختصار وبالتفصيل وعلى مدار الساعة.',
      '手短に、詳しく、24時間いつでも。',
    ),
    art: { scene: 'studio', light: 'day', lettering: 'sans' },
  },
  {
    id: 806,
    section: 'schedule',
    description: translated(
      'What is live today, tomorrow and next week.',
      'Was heute, morgen und nächste Woche live kommt.',
      'Les directs d’aujourd’hui, de demain et de la semaine prochaine.',
      'ما يُبث مباشرة اليوم وغدًا والأسبوع القادم.',
      '今日、明日、来週のライブ配信。',
    ),
    art: { scene: 'arena', light: 'day', lettering: 'condensed' },
  },
];

/** Cards that open the pages which aren't in the menu. */
export const links = definitions.map(
  (link): SectionLink => ({ ...link, kind: 'link', title: texts[link.section].en_US }),
);
