/*
 * Creates the entry of a nature documentary with id 206, whose two seasons follow a day and then a
 * night, six episodes each. The data goes to createSeries in one call at import time, and the
 * result is the module's only export. Season descriptions are translated into five languages,
 * while the episodes have English titles and descriptions only.
 */
import { translated } from '../texts';
import { createSeries } from './createSeries';

/**
 * The order of the episodes carries meaning here, because they follow the clock: the first season
 * runs from 'Five in the Morning' to 'Last Light on the Ridge', the second from 'Ten Past Sunset'
 * to 'The Hour Before'. Since the titles are object keys, the order in which they are written is
 * the order in which they are enumerated, so a new episode belongs at its hour and not simply at
 * the end. The times are spelled out in words, which also keeps JavaScript from sorting a key as a
 * number.
 */
export const wildHours = createSeries({
  id: 206,
  title: 'Wild Hours',
  description: translated(
    'One place, one hour, every creature in it. Filmed by people who can sit very still.',
    'Ein Ort, eine Stunde und jedes Tier darin. Gefilmt von Leuten, die sehr still sitzen können.',
    'Un lieu, une heure, toutes ses créatures. Filmé par des gens qui savent rester parfaitement immobiles.',
    'مكان واحد وساعة واحدة وكل ما فيهما من مخلوقات. بعدسة أناس يجيدون الجلوس بلا حراك.',
    'ひとつの場所、1時間、そこにいるすべての生きもの。じっと座っていられる人たちが撮りました。',
  ),
  art: { scene: 'forest', light: 'dawn', lettering: 'condensed' },
  genres: ['Nature', 'Documentary'],
  rating: '0',
  minutes: 44,
  scenes: ['forest', 'desert', 'sea', 'mountains', 'village'],
  seasons: [
    {
      description: translated(
        'Six hours of light, from the first blackbird to the last bee.',
        'Sechs Stunden Licht, von der ersten Amsel bis zur letzten Biene.',
        'Six heures de lumière, du premier merle à la dernière abeille.',
        'ست ساعات من الضوء، من أول شحرور إلى آخر نحلة.',
        '光の6時間。最初のクロウタドリから、最後のミツバチまで。',
      ),
      year: 2023,
      episodes: {
        'Five in the Morning':
          'The owl goes home, the fox goes home, and the blackbird has opinions.',
        'The Waterhole at Ten': 'Everyone is thirsty, and everyone knows who else is.',
        'Noon on the Dune': 'At sixty degrees the sand belongs to an ant with very long legs.',
        'Low Tide, Three O’Clock': 'An octopus has one hour to cross forty metres of open rock.',
        'The Meadow at Five':
          'Two hundred kinds of flower, and one bumblebee that is running late.',
        'Last Light on the Ridge': 'The ibex come down as the eagles go up.',
      },
    },
    {
      description: translated(
        'Six hours of darkness, and cameras that need only a star.',
        'Sechs Stunden Dunkelheit und Kameras, denen ein Stern genügt.',
        'Six heures d’obscurité, et des caméras à qui une étoile suffit.',
        'ست ساعات من الظلام وكاميرات تكفيها نجمة واحدة.',
        '闇の6時間。カメラに必要なのは、星ひとつの明かりだけ。',
      ),
      year: 2025,
      episodes: {
        'Ten Past Sunset': 'Half a million bats leave a cave by one small door.',
        'The Pond at Eleven': 'Newts dance, frogs shout, and a heron pretends to be a reed.',
        'Midnight in the Suburb': 'A badger family crosses eleven gardens, and has a key to none.',
        'The Reef at One': 'On one night of the year the corals all agree.',
        'Snow, Half Past Three': 'Under a metre of white a vole hears the fox land.',
        'The Hour Before': 'Nothing moves. Then everything does.',
      },
    },
  ],
});
