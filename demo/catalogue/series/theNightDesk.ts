/*
 * Describes a newsroom series with id 203 that is both drama and comedy, and registers nothing
 * itself: it only exports what createSeries returns. Two seasons, from 2024 and 2025, hold six
 * episodes each. The texts for viewers take two forms. Descriptions of the series and its seasons
 * exist in five languages, while episodes are written once, in English, as keys and values of an
 * object.
 */
import { translated } from '../texts';
import { createSeries } from './createSeries';

/**
 * The texts that translated gets are told apart by position alone: English, German, French,
 * Arabic, Japanese. In the first description, the text that begins with 'Zwischen Mitternacht' is
 * second and so ends up under de_DE. The compiler notices a missing or extra text, but not two
 * that have changed places, because all of them are strings. Among the episodes, Obituary,
 * Anonymous and Morning need no quotes because they are valid identifiers. Titles with spaces,
 * such as 'Stop Press', do need them.
 */
export const theNightDesk = createSeries({
  id: 203,
  title: 'The Night Desk',
  description: translated(
    'Between midnight and six, five tired journalists decide what the city will believe at breakfast.',
    'Zwischen Mitternacht und sechs entscheiden fünf müde Journalisten, was die Stadt beim Frühstück glaubt.',
    'Entre minuit et six heures, cinq journalistes fatigués décident de ce que la ville croira au petit-déjeuner.',
    'بين منتصف الليل والسادسة يقرر خمسة صحفيين متعبين ما ستصدقه المدينة على الفطور.',
    '午前0時から6時。疲れた5人の記者が、街が朝食の席で信じることを決めます。',
  ),
  art: { scene: 'studio', light: 'night', lettering: 'sans' },
  genres: ['Drama', 'Comedy'],
  rating: '12',
  minutes: 42,
  scenes: ['studio', 'city', 'road', 'arena'],
  seasons: [
    {
      description: translated(
        'A new editor, an old feud, and a coffee machine with a better memory than the archive.',
        'Ein neuer Chefredakteur, eine alte Fehde und eine Kaffeemaschine mit besserem Gedächtnis als das Archiv.',
        'Un nouveau rédacteur en chef, une vieille querelle et une machine à café qui a meilleure mémoire que les archives.',
        'رئيس تحرير جديد وخصومة قديمة وآلة قهوة ذاكرتها أقوى من الأرشيف.',
        '新しい編集長、古い確執、そして資料室より記憶力のいいコーヒーメーカー。',
      ),
      year: 2024,
      episodes: {
        'Slow Night': 'Nothing has happened, and there are forty pages to fill.',
        'The Correction': 'A four-line apology turns into the best story of the year.',
        'Two Sources': 'One is drunk and the other is the mayor. Neither wants to go first.',
        'Weather Permitting':
          'The forecast is wrong, the front page is printed, and the river is rising.',
        Obituary:
          'They have to bury a star who is on the telephone, complaining about the photograph.',
        'Stop Press': 'At 5.40 the truth arrives. The lorries left at 5.30.',
      },
    },
    {
      description: translated(
        'The paper is sold overnight. The night desk finds out who bought it the old way.',
        'Über Nacht wird die Zeitung verkauft. An wen, findet die Nachtredaktion auf die alte Art heraus.',
        'Le journal est vendu dans la nuit. La rédaction de nuit découvre à l’ancienne qui l’a acheté.',
        'تُباع الجريدة بين ليلة وضحاها. فيكتشف فريق الليل هوية المشتري بالطريقة القديمة.',
        '新聞社が一夜で売られます。買ったのは誰か。夜勤デスクは、昔ながらのやり方で突き止めます。',
      ),
      year: 2025,
      episodes: {
        'Under New Management': 'The owner has never read a newspaper and has several ideas.',
        'The Crossword War': 'Someone hides a name in the grid, every night, across and down.',
        Anonymous: 'A leak from inside the building. There are five suspects and one photocopier.',
        'Late Edition':
          'A blackout leaves them with candles, a hand press, and the scoop of a lifetime.',
        'Off the Record': 'Ruth knows who did it. She promised not to.',
        Morning: 'For the first time the night desk sees the sun come up on its own front page.',
      },
    },
  ],
});
