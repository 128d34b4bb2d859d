/*
 * Describes a series of many short seasons with four episodes each, and hands it to seriesOf when
 * the module loads. The texts are written once and wrapped in unchanged, instead of being given in
 * five languages. seriesOf works out ids, art and lengths with the same arithmetic as
 * createSeries, but in its own copy, so a change to the numbering in one of them doesn't reach
 * this series through the other. What an episode gets depends on where it stands: its season and
 * its place there set the id and the length, and the count of all episodes before it sets the art.
 */
import { unchanged } from '../texts';
import { seriesOf } from './seriesOf';

/**
 * The 24 seasons get the ids 20901 to 20924, and the last episode gets 2092404. Add new seasons at
 * the end, because one put in between renumbers all that follow. Lengths stay between 3 and 7:
 * season 1 has 3, 6, 4, 7 and season 2 has 4, 7, 5, 3. Season 3 starts after 8 episodes, so its
 * first has scene 8 % 7 = 1, 'sea', and light (8 + 1) % 6 = 3, 'dawn'. With seven scenes, the
 * pairs of scene and light repeat after 21 episodes. The description promises four films on a
 * subject, so keep the episode counts in step with it.
 */
export const fiveMinuteAtlas = seriesOf({
  id: 209,
  title: 'Five-Minute Atlas',
  description: unchanged(
    'The world in very small pieces: four short films about stairs, four about soup, four about the end of the line.',
  ),
  art: { scene: 'road', light: 'day', lettering: 'sans' },
  genres: ['Documentary', 'Travel'],
  rating: '0',
  minutes: 5,
  scenes: ['road', 'sea', 'city', 'mountains', 'village', 'desert', 'forest'],
  seasons: [
    {
      title: 'Bridges',
      year: 2018,
      description: unchanged('Ways across, and who minds them.'),
      episodes: {
        'The Grass Rope':
          'A village rebuilds its bridge by hand every June, and tests it with a goat.',
        'The Bridge to Nowhere Much': 'It cost a fortune. On the far side are six cows.',
        Toll: 'One coin each way since 1640, and one keeper who knows every face.',
        'Forty Seconds Open': 'The drawbridge master of Port Sable has never made a ship wait.',
      },
    },
    {
      title: 'Islands',
      year: 2018,
      description: unchanged('Land with an edge on every side.'),
      episodes: {
        'Population: One': 'He is the mayor, the postman and the opposition.',
        'The Island That Moves': 'It drifts across the lake with eleven sheep on board.',
        'Cat Rock': 'There are forty cats, and a rota.',
        'Twice a Day': 'At low tide it is a hill, and the bus runs.',
      },
    },
    {
      title: 'Stairs',
      year: 2018,
      description: unchanged('Up, mostly.'),
      episodes: {
        'Nine Hundred and Nine':
          'The baker of the upper town knows each of them by its first name.',
        'The Singing Steps': 'Three octaves, best played downhill.',
        'The Staircase Race': 'It takes four minutes to win and a week to walk again.',
        'Down to the Well': 'The water is eighty metres away, and so is the shade.',
      },
    },
    {
      title: 'Markets',
      year: 2019,
      description: unchanged('Things for sale, and things that are not.'),
      episodes: {
        'The Four O’Clock Fish': 'The auction lasts nine minutes and happens in whispers.',
        'Second-Hand Hats': 'Each one comes with the story of the last head.',
        'The Floating Grocer': 'She rings a bell, and the whole canal opens its shutters.',
        'One Stall': 'The smallest market in the world sells eggs, on Tuesdays.',
      },
    },
    {
      title: 'Lighthouses',
      year: 2019,
      description: unchanged('Lamps at the end of the land.'),
      episodes: {
        'The Short One': 'It stands on a very tall cliff and does not care what you think.',
        'The Keeper’s Piano': 'It took nine men and two tides to deliver.',
        'Red, White, Red': 'How to read a coast in the dark.',
        'The Inland Lighthouse':
          'The sea left four hundred years ago. Somebody still turns on the lamp.',
      },
    },
    {
      title: 'Last Stops',
      year: 2019,
      description: unchanged('Where the line ends and the driver has lunch.'),
      episodes: {
        'Platform and Palm Tree': 'One train a week, met by everybody.',
        'The Turntable': 'Four people push a locomotive around by hand, and then the mayor waves.',
        'Bus 900': 'It ends at a glacier. Bring a jumper.',
        'Terminus Café': 'She has served every driver since the trams were green.',
      },
    },
    {
      title: 'Soup',
      year: 2019,
      description: unchanged('Four bowls, four climates.'),
      episodes: {
        'Hot Stones': 'Dinner is cooked from the inside.',
        'The Cold Red One': 'Forty degrees outside, and an argument about cucumber.',
        'Soup for a Storm': 'The fishermen’s wives start it when the wind turns.',
        'Breakfast Soup': 'There is a queue at five in the morning, and nobody talks.',
      },
    },
    {
      title: 'Doors',
      year: 2020,
      description: unchanged('Knock first.'),
      episodes: {
        'The Smallest Door in Town': 'It was built for a cat who owned property.',
        Blue: 'A whole street agreed on one colour, and then on nothing else.',
        'The Door in the Dyke': 'It has closed eleven times in a century. A man oils it every day.',
        'Lost Property': 'A town keeps the doors of all the houses that it has lost.',
      },
    },
    {
      title: 'Bells',
      year: 2020,
      description: unchanged('How places tell the time, and each other.'),
      episodes: {
        'The Cracked One': 'They recast it once. The valley asked for the crack back.',
        'Cow Number Seven': 'In the fog, the herdsman needs only his ears.',
        'Quarter to Nothing': 'The clock tower has run fast since the wedding of 1911.',
        'Handbells, Level Two': 'Twelve pensioners, twenty-four bells, one very fast polka.',
      },
    },
    {
      title: 'Ferries',
      year: 2020,
      description: unchanged('Short crossings, long careers.'),
      episodes: {
        'Ninety Seconds': 'The shortest route in the country has a captain, a mate and a menu.',
        'The Rope': 'No engine, just a river and two strong arms.',
        'School Boat': 'Thirteen pupils, one lifejacket song.',
        'Night Crossing': 'Between the last lorry and the first gull.',
      },
    },
    {
      title: 'Walls',
      year: 2020,
      description: unchanged('What they keep in.'),
      episodes: {
        'The Wall of Ovens': 'Sixty families bake into the same hill.',
        'Climbing the Dam': 'The ibex do it for the salt.',
        'A Very Long Mural': 'Each year a new street paints the next four metres.',
        'Dry Stone, Wet Sheep': 'The gap is there on purpose.',
      },
    },
    {
      title: 'Rivers',
      year: 2021,
      description: unchanged('Followed for five minutes each.'),
      episodes: {
        'The One That Flows Uphill': 'Twice a day, with surfers.',
        'Swimming to Work': 'Clothes go in the orange bag.',
        'The Laundry Stones': 'Two hundred years of gossip have worn them smooth.',
        Source: 'It begins under a farmer’s bed.',
      },
    },
    {
      title: 'Towers',
      year: 2021,
      description: unchanged('Tall reasons.'),
      episodes: {
        'The Leaning Silo': 'Nobody planned it. Everybody photographs it.',
        'Fire Lookout': 'One woman, one ridge, and four hundred kilometres of trees.',
        'The Human Kind': 'Nine storeys of people, and the smallest child on top.',
        'Water Tower for Sale': 'Three rooms, all of them round.',
      },
    },
    {
      title: 'Trees',
      year: 2021,
      description: unchanged('Four that have an address.'),
      episodes: {
        'The Letter Oak': 'It has its own postcode and receives proposals of marriage.',
        'Hotel for Storks': 'They are booked out from April.',
        'The Customs Tree': 'The border runs through the trunk, and so do the squirrels.',
        'The Last Pear': 'One branch of a lost orchard, and a queue for cuttings.',
      },
    },
    {
      title: 'Trains',
      year: 2021,
      description: unchanged('Slow ones, by preference.'),
      episodes: {
        'The Library Car': 'Return your book at the next station.',
        Zigzag: 'The mountain is too steep, so the driver walks from end to end.',
        'The Onion Express': 'It smells of home from March to August.',
        'Miniature, Full Steam':
          'The track is eleven centimetres wide, and the timetable is strict.',
      },
    },
    {
      title: 'Salt',
      year: 2022,
      description: unchanged('White hills and those who rake them.'),
      episodes: {
        'The Rake': 'Every grain in the bay has passed this one man.',
        'Hotel of Blocks': 'Please do not lick the walls.',
        'The Pink Lake': 'The flamingos started it.',
        'Down the Mine by Slide': 'It is the fastest way to the chapel.',
      },
    },
    {
      title: 'Windows',
      year: 2022,
      description: unchanged('Seen from both sides.'),
      episodes: {
        'The Shop That Never Opens': 'Its display changes every night.',
        'Good Morning, Crane Driver': 'He waves at two hundred kitchens.',
        'Glass Floor': 'It holds eleven elephants. They checked with engineers instead.',
        'Candle Week': 'The whole town turns off the light and leaves one on.',
      },
    },
    {
      title: 'Roofs',
      year: 2022,
      description: unchanged('Life on top.'),
      episodes: {
        'Beehive Twelve': 'The opera has a second cast of forty thousand.',
        'The Thatcher’s Left Hand': 'It took him thirty years to trust it.',
        'Goats, Mainly': 'The roof is grass. The rest follows.',
        'The Rooftop Derby': 'If the ball goes over the edge, the loser buys a ball.',
      },
    },
    {
      title: 'Deserts',
      year: 2022,
      description: unchanged('Busier than they look.'),
      episodes: {
        'The Petrol Station':
          'The next one is six hundred kilometres away, so there is time for tea.',
        'The Fog Catchers': 'A village drinks from a net.',
        'The Sand Postman': 'Addresses move. He does not mind.',
        'Four Minutes of Rain': 'They had not had any since the school was built.',
      },
    },
    {
      title: 'Clocks',
      year: 2023,
      description: unchanged('Five minutes about minutes.'),
      episodes: {
        'The Twenty-Five-Hour Town': 'They keep the extra one for naps.',
        'Sundial Service': 'He comes twice a year and brings a cloth.',
        'The Noon Gun': 'It has frightened tourists since 1806.',
        'Cuckoo Number Nine': 'Eight birds sing. The ninth has views.',
      },
    },
    {
      title: 'Kites',
      year: 2023,
      description: unchanged('Things on strings.'),
      episodes: {
        'The Fighting Season': 'Glass on the thread, honour on the roof.',
        'A Kite for a Window': 'On the coast they hang the weather forecast outside.',
        'The Whale': 'Thirty metres long, and it needs eleven friends.',
        'No Wind': 'The champion waits. She is very good at it.',
      },
    },
    {
      title: 'Snow',
      year: 2023,
      description: unchanged('Four kinds, out of forty.'),
      episodes: {
        'The Plough Driver’s Breakfast': 'It is at two in the morning, and it is enormous.',
        'Snow Farmers': 'They bury it in spring and dig it up in November.',
        'Roof Day': 'Everybody shovels, and nobody starts with their own.',
        'The Last Patch': 'The village bets on the day when it melts.',
      },
    },
    {
      title: 'Songs',
      year: 2024,
      description: unchanged('Places that you can hum.'),
      episodes: {
        'The Whistled Village': 'You can order bread from across the valley.',
        'Work Song, Slow Crane': 'The dockers stopped needing it, and kept it.',
        'The Lullaby Map': 'One tune, nine islands, nine different wolves.',
        'Foghorn in E Flat': 'The town band has written it a part.',
      },
    },
    {
      title: 'Beginnings',
      year: 2025,
      description: unchanged('First days, first light, first customers.'),
      episodes: {
        'First Over the Hill': 'The sun reaches one farm before all others, and the rooster knows.',
        'Day One, Stall One': 'She has baked sixty buns and told four people.',
        'The New Bell': 'Nobody has heard it yet, including the man who made it.',
        'Kilometre Zero': 'Every road in the country starts under this shoe shop.',
      },
    },
  ],
});
