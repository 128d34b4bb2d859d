/*
 * Defines the channels with their texts, artwork and running orders, and derives everything that
 * identifies them from their position. The channels are written down by category, then joined into
 * one list and numbered from the first to the last. Other modules rely on these numbers: the
 * events that play channels take their ids from here, and the minimum ages are stored by channel
 * id. The texts of a description are passed by position, in the order English, German, French,
 * Arabic and Japanese, so a new channel has to keep that order.
 */
import type { Channel } from './model';
import { afterlight } from './programmes/afterlight';
import { corner } from './programmes/corner';
import { encore } from './programmes/encore';
import { hearth } from './programmes/hearth';
import { ktxNews } from './programmes/ktxNews';
import { ktxOne } from './programmes/ktxOne';
import { ladle } from './programmes/ladle';
import { lark } from './programmes/lark';
import { longview } from './programmes/longview';
import { paddock } from './programmes/paddock';
import type { Slot } from './programmes/slots';
import { terrain } from './programmes/terrain';
import { touchline } from './programmes/touchline';
import { tumble } from './programmes/tumble';
import { velvet } from './programmes/velvet';
import { translated } from './texts';

/**
 * The entries below give only four of these fields. The others are filled in when the list is
 * built, so an entry can't contradict its position. A running order needs at least one broadcast:
 * the minimum age of a channel is the highest one in its running order, and the maximum of nothing
 * is -Infinity, which the fallback to 0 doesn't replace. A single broadcast can therefore raise
 * the age of the whole channel: one of the genre "News" without a recording makes it at least 12,
 * and one of "Combat sports" makes it 16.
 */
interface ScheduledChannel extends Channel {
  /** The programme slots that the channel repeats endlessly. */
  runningOrder: Slot[];
}

/**
 * The channels by guide category: 1 is entertainment, 2 is discovery and family, 3 is news and sport.
 * The order also decides the channels' ids and numbers.
 */
const channelsByCategory: Record<
  number,
  Pick<ScheduledChannel, 'title' | 'description' | 'art' | 'runningOrder'>[]
> = {
  1: [
    {
      title: 'KTX One',
      description: translated(
        'The channel that everybody talks about the next day: talk, quiz, drama and the big film.',
        'Der Sender, über den am nächsten Tag alle reden: Talk, Quiz, Serien und der große Film.',
        'La chaîne dont tout le monde parle le lendemain : débats, jeux, séries et le grand film.',
        'القناة التي يتحدث عنها الجميع في اليوم التالي: حوارات ومسابقات ودراما والفيلم الكبير.',
        '翌日みんなが話題にするチャンネル。トーク、クイズ、ドラマ、そして大作映画。',
      ),
      art: { scene: 'city', light: 'neon', lettering: 'sans' },
      runningOrder: ktxOne,
    },
    {
      title: 'Velvet',
      description: translated(
        'Cinema without interruptions, from the matinee to the midnight thriller.',
        'Kino ohne Unterbrechung, von der Matinee bis zum Thriller um Mitternacht.',
        'Du cinéma sans interruption, de la matinée au thriller de minuit.',
        'سينما بلا انقطاع، من عرض الظهيرة إلى فيلم الإثارة عند منتصف الليل.',
        '中断のない映画を、昼の上映から真夜中のスリラーまで。',
      ),
      art: { scene: 'stage', light: 'dusk', lettering: 'serif' },
      runningOrder: velvet,
    },
    {
      title: 'Afterlight',
      description: translated(
        'Detectives, disappearances and doors that were locked from the inside.',
        'Detektive, Vermisste und Türen, die von innen verschlossen waren.',
        'Des détectives, des disparitions et des portes verrouillées de l’intérieur.',
        'محققون وحالات اختفاء وأبواب أُقفلت من الداخل.',
        '探偵、失踪、そして内側から鍵のかかった扉。',
      ),
      art: { scene: 'city', light: 'night', lettering: 'condensed' },
      runningOrder: afterlight,
    },
    {
      title: 'Lark',
      description: translated(
        'Comedy around the clock, including the hours when nothing is funny.',
        'Comedy rund um die Uhr, auch in den Stunden, in denen nichts lustig ist.',
        'De la comédie à toute heure, même à celles où rien n’est drôle.',
        'كوميديا على مدار الساعة، حتى في الساعات التي لا يُضحك فيها شيء.',
        '24時間、コメディ。何も笑えない時間帯も、です。',
      ),
      art: { scene: 'village', light: 'day', lettering: 'script' },
      runningOrder: lark,
    },
    {
      title: 'Encore',
      description: translated(
        'Concerts, sessions and the stories behind the songs.',
        'Konzerte, Sessions und die Geschichten hinter den Liedern.',
        'Des concerts, des sessions et les histoires derrière les chansons.',
        'حفلات وجلسات موسيقية والقصص وراء الأغاني.',
        'コンサート、セッション、そして歌の裏にある物語。',
      ),
      art: { scene: 'stage', light: 'neon', lettering: 'script' },
      runningOrder: encore,
    },
  ],
  2: [
    {
      title: 'Terrain',
      description: translated(
        'Mountains, deserts and everything that lives there when nobody is looking.',
        'Berge, Wüsten und alles, was dort lebt, wenn niemand hinsieht.',
        'Des montagnes, des déserts et tout ce qui y vit quand personne ne regarde.',
        'جبال وصحارى وكل ما يعيش فيها حين لا ينظر أحد.',
        '山と砂漠、そして誰も見ていないときに、そこで暮らすものすべて。',
      ),
      art: { scene: 'mountains', light: 'dawn', lettering: 'condensed' },
      runningOrder: terrain,
    },
    {
      title: 'Longview',
      description: translated(
        'True stories, told by people who took the time.',
        'Wahre Geschichten, erzählt von Leuten, die sich Zeit genommen haben.',
        'Des histoires vraies, racontées par des gens qui ont pris leur temps.',
        'قصص حقيقية، يرويها من أخذوا وقتهم.',
        'じっくり時間をかけた人たちが語る、本当の話。',
      ),
      art: { scene: 'sea', light: 'dusk', lettering: 'serif' },
      runningOrder: longview,
    },
    {
      title: 'Ladle',
      description: translated(
        'Good food, sharp knives and friendly arguments.',
        'Gutes Essen, scharfe Messer und freundlicher Streit.',
        'De la bonne cuisine, des couteaux affûtés et des disputes amicales.',
        'طعام طيب وسكاكين حادة وجدالات ودّية.',
        'おいしい料理、よく切れる包丁、仲のいい口げんか。',
      ),
      art: { scene: 'kitchen', light: 'day', lettering: 'script' },
      runningOrder: ladle,
    },
    {
      title: 'Tumble',
      description: translated(
        'For everybody under ten, and for whoever has to watch with them.',
        'Für alle unter zehn, und für die, die mitschauen müssen.',
        'Pour tous les moins de dix ans, et pour ceux qui doivent regarder avec eux.',
        'لكل من هم دون العاشرة، ولمن عليه أن يشاهد معهم.',
        '10歳未満のみなさんと、いっしょに見なければならない方へ。',
      ),
      art: { scene: 'space', light: 'dawn', lettering: 'sans' },
      runningOrder: tumble,
    },
    {
      title: 'Hearth',
      description: translated(
        'Houses, gardens, things that were broken, and two hours of knitting on a train.',
        'Häuser, Gärten, Dinge, die kaputt waren, und zwei Stunden Stricken im Zug.',
        'Des maisons, des jardins, des choses qui étaient cassées, et deux heures de tricot dans un train.',
        'بيوت وحدائق وأشياء كانت مكسورة وساعتان من الحياكة في قطار.',
        '家、庭、壊れていたもの、そして列車で編み物をする2時間。',
      ),
      art: { scene: 'forest', light: 'dusk', lettering: 'serif' },
      runningOrder: hearth,
    },
  ],
  3: [
    {
      title: 'KTX News',
      description: translated(
        'What happened, what it means, and what the weather will do about it.',
        'Was passiert ist, was es bedeutet und was das Wetter dazu sagt.',
        'Ce qui s’est passé, ce que cela signifie et ce que la météo compte y faire.',
        'ما حدث، وما معناه، وما سيفعله الطقس حياله.',
        '何が起きたのか、どういう意味か、そして天気はどう出るのか。',
      ),
      art: { scene: 'studio', light: 'day', lettering: 'condensed' },
      runningOrder: ktxNews,
    },
    {
      title: 'Touchline',
      description: translated(
        'Ball games from the Crown League down to the sloping pitch at Lower Wick.',
        'Ballsport von der Crown League bis zum schiefen Platz in Lower Wick.',
        'Les sports de balle, de la Crown League au terrain en pente de Lower Wick.',
        'ألعاب الكرة من Crown League إلى الملعب المائل في لوور ويك.',
        'Crown Leagueから、ロウアー・ウィックの傾いたグラウンドまで、球技のすべて。',
      ),
      art: { scene: 'arena', light: 'day', lettering: 'condensed' },
      runningOrder: touchline,
    },
    {
      title: 'Paddock',
      description: translated(
        'Everything on wheels, with or without an engine.',
        'Alles auf Rädern, mit oder ohne Motor.',
        'Tout ce qui roule, avec ou sans moteur.',
        'كل ما يسير على عجلات، بمحرك أو بدونه.',
        '車輪のあるものすべて。エンジンの有無は問いません。',
      ),
      art: { scene: 'road', light: 'dusk', lettering: 'sans' },
      runningOrder: paddock,
    },
    {
      title: 'Corner',
      description: translated(
        'Gyms, rounds and reaches: the home of the fight night.',
        'Trainingshallen, Runden und Reichweiten: die Heimat der Kampfnacht.',
        'Salles, rounds et allonges : la maison des soirées de combats.',
        'صالات تدريب وجولات ولكمات بعيدة المدى: بيت ليالي النزال.',
        'ジム、ラウンド、リーチ。ファイトナイトの本拠地。',
      ),
      art: { scene: 'arena', light: 'night', lettering: 'condensed' },
      runningOrder: corner,
    },
  ],
};

/**
 * The index runs across the categories, because the numbering follows the flattening. Velvet has
 * index 1 and gets id 2 and event 9002. Terrain opens category 2 with index 5, so it gets id 6 and
 * event 9006, and Corner ends the list with 14 and 9014. A channel that is inserted further up
 * shifts the ids of all channels after it, and links to them would then open another channel; one
 * at the end of category 3 shifts none. Object.entries returns the categories in ascending order
 * but as strings, hence the conversion back to a number.
 */
export const channels: ScheduledChannel[] = Object.entries(channelsByCategory)
  .flatMap(([category, own]) =>
    own.map((station) => ({ ...station, categoryId: Number(category) })),
  )
  .map((station, index) => ({
    ...station,
    kind: 'channel',
    id: index + 1,
    number: index + 1,
    eventId: 9001 + index,
  }));
