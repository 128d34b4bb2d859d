/*
 * Builds the catalogue entry of a crime drama with id 201 and three seasons, dated 2022, 2023 and
 * 2025. The entry is one literal that goes through createSeries while the module loads, so all
 * importers share a single result. The series and each of its seasons have a description that
 * translated turns into a record with one text per locale. This leaves the choice of language to
 * the moment when a text is read, as textFor does. The titles, and the lines that describe the
 * episodes, are plain English strings and have no versions in other languages.
 */
import { translated } from '../texts';
import { createSeries } from './createSeries';

/**
 * Inside a season, episodes maps the title of an episode to its description, so the title is the
 * key: 'Low Water' leads to the line about the tide. A title can therefore occur only once within
 * a season. JavaScript enumerates such keys in the order in which they are written, which puts
 * 'Low Water' first and 'The Cabinet' eighth, so moving a line moves the episode. A title that is
 * just a whole number, such as '7', would jump ahead of the others. The curly apostrophe in 'The
 * Doctor’s Dog' is part of the text, whereas a straight one would end the string.
 */
export const theCorranFiles = createSeries({
  id: 201,
  title: 'The Corran Files',
  description: translated(
    'An island of nine hundred people, one detective, and a filing cabinet that her predecessor locked from the inside.',
    'Neunhundert Insulaner, eine Kommissarin und ein Aktenschrank, den ihr Vorgänger von innen verschlossen hat.',
    'Neuf cents insulaires, une inspectrice et une armoire à dossiers que son prédécesseur a verrouillée de l’intérieur.',
    'جزيرة من تسعمئة نسمة ومحققة واحدة وخزانة ملفات أقفلها سلفها من الداخل.',
    '人口900人の島に、刑事がひとり。そして、前任者が内側から鍵をかけた書類棚。',
  ),
  art: { scene: 'sea', light: 'storm', lettering: 'condensed' },
  genres: ['Crime', 'Drama'],
  rating: '12',
  minutes: 48,
  scenes: ['sea', 'village', 'forest', 'road', 'mountains'],
  seasons: [
    {
      description: translated(
        'Inspector Maren Tolk takes the quietest post in the country. The first call comes before the ferry has left.',
        'Kommissarin Maren Tolk übernimmt den ruhigsten Posten des Landes. Der erste Anruf kommt, bevor die Fähre abgelegt hat.',
        'L’inspectrice Maren Tolk prend le poste le plus tranquille du pays. Le premier appel arrive avant le départ du ferry.',
        'تتولى المفتشة مارين تولك أهدأ منصب في البلاد. ويأتي أول اتصال قبل أن تغادر العبّارة.',
        'マーレン・トルク警部が、国いちばん静かな署に着任します。最初の電話は、フェリーが出る前に鳴りました。',
      ),
      year: 2022,
      episodes: {
        'Low Water': 'The tide goes out further than anyone remembers, and leaves a car behind.',
        'The Good Neighbour': 'Everybody on Corran has an alibi. It is the same one.',
        'Nine Hundred Witnesses': 'A wedding, a power cut, and a bride who saw nothing.',
        Peat: 'The bog gives back a man who has been missing since 1971, and his wristwatch is still running.',
        'Letters to the Harbour Master':
          'Somebody is selling berths for boats that sank years ago.',
        'The Doctor’s Dog': 'It barks at one patient only, and the doctor has stopped asking why.',
        'Fog Signal': 'The lighthouse sends a message in a code that only Tolk’s predecessor used.',
        'The Cabinet': 'Tolk finds the key. The island would rather she had not.',
      },
    },
    {
      description: translated(
        'A film crew arrives to tell the story of the cabinet. By the second day they are short of one actor.',
        'Ein Filmteam will die Geschichte des Schranks erzählen. Am zweiten Tag fehlt ein Schauspieler.',
        'Une équipe de tournage vient raconter l’histoire de l’armoire. Dès le deuxième jour, il manque un acteur.',
        'يصل فريق تصوير ليروي قصة الخزانة. وبحلول اليوم الثاني ينقصه ممثل.',
        '書類棚の物語を撮ろうと、撮影隊がやって来ます。2日目には、俳優がひとり足りません。',
      ),
      year: 2023,
      episodes: {
        'Take One': 'The corpse on set is very convincing, and nobody can remember hiring him.',
        Continuity: 'A costume goes missing, and so does the man who was last seen in it.',
        'The Understudy': 'The actress who plays Tolk starts to solve the case before Tolk does.',
        'Sheep Count': 'A farmer reports forty sheep too many.',
        'Night Shoot': 'Two thousand watts of moonlight show something in the dunes.',
        'The Writer’s Room':
          'The last page of the script describes a crime that has not happened yet.',
        'Storm Cover': 'No ferry, no telephone, and eleven suspects around one stove.',
        'Final Cut': 'The answer is on film. Somebody has already sold the film.',
      },
    },
    {
      description: translated(
        'The mainland wants to close the station. Corran gives it thirty days, and thirty reasons not to.',
        'Das Festland will die Wache schließen. Corran gibt ihm dreißig Tage und dreißig Gründe, es zu lassen.',
        'Le continent veut fermer le poste. Corran lui donne trente jours, et trente raisons de n’en rien faire.',
        'البر الرئيسي يريد إغلاق المخفر. وكوران تمنحه ثلاثين يومًا، وثلاثين سببًا كي لا يفعل.',
        '本土は警察署を閉めたがっています。コラン島が返したのは、30日の猶予と、閉めてはいけない30の理由。',
      ),
      year: 2025,
      episodes: {
        'Thirty Days':
          'On the morning of the closure a confession arrives, signed by the whole village.',
        'The Ice House':
          'An heiress is found in the coldest room on the island, in excellent health.',
        'Salvage Rights':
          'A container of pianos washes up, and one of them is heavier than the rest.',
        'Dead Letter Day':
          'The post office delivers a sack that was lost in 1988. People begin to pack.',
        'A Walk to the Point': 'Twelve ramblers set out. Thirteen come back.',
        'The Bell Ringer':
          'The church bell strikes at four each night, and the church has no bell.',
        Undertow: 'Tolk’s own name turns up in the cabinet.',
        'High Water': 'The tide comes in further than anyone remembers.',
      },
    },
  ],
});
