/*
 * Assembles a science fiction series with id 204 that, besides its texts and artwork, is tied to a
 * plan through a licence id. The id comes from the plans module instead of being written out here,
 * so both places keep the same value when it changes. The rest is literal data that createSeries
 * receives when the module loads.
 */
import { plans } from '../plans';
import { translated } from '../texts';
import { createSeries } from './createSeries';

/**
 * The expression plans.cinema.id is evaluated during import, so plans must be initialised before
 * this module runs. An import cycle that leads from the plans back to this series could break that
 * order and make the import fail. There is a single season, with ten episodes, but seasons is
 * still a list, so a second season is just another element after the first.
 */
export const theQuietColony = createSeries({
  id: 204,
  title: 'The Quiet Colony',
  description: translated(
    'Four hundred settlers wake up on a perfect world, sixty years late, to find that the table is already laid.',
    'Vierhundert Siedler erwachen auf einer perfekten Welt, sechzig Jahre zu spät. Der Tisch ist schon gedeckt.',
    'Quatre cents colons se réveillent sur un monde parfait, avec soixante ans de retard. La table est déjà mise.',
    'أربعمئة مستوطن يستيقظون في عالم مثالي، متأخرين ستين عامًا، ليجدوا المائدة معدّة.',
    '400人の入植者が、完璧な星で目を覚まします。予定より60年遅れで。食卓は、もう整っていました。',
  ),
  art: { scene: 'space', light: 'dusk', lettering: 'sans' },
  genres: ['Science fiction', 'Thriller'],
  rating: '12',
  minutes: 51,
  licenceId: plans.cinema.id,
  scenes: ['space', 'desert', 'mountains', 'forest', 'city'],
  seasons: [
    {
      description: translated(
        'The air is good, the houses are warm, and somebody has written their names on the doors.',
        'Die Luft ist gut, die Häuser sind warm, und jemand hat ihre Namen an die Türen geschrieben.',
        'L’air est bon, les maisons sont chaudes, et quelqu’un a écrit leurs noms sur les portes.',
        'الهواء نقي والبيوت دافئة، وقد كتب أحدهم أسماءهم على الأبواب.',
        '空気はよく、家は暖かい。そして扉には、誰かが書いた自分たちの名前。',
      ),
      year: 2025,
      episodes: {
        'Four Hundred Chairs': 'Everyone has a place at the table. One chair is left over.',
        'The Gardener': 'The fields are in perfect rows, and the soil is still wet.',
        'Names on Doors': 'Captain Adeyo’s house has a nursery. She has told no one.',
        'First Winter': 'The snow falls on every roof except one.',
        'The Other Ship': 'They find the wreck of the vessel that brought them here.',
        Lessons: 'The children speak a language that nobody taught them.',
        Static: 'Earth answers at last, and asks who is calling.',
        'The Well': 'Forty metres down, Ruiz hears somebody working from the other side.',
        Harvest: 'The colony votes on whether to say thank you.',
        'The Four Hundred and First': 'A guest takes the empty chair.',
      },
    },
  ],
});
